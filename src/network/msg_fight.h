#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

// Fights and the line-ups that go into them.
namespace kx {

struct GS_Formation_SetLayout_Req {
    int ZhanweiId = 0;
    std::array<int, 12> Layout{};
};
REQUEST(GS_Formation_SetLayout_Req, ZhanweiId, Layout)
struct GS_Formation_SetFormation_Req {
    int FormationId = 0;
};
REQUEST(GS_Formation_SetFormation_Req, FormationId)

struct GS_Force_FightPreview_Req {
    int LevelId = 0;
};
REQUEST(GS_Force_FightPreview_Req, LevelId)
struct GS_Force_FightStart_Req {
    int LevelId = 0;
};
REQUEST(GS_Force_FightStart_Req, LevelId)
struct GS_Force_FightResult_Req {
    int LevelId = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_Force_FightResult_Req, LevelId, BattleResult)

// Whom the player is about to fight; his own side is a BattleTeam.
struct EnemyTeam : BattleTeam {
    static constexpr bool kLasts = true;
};
RECORD(EnemyTeam, RoleBaseInfo, Formation, Factor, BuffList, HeroList)

// What such a team has besides its heroes, as the windows tell of it.
struct AttrSource {
    std::vector<AttrBonus> AttrList;
};
RECORD(AttrSource, AttrList)
struct TeamBonuses {
    AttrSource Formation, Support, Peerage, HeadFrame;
    std::vector<std::vector<double>> BuffList;  // buff id and its two parameters
};
RECORD(TeamBonuses, Formation, Support, Peerage, HeadFrame, BuffList)
struct OwnBonuses : TeamBonuses {};
struct EnemyBonuses : TeamBonuses {
    static constexpr bool kLasts = true;
};

}  // namespace kx
