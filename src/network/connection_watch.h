#pragma once

namespace kx {

// Times the heartbeats: one after a minute, and up to two more at six seconds while they go unanswered.
class Heartbeat {
public:
    enum Due { Nothing, Beat, Reconnect };
    Due due(double now) const;
    void sent(double now);
    void answered(double now);  // Also called when the connection is ready.

private:
    double m_last = 0;
    int m_unanswered = 0;
};

// Times a reconnection: drop the socket, wait, connect. After two attempts it gives up, and the player is asked.
class Reconnection {
public:
    enum Act { Nothing, Free, Connect, GiveUp };
    Act step(double now);  // Call it each frame while there is no connection.
    void start();          // Resets it to the first attempt.

private:
    enum class State { Start, Freed, Connecting, Over };
    State m_state = State::Start;
    double m_since = 0;
    int m_attempts = 0;
};

}  // namespace kx
