#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/line_up.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/world_map.h"

namespace kx {

// The idle expedition. A level's id is its chapter × 1000 + its index there.

struct IdleChapter {
    int id = 0;
    std::string name;
    int roleLvl = 0;               // the player level that unlocks it
    int bigMapId = 0;              // its point on the world map
    int sceneId = 0;               // row of the scenes below
    int talkId = 0;                // on the first arrival
    std::string icon;              // name of its backdrop
    std::int64_t damageShow = 0;   // the typical damage shown in the display battle
    std::vector<Award> awardList;  // for the first pass
    std::vector<int> idleEnemy;    // units of the display battle
};
RECORD(IdleChapter, id, name, roleLvl, bigMapId, sceneId, talkId, icon, damageShow, awardList, idleEnemy)

struct IdleLevel {
    int id = 0, chapterId = 0, index = 0;
    std::string name, desc;
    int type = 0;              // 0 ordinary, 1 a chief's level, 2 a leader's
    std::vector<int> heroSet;  // line-ups
    std::vector<Award> awardList;
    std::array<int, 2> talkId{};                     // before and after the battle
    int sceneId = 0;                                 // of the battle
    int gold = 0, heroExp = 0, roleExp = 0, sp = 0;  // gains per hour
    int randomId = 0;                                // group of random drops
    std::string tip;                                 // over its place on the map
};
RECORD(IdleLevel, id, chapterId, index, name, desc, type, heroSet, awardList, talkId, sceneId, gold, heroExp, roleExp,
       sp, randomId, tip)

struct IdleScene {  // where the levels of a chapter stand on its backdrop
    int id = 0;
    std::array<std::array<int, 2>, 40> position{};
};
RECORD(IdleScene, id, position)

struct IdleBase {
    struct FastGain {
        int hour = 0;           // hours of gains that one use gives
        std::vector<int> cost;  // diamonds for the day's first, second ... use; the last price repeats
        int price(int usedToday) const;
    } fastGain;
};
RECORD(IdleBase::FastGain, hour, cost)
RECORD(IdleBase, fastGain)

struct IdleChapterTable : Table<IdleChapter> {
    using Table::Table;
    std::string getRecordName(int chapter) const;
    const WorldMapPoint* getMapRecord(int chapter) const;
};

struct IdleLevelTable : Table<IdleLevel> {
    using Table::Table;
    const IdleLevel* getRecordByChapterAndIndex(int chapter, int index) const;
    int getLevelType(int level) const;
    bool isBigLevel(int level) const { return getLevelType(level) > 0; }
};

extern IdleChapterTable kxIdleChapterTable;
extern IdleLevelTable kxIdleLevelTable;
extern Table<IdleScene> kxIdleSceneTable;
extern Table<LineUp> kxIdleNpcTable;
extern Settings<IdleBase> kIdleBaseTable;

}  // namespace kx
