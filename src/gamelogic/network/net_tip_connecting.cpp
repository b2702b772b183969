#include "network/net_tip_connecting.h"

#include "gamecore/bubble.h"
#include "gamecore/constants.h"
#include "platform/stage.h"

namespace kx {

namespace {
constexpr double SPINNER_DELAY = 1;
}

void kxNetTipConnecting::show() {
    answered();
    m_shown = true;
    m_shownAt = stage().now();
    stage().touches().setEnabled(false);
}

void kxNetTipConnecting::answered() {
    if (!std::exchange(m_shown, false)) return;  // A push must not enable touches that something else disabled.
    if (std::exchange(m_turns, false)) spinner(false);
    stage().touches().setEnabled(true);
}

void kxNetTipConnecting::hide() {
    answered();
    g_Bubble.bubbleInfo(m_failure);
}

void kxNetTipConnecting::update() {
    if (!m_shown) return;
    stage().touches().setEnabled(false);  // A window may have enabled them meanwhile.
    double waited = stage().now() - m_shownAt;
    if (waited > NET_TIMEOUT) return hide();
    if (waited >= SPINNER_DELAY) spinner(m_turns = true);  // The other circle may have hidden it.
}

}  // namespace kx
