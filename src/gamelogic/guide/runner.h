#pragma once
#include "gamelogic/guide/script.h"
#include "platform/ref.h"

#include <set>

namespace kx {

class kxBaseWnd;

// Plays one script. Touches are blocked between its beats, but only for a limited time: when a window or a control
// does not appear, the script is broken off. An unexpected window, such as a new hero's card or the question after a
// lost connection, takes touches as usual, and the script waits until the player has closed it.
//
// When the server has refused a request, or the player's data is fetched anew, since an answer may have been lost, what
// the last touch asked for will not come.
class GuideRunner : public Object {
public:
    enum class State { Playing, Finished, BrokenOff };

    explicit GuideRunner(const GuideScript::Part& write);
    State update(double frameTime);
    void stop() { m_beats.clear(); }  // A beat may call this.

    void heard(GameEvent event) { m_heard.insert(event); }

private:
    using Script = GuideScript;

    // Each is called once a frame, and returns true when its beat is over.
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
    bool mayHaveLostAnswer() const { return m_heard.contains(Event_Update_GameData); }
    bool isRefused() const { return m_heard.contains(Event_Request_Refused); }
    double patience() const;  // in seconds

    std::deque<Script::Beat> m_beats;
    std::deque<Script::Beat> m_written;  // The beats that the last Part wrote.
    std::string m_window;                // The window of the current beat.
    Weak<kxBaseWnd> m_lastReached;
    std::set<GameEvent> m_heard;
    double m_frameTime = 0, m_held = 0;  // m_held: the seconds for which the current beat has blocked touches.
    bool m_talking = false, m_touched = false, m_lost = false;
};

}  // namespace kx
