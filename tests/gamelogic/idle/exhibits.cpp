/*
 * Sets up the idle expedition's windows for pictures, without a server. The entries build
 * progress, gains and other players with the helpers of idle_state.h, then open a window or send
 * the answer that opens it. Moments within an animation are reached by steps scheduled beside the
 * window.
 */
#include "../gallery.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/idle/idle_force_wnd.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/shared/tabs.h"
#include "idle_state.h"
#include "localserver/game/idle.h"

namespace kx {
namespace {
using namespace idle;

// State and players have to be in place before the window opens, as it is built from them.
// Restarting the message handler afterwards ends the wait for answers that never come.
kxIdleForceWnd& showExpedition(int passed, double seconds, std::vector<int> others = {}) {
    setState(passed, seconds);
    have(players(std::move(others)));
    auto& wnd = open<kxIdleForceWnd>();
    g_WsMsgHandler.start();
    return wnd;
}

// The action runs after the delay, alongside the window's own steps. It is a plain function
// pointer, so the lambdas passed in cannot capture and get the window as their argument.
void later(kxIdleForceWnd& wnd, double seconds, void (*act)(kxIdleForceWnd&)) {
    alongside(wnd, steps().wait(seconds).call([&wnd, act] { act(wnd); }));
}

void preview(std::vector<int> others, bool friends, int passed = 2015, int level = 2016) {
    setState(passed);
    have(players(std::move(others)));
    const IdleLevel& row = *kxIdleLevelTable.getRecord(level);
    // The level window is opened by the preview answer, here with the first enemy team of the
    // level's own table row. The level must therefore exist in the table, since the row is used
    // without a check.
    answer(MSG_ID::GS_Idle_FightPreview_Ack,
           str(R"({"LevelId":)", level, R"(,"EnemyTeam":)", toJson(idleEnemies(row).front()), '}'));
    if (friends) static_cast<kxTabWnd*>(kxWndScene::current().found("wndIdleLevel"))->selectTab("tabFriend");
}

std::vector<Award> manyGains() {
    std::vector<Award> all = gains();
    // Adds 11 different pieces to the 5 usual gains, 16 entries in all.
    for (int piece = 1040102; piece < 1040113; ++piece) all.push_back({EResourceType::EquipFrag, piece, 1});
    return all;
}

const Exhibit kExhibits[] = {
    {"idle_force_1_first", [] { showExpedition(0, 0); }, 0.7},
    {"idle_force_2_fight", [] { showExpedition(2006, 5000, {2002, 2004, 2008, 2013}); }, 6.2},
    {"idle_force_3_collect",
     [] { later(showExpedition(3010, 0), 1, [](auto& wnd) { wnd.display().batchGold().emitGold(); }); }, 3},
    {"idle_force_4_locked",
     [] {
         auto& wnd = showExpedition(4016, 50000);
         // Level 24 is one short of what the next chapter needs. It is set after opening, so the
         // window has to be refreshed to show the lock.
         setPlayerLevel(24);
         wnd.refresh();
         g_WsMsgHandler.start();
     },
     3},
    {"idle_force_5_charge", [] { later(showExpedition(5003, 100), 2, [](auto& wnd) { wnd.sweep([] {}); }); }, 3.9},
    {"idle_force_6_boss", [] { later(showExpedition(6011, 100), 2, [](auto& wnd) { wnd.onBoss(); }); }, 2.5},
    {"idle_new_chapter", [] { showNewIdleChapterWnd(2, {}); }, 0.9},
    {"idle_first_award",
     [] {
         setState(3004, 0, 0, {{1, ECommonState::END}});
         showFirstAwardWnd();
     }},
    {"idle_first_award_empty",
     [] {
         std::vector<IdleChapterState> claimed;
         // Every chapter in the table is marked as claimed, which leaves the window no award to
         // offer.
         for (const IdleChapter& chapter : kxIdleChapterTable) claimed.push_back({chapter.id, ECommonState::END});
         setState(6016, 0, 0, claimed);
         showFirstAwardWnd();
     }},
    {"idle_award",
     [] {
         setState(3004, 50000);
         IdleInfo info = kIdleHandler.info();
         // Replaces only the list of awards; the time and progress set above stay as they are.
         info.GainInfo.AwardList = manyGains();
         have(info);
         showIdleAward();
     }},
    {"idle_award_empty",
     [] {
         // Two seconds are below the minute from which setState adds awards, so the list is empty.
         setState(1001, 2);
         showIdleAward();
     }},
    {"idle_fast",
     [] {
         setState(3004, 0, 1);
         showIdleFast();
     }},
    {"idle_fast_award",
     [] {
         setState(3004, 0, 1);
         showIdleFastAward(gains());
     }},
    {"idle_fast_award_last",
     [] {
         setState(3004, 0, 99);
         showIdleFastAward(gains());
     }},
    {"idle_level", [] { preview({}, false); }},
    {"idle_level_taken", [] { preview({}, false, 6016, 6016); }},
    {"idle_level_friends", [] { preview({2016, 2016, 2016, 2016, 2016}, true); }},
    {"idle_level_no_friends", [] { preview({}, true); }},
    {"idle_friend", [] { showIdleFriend(players(std::vector(50, 3012))); }},
    {"idle_friend_tower", [] { showIdleFriend(players({45, 45})); }},
};

}  // namespace
}  // namespace kx
