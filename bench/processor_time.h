#pragma once
#include <ctime>

namespace kx {

inline double processorTime() {  // ms of this thread, unaffected by other programs
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

}  // namespace kx
