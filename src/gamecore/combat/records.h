#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/attr_bonus.h"

namespace kx {

// ---- What a fight-start answer says of the battle ----

struct BattleRole : RoleBaseInfo {
    std::int64_t PlayerId = 0;
};
RECORD(BattleRole, RoleId, PlayerId, RoleName, Level, HeadId, HeadFrameId, VipLevel, FV)

struct BattleSkill {
    int SkillId = 0, Level = 0;
};
RECORD(BattleSkill, SkillId, Level)

struct BattleHero {
    int Index = 0;  // cell 1-9; the partners of a line-up, 10-12, do not fight
    int TemplateId = 0;
    std::int64_t HeroId = 0;
    int AvatarId = 0, Level = 1, Star = 1, QualityLevel = 0, Awake = 0;
    EBattleHeroState State{};
    std::vector<BattleSkill> SkillList;
    std::vector<AttrBonus> AttrList;
};
RECORD(BattleHero, Index, TemplateId, HeroId, AvatarId, Level, Star, QualityLevel, Awake, State, SkillList, AttrList)

struct BattleFormation {
    int FormationId = 0, Level = 0;
    BattleSkill ActSkill;
    std::vector<int> PasSkill;
    std::optional<double> Energy;
};
RECORD(BattleFormation, FormationId, Level, ActSkill, PasSkill, Energy)

struct BattleTeam {  // one wave of a side
    std::optional<BattleRole> RoleBaseInfo;
    std::optional<BattleFormation> Formation;
    double Factor = 1;
    std::vector<std::vector<double>> BuffList;  // buff id, parameter 1, parameter 2
    std::vector<BattleHero> HeroList;
};
RECORD(BattleTeam, RoleBaseInfo, Formation, Factor, BuffList, HeroList)

struct BattleInfo {
    std::string UUID;
    int BattleType = 0;  // the server's kind, not the client's combat type
    std::uint32_t RandomSeed = 0;
    int MaxRound = 20;
    std::optional<double> EndTm;
    std::vector<BattleTeam> Self, Enemy;
};
RECORD(BattleInfo, UUID, BattleType, RandomSeed, MaxRound, EndTm, Self, Enemy)

// ---- What the client reports ----

struct BattleResult {
    std::string UUID;
    int BattleType = 0, Round = 0;
    std::uint32_t RandomSeed = 0;
    EBattleResult Result{};
    double Energy = 0;  // of the player's formation god
    // One row for each unit: hero id, dealt, healed, taken, MVP, kills, dead, HP %, MP %.
    std::vector<std::array<double, 9>> Self, Enemy;
};
RECORD(BattleResult, UUID, BattleType, Round, RandomSeed, Result, Energy, Self, Enemy)

}  // namespace kx
