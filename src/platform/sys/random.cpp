/*
 * Draws integers from a replaceable source, or else from one clock-seeded generator that all
 * callers share.
 */
#include "platform/sys/random.h"

#include <algorithm>
#include <chrono>
#include <random>

namespace kx {

namespace {
std::function<int(int, int)> g_source;
}

int randomBetween(int low, int high) {
    if (g_source) return g_source(low, high);
    static std::mt19937_64 generator(std::chrono::system_clock::now().time_since_epoch().count());
    // A high below low shrinks the range to low alone: 5 and 3 give 5.
    return std::uniform_int_distribution<int>(low, std::max(low, high))(generator);
}

void setRandomSource(std::function<int(int, int)> source) { g_source = std::move(source); }

}  // namespace kx
