#include "platform/draw/workers.h"

#include <SDL_cpuinfo.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <latch>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace kx {
namespace {

constexpr unsigned kFewestThreads = 2, kMostThreads = 7;

// Of the task that this thread runs. What the main thread waits for is the most urgent.
thread_local Urgency t_urgency = Urgency::Quick;

// The threads, and one queue of tasks for each urgency.
class Workers {
public:
    Workers() : m_free(std::clamp(std::thread::hardware_concurrency(), kFewestThreads + 1, kMostThreads + 1) - 1) {
        // SDL examines the processor at the first such question. Were several threads to ask at once, it could miss
        // features for good, and then fail to convert mono sounds.
        SDL_SIMDGetAlignment();
        for (std::size_t i = m_free; i > 0; --i) m_threads.emplace_back([this](std::stop_token stop) { serve(stop); });
    }
    ~Workers() {
        for (std::jthread& thread : m_threads) thread.request_stop();  // all of them, before the first is joined
    }

    void add(Urgency urgency, std::function<void()> task) {
        std::unique_lock lock(m_mutex);
        m_queues[static_cast<std::size_t>(urgency)].push_back(std::move(task));
        lock.unlock();
        m_wake.notify_one();
    }

private:
    using Queue = std::deque<std::function<void()>>;

    Queue* nextQueue() {
        auto queue = std::ranges::find(m_queues, false, &Queue::empty);
        return queue == m_queues.begin() || (queue != m_queues.end() && m_free > 1) ? &*queue : nullptr;
    }

    void serve(std::stop_token stop) {
        std::unique_lock lock(m_mutex);
        while (m_wake.wait(lock, stop, [this] { return nextQueue(); }) && !stop.stop_requested()) {
            Queue& queue = *nextQueue();
            std::function<void()> task = std::move(queue.front());
            queue.pop_front();
            t_urgency = static_cast<Urgency>(&queue - m_queues.data());
            --m_free;
            lock.unlock();
            task();
            lock.lock();
            if (++m_free > 1 && nextQueue()) m_wake.notify_one();  // the thread that was kept free may work again
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_wake;
    std::array<Queue, 3> m_queues;
    std::size_t m_free;                   // threads without a task
    std::vector<std::jthread> m_threads;  // last, so that they end before the rest
};

}  // namespace

void inBackground(Urgency urgency, std::function<void()> task) {
    static Workers workers;
    workers.add(urgency, std::move(task));
}

void inParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
    struct Progress {
        explicit Progress(std::size_t count) : unfinished(static_cast<std::ptrdiff_t>(count)) {}
        std::atomic<std::size_t> next = 0;
        std::latch unfinished;
    };
    // A helper that begins after this function has returned finds no index left, and so never touches `work`.
    auto progress = std::make_shared<Progress>(count);
    auto help = [progress, count, &work] {
        for (std::size_t i; (i = progress->next++) < count; progress->unfinished.count_down()) work(i);
    };
    for (std::size_t i = 1; i < std::min<std::size_t>(count, kMostThreads + 1); ++i) inBackground(t_urgency, help);
    help();
    progress->unfinished.wait();
}

}  // namespace kx
