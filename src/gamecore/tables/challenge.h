#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/line_up.h"
#include "gamecore/tables/settings.h"

namespace kx {

// The challenge modes: floors, tower, trials, world boss and city visits.

// The diamond prices of the day's first, second ... extra attempt. The last price repeats.
struct CombatPrices {
    std::vector<int> buyCost;
};
RECORD(CombatPrices, buyCost)

// A mode's passive income: a base amount plus an amount for each floor reached.
struct FloorGain {
    int init = 0, add = 0;
    std::optional<int> maxHour;  // hours of it that can be stored

    int at(int floors) const { return init + add * floors; }
};
RECORD(FloorGain, init, add, maxHour)

// ---- Floors ----

struct BgzBox {
    int type = 0, weight = 0, inLvl = 0;
    bool show = false;
    std::vector<Award> awardList;
};
RECORD(BgzBox, type, weight, inLvl, show, awardList)

struct BgzTarget {
    int target = 0;  // floors reached
    std::vector<Award> awardList;
};
RECORD(BgzTarget, target, awardList)

struct BgzBase {
    CombatPrices combat;
    // Prices in gold.
    struct Clue {
        std::vector<int> cost;
    } clue;
    FloorGain gain;  // dew a day
};
RECORD(BgzBase::Clue, cost)
RECORD(BgzBase, combat, clue, gain)

extern Table<BgzBox> kxBgzBoxTable;
extern Table<BgzTarget> kxBgzTargetTable;
extern Settings<BgzBase> kBgzBaseTable;

// ---- Tower ----

struct PataPassAward {
    int level = 0;
    std::vector<Award> awardList;  // on the floor of a guard
    std::vector<Award> awardBox;   // on the floor of a chest
};
RECORD(PataPassAward, level, awardList, awardBox)

struct PataBase {
    CombatPrices combat;
    FloorGain gain;  // fame an hour
};
RECORD(PataBase, combat, gain)

struct PataPassAwardTable : Table<PataPassAward> {
    using Table::Table;
    static bool isBoxLayer(int floor) { return floor % 5 == 0; }
};

extern PataPassAwardTable kxPataPassAwardTable;
extern Settings<PataBase> kPataBaseTable;

// ---- Trials ----

struct Trial {
    ETrialType type{};
    std::string name, desc1, desc2;  // desc1: the aim; desc2: the story
    int round = 0;
    std::array<int, 4> award{};  // type, id, count at the first level and more at each further one
};
RECORD(Trial, type, name, desc1, desc2, round, award)

// The highest trial level that is open from a player level on.
struct TrialUnlock {
    int lvl = 0, roleLvl = 0;
};
RECORD(TrialUnlock, lvl, roleLvl)

struct TrialBase {
    CombatPrices combat;
};
RECORD(TrialBase, combat)

extern Table<Trial> kxTrailCsvTable;
extern Table<TrialUnlock> kxTrailUnlockCsvTable;
extern Settings<TrialBase> kTrialBaseTable;

// ---- World boss ----

struct WorldBoss {
    int bossid = 0;
    int bossShow = 0;  // its unit
    int bossLvl = 0;
    int openMinDay = 0, openMaxDay = 0;         // day of the server: early if the boss before it fell in time
    std::int64_t passHurt0 = 0, passHurt1 = 0;  // damage to beat it: passHurt0 × 100,000,000 + passHurt1
    std::vector<Award> awardShow;
};
RECORD(WorldBoss, bossid, bossShow, bossLvl, openMinDay, openMaxDay, passHurt0, passHurt1, awardShow)

// A box earned by dealing this much damage in one battle.
struct HurtAward {
    int bossid = 0;
    std::int64_t hurt = 0;
    std::string icon;
    std::vector<Award> awardList;
};
RECORD(HurtAward, bossid, hurt, icon, awardList)

// A boss's boxes count from 1, by rising damage.
struct HurtAwardTable : Table<HurtAward> {
    using Table::Table;
    struct Next {
        std::int64_t hurt = 999999999;
        std::string icon{};  // "": no box is left
    };
    int getBoxCount(int boss, std::int64_t damage) const;  // boxes earned by this damage
    std::int64_t getLastHurt(int boss, int box) const;
    Next getNextHurtAndIcon(int boss, int box) const;
    std::string getBoxIcon(int boss, int box) const;
    std::string getBoxAwardIcon(int boss, int box) const;

private:
    const HurtAward* getBox(int boss, int box) const;
};

struct BossRankAward {
    int bossid = 0, rank = 0;  // down to this rank
    std::vector<Award> awardList;
};
RECORD(BossRankAward, bossid, rank, awardList)

struct BossRankAwardTable : Table<BossRankAward> {
    using Table::Table;
    std::vector<Award> getRankAward(int boss, int rank) const;  // nothing below the last bracket
};

struct WorldBossBase {
    int dailyCombatNum = 0;
    int rebornDiamond = 0;
    std::vector<int> buyCost;
    std::vector<int> bigMapId;  // points of the world map where it may stand
};
RECORD(WorldBossBase, dailyCombatNum, rebornDiamond, buyCost, bigMapId)

extern Table<WorldBoss> kxWorldBossTable;
extern HurtAwardTable kxWorldBossHurtAwardTable;
extern BossRankAwardTable kxWorldBossRankAwardTable;
extern Settings<WorldBossBase> kWorldBossBaseTable;

// ---- City visits ----

// A city that can be visited.
struct VisitCity {
    int id = 0;
    int mainId = 0;  // chapter of the story that opens it
    int mapId = 0;   // its point on the world map
    int passNum = 0;
    int setId = 0;  // set of awards on its wheel
    std::string visitSicon;
};
RECORD(VisitCity, id, mainId, mapId, passNum, setId, visitSicon)

struct VisitAward {
    int setId = 0, id = 0;
    int color = 0;
    Award award;
};
RECORD(VisitAward, setId, id, color, award)

struct VisitOrder {  // the awards on a city's wheel; 0 is a special event
    int id = 0;
    std::array<int, 28> s{};
};
RECORD(VisitOrder, id, s)

struct VisitNpc : LineUp {
    int vid = 0;  // its city
    std::vector<Award> awardList;
};
RECORD(VisitNpc, id, vid, awardList, p, boss, lv, bossLvl, diff, bossDiff, fmid, zwid)

struct VisitStory {
    int id = 0;
    std::string name, desc;
};
RECORD(VisitStory, id, name, desc)

struct VisitTable : Table<VisitCity> {
    using Table::Table;
    const VisitCity* getRecordByMapId(int point) const;
};

extern VisitTable kxVisitTable;
extern Table<VisitAward> kxVisitAwardTable;
extern Table<VisitOrder> kxVisitOrderTable;
extern Table<VisitNpc> kxVisitNpcTable;
extern Table<VisitStory> kxVisitStoryTable;

}  // namespace kx
