#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

#include <array>

namespace kx {

// ---- Nobility ----

struct AttrValue {
    EAttrType type{};
    int value = 0;
};
RECORD(AttrValue, type, value)

struct Peerage {  // a rank
    int id = 0;
    std::string name;
    int prestige = 0;  // gathered before the next one
    std::vector<AttrValue> attr;
    std::vector<Award> dailyAwardList, unlockAwardList;
    std::vector<int> taskQuality;  // qualities of the tasks offered at this rank
    std::string icon, mainIcon, cardIcon, txtIcon;
};
RECORD(Peerage, id, name, prestige, attr, dailyAwardList, unlockAwardList, taskQuality, icon, mainIcon, cardIcon,
       txtIcon)

struct PeerageDailyTask {  // heroes are sent out for some hours
    int id = 0;
    std::string name, desc;
    ECountryType heroCountry{};
    int heroNum = 0;
    int heroStar = 0, heroStarNum = 0;  // `heroStarNum` of them need `heroStar` stars
    int hour = 0;                       // 0: the short one of the tutorial
    int prestige = 0;
    Award award;
    int star = 0, quality = 0, weight = 0;
};
RECORD(PeerageDailyTask, id, name, desc, heroCountry, heroNum, heroStar, heroStarNum, hour, prestige, award, star,
       quality, weight)

struct PeerageUpgradeTask {  // a condition of the next rank
    int id = 0, peerageId = 0, type = 0, target = 0;
    std::string desc;  // a template for the target
    std::string linkUrl;
};
RECORD(PeerageUpgradeTask, id, peerageId, type, target, desc, linkUrl)

struct PeerageTalent {
    int id = 0, peerageId = 0, index = 0;
    std::string name, desc, icon;
    EAttrType attrType{};
    int attrBase = 0, attrGrowth = 0;  // at level 1; for each further one
    int maxLvl = 0;
    int cost = 0;  // talent points a level
};
RECORD(PeerageTalent, id, peerageId, index, name, desc, icon, attrType, attrBase, attrGrowth, maxLvl, cost)

struct PeerageAppoint {  // a building with three posts, whose heroes lend it a share of an attribute
    int id = 0;
    std::string name, icon;
    int peerageId = 0;
    std::array<EAttrType, 3> attr{}, addAttr{};
    std::array<double, 3> addRate{};
};
RECORD(PeerageAppoint, id, name, icon, peerageId, attr, addAttr, addRate)

struct PeerageBase {
    struct DailyTask {
        int refreshDiamond = 0;
    } dailyTask;
};
RECORD(PeerageBase::DailyTask, refreshDiamond)
RECORD(PeerageBase, dailyTask)

extern Table<Peerage> kxPeerageTable;
extern Table<PeerageDailyTask> kxPeerageDailyTaskTable;
extern Table<PeerageUpgradeTask> kxPeerageUpgradeTaskTable;
extern Table<PeerageTalent> kxPeerageTalentTable;  // sorted by rank
extern Table<PeerageAppoint> kxPeerageAppointTable;
extern Settings<PeerageBase> kPeerageBaseTable;

// ---- The overlord's season ----

struct OverlordExchange {
    int index = 0;
    std::vector<Award> awardList;
    int score = 0;     // price
    int numLimit = 0;  // 0: none
    int unlockLvl = 0;
};
RECORD(OverlordExchange, index, awardList, score, numLimit, unlockLvl)

struct OverlordLevelAward {
    int level = 0;
    std::vector<Award> lowAward, highAward;  // free; with the paid tier
};
RECORD(OverlordLevelAward, level, lowAward, highAward)

// The award of a bracket that begins at this rank.
struct OverlordRankAward {
    int rank = 0;
    std::vector<Award> awardList;
};
RECORD(OverlordRankAward, rank, awardList)

struct OverlordTask {
    int id = 0;
    std::string name, desc;
    int exp = 0;
    int grid = 0;  // the slot that may offer it
    int star = 0, targetN = 0, targetM = 0, type = 0, weight = 0;
};
RECORD(OverlordTask, id, name, desc, exp, grid, star, targetN, targetM, type, weight)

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
