#pragma once
#include "gamecore/player/member.h"
#include "gamecore/tables/function_unlock.h"

namespace kx {

// Announces each newly unlocked function once: immediately, or when the player is back in the city with no window open.
// A function that the story unlocks and that is entered on the map is announced there. The queue survives a restart.
// After an announcement that led through a lesson, the player has his next stay in the city for himself.
class NewFunctions {
public:
    void playerKnown();  // Restores the queue.
    // Announces or queues the current level's function, and returns true if it was announced. Those of levels that the
    // player has leapt over wait.
    bool levelReached();
    void chapterPassed();        // Queues the functions that the last chapter unlocked.
    void cityShows(bool alone);  // Called each frame; `alone` means that no other window is open.
    void mapOpens();
    bool mapShows();  // Called when the map is free. Announces its next function, and returns true if there was one.
    void announced(const FunctionUnlock&);
    bool teach(const FunctionUnlock&);  // Starts the function's lesson. False if there is none to start.
    const std::vector<const FunctionUnlock*>& waiting() const { return m_waiting; }
    // True if the next stay in the city will announce something.
    bool callsToCity() const { return !m_waiting.empty() && !m_taught; }

private:
    void wait(const FunctionUnlock&);
    void forgetUsed();

    std::vector<const FunctionUnlock*> m_waiting;
    bool m_alone = false;
    bool m_taught = false;  // since the player last opened the map
};
inline Member<NewFunctions> g_NewFunctions;

}  // namespace kx
