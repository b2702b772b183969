#pragma once
#include <cstddef>
#include <functional>

namespace kx {

// Calls work(0) to work(count - 1) on all processors at once and returns when the last has ended. Called
// from inside such work, it does them in turn.
void inParallel(std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace kx
