#pragma once
#include <cstddef>
#include <functional>

namespace kx {

// The order in which the worker threads take their tasks. One thread is always kept free for quick ones.
enum class Urgency {
    Quick,   // a frame waits for it, and it takes little time
    Needed,  // its result is missing on the screen
    Ahead,   // its result will probably be needed
};

// Runs the task on a worker thread. Tasks that have not begun when the program ends are dropped.
void inBackground(Urgency, std::function<void()> task);

// Calls work(0) to work(count - 1) on this thread and on all free workers, and returns when the last call has ended.
// A task may call it too.
void inParallel(std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace kx
