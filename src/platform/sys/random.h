#pragma once
#include <functional>

namespace kx {

// A random integer, both bounds included, for everything but the rules of a battle, which draw
// from a seeded source of their own.
int randomBetween(int low, int high);

// Replaces the random source. An empty function restores the one that is seeded by the clock.
void setRandomSource(std::function<int(int low, int high)> source);

}  // namespace kx
