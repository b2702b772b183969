#pragma once
#include <functional>

namespace kx {

// A whole number by chance, both bounds included, for everything but the rules of a battle, which draw
// from a seeded source of their own.
int randomBetween(int low, int high);

// Puts another source in its place; an empty one brings back that seeded by the clock.
void setRandomSource(std::function<int(int low, int high)> source);

}  // namespace kx
