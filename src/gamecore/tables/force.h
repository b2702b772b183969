#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/line_up.h"
#include "gamecore/tables/settings.h"

namespace kx {

// The main story and the elite stages. A level's id is its chapter × 1000 + its number there.

struct Force {  // a chapter
    int id = 0;
    std::string name, desc;
    int roleLvl = 0;                // opens it
    int bigMapId = 0;               // its point on the world map
    int showAvatar = 0, addPosX = 0;  // figure in the list of levels, moved by so much
    std::array<int, 3> levelNum{};  // stars that each box needs; the last: all stars of the chapter
    std::array<std::vector<Award>, 3> awardList{};
    std::string tip;
};
RECORD(Force, id, name, desc, roleLvl, bigMapId, showAvatar, addPosX, levelNum, awardList, tip)

struct ForceLevel {
    int id = 0, fid = 0;
    std::string name, desc;
    int symbol = 0;                 // 0 ordinary, 1 a chief's level, 2 a leader's
    int sceneId = 0;
    bool bossShow = false;          // the boss is introduced first
    std::vector<Award> awardList;
    std::vector<int> npcList;       // line-ups
    std::array<int, 2> talkId{};    // before and after the battle
};
RECORD(ForceLevel, id, fid, name, desc, symbol, sceneId, bossShow, awardList, npcList, talkId)

struct ForceTarget {  // reached by passing so many levels in all
    int id = 0;
    std::string name;
    int target = 0;
    std::vector<Award> awardList;
};
RECORD(ForceTarget, id, name, target, awardList)

struct ForceElite {  // a chapter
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
};
RECORD(ForceEliteLevel, id, fid, name, desc, sceneId, awardList, npcList)

struct WorldMapPoint {
    int id = 0;
    std::string name, desc, icon;
    int type = 0;                   // 1 to 5 cities, 9 a bend of the road, 10 the world boss, 11 an idle chapter
    std::array<int, 2> position{};  // pixels from the map's lower left
    std::vector<int> nearId;        // one step away
};
RECORD(WorldMapPoint, id, name, desc, icon, type, position, nearId)

struct WorldFog {
    int id = 0;
    int fid = 0;                    // chapter that may lift it
    std::vector<int> fogGroup;      // squares, counted from the lower left
};
RECORD(WorldFog, id, fid, fogGroup)

struct ForceEliteBase {
    int constTili = 0;              // stamina of a fight
    int dailyLevelCombat = 0;       // fights a day and level
    int buyCost = 0;
};
RECORD(ForceEliteBase, constTili, dailyLevelCombat, buyCost)

extern Table<Force> kxForceTable;
extern Table<ForceLevel> kxForceLevelTable;
extern Table<LineUp> kxForceNpcTable, kxForceEliteNpcTable;
extern Table<ForceTarget> kxForceTargetTable;
extern Table<ForceElite> kxForceEliteTable;
extern Table<ForceEliteLevel> kxForceEliteLevelTable;
extern Table<WorldMapPoint> kxWorldMapTable;
extern Table<WorldFog> kxWorldFogTable;
extern Settings<ForceEliteBase> kForceEliteBaseTable;

}  // namespace kx
