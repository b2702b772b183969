/*
 * Decides when to send a heartbeat, reconnect or give up, without touching a socket or a clock.
 * The caller passes the time in seconds, carries out the returned act and reports heartbeats and
 * answers back.
 */
#include "network/connection_watch.h"

namespace kx {

namespace {
constexpr double HEART_PERIOD = 60, HEART_RETRY = 6;
constexpr int HEART_MAX = 3;
constexpr double FREE_PAUSE = 2, CONNECT_TIME = 10;
constexpr int CONNECT_MAX = 2;
}  // namespace

// After an answer at 0, unanswered beats fall due just after 60, 66 and 72 seconds.
Heartbeat::Due Heartbeat::due(double now) const {
    double passed = now - m_last;
    if (passed > HEART_PERIOD) return Beat;
    if (m_unanswered >= HEART_MAX) return Reconnect;
    return m_unanswered > 0 && passed > HEART_RETRY ? Beat : Nothing;
}

void Heartbeat::sent(double now) {
    m_last = now;
    ++m_unanswered;
}

void Heartbeat::answered(double now) {
    m_last = now;
    m_unanswered = 0;
}

void Reconnection::start() {
    m_state = State::Start;
    m_attempts = 0;
}

Reconnection::Act Reconnection::step(double now) {
    switch (m_state) {
        case State::Start:
            m_state = State::Freed;
            m_since = now;
            return Free;
        case State::Freed:
            if (now - m_since <= FREE_PAUSE) return Nothing;
            m_state = State::Connecting;
            m_since = now;
            ++m_attempts;
            return Connect;
        case State::Connecting:
            if (now - m_since <= CONNECT_TIME) return Nothing;
            // Only start() resets the attempts. Counted from the first Free at 0, Connect follows
            // after 2 seconds, Free again after 12, Connect after 14 and GiveUp after 24. GiveUp
            // is returned once.
            if (m_attempts < CONNECT_MAX) {
                m_state = State::Start;
                return step(now);
            }
            m_state = State::Over;
            return GiveUp;
        case State::Over: return Nothing;
    }
    return Nothing;
}

}  // namespace kx
