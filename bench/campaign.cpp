// The largest map of the campaign: how long it takes to open, and what a frame costs while it is dragged and zoomed.
#include "../tests/gamelogic/campaign/campaign_state.h"
#include "../tests/gamelogic/enter_game.h"
#include "gestures.h"
#include "platform/log.h"

using namespace kx;

int main() {
    constexpr int kLargest = 106;
    setLogging(false);
    Driver driver(enterGame);
    watch(driver, 1);

    // Half explored, so that both the ground and the fog are in sight.
    campaign::setState(kLargest, 50, "diren4", 700);
    auto start = std::chrono::steady_clock::now();
    double used = processorTime();
    campaign::showMap();
    frame(driver);
    std::printf("the largest map opens in %.0f ms of the main thread, %.0f ms of wall time\n", processorTime() - used,
                std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());

    watch(driver, 1);
    drag(driver, "the map, dragged from near");
    pinch(driver);
    drag(driver, "the map, dragged from afar");
    game::exit();
}
