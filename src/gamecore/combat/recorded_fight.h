#pragma once
#include "gamecore/combat/records.h"

// A fight as a server remembers it: the "ResultInfo" of its records.
namespace kx {

struct RecordedHurt {
    double Damage = 0, Behit = 0, Cure = 0;
    int IsBest = 0, IsDie = 0;
};
struct RecordedHero {
    BattleHero HeroDetail;
    RecordedHurt HurtData;
};
struct RecordedTeam {
    std::optional<BattleRole> RoleBaseInfo;
    std::vector<RecordedHero> HeroList;
};
struct RecordedFight {
    int BattleType = 0;
    std::optional<EBattleResult> Result;
    std::vector<RecordedTeam> Self, Enemy;
};

RECORD(RecordedHurt, Damage, Behit, Cure, IsBest, IsDie)
RECORD(RecordedHero, HeroDetail, HurtData)
RECORD(RecordedTeam, RoleBaseInfo, HeroList)
RECORD(RecordedFight, BattleType, Result, Self, Enemy)

}  // namespace kx
