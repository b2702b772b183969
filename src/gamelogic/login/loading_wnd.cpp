/*
 * Preloads the city scenery behind a progress bar, one piece per frame, and then hands over to the
 * game. refresh() reads the list of pieces, onFrameUpdate() builds them, and finish() either asks
 * the server for the player's snapshot or leads a new player to the story guide or role creation.
 * While the snapshot is awaited, the same frame callback measures the waiting time. enterCity()
 * closes the window once the answer is there.
 */
#include "gamelogic/login/loading_wnd.h"

#include "gamebase/layout.h"
#include "gamecore/backdrop.h"
#include "gamecore/constants.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/login/role_create_wnd.h"
#include "gamelogic/story/openers.h"
#include "network/msg_login.h"
#include "network/ws_msg_handler.h"
#include "platform/draw/painter.h"
#include "platform/sprite.h"
#include "platform/stage.h"
#include "platform/sys/data_file.h"
#include "platform/ui/bar.h"

#include <cmath>

namespace kx {

static constexpr double kLoadingFrameInterval = 1 / 60., kUsualFrameInterval = 1 / 30.;

void kxLoadingWnd::onShow() {
    // The clock picks one of three pictures: at 12.4 seconds, 13 % 3 gives loadingbg_1.jpg.
    setPicture(get<Sprite>("background"),
               str("image/login/loading/loadingbg_", static_cast<int>(std::ceil(stage().now())) % 3, ".jpg"));
}

void kxLoadingWnd::refresh() {
    readJson(readJsonFile("config/logingameRes.json").root(), m_pieces);
    // At most one piece is built per frame, so the shorter interval speeds up the preload: 120
    // pieces need at least 2 seconds instead of 4.
    stage().setFrameInterval(kLoadingFrameInterval);
    get<Bar>("bar").setPercent(0);
}

kxLoadingWnd::~kxLoadingWnd() {
    // Covers a window destroyed in the middle of the preload; finish() has otherwise restored the
    // interval already.
    if (!m_finished) stage().setFrameInterval(kUsualFrameInterval);
}

void kxLoadingWnd::onFrameUpdate(double frameTime) {
    if (m_finished) return awaitSnapshot(frameTime);
    if (isPreparing()) return;
    // Empty lists end here on the first pass, so the percentage below never divides by zero.
    if (!isLoading()) return finish();
    const auto& [city, scenes] = m_pieces;
    auto piece = make<Node>();
    piece->setScale(g_Layout.SCALE_X);
    // The number of held pieces is also the index of the next one, city layers first. With 4
    // layers and 2 scenes, 5 held pieces lead to scenes[1].
    if (std::size_t i = m_held.size(); i < city.size()) {
        piece->add(make<CityLayer>(city[i]));
        piece->add(make<CityLayer>(city[i], true));
    } else {
        piece->add(make<Backdrop>(scenes[i - city.size()]));
    }
    prepare(*piece);
    m_held.push_back(piece);
    double percent =
        std::floor(100. * static_cast<double>(m_held.size()) / static_cast<double>(city.size() + scenes.size()));
    get<Bar>("bar").setPercent(percent);
    Node& spark = get("spark");
    spark.setPosition({kxLayout::DESIGN_WIDTH * percent / 100, spark.position().y});
}

void kxLoadingWnd::finish() {
    // From now on each frame goes to awaitSnapshot() instead of the preload.
    m_finished = true;
    stage().setFrameInterval(kUsualFrameInterval);
    // The window stays open after this request; onRoleReady() calls enterCity() when the answer
    // comes.
    if (g_GameRole.State != ERoleState::Init) return send(RS_Role_Ready_Req{});
    hide();
    if (!execGuide(GUIDE_STEP_STORY)) open<kxRoleCreateWnd>();
}

// If the snapshot is refused or unreadable, the reconnect prompt opens, as after a lost connection.
void kxLoadingWnd::awaitSnapshot(double frameTime) {
    // A lost connection resets the count, so the timeout measures one unbroken stretch of being
    // connected.
    m_waited = g_WsMsgHandler.isConnected() ? m_waited + frameTime : 0;
    if (m_waited > NET_TIMEOUT) g_WsMsgHandler.giveUp();
}

void enterCity() {
    hide<kxLoadingWnd>();
    g_Self.onAfterEnterGame();
    showMain();
    int level = g_Self.getLevel();
    constexpr GuideStep kFirstSteps[] = {GUIDE_STEP_FRISTIN, GUIDE_STEP_LEVEL002, GUIDE_STEP_LEVEL003,
                                         GUIDE_STEP_LEVEL004};
    constexpr int kFirstLevelOfChapter3 = 3001;
    // This range also guards the index below: level 3 takes kFirstSteps[2], while level 5 falls
    // through to the check for chapter 3.
    bool early = level >= 1 && level <= static_cast<int>(std::size(kFirstSteps));
    if (!early && kForceHandler.getCurForceLevelId() != kFirstLevelOfChapter3) return showSubjectWnd();
    showForceWnd();
    execGuide(early ? kFirstSteps[level - 1] : GUIDE_STEP_CHAPTER3);
}

}  // namespace kx
