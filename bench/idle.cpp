// The cost of a frame of the idle expedition's display, and whether memory use grows over an hour.
#include "../tests/gamelogic/enter_game.h"
#include "frames.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/idle.h"
#include "gamelogic/idle/idle_force_wnd.h"
#include "network/ws_msg_handler.h"
#include "platform/log.h"

using namespace kx;

// Plays an hour of the idle display in simulated time, as fast as its frames can be drawn. Odd
// minutes start a sweep and even ones a burst of gold, and each frame moves the clock on by a
// thirtieth of a second. The heap at the end of minute 10 is the base for the growth that decides
// the exit code.
int main() {
    constexpr int kMinutes = 60, kFramesPerMinute = 60 * 30;
    constexpr int kWarmUp = 10;             // minutes, in which pictures are made and pools fill
    constexpr double kAllowedGrowth = 0.5;  // MB

    double now = 1.8e9;
    setLogging(false);
    stage().setClock([&] { return now; });
    enterGame();
    setGameData(std::make_shared<const IdleInfo>(IdleInfo{.LevelId = 2006, .GainInfo = {now}}));
    kFormation.slots = {2002, 2004, 2014, 2009, 2011};
    auto& wnd = open<kxIdleForceWnd>();
    g_WsMsgHandler.start();  // no server will answer

    // Allocated in full before the base is taken: the 108,000 samples fill 0.82 MB, which alone
    // would exceed the allowed growth if the list grew along the way.
    std::vector<double> times(kMinutes * kFramesPerMinute);
    double warm = 0;
    for (int minute = 1; minute <= kMinutes; ++minute) {
        if (minute % 2) wnd.sweep([] {});
        else wnd.display().batchGold().emitGold();
        for (int frame = 0; frame < kFramesPerMinute; ++frame) {
            now += 1 / 30.;
            times[static_cast<std::size_t>((minute - 1) * kFramesPerMinute + frame)] = drawnFrame();
        }
        if (minute == kWarmUp) warm = heldMemory();
        if (minute % 10 == 0) std::printf("memory in use after %d minutes: %.2f MB\n", minute, heldMemory());
    }
    double grown = heldMemory() - warm;
    reportFrames("a frame of the display", times);
    std::printf("figures made: %d; memory grown since minute %d: %.2f MB\n", wnd.display().nextGid() - 1, kWarmUp,
                grown);
    stage().replaceScene(nullptr);
    game::exit();
    return grown < kAllowedGrowth ? 0 : 1;
}
