/*
 * Holds one table row for each kind of battle, tying its combat type to its line-up, its scene and
 * the requests it sends. A row's start takes its ids from the line-up's setup, while its report
 * takes them from the finished fight, so the two need not name the same fields. Places come from
 * either a fixed scene or a function that looks the level up in the game tables. Callers reach the
 * rows through fightMode(), by the value of an int field, or through fightModes() as a whole; the
 * rows are constant and shared.
 */
#include "gamelogic/battle/fight_modes.h"

#include "gamecore/player/attempts.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/friends.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/legion/openers.h"
#include "network/msg_arena.h"
#include "network/msg_bgz.h"
#include "network/msg_campaign.h"
#include "network/msg_fight.h"
#include "network/msg_friends.h"
#include "network/msg_grade_race.h"
#include "network/msg_idle.h"
#include "network/msg_legion.h"
#include "network/msg_pata.h"
#include "network/msg_story.h"
#include "network/msg_trial.h"
#include "network/msg_visit.h"
#include "network/msg_world_boss.h"

namespace kx {
namespace {

using Setup = const FightSetup&;
using Report = const FightReport&;

// An id without a record gives a default Venue instead of failing, and the other level lookups
// below do the same. Only this one fills the title; the elite lookup also passes no talks, just
// the scene.
Venue idleLevel(int id) {
    const IdleLevel* row = kxIdleLevelTable.getRecord(id);
    return row ? Venue{{row->sceneId, {row->talkId.begin(), row->talkId.end()}}, row->name} : Venue{};
}

Venue storyLevel(int id) {
    const ForceLevel* row = kxForceLevelTable.getRecord(id);
    return row ? Venue{{row->sceneId, {row->talkId.begin(), row->talkId.end()}}} : Venue{};
}

Venue eliteLevel(int id) {
    const ForceEliteLevel* row = kxForceEliteLevelTable.getRecord(id);
    return row ? Venue{{row->sceneId}} : Venue{};
}

// Here the id is a trial type, not a level: the trial row sets levelId to "TrialType", so
// beginFight() reads that field of the start answer and it arrives here. GoldFarming, for example,
// gives scene 15, and a type that is not listed gives a default Venue.
Venue trial(int type) {
    using enum ETrialType;
    constexpr std::pair<ETrialType, int> kScenes[] = {
        {RoundKill, 9}, {RoundLive, 1}, {ImageFight, 3}, {NarrowMeet, 8}, {GoldFarming, 15}};
    for (auto [kind, scene] : kScenes)
        if (kind == static_cast<ETrialType>(type)) return {{scene}};
    return {};
}

// The player whom the race has chosen as the opponent.
std::int64_t matchedPlayer(Report fight) {
    // Gives 0 when the answer holds no integer at this path, so the report is still sent, with
    // PlayerId 0.
    return fight.start["EnemyInfo"]["RoleBaseInfo"]["RoleId"].integer().value_or(0);
}

// Fields left out keep the defaults of FightMode, so a row without scene or level, such as the
// legion boss, takes place in scene 1. Order matters when rows share a value, because fightMode()
// returns the first match. A new mode must fill in start if its line-up window is to send a
// request; the rows at the end leave it null, so callers have to check.
const FightMode kModes[] = {
    {.combatType = COMBAT_TYPE_FORCE,
     .lineUp = EMBATTLE_TYPE_FORCE,
     .level = storyLevel,
     .start = [](Setup fight) { send(GS_Force_FightStart_Req{.LevelId = fight.id()}); },
     .report =
         [](Report fight) {
             send(GS_Force_FightResult_Req{.LevelId = fight.get("LevelId"), .BattleResult = fight.result});
         }},
    {.combatType = COMBAT_TYPE_FORCEELITE,
     .lineUp = EMBATTLE_TYPE_FORCEELITE,
     .level = eliteLevel,
     .start = [](Setup fight) { send(GS_ForceElite_FightStart_Req{.LevelId = fight.id()}); },
     .report =
         [](Report fight) {
             send(GS_ForceElite_FightResult_Req{.LevelId = fight.get("LevelId"), .BattleResult = fight.result});
         },
     .attempts = {.kind = EBuyType::E_ForceElite,
                  .price = [](int) { return kForceEliteBaseTable->buyCost; },
                  .buy =
                      [](int count, std::int64_t level) {
                          // The sale hands its parameter over as 64 bits because other modes put a
                          // boss's Bid there; here it is a level and is narrowed to the int that
                          // the request takes. The price above ignores how many were bought, so it
                          // stays flat.
                          send(GS_ForceElite_BuyCombat_Req{.LevelId = static_cast<int>(level), .Count = count});
                      }}},
    {.combatType = COMBAT_TYPE_IDLE,
     .lineUp = EMBATTLE_TYPE_IDLE,
     .level = idleLevel,
     .start = [](Setup) { send(GS_Idle_FightStart_Req{}); },
     .report =
         [](Report fight) {
             send(GS_Idle_FightResult_Req{.LevelId = fight.get("LevelId"), .BattleResult = fight.result});
         }},
    {.combatType = COMBAT_TYPE_ARENA,
     .lineUp = EMBATTLE_TYPE_ARENA,
     .scene = 6,
     .start = [](Setup fight) { send(GS_Arena_FightStart_Req{.PlayerId = fight.param1, .Rank = fight.param2}); },
     .report =
         [](Report fight) {
             // PlayerId is read as 64 bits, and the start request uses param1 rather than id(),
             // because id() narrows to int. With a 32-bit int, player 5000000000 would turn into
             // 705032704.
             send(GS_Arena_FightResult_Req{.PlayerId = fight.get<std::int64_t>("PlayerId"),
                                           .Rank = fight.get("Rank"),
                                           .BattleResult = fight.result});
         }},
    {.combatType = COMBAT_TYPE_FRIEND,
     .lineUp = EMBATTLE_TYPE_FRIEND,
     .scene = 6,
     .start = [](Setup fight) { send(GS_Friends_FightStart_Req{.PlayerId = fight.param1}); },
     .report =
         [](Report fight) {
             send(GS_Friends_FightResult_Req{.PlayerId = fight.get<std::int64_t>("PlayerId"),
                                             .BattleResult = fight.result});
         }},
    {.combatType = COMBAT_TYPE_TRIAL,
     .lineUp = EMBATTLE_TYPE_TRIAL,
     .level = trial,
     .levelId = "TrialType",
     .scout =
         [](Setup fight) {
             // Only ImageFight asks for its enemies anew; for the other trial types scout is set
             // but sends nothing.
             if (fight.id() == static_cast<int>(ETrialType::ImageFight))
                 send(GS_Trial_FightPreview_Req{.TrialType = fight.id()});
         },
     .start = [](Setup fight) { send(GS_Trial_FightStart_Req{.TrialType = fight.id()}); },
     .report =
         [](Report fight) {
             send(GS_Trial_FightResult_Req{
                 .TrialType = fight.get("TrialType"), .Level = fight.get("Level"), .BattleResult = fight.result});
         },
     .attempts = {.kind = EBuyType::E_Trial,
                  .price = [](int bought) { return priceOfNext(kTrialBaseTable->combat.buyCost, bought); },
                  .buy =
                      [](int count, std::int64_t type) {
                          // Attempts are bought for one trial type, which the sale's parameter
                          // carries. The tower and road modes below ignore that parameter and send
                          // only the count.
                          send(GS_Trial_BuyCombat_Req{.TrialType = static_cast<int>(type), .Count = count});
                      }}},
    {.combatType = COMBAT_TYPE_PATA,
     .lineUp = EMBATTLE_TYPE_PATA,
     .scene = 9,
     .curtain = true,
     .start = [](Setup) { send(GS_Pata_FightStart_Req{}); },
     .report =
         [](Report fight) { send(GS_Pata_FightResult_Req{.Level = fight.get("Level"), .BattleResult = fight.result}); },
     .attempts = {.kind = EBuyType::E_Pata,
                  .price = [](int bought) { return priceOfNext(kPataBaseTable->combat.buyCost, bought); },
                  .buy = [](int count, std::int64_t) { send(GS_Pata_BuyCombat_Req{.Count = count}); }}},
    {.combatType = COMBAT_TYPE_BGZ,
     .lineUp = EMBATTLE_TYPE_BGZ,
     .scene = 3,
     .curtain = true,
     .start = [](Setup fight) { send(GS_Bgz_FightStart_Req{.Road = fight.id()}); },
     .report =
         [](Report fight) {
             // The start request named only the Road; Level and Step come from the fight itself
             // and must be reported with it.
             send(GS_Bgz_FightResult_Req{.Level = fight.get("Level"),
                                         .Step = fight.get("Step"),
                                         .Road = fight.get("Road"),
                                         .BattleResult = fight.result});
         },
     .attempts = {.kind = EBuyType::E_Bgz,
                  .price = [](int bought) { return priceOfNext(kBgzBaseTable->combat.buyCost, bought); },
                  .buy = [](int count, std::int64_t) { send(GS_Bgz_BuyCombat_Req{.Count = count}); }}},
    {.combatType = COMBAT_TYPE_FRIENDBOSS,
     .lineUp = EMBATTLE_TYPE_FRIENDBOSS,
     .scene = 6,
     .start = [](Setup fight) { send(GS_FriendsBoss_FightStart_Req{.Bid = fight.param1}); },
     .report =
         [](Report fight) {
             // Boss fights report the damage done as well as the outcome, so Hurt is sent whatever
             // BattleResult says.
             send(GS_FriendsBoss_FightResult_Req{
                 .Bid = fight.get<std::int64_t>("Bid"), .Hurt = fight.hurt, .BattleResult = fight.result});
         },
     .attempts = {.kind = EBuyType::E_FriendsBoss,
                  .price = [](int bought) { return priceOfNext(kFriendsBaseTable->boss.buyCost, bought); },
                  .buy = [](int count,
                            std::int64_t boss) { send(GS_FriendsBoss_BuyCombat_Req{.Bid = boss, .Count = count}); }}},
    {.combatType = COMBAT_TYPE_LEGIONBOSS,
     .lineUp = EMBATTLE_TYPE_LEGIONBOSS,
     // The request names the bought buffs, so the window that sells them sends it.
     .start = [](Setup) { showLegionBossBuff(); },
     .report =
         [](Report fight) {
             // BuffList has to be read as a whole vector, and the buffs are reported together with
             // the boss they were used on.
             send(GS_LegionBoss_FightResult_Req{.BossId = fight.get("BossId"),
                                                .BuffList = fight.get<std::vector<int>>("BuffList"),
                                                .Hurt = fight.hurt,
                                                .BattleResult = fight.result});
         },
     .attempts = {.kind = EBuyType::E_LegionBoss,
                  .price = [](int) { return kLegionBaseTable->boss.buyDiamond; },
                  .buy = [](int count, std::int64_t) { send(GS_LegionBoss_BuyCombat_Req{.Count = count}); }}},
    {.combatType = COMBAT_TYPE_WORLDBOSS,
     .lineUp = EMBATTLE_TYPE_WORLDBOSS,
     .scene = 24,
     .start = [](Setup fight) { send(GS_WorldBoss_FightStart_Req{.Bid = fight.param1}); },
     .report =
         [](Report fight) {
             // Reborn is a state of the protocol, not a bool, so the flag is translated
             // explicitly.
             send(GS_WorldBoss_FightResult_Req{.Bid = fight.get<std::int64_t>("Bid"),
                                               .Hurt = fight.hurt,
                                               .Reborn = fight.revived ? ECommonState::YES : ECommonState::NO,
                                               .BattleResult = fight.result});
         },
     .attempts = {.kind = EBuyType::E_WorldBoss,
                  .price = [](int bought) { return priceOfNext(kWorldBossBaseTable->buyCost, bought); },
                  .buy = [](int count, std::int64_t) { send(GS_WorldBoss_BuyCombat_Req{.Count = count}); }}},
    {.combatType = COMBAT_TYPE_VISIT,
     .lineUp = EMBATTLE_TYPE_VISIT,
     .start = [](Setup fight) { send(GS_Visit_FightStart_Req{.VisitId = fight.id(), .NpcId = fight.param2}); },
     .report =
         [](Report fight) {
             // These are the two ids that the start request took from param1 and param2, read back
             // by name.
             send(GS_Visit_FightResult_Req{
                 .VisitId = fight.get("VisitId"), .NpcId = fight.get("NpcId"), .BattleResult = fight.result});
         }},

    // These have line-up windows of their own, or none.
    {.combatType = COMBAT_TYPE_CAMPAIGN,
     .report =
         [](Report fight) {
             // This event is identified by a string, so get() needs the explicit type.
             send(GS_CampaignEvent_FightResult_Req{.EventName = fight.get<std::string>("EventName"),
                                                   .BattleResult = fight.result});
         }},
    {.combatType = COMBAT_TYPE_GRADERACERANDOM,
     .scene = 6,
     .report =
         [](Report fight) {
             // The opponent was picked by the server, so the id comes from the enemy's data in the
             // start answer. The select mode below reads a plain PlayerId instead.
             send(GS_GradeRace_RandomFightResult_Req{.PlayerId = matchedPlayer(fight), .BattleResult = fight.result});
         }},
    {.combatType = COMBAT_TYPE_GRADERACESELECT,
     .scene = 6,
     .report =
         [](Report fight) {
             send(GS_GradeRace_SelectFightResult_Req{.PlayerId = fight.get<std::int64_t>("PlayerId"),
                                                     .BattleResult = fight.result});
         }},
    {.combatType = COMBAT_TYPE_GRADERACEUPGRADE,
     .scene = 6,
     .report =
         [](Report fight) {
             send(GS_GradeRace_UpgradeFightResult_Req{.PlayerId = matchedPlayer(fight), .BattleResult = fight.result});
         }},
};

}  // namespace

// Without a level function the id is ignored: the arena gives scene 6 for id 0 as well as for id
// 7. That is why beginFight() may pass 0 when the answer names no level.
Venue FightMode::venue(int id) const { return level ? level(id) : Venue{{scene}}; }

std::span<const FightMode> fightModes() { return kModes; }

// The first row wins. Searching lineUp for -1 does not give null but the campaign row, the first
// that keeps that default, so check for a real line-up before asking. The pointer stays valid,
// since the table is static.
const FightMode* fightMode(int FightMode::* field, int value) {
    auto row = std::ranges::find(kModes, value, field);
    // Searching an array yields a plain pointer, with the end standing for no match; it must
    // become null before callers see it.
    return row == std::end(kModes) ? nullptr : row;
}

}  // namespace kx
