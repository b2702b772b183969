#pragma once
#include "gamelogic/guide/script.h"
#include "platform/ref.h"

#include <set>

namespace kx {

class kxBaseWnd;

// Plays one script. Between its beats the screen takes no touches, but never for long: when a window or a control
// does not come, the script is broken off. A window that the script does not know of, such as a new hero's card or
// the question after a lost connection, is left to the player, and the script waits until he has closed it.
class GuideRunner : public Object {
public:
    enum class State { Playing, Finished, BrokenOff };

    explicit GuideRunner(const GuideScript::Part& write);
    State update(double frameTime);
    void stop() { m_beats.clear(); }  // also from one of its own beats

    void heard(GameEvent event) { m_heard.insert(event); }

private:
    using Script = GuideScript;

    // Each is called once a frame, until it answers that its beat is over.
    bool play(const Script::Arrival&);
    bool play(const Script::Talk&);
    bool play(const Script::Pointer&);
    bool play(const Script::Wait&);
    bool play(GameEvent);
    bool play(const Script::FreePlay&);
    bool play(const Script::Part&);

    kxBaseWnd* reachWindow();
    void holdPlayer();
    void freePlayer();

    std::deque<Script::Beat> m_beats;
    std::deque<Script::Beat> m_written;  // by the part that has just had its turn
    std::string m_window;                // of the present beat
    Weak<kxBaseWnd> m_lastReached;
    std::set<GameEvent> m_heard;
    double m_frameTime = 0, m_held = 0;  // seconds for which the present beat has kept the player waiting
    bool m_talking = false, m_touched = false, m_lost = false;
};

}  // namespace kx
