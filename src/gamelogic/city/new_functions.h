#pragma once
#include "gamecore/player/member.h"
#include "gamecore/tables/function_unlock.h"

namespace kx {

// Announces each newly unlocked function once. All are queued, and each return to the city, with no other window open,
// announces the first. Some come earlier: after the level-up pop-up, or on the map after a new chapter. Nothing is
// announced while a guide runs. The queue survives a restart.
class NewFunctions {
public:
    void playerKnown();    // Restores the queue.
    void levelReached();   // Queues what the levels since the last level-up pop-up have unlocked.
    void chapterPassed();  // Queues what the last chapter has unlocked.
    // Announces a function that need not wait for the city. Returns false if there is nothing to announce.
    bool announceAtOnce(const FunctionUnlock*);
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
