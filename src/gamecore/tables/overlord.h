#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

// The design tables of the overlord's season.
namespace kx {

// An award that season points buy.
struct OverlordExchange {
    int index = 0;
    std::vector<Award> awardList;
    int score = 0;     // price
    int numLimit = 0;  // 0: no limit
    int unlockLvl = 0;
};
RECORD(OverlordExchange, index, awardList, score, numLimit, unlockLvl)

// The awards of one season level.
struct OverlordLevelAward {
    int level = 0;
    std::vector<Award> lowAward, highAward;  // the free tier; the emperor tier
};
RECORD(OverlordLevelAward, level, lowAward, highAward)

// The award of a bracket that begins at this rank.
struct OverlordRankAward {
    int rank = 0;
    std::vector<Award> awardList;
};
RECORD(OverlordRankAward, rank, awardList)

// A weekly task, which gives season experience.
struct OverlordTask {
    int id = 0;
    std::string name, desc;
    int exp = 0;
    int grid = 0;  // the slot that may offer it
    int star = 0, targetN = 0, targetM = 0, type = 0, weight = 0;
};
RECORD(OverlordTask, id, name, desc, exp, grid, star, targetN, targetM, type, weight)

// The season's settings.
struct OverlordBase {
    int goodsId = 0, heroId = 0;
    int levelExp = 0;    // of every season level
    int levelScore = 0;  // points for each level gained
    int openLevel = 0;
    struct BuyLevel {
        int diamond = 0, level = 0, limit = 0;
    };
    std::vector<BuyLevel> buyLevel;
    struct Task {
        int refreshCost = 0, weekMaxNum = 0;
    } task;
};
RECORD(OverlordBase::BuyLevel, diamond, level, limit)
RECORD(OverlordBase::Task, refreshCost, weekMaxNum)
RECORD(OverlordBase, goodsId, heroId, levelExp, levelScore, openLevel, buyLevel, task)

extern Table<OverlordExchange> kxOverlordExchangeTable;
extern Table<OverlordLevelAward> kxOverlordLevelAwardTable;
extern Table<OverlordRankAward> kxOverlordRankAwardTable;
extern Table<OverlordTask> kxOverlordTaskTable;
extern Settings<OverlordBase> kOverlordBaseTable;

}  // namespace kx
