/*
 * Maps each line-up mode to the place of its fight and to the action that starts it. Both
 * FightSetup functions look up their mode in kModes: ground() passes the id to the row's function
 * and returns the Venue, while start() hands over the whole setup. Level modes read their venue
 * from the game tables, the others from the battle mode or a short fixed list. A mode without a
 * row gets the default Venue, and its start() does nothing.
 */
#include "gamelogic/battle/line_up/setup_modes.h"

#include "gamecore/combat/mode.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/legion/openers.h"
#include "network/msg_arena.h"
#include "network/msg_bgz.h"
#include "network/msg_fight.h"
#include "network/msg_friends.h"
#include "network/msg_idle.h"
#include "network/msg_pata.h"
#include "network/msg_story.h"
#include "network/msg_trial.h"
#include "network/msg_visit.h"
#include "network/msg_world_boss.h"

namespace kx {
namespace {

using Venue = FightSetup::Venue;
using Setup = const FightSetup&;

// The id is ignored, since the scene depends on the combat type alone. As a template parameter,
// the type leaves a plain function that fits the pointer in SetupMode.
template<int combatType> Venue sceneOf(int) { return {.scene = battleMode(combatType).scene}; }
template<int combatType> Venue behindCurtain(int) {
    return {.scene = battleMode(combatType).scene, .transition = true};
}

// The fields are filled by position: scene, talks, title. An unknown level gets the default Venue
// with scene 1, no talks and no title.
Venue idleLevel(int id) {
    const IdleLevel* row = kxIdleLevelTable.getRecord(id);
    return row ? Venue{row->sceneId, {row->talkId.begin(), row->talkId.end()}, row->name} : Venue{};
}

Venue storyLevel(int id) {
    const ForceLevel* row = kxForceLevelTable.getRecord(id);
    return row ? Venue{row->sceneId, {row->talkId.begin(), row->talkId.end()}} : Venue{};
}

// Elite levels give only a scene, so their talks and title stay empty.
Venue eliteLevel(int id) {
    const ForceEliteLevel* row = kxForceEliteLevelTable.getRecord(id);
    return row ? Venue{row->sceneId} : Venue{};
}

Venue trial(int type) {
    using enum ETrialType;
    // Pairs of trial type and scene: NarrowMeet, for example, is fought in scene 8.
    constexpr std::pair<ETrialType, int> kScenes[] = {
        {RoundKill, 9}, {RoundLive, 1}, {ImageFight, 3}, {NarrowMeet, 8}, {GoldFarming, 15}};
    for (auto [kind, scene] : kScenes)
        if (kind == static_cast<ETrialType>(type)) return {scene};
    // A type outside the list falls back to the default scene 1, the one that RoundLive uses.
    return {};
}

// What the line-up window does for one mode.
struct SetupMode {
    int mode;
    // Gets only the id, while `start` gets the whole setup, because some requests need param2 as
    // well, such as the arena's rank.
    Venue (*ground)(int id);
    void (*start)(Setup);
};
// Rows are found by mode and not by position, as the mode numbers have gaps, such as the one from
// 6 to 11. Player ids and Bid values are sent as the full 64-bit param1; levels, roads and trial
// types go through id(), which narrows it to an int.
constexpr SetupMode kModes[] = {
    {EMBATTLE_TYPE_IDLE, idleLevel, [](Setup) { send(GS_Idle_FightStart_Req{}); }},
    {EMBATTLE_TYPE_ARENA, sceneOf<COMBAT_TYPE_ARENA>,
     [](Setup fight) { send(GS_Arena_FightStart_Req{.PlayerId = fight.param1, .Rank = fight.param2}); }},
    {EMBATTLE_TYPE_FRIEND, sceneOf<COMBAT_TYPE_FRIEND>,
     [](Setup fight) { send(GS_Friends_FightStart_Req{.PlayerId = fight.param1}); }},
    {EMBATTLE_TYPE_TRIAL, trial, [](Setup fight) { send(GS_Trial_FightStart_Req{.TrialType = fight.id()}); }},
    {EMBATTLE_TYPE_PATA, behindCurtain<COMBAT_TYPE_PATA>, [](Setup) { send(GS_Pata_FightStart_Req{}); }},
    {EMBATTLE_TYPE_BGZ, behindCurtain<COMBAT_TYPE_BGZ>,
     [](Setup fight) { send(GS_Bgz_FightStart_Req{.Road = fight.id()}); }},
    {EMBATTLE_TYPE_FRIENDBOSS, sceneOf<COMBAT_TYPE_FRIENDBOSS>,
     [](Setup fight) { send(GS_FriendsBoss_FightStart_Req{.Bid = fight.param1}); }},
    // The guild boss request names the bought buffs, so the window that sells them sends it.
    {EMBATTLE_TYPE_LEGIONBOSS, sceneOf<COMBAT_TYPE_LEGIONBOSS>, [](Setup) { showLegionBossBuff(); }},
    {EMBATTLE_TYPE_WORLDBOSS, sceneOf<COMBAT_TYPE_WORLDBOSS>,
     [](Setup fight) { send(GS_WorldBoss_FightStart_Req{.Bid = fight.param1}); }},
    {EMBATTLE_TYPE_FORCE, storyLevel, [](Setup fight) { send(GS_Force_FightStart_Req{.LevelId = fight.id()}); }},
    {EMBATTLE_TYPE_VISIT, sceneOf<COMBAT_TYPE_VISIT>,
     [](Setup fight) { send(GS_Visit_FightStart_Req{.VisitId = fight.id(), .NpcId = fight.param2}); }},
    {EMBATTLE_TYPE_FORCEELITE, eliteLevel,
     [](Setup fight) { send(GS_ForceElite_FightStart_Req{.LevelId = fight.id()}); }},
};

// The result points into the constant table, so it stays valid; null means that the mode has no
// row.
const SetupMode* setupMode(int mode) {
    auto row = std::ranges::find(kModes, mode, &SetupMode::mode);
    return row == std::end(kModes) ? nullptr : row;
}

}  // namespace

Venue FightSetup::ground() const {
    const SetupMode* row = setupMode(mode);
    return row ? row->ground(id()) : Venue{};
}

// The caller is not told when the mode is unknown and nothing was started.
void FightSetup::start() const {
    if (const SetupMode* row = setupMode(mode)) row->start(*this);
}

}  // namespace kx
