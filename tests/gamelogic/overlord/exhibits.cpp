/*
 * Prepares the overlord windows for the gallery. Each exhibit first puts a state in place, then
 * opens a window and, for the tabbed one, selects a tab, so the window finds its data when it is
 * built.
 */
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/player/overlord.h"
#include "gamecore/tables/overlord.h"
#include "gamelogic/overlord/openers.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// Levels below 4 would take `level - 3` under 1. `tasksDone` counts against the 20 beside it, so
// passing 20 shows the limit reached.
void setState(int level, bool emperor, int tasksDone = 7) {
    double now = kTimeHandler.getServerTime();
    OverlordInfo info{{now - 12 * kDay, now + 44 * kDay, 23001, emperor, 3008},
                      {level, 650, level - 2, level - 3, {{1, 1, 150}, {2, 10, 1200, 3, 20}, {3, 20, 1500, 1, 1}}},
                      {75, {4, 10}},
                      {tasksDone, 20, 50}};
    for (int id : {1, 9, 20, 38}) {
        const OverlordTask& row = *kxOverlordTaskTable.getRecord(id);
        // Task 9 is complete and the others stand at half their target, rounded down. The records
        // are dereferenced directly, so the four ids must exist in the table.
        info.TaskInfo.TaskList.push_back({row.grid, {row.type, id, {}, row.targetN / (id == 9 ? 1 : 2), row.targetN}});
    }
    story::have(info);
}

void show(std::string_view tab) {
    showOverlordWnd();
    // The window is fetched by name after it has opened, and the cast is unchecked: it must be a
    // tab window.
    static_cast<kxTabWnd*>(kxWndScene::current().found("wndOverlord"))->selectTab(tab);
}

void showRanking(int players) {
    setState(20, false);
    OverlordRankList list;
    for (int place = 1; place <= players; ++place) {
        RoleBaseInfo player = *gameData<RoleBaseInfo>();
        // Place 3 keeps the player's own id and name and so becomes his own row. Values fall from
        // 120 at place 1, and with 0 players the list stays empty.
        if (place != 3) player.RoleId += place, player.RoleName = str("江东豪杰", place);
        list.push_back({player, {place, 121 - place}});
    }
    setGameData(std::make_shared<const OverlordRankList>(std::move(list)));
    show("tabRank");
}

const Exhibit kExhibits[] = {
    {"overlord_levels", [] { setState(4, false), show("tabLevel"); }},
    {"overlord_levels_emperor", [] { setState(20, true), show("tabLevel"); }},
    {"overlord_tasks", [] { setState(20, false), show("tabTask"); }},
    {"overlord_tasks_at_limit", [] { setState(20, false, 20), show("tabTask"); }},
    {"overlord_exchange", [] { setState(84, true), show("tabScore"); }},
    {"overlord_exchange_locked", [] { setState(20, false), show("tabScore"); }},
    {"overlord_ranking", [] { showRanking(100); }},
    {"overlord_ranking_empty", [] { showRanking(0); }},
    {"overlord_emperor", [] { setState(20, false), showOverlordActiveWnd(); }},
    {"overlord_buy_levels", [] { setState(20, false), showOverlordLevelUpWnd(); }},
};

}  // namespace
}  // namespace kx
