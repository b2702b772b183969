#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

namespace kx {

// Arena, ranked race and rankings.

// ---- Arena ----

struct ArenaBestRankAward {
    int rank = 0;
    double diamond = 0;
};  // for a new best rank; brackets by their first rank
RECORD(ArenaBestRankAward, rank, diamond)

struct ArenaDailyAward {
    int rank = 0;       // the last of its bracket
    int rankMoney = 0;  // honour a day
    std::string showRank;
};
RECORD(ArenaDailyAward, rank, rankMoney, showRank)

struct ArenaBase {
    int dailyCombatNum = 0;
    std::vector<int> resetDiamond;  // of the day's first, second ... reset
    std::vector<Award> winAwardList, failAwardList;
};
RECORD(ArenaBase, dailyCombatNum, resetDiamond, winAwardList, failAwardList)

extern Table<ArenaBestRankAward> kxArenaBestRankAwardTable;
extern Table<ArenaDailyAward> kxArenaDailyAwardTable;
extern Settings<ArenaBase> kArenaBaseTable;

// ---- Ranked race across servers ----

struct Grade {
    int id = 0;
    std::string name;
    int quality = 0;
    int score = 0;     // where it begins
    int bigGrade = 0;  // above 0: a promotion follows
    std::vector<Award> historyAward, settleAward;
};
RECORD(Grade, id, name, quality, score, bigGrade, historyAward, settleAward)

struct GradeBase {
    struct Score {
        int gradeWin = 0, gradeFail = 0, upgradeWin = 0, upgradeFail = 0, victory3 = 0;
    } score;
    struct Random {
        int initNum = 0, recover = 0;
    } random;
    struct Select {
        int initNum = 0;
        std::vector<int> buyCost;
    } select;
    struct Upgrade {
        int buffCost = 0;
        std::vector<int> buffList;
    } upgrade;
};
RECORD(GradeBase::Score, gradeWin, gradeFail, upgradeWin, upgradeFail, victory3)
RECORD(GradeBase::Random, initNum, recover)
RECORD(GradeBase::Select, initNum, buyCost)
RECORD(GradeBase::Upgrade, buffCost, buffList)
RECORD(GradeBase, score, random, select, upgrade)

extern Table<Grade> kxGradeTable;
extern Settings<GradeBase> kGradeBaseTable;

// ---- Rankings ----

struct RankAward {  // for everybody, once somebody on the server has come so far
    int id = 0;
    ERankType type{};
    std::int64_t value = 0;
    std::string desc;  // has a place for the value
    std::vector<Award> awardList;
};
RECORD(RankAward, id, type, value, desc, awardList)

struct OpsAward {  // of the race after a server's opening: from this place on
    int rank = 0;
    std::vector<Award> awardList;
};
RECORD(OpsAward, rank, awardList)

struct OpsBase {
    int mainLimit = 0, levelLimit = 0, fvLimit = 0;
};  // who takes part
RECORD(OpsBase, mainLimit, levelLimit, fvLimit)

extern Table<RankAward> kxRankAwardTable;
extern Table<OpsAward> kxOpsMainTable, kxOpsLevelTable, kxOpsFVTable;
extern Settings<OpsBase> kOpsBaseTable;

}  // namespace kx
