#include "gamecore/combat/mode.h"

namespace kx {
namespace {
constexpr BossRule kLevelBoss{.damage = 0.5, .hp = 3};
constexpr std::string_view kNoPvp = "pvp玩法不能跳过", kNoBoss = "Boss无法跳过";

constexpr BattleMode kModes[] = {
    {},
    {.id = COMBAT_TYPE_PATA, .event = Event_GS_Pata_FightResult_Ack, .skipAfter = 20},
    {.id = COMBAT_TYPE_BGZ, .event = Event_Bgz_FightResult_Ack, .skipAfter = 14},
    {.id = COMBAT_TYPE_FORCE, .event = Event_Force_FightResult_Ack, .skipAfter = 6, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_FORCEELITE, .event = Event_ForceElite_FightResult_Ack, .skipAfter = 14},
    {.id = COMBAT_TYPE_ARENA, .event = Event_Arena_FightResult_Ack, .pvp = true, .noSkip = kNoPvp},
    {.id = COMBAT_TYPE_TRIAL, .event = Event_Trial_FightResult_Ack, .skipAfter = 14, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_IDLE, .event = Event_Idle_FightResult_Ack, .skipAfter = 20, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_LEGIONBOSS,
     .event = Event_LegionBossResult_Ack,
     .noSkip = kNoBoss,
     .boss = {.damage = 1.5, .hp = 0, .big = true, .capped = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_FRIENDBOSS,
     .event = Event_FriendsBoss_FightResult_Ack,
     .noSkip = kNoBoss,
     .boss = {.damage = 0.5, .hp = 0, .all = true, .big = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_WORLDBOSS,
     .event = Event_WorldBoss_FightResult_Ack,
     .noSkip = kNoBoss,
     .boss = {.damage = 2, .hp = 0, .all = true, .big = true, .capped = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_FRIEND, .event = Event_Friends_FightResult_Ack, .pvp = true, .noSkip = kNoPvp},
    {.id = COMBAT_TYPE_CAMPAIGN,
     .event = Event_CampaignEvent_FightResult_Ack,
     .noSkip = "史诗战役无法跳过",
     .boss = kLevelBoss},
    {.id = COMBAT_TYPE_VISIT, .event = Event_Visit_FightResult_Ack, .skipAfter = 6},
    {.id = COMBAT_TYPE_GRADERACERANDOM,
     .event = Event_RandomFightResult_Ack,
     .pvp = true,
     .noSkip = kNoPvp,
     .window = Balance::Grade},
    {.id = COMBAT_TYPE_GRADERACESELECT,
     .event = Event_SelectFightResult_Ack,
     .pvp = true,
     .noSkip = kNoPvp,
     .window = Balance::Grade},
    {.id = COMBAT_TYPE_GRADERACEUPGRADE,
     .event = Event_UpgradeFightResult_Ack,
     .pvp = true,
     .noSkip = kNoPvp,
     .window = Balance::Grade},
    {.id = COMBAT_TYPE_LOCALTEST, .event = Event_LocalTest_FightResult_Ack},
};
}  // namespace

std::span<const BattleMode> battleModes() { return kModes; }

const BattleMode& battleMode(int combatType) {
    for (const BattleMode& mode : kModes)
        if (mode.id == combatType) return mode;
    return kModes[0];
}

}  // namespace kx
