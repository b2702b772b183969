/*
 * Counts the overlapping blocks on one shared window and hides it when the last is released. If
 * the time runs out first, the window gives way and starts a new round. A late release from an
 * earlier round then leaves the count alone.
 */
#include "gamelogic/shared/input_block.h"

#include "network/ws_msg_handler.h"
#include "platform/log.h"
#include "platform/stage.h"

namespace kx {

// A slow machine may take longer than what plays should.
static constexpr double kPatience = 2, kMargin = 1;

void kxModelWnd::refresh(double seconds) {
    if (m_blocks++ == 0) m_left = 0;
    // The longest wait wins. A block of 3 seconds allows 3 * 2 + 1 = 7.
    m_left = std::max(m_left, seconds * kPatience + kMargin);
}

void kxModelWnd::release(int round) {
    if (round == m_round && --m_blocks == 0) hide();
}

void kxModelWnd::giveWay() {
    m_blocks = 0;
    ++m_round;
    hide();
}

void kxModelWnd::onFrameUpdate(double frameTime) {
    // The time stands still while the window is covered, because the first test skips the
    // subtraction.
    if (isCovered() || (m_left -= frameTime) > 0) return;
    echoWarning("touches were blocked for too long");
    giveWay();
}

bool kxModelWnd::isBlocking() { return shown<kxModelWnd>(); }

bool kxModelWnd::isCovered() {
    const auto& windows = kxWndScene::current().shown();
    auto blocker = std::ranges::find(windows, shown<kxModelWnd>());
    return std::any_of(blocker, windows.end(),
                       [&](const kxBaseWnd* wnd) { return wnd != *blocker && wnd->desc().modal; });
}

bool isTapLeadingOn() { return g_WsMsgHandler.isWaiting() || !stage().touches().enabled() || kxModelWnd::isBlocking(); }

}  // namespace kx
