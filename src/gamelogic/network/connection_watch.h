#pragma once

namespace kx {

// When the game server must prove itself alive: after a minute, then twice again at six seconds.
class Heartbeat {
public:
    enum Due { Nothing, Beat, Reconnect };
    Due due(double now) const;
    void sent(double now);
    void answered(double now);  // also: a connection opened or closed

private:
    double m_last = 0;
    int m_unanswered = 0;
};

// Drops the connection, waits a moment and connects anew; after two attempts it leaves the rest to the player.
class Reconnection {
public:
    enum Act { Nothing, Free, Connect, GiveUp };
    Act step(double now);                     // once a frame while there is no connection
    void start();                             // anew, with the first attempt
    void giveUp() { m_state = State::Over; }  // until `start`

private:
    enum class State { Start, Freed, Connecting, Over };
    State m_state = State::Start;
    double m_since = 0;
    int m_attempts = 0;
};

}  // namespace kx
