#pragma once
#include "gamecore/player/member.h"
#include "gamecore/tables/function_unlock.h"

namespace kx {

// Announces each newly unlocked function once: immediately, or when the player is back in the city with no window open.
// The queue survives a restart.
class NewFunctions {
public:
    void playerKnown();  // Restores the queue.
    // Announces or queues the current level's function, and returns true if it was announced. Those of levels that the
    // player has leapt over wait.
    bool levelReached();
    void chapterPassed();        // Queues the functions that the last chapter unlocked.
    void cityShows(bool alone);  // Called each frame; `alone` means that no other window is open.
    void announced(const FunctionUnlock&);
    const std::vector<const FunctionUnlock*>& waiting() const { return m_waiting; }

private:
    void wait(const FunctionUnlock&);

    std::vector<const FunctionUnlock*> m_waiting;
    bool m_alone = false;
};
inline Member<NewFunctions> g_NewFunctions;

}  // namespace kx
