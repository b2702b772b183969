// The cost of the city: the game's own work and allocations in an idle frame, and whether memory use grows when the
// game is entered and left a hundred times.
#include "../tests/gamelogic/city/arrive.h"
#include "../tests/gamelogic/enter_game.h"
#include "frames.h"
#include "platform/log.h"
#include "platform/stage.h"

#include <cstdio>
#include <new>

// Replaces the global operator new with one that counts its calls, so that idle() can tell from
// the counter how much a frame allocates. Both tests step the game through frame(), which advances
// a simulated clock and waits for pending pictures before the timed part begins. After idle(),
// entries() switches between the login and main states and prints the heap in use at intervals, as
// growth shows only over many entries.
static long g_allocations = 0;
void* operator new(std::size_t size) {
    ++g_allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// The memory comes from malloc() above, so both forms have to return it with free().
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

using namespace kx;

namespace {

double g_time = 1.8e9;

double frame() {
    g_time += 1 / 30.;
    awaitPrints();
    return drawnFrame();
}

void idle() {
    for (int i = 0; i < 30 * 40; ++i) frame();  // lets the street fill with people
    constexpr int kFrames = 30 * 20;
    std::vector<double> times;
    int quiet = 0;
    long most = 0;
    for (int i = 0; i < kFrames; ++i) {
        long before = g_allocations;
        double time = frame();
        // Taken before push_back(), whose own allocations would otherwise count against the frame.
        long made = g_allocations - before;
        times.push_back(time);
        quiet += made == 0;
        most = std::max(most, made);
    }
    reportFrames("an idle frame", times);
    std::printf("frames without any allocation: %d of %d; at most %ld allocations in one\n", quiet, kFrames, most);
}

void entries() {
    // Entry 0 gives the figure with which those of entries 20 to 100 are compared.
    for (int i = 0; i <= 100; ++i) {
        g_GameStateMachine.setStateImmediate(GameState_Login);
        for (int j = 0; j < 3; ++j) frame();
        g_GameStateMachine.setStateImmediate(GameState_Main);
        hide<kxLoadingWnd>();
        JsonDoc snapshot = fullPlayer();
        resetGameData(snapshot, snapshot.root());
        g_Self.onAfterEnterGame();
        arriveInCity();
        for (int j = 0; j < 40; ++j) frame();
        if (i % 20 == 0) std::printf("memory in use in the city, entry %3d: %.1f MB\n", i, heldMemory());
    }
}

}  // namespace

int main() {
    setLogging(false);
    stage().setClock([] { return g_time; });
    enterGame();
    arriveInCity();
    idle();
    entries();
    stage().replaceScene(nullptr);
    game::exit();
}
