#include "gamecore/combat/mode.h"

#include "platform/text.h"

namespace kx {
namespace {
constexpr BossRule kLevelBoss{.damage = 0.5, .hp = 3};
constexpr std::string_view kNoPvp = "pvp玩法不能跳过", kNoBoss = "Boss无法跳过";

constexpr BattleMode kModes[] = {
    {.name = ""},
    {.id = COMBAT_TYPE_PATA, .name = "Pata", .back = "Level", .scene = 9, .skipAfter = 20, .event = "Event_GS_Pata_FightResult_Ack"},
    {.id = COMBAT_TYPE_BGZ, .name = "Bgz", .back = "Level Step Road", .scene = 3, .skipAfter = 14},
    {.id = COMBAT_TYPE_FORCE, .name = "Force", .back = "LevelId", .scene = 0, .skipAfter = 6, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_FORCEELITE, .name = "ForceElite", .back = "LevelId", .scene = 0, .skipAfter = 14},
    {.id = COMBAT_TYPE_ARENA, .name = "Arena", .back = "PlayerId Rank", .pvp = true, .scene = 6, .noSkip = kNoPvp},
    {.id = COMBAT_TYPE_TRIAL, .name = "Trial", .back = "TrialType Level", .scene = 0, .skipAfter = 14, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_IDLE, .name = "Idle", .back = "LevelId", .scene = 0, .skipAfter = 24, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_LEGIONBOSS, .name = "LegionBoss", .back = "BossId BuffList Hurt", .noSkip = kNoBoss,
     .boss = {.damage = 1.5, .hp = 0, .big = true, .capped = true}, .window = Balance::Boss, .event = "Event_LegionBossResult_Ack"},
    {.id = COMBAT_TYPE_FRIENDBOSS, .name = "FriendsBoss", .back = "Bid Hurt", .scene = 6, .noSkip = kNoBoss,
     .boss = {.damage = 0.5, .hp = 0, .all = true, .big = true}, .window = Balance::Boss},
    {.id = COMBAT_TYPE_WORLDBOSS, .name = "WorldBoss", .back = "Bid Hurt Reborn", .scene = 24, .noSkip = kNoBoss,
     .boss = {.damage = 2, .hp = 0, .all = true, .big = true, .capped = true}, .window = Balance::Boss},
    {.id = COMBAT_TYPE_FRIEND, .name = "Friends", .back = "PlayerId", .pvp = true, .scene = 6, .noSkip = kNoPvp},
    {.id = COMBAT_TYPE_CAMPAIGN, .name = "CampaignEvent", .back = "EventName", .noSkip = "史诗战役无法跳过", .boss = kLevelBoss},
    {.id = COMBAT_TYPE_VISIT, .name = "Visit", .back = "VisitId NpcId", .skipAfter = 6},
    {.id = COMBAT_TYPE_GRADERACERANDOM, .name = "GradeRace_Random", .back = "PlayerId", .pvp = true, .noSkip = kNoPvp,
     .window = Balance::Grade, .event = "Event_RandomFightResult_Ack"},
    {.id = COMBAT_TYPE_GRADERACESELECT, .name = "GradeRace_Select", .back = "PlayerId", .pvp = true, .noSkip = kNoPvp,
     .window = Balance::Grade, .event = "Event_SelectFightResult_Ack"},
    {.id = COMBAT_TYPE_GRADERACEUPGRADE, .name = "GradeRace_Upgrade", .back = "PlayerId", .pvp = true, .noSkip = kNoPvp,
     .window = Balance::Grade, .event = "Event_UpgradeFightResult_Ack"},
    {.id = COMBAT_TYPE_LOCALTEST, .name = "LocalTest"},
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

std::string BattleMode::resultEvent() const {
    return event.empty() ? str("Event_", name, "_FightResult_Ack") : std::string(event);
}

}  // namespace kx
