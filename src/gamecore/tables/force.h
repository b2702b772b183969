#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/line_up.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/world_map.h"

namespace kx {

// The main story and the elite stages. A level's id is its chapter × 1000 + its number there.

inline constexpr int kLevelIds = 1000;  // of a chapter
inline int chapterOfLevel(int level) { return level / kLevelIds; }
inline int numberOfLevel(int level) { return level % kLevelIds; }
std::string levelLabel(int level);  // "1-4"

// A chapter.
struct Force {
    int id = 0;
    std::string name, desc;
    int roleLvl = 0;                  // the player level that unlocks it
    int bigMapId = 0;                 // its point on the world map
    int showAvatar = 0, addPosX = 0;  // the figure beside the level list, and its x offset
    std::array<int, 3> levelNum{};    // stars that each box needs; the last: all stars of the chapter
    std::array<std::vector<Award>, 3> awardList{};
    std::string tip;

    std::string head() const { return str("image/icon/forcehero/", showAvatar, ".png"); }
};
RECORD(Force, id, name, desc, roleLvl, bigMapId, showAvatar, addPosX, levelNum, awardList, tip)

struct ForceLevel {
    int id = 0, fid = 0;
    std::string name, desc;
    int symbol = 0;  // 0 ordinary, 1 a chief's level, 2 a leader's
    int sceneId = 0;
    bool bossShow = false;  // the boss is introduced first
    std::vector<Award> awardList;
    std::vector<int> npcList;     // line-ups
    std::array<int, 2> talkId{};  // before and after the battle
};
RECORD(ForceLevel, id, fid, name, desc, symbol, sceneId, bossShow, awardList, npcList, talkId)

// An award for a total number of levels passed.
struct ForceTarget {
    int id = 0;
    std::string name;
    int target = 0;
    std::vector<Award> awardList;
};
RECORD(ForceTarget, id, name, target, awardList)

// A chapter.
struct ForceElite {
    int id = 0;
    int mainId = 0;                 // chapter of the story that opens it
    int road = 0;                   // which of the four drawn roads
    std::array<int, 3> levelNum{};  // levels passed that each chest needs
    std::array<std::vector<Award>, 3> awardList{};
};
RECORD(ForceElite, id, mainId, road, levelNum, awardList)

struct Drop {
    EResourceType Type{};
    int Id = 0;
    std::int64_t Count = 0;
    double Chance = 0;
};
RECORD(Drop, Type, Id, Count, Chance)

struct ForceEliteLevel {
    int id = 0, fid = 0;
    std::string name, desc;
    int sceneId = 0;
    std::vector<Drop> awardList;
    std::vector<int> npcList;

    std::vector<Award> awards() const;  // all that it may drop
};
RECORD(ForceEliteLevel, id, fid, name, desc, sceneId, awardList, npcList)

struct ForceEliteBase {
    int constTili = 0;         // stamina of a fight
    int dailyLevelCombat = 0;  // fights a day and level
    int buyCost = 0;
};
RECORD(ForceEliteBase, constTili, dailyLevelCombat, buyCost)

struct ForceTable : Table<Force> {
    using Table::Table;
    std::string getRecordName(int chapter) const;
    int getAllStars(int chapter) const;
    int getRoleLevel(int chapter) const;          // -1 without a row
    std::string getUnlockTip(int chapter) const;  // as rich text: what stands in 【】 is green
    const WorldMapPoint* getMapRecord(int chapter) const;
    std::vector<const Force*> getForceByBigMapId(int point) const;
};

// Levels in the order of play.
template<class Row> struct LevelTable : Table<Row> {
    using Table<Row>::Table;
    std::span<const Row> getRecordsByFid(int chapter) const;
    int getNextId(int level) const;  // 0: none follows
};

struct ForceLevelTable : LevelTable<ForceLevel> {
    using LevelTable::LevelTable;
    int getForceId(int level) const;  // -1 without a row
    int getLevelType(int level) const;
    bool isBigLevel(int level) const { return getLevelType(level) > 0; }  // only these earn stars
    std::string getRecordTagPath(int level) const;
    int getPassChapterId(int level) const;  // the number of chapters complete once this level is passed
    int getLastLevelId(int chapter) const;  // its number within the chapter
};

struct ForceTargetTable : Table<ForceTarget> {
    using Table::Table;
    const Award* getTargetAward(int id) const;
    const Award* getNextTargetAward(int passTotal) const;
    const Award* getCurTargetAward(int passTotal) const;
    std::span<const ForceTarget> getListByTarget(int target) const;  // the page of four that holds it
};

extern ForceTable kxForceTable;
extern ForceLevelTable kxForceLevelTable;
extern Table<LineUp> kxForceNpcTable, kxForceEliteNpcTable;
extern ForceTargetTable kxForceTargetTable;
extern Table<ForceElite> kxForceEliteTable;
extern LevelTable<ForceEliteLevel> kxForceEliteLevelTable;
extern Settings<ForceEliteBase> kForceEliteBaseTable;

}  // namespace kx
