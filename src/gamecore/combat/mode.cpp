#include "gamecore/combat/mode.h"

#include "platform/text.h"

namespace kx {
namespace {
constexpr BossRule kLevelBoss{.damage = 0.5, .hp = 3};
constexpr std::string_view kNoPvp = "pvp玩法不能跳过", kNoBoss = "Boss无法跳过";

constexpr BattleMode kModes[] = {
    {.name = ""},
    {.id = COMBAT_TYPE_PATA,
     .name = "Pata",
     .event = Event_GS_Pata_FightResult_Ack,
     .back = "Level",
     .scene = 9,
     .skipAfter = 20},
    {.id = COMBAT_TYPE_BGZ,
     .name = "Bgz",
     .event = Event_Bgz_FightResult_Ack,
     .back = "Level Step Road",
     .scene = 3,
     .skipAfter = 14},
    {.id = COMBAT_TYPE_FORCE,
     .name = "Force",
     .event = Event_Force_FightResult_Ack,
     .back = "LevelId",
     .scene = 0,
     .skipAfter = 6,
     .boss = kLevelBoss},
    {.id = COMBAT_TYPE_FORCEELITE,
     .name = "ForceElite",
     .event = Event_ForceElite_FightResult_Ack,
     .back = "LevelId",
     .scene = 0,
     .skipAfter = 14},
    {.id = COMBAT_TYPE_ARENA,
     .name = "Arena",
     .event = Event_Arena_FightResult_Ack,
     .back = "PlayerId Rank",
     .pvp = true,
     .scene = 6,
     .noSkip = kNoPvp},
    {.id = COMBAT_TYPE_TRIAL,
     .name = "Trial",
     .event = Event_Trial_FightResult_Ack,
     .back = "TrialType Level",
     .scene = 0,
     .skipAfter = 14,
     .boss = kLevelBoss},
    {.id = COMBAT_TYPE_IDLE,
     .name = "Idle",
     .event = Event_Idle_FightResult_Ack,
     .back = "LevelId",
     .scene = 0,
     .skipAfter = 20,
     .boss = kLevelBoss},
    {.id = COMBAT_TYPE_LEGIONBOSS,
     .name = "LegionBoss",
     .event = Event_LegionBossResult_Ack,
     .back = "BossId BuffList Hurt",
     .noSkip = kNoBoss,
     .boss = {.damage = 1.5, .hp = 0, .big = true, .capped = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_FRIENDBOSS,
     .name = "FriendsBoss",
     .event = Event_FriendsBoss_FightResult_Ack,
     .back = "Bid Hurt",
     .scene = 6,
     .noSkip = kNoBoss,
     .boss = {.damage = 0.5, .hp = 0, .all = true, .big = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_WORLDBOSS,
     .name = "WorldBoss",
     .event = Event_WorldBoss_FightResult_Ack,
     .back = "Bid Hurt Reborn",
     .scene = 24,
     .noSkip = kNoBoss,
     .boss = {.damage = 2, .hp = 0, .all = true, .big = true, .capped = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_FRIEND,
     .name = "Friends",
     .event = Event_Friends_FightResult_Ack,
     .back = "PlayerId",
     .pvp = true,
     .scene = 6,
     .noSkip = kNoPvp},
    {.id = COMBAT_TYPE_CAMPAIGN,
     .name = "CampaignEvent",
     .event = Event_CampaignEvent_FightResult_Ack,
     .back = "EventName",
     .noSkip = "史诗战役无法跳过",
     .boss = kLevelBoss},
    {.id = COMBAT_TYPE_VISIT,
     .name = "Visit",
     .event = Event_Visit_FightResult_Ack,
     .back = "VisitId NpcId",
     .skipAfter = 6},
    {.id = COMBAT_TYPE_GRADERACERANDOM,
     .name = "GradeRace_Random",
     .event = Event_RandomFightResult_Ack,
     .back = "PlayerId=EnemyInfo.RoleBaseInfo.RoleId",
     .pvp = true,
     .noSkip = kNoPvp,
     .window = Balance::Grade},
    {.id = COMBAT_TYPE_GRADERACESELECT,
     .name = "GradeRace_Select",
     .event = Event_SelectFightResult_Ack,
     .back = "PlayerId",
     .pvp = true,
     .noSkip = kNoPvp,
     .window = Balance::Grade},
    {.id = COMBAT_TYPE_GRADERACEUPGRADE,
     .name = "GradeRace_Upgrade",
     .event = Event_UpgradeFightResult_Ack,
     .back = "PlayerId=EnemyInfo.RoleBaseInfo.RoleId",
     .pvp = true,
     .noSkip = kNoPvp,
     .window = Balance::Grade},
    {.id = COMBAT_TYPE_LOCALTEST, .name = "LocalTest", .event = Event_LocalTest_FightResult_Ack},
};
}  // namespace

std::span<const BattleMode> battleModes() { return kModes; }

const BattleMode& battleMode(int combatType) {
    for (const BattleMode& mode : kModes)
        if (mode.id == combatType) return mode;
    return kModes[0];
}

std::string BattleMode::resultRequest() const {
    if (id == COMBAT_TYPE_LOCALTEST || !id) return {};
    return str("GS_", name, window == Balance::Grade ? "FightResult_Req" : "_FightResult_Req");
}

}  // namespace kx
