#pragma once
#include "gamecore/player/member.h"
#include "gamecore/tables/function_unlock.h"

namespace kx {

// Functions that have opened are announced one after the other, each once: at once, or when the player is back in the
// city and nothing else is open. Those that wait are remembered beyond the end of the game.
class NewFunctions {
public:
    void playerKnown();          // takes up what waited
    bool levelReached();         // announces what the present level has opened, or lets it wait
    void chapterPassed();        // the same for the last chapter, when the city shows
    void cityShows(bool alone);  // each frame: nothing but the city is open
    void announced(const FunctionUnlock&);
    const std::vector<const FunctionUnlock*>& waiting() const { return m_waiting; }

private:
    void wait(const FunctionUnlock&);

    std::vector<const FunctionUnlock*> m_waiting;
    bool m_alone = false;
};
inline Member<NewFunctions> g_NewFunctions;

}  // namespace kx
