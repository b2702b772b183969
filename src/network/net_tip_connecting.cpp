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
    m_lock.emplace();
    m_shownAt = stage().now();
}

void kxNetTipConnecting::answered() {
    m_lock.reset();
    if (std::exchange(m_turns, false)) spinner(false);
}

void kxNetTipConnecting::hide() {
    answered();
    g_Bubble.bubbleInfo(m_failure);
}

void kxNetTipConnecting::update() {
    if (!isShow()) return;
    double waited = stage().now() - m_shownAt;
    if (waited > NET_TIMEOUT) return hide();
    if (waited >= SPINNER_DELAY) spinner(m_turns = true);  // The other circle may have hidden it.
}

}  // namespace kx
