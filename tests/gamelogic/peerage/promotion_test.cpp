/*
 * Follows a player from the promotion tasks to another window and back, and expects the tasks to
 * be asked for again.
 */
#include "../in_game.h"
#include "../story/story_state.h"
#include "gamecore/player/peerage.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/ws_msg_handler.h"

namespace kx {
namespace {

using Promotion = InGame;

TEST_F(Promotion, ItsTasksAreAskedForAgainWhenThePlayerComesBackToThem) {
    constexpr int kChapters = 104;  // leads to the story
    story::have(PeerageInfo{.UpgradeTask = {{.TaskId = kChapters, .Target = 1}}});
    showPeerageUpTaskWnd();
    g_WsMsgHandler.start();  // nobody answers
    driver.run(1);
    driver.tap("btnGo");
    driver.run(1);
    kxBaseWnd* front = kxWndScene::current().shown().back();
    ASSERT_NE(front->name(), "peerage_uptask");
    // Requests made on the way out are dropped, so what remains must come from the task window
    // returning to the front.
    sent.clear();
    front->hide();
    EXPECT_EQ(kxWndScene::current().shown().back()->name(), "peerage_uptask");
    EXPECT_EQ(sent, "gs.peerage.data {}");
}

}  // namespace
}  // namespace kx
