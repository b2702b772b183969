/*
 * Runs the waiting state of a network exchange. show() takes a timed lock and notes the time,
 * hide() drops the lock, and update() has to be called regularly to fail a wait that lasts longer
 * than NET_TIMEOUT and to drive the spinner.
 */
#include "network/net_tip_connecting.h"

#include "gamecore/bubble.h"
#include "gamecore/constants.h"
#include "platform/stage.h"

namespace kx {

namespace {
constexpr double SPINNER_DELAY = 1;
constexpr double kLongest = 4 * NET_TIMEOUT;  // both clients give up before
}  // namespace

void kxNetTipConnecting::show() {
    m_lock.emplace(kLongest);
    m_shownAt = stage().now();
    // A spinner still turning from the wait before keeps its old start time, so it does not stop
    // between two waits in a row. Otherwise a wait shown at 10 gets its spinner at 11.
    if (!m_turns) m_turnsAt = m_shownAt + SPINNER_DELAY;
}

void kxNetTipConnecting::hide() { m_lock.reset(); }

void kxNetTipConnecting::fail() {
    hide();
    g_Bubble.bubbleInfo(m_failure);
}

void kxNetTipConnecting::update() {
    // Comes before the spinner is updated, so a wait that fails here also stops its spinner in the
    // same call.
    if (isShow() && stage().now() - m_shownAt > NET_TIMEOUT) fail();
    updateSpinner();
}

void kxNetTipConnecting::updateSpinner() {
    // std::exchange returns the previous state, so spinner() is called on each update while it
    // turns and once more with false when it ends.
    bool turned = std::exchange(m_turns, isShow() && stage().now() >= m_turnsAt);
    if (m_turns || turned) spinner(m_turns);  // The other circle may have hidden it.
}

}  // namespace kx
