// The story for a new player, against the local servers: the cost of a frame during gestures on the map, with nearly
// all its fog still there, and the time from the tap on "fight" until the first figure moves.
#include "../tests/gamelogic/test_player.h"
#include "gamelogic/battle/stage/puppet.h"
#include "gestures.h"
#include "network/msg_fight.h"
#include "platform/log.h"
#include "platform/text.h"

#include <unistd.h>

#include <chrono>
#include <cmath>
#include <thread>

using namespace kx;

namespace {

using Clock = std::chrono::steady_clock;

// Collects the positions of the visible fighters.
void findFigures(Node& node, std::vector<Point>& places) {
    if (!node.visible()) return;
    Point at = node.screenPoint({});
    if (dynamic_cast<Puppet*>(&node) && at.x > 0 && at.x < stage().size().width) places.push_back(at);
    for (auto& child : node.children()) findFigures(*child, places);
}

// Starts a fight and times it in real time, at the game's normal frame rate.
void fight(Driver& driver, const char* which) {
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    driver.waitFor("embattle/btnFight");
    watch(driver, 2);
    Point button = driver.place("embattle/btnFight");
    stage().touches().began(1, button);
    frame(driver);

    const auto tapped = Clock::now();
    stage().touches().ended(1, button);
    std::vector<Point> before, now;
    for (auto due = tapped; before.empty() || before == now;) {
        if (due - tapped > std::chrono::seconds(10)) throw std::runtime_error("nobody moves");
        due = std::max(due + std::chrono::microseconds(33'333), Clock::now());
        std::this_thread::sleep_until(due);
        frame(driver);
        before = std::exchange(now, {});
        findFigures(*stage().scene(), now);
    }
    std::printf("from the tap to the first moving figure, %s: %.0f ms\n", which,
                std::chrono::duration<double, std::milli>(Clock::now() - tapped).count());

    std::vector<double> times;
    while (!driver.find("talk/btnSkip") && times.size() < 300) times.push_back(frame(driver));
    reportFrames("    a frame while they run in", std::exchange(times, {}));
    driver.tap("talk/btnSkip");
    for (int i = 0; i < 120; ++i) times.push_back(frame(driver));
    reportFrames("    a frame of that fight", times);
    driver.tap("btnPause");
    watch(driver, 1);
    driver.tap("combat_pause/btnExit");
    watch(driver, 1);
}

}  // namespace

int main() {
    setLogging(false);
    auto home = std::filesystem::temp_directory_path() / str("kx_bench_", getpid());
    setWritableFolder(home);
    {
        TestPlayer newcomer;
        newcomer.beginAnew();
        Driver& driver = *newcomer.driver;
        driver.tap("force");
        watch(driver, 3);
        drag(driver, "the map, dragged from near");
        pinch(driver);
        drag(driver, "the map, dragged from afar");
        fight(driver, "the first fight");
        fight(driver, "the next one");
    }
    std::filesystem::remove_all(home);
}
