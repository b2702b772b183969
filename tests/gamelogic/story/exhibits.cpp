/*
 * Sets up the story map, level, sweep, award and elite windows in the states that the gallery
 * pictures. The exhibits mostly put records in place first and then open the window, so that it is
 * built from them. Pictures in which the figure moves go through onMap, which acts on the open map
 * and then supplies the answer that a server would have sent.
 */
#include "../gallery.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/visit.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/map/force_map.h"
#include "gamelogic/story/openers.h"
#include "gamelogic/story/sweep_wnd.h"
#include "story_state.h"

namespace kx {
namespace {
using namespace story;

// Opens the map and does something there that moves the figure.
void onMap(std::function<void(kxForceWnd&)> act) {
    // The window must exist before the steps are made, because found() is dereferenced at once and
    // the steps hold a reference to it. The action runs after 1.1 seconds and the answer to the
    // move follows 0.2 later.
    showForceWnd();
    auto& wnd = *found<kxForceWnd>();
    auto arrive = [] {
        // Sends back the map state that the client itself holds at that moment, so the answer
        // confirms the move whatever act did.
        answer(MSG_ID::GS_Force_MapMove_Ack, str("{\"ForceMap\":", toJson(gameData<ForceInfo>()->ForceMap), '}'));
    };
    alongside(wnd, steps().wait(1.1).call([&wnd, act] { act(wnd); }).wait(0.2).call(arrive));
}

// Turning it off still stores a record, one with an empty list, which replaces the events that an
// earlier exhibit may have left.
void doubleDrops(bool on) {
    OperateInfo events;
    for (EFuncType mode : {EFuncType::Force, EFuncType::ForceElite, EFuncType::TrialRoundKill})
        if (on) events.DoubleDropList.push_back({{}, mode});
    have(events);
}

// The map with every entry that a late-game player has.
void showBusyMap() {
    setState(8003, {6010, {1, 2, 3, 4, 5}});
    doubleDrops(true);
    setWorldBossState(-600);
    have(WorldBossDetail{.MapId = 8176});
    // Marks the world data as requested just now, at the server time that the other records here
    // are also based on.
    kWorldHandler.dataReqTm = kTimeHandler.getServerTime();
    // The idle gains began 4000 seconds ago, so some have gathered by the time the map opens.
    have(IdleInfo{.LevelId = 2001, .GainInfo = {kTimeHandler.getServerTime() - 4000}});
    showForceWnd();
}

void openCity() {
    setState(70003, {6010, {1, 2}});
    have(VisitInfo{.VisitId = 2});
    // The move waits until the map has opened; the node is looked up by id and must exist, as the
    // record is dereferenced.
    onMap([](kxForceWnd& wnd) { wnd.forceMap.gotoMapNode(*kxWorldMapTable.getRecord(6010)); });
}

void openChapters(int level) {
    setState(level);
    onMap([](kxForceWnd& wnd) { wnd.doSelectTab(EForceTab::Story); });
}

// For ids known to be in the table: the record is dereferenced without a check.
const ForceLevel& level(int id) { return *kxForceLevelTable.getRecord(id); }

const Exhibit kExhibits[] = {
    {"story_map_newcomer",
     [] {
         setNewcomerState();
         showForceWnd();
     },
     2},
    {"story_map",
     [] {
         setState();
         showForceWnd();
     },
     0.6},
    {"story_map_locked",
     [] {
         setState(4008);
         // Progress reaches level 4008 of the story while the player is just at level 7, which
         // gives the locked state.
         setPlayerLevel(7);
         showForceWnd();
     },
     0.9},
    {"story_chapters", [] { openChapters(3005); }, 5},
    {"story_city", openCity, 2.5},
    {"story_map_busy", showBusyMap, 2},
    {"story_levels_double",
     [] {
         setState(2002);
         doubleDrops(true);
         showForceLevelWnd(2);
     }},
    {"story_challenges",
     [] {
         // Here the window opens first and the records come afterwards, so it has to take them in
         // while it is already shown.
         showForceListWnd();
         doubleDrops(false);
         have(WorldBossInfo{});
     }},
    {"story_levels",
     [] {
         setState();
         showForceLevelWnd(3);
     }},
    {"story_level",
     [] {
         setState();
         showLevelWnd(level(3002));
     }},
    {"story_level_hint",
     [] {
         setState();
         showLevelWnd(level(3004));
     }},
    {"story_sweep",
     [] {
         setState();
         // Ten copies of the level's award list stand for the gains of ten sweeps.
         open<kxLevelSweepWnd>(3002, std::vector(10, level(3002).awardList));
     },
     5},
    {"story_boxes",
     [] {
         setState();
         showForceAwardWnd(2);
     }},
    {"story_targets",
     [] {
         setState();
         showForceTargetWnd();
     }},
    {"story_elite",
     [] {
         setEliteState();
         showForceEliteWnd();
     },
     1.6},
    {"story_elite_opens",
     [] {
         setEliteState(2004);
         // Set before the window opens, so that it presents 2004 as newly reached.
         kForceEliteHandler.resultNewLevel = true;
         showForceEliteWnd();
     },
     0.7},
    {"story_elite_level",
     [] {
         setEliteState();
         // The record is dereferenced directly, so level 2002 has to be in the elite table.
         showForceEliteDetailWnd(*kxForceEliteLevelTable.getRecord(2002));
     }},
    {"story_elite_chest", [] { showOnlineAwardWnd(kxForceEliteTable.getRecord(2)->awardList[2]); }},
};

}  // namespace
}  // namespace kx
