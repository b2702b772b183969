// Measures the cost of a map's frames during simulated touch gestures.
#pragma once
#include "frames.h"
#include "platform/driver/driver.h"

#include <cmath>
#include <numbers>

namespace kx {

// Moves simulated touches and times the frames that follow, so each sample includes the map's
// response to the move. drag() and pinch() keep the times of frame() and report them, while
// watch() drops them. Each gesture ends the touches it began, which leaves the ids 1 and 2 free
// for the next.
inline constexpr Point kMiddle{740, 360};

inline double frame(Driver& driver) {
    double start = processorTime();
    driver.frame();
    draw();
    return processorTime() - start;
}

inline void watch(Driver& driver, double seconds) {
    for (int i = 0; i < seconds * 30; ++i) frame(driver);
}

inline void drag(Driver& driver, const char* what) {
    std::vector<double> times;
    stage().touches().began(1, kMiddle);
    for (int i = 0; i < 300; ++i) {
        stage().touches().moved(1, kMiddle + Point{600 * std::sin(i / 20.), 300 * std::sin(i / 13.)});
        times.push_back(frame(driver));
    }
    stage().touches().ended(1, kMiddle);
    reportFrames(what, times);
}

// Zooms out and in repeatedly, and ends zoomed out.
inline void pinch(Driver& driver) {
    std::vector<double> times;
    Point apart{200, 0};
    stage().touches().began(1, kMiddle - apart);
    stage().touches().began(2, kMiddle + apart);
    for (int i = 0; i <= 300; ++i) {
        // The half distance swings from 200 to 60 and back in 120 steps. Step 300 is two and a
        // half swings, so the fingers end at their closest.
        apart.x = 130 + 70 * std::cos(i * std::numbers::pi / 60);
        stage().touches().moved(1, kMiddle - apart);
        stage().touches().moved(2, kMiddle + apart);
        times.push_back(frame(driver));
    }
    stage().touches().ended(1, kMiddle - apart);
    stage().touches().ended(2, kMiddle + apart);
    reportFrames("the map, zoomed", times);
}

}  // namespace kx
