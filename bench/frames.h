#pragma once
#include "platform/draw/sheets.h"
#include "platform/stage.h"
#include "processor_time.h"

#include <malloc.h>

#include <algorithm>
#include <cstdio>
#include <thread>
#include <vector>

namespace kx {

// Draws a frame without the graphics driver's work.
inline void draw() {
    static DrawList list;
    stage().draw(list);
    sheets().settleInTime(list);
    for (int i = 0; i < sheets().count(); ++i) sheets().sheet(i).takePatches();
}

// Waits until pending pictures are rasterised. Needed by benchmarks that run frames faster than real time.
inline void awaitPrints() {
    while (sheets().isPrinting()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

inline double drawnFrame() {  // returns its cost in ms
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

inline double textureMemory() {  // MB, on the graphics card
    return static_cast<double>(sheets().pixelCount()) * sizeof(Color) / 1024 / 1024;
}

inline void reportFrames(const char* what, std::vector<double> times) {
    std::ranges::sort(times);
    std::printf("%s: median %.2f ms, 99th percentile %.2f ms, longest %.2f ms\n", what, times[times.size() / 2],
                times[times.size() * 99 / 100], times.back());
}

}  // namespace kx
