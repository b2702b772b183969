#pragma once
#include "platform/draw/sheets.h"
#include "platform/stage.h"

#include <malloc.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <vector>

namespace kx {

inline double processorTime() {  // ms of this thread alone, however crowded the machine is
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

// The game's own share of drawing: all but the graphics driver's work.
inline void draw() {
    static DrawList list;
    stage().draw(list);
    sheets().settleInTime(list);
}

inline double drawnFrame() {  // what it costs, in ms
    double start = processorTime();
    stage().frame();
    draw();
    stage().endFrame();
    return processorTime() - start;
}

inline double heldMemory() {  // MB
    auto memory = mallinfo2();
    return static_cast<double>(memory.uordblks + memory.hblkhd) / 1024 / 1024;
}

inline void reportFrames(const char* what, std::vector<double> times) {
    std::ranges::sort(times);
    std::printf("%s: %.2f ms in the middle, %.2f ms at the 99th of a hundred, %.2f ms at most\n", what,
                times[times.size() / 2], times[times.size() * 99 / 100], times.back());
}

}  // namespace kx
