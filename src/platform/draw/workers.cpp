#include "platform/draw/workers.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

namespace kx {
namespace {

thread_local bool working = false;

class Workers {
public:
    Workers() {
        unsigned helpers = std::clamp(std::thread::hardware_concurrency(), 1u, 8u) - 1;
        for (unsigned i = 0; i < helpers; ++i) std::thread([this] { serve(); }).detach();
        m_idle = m_helpers = helpers;
    }

    void run(std::size_t count, const std::function<void(std::size_t)>& work) {
        std::unique_lock lock(m_mutex);
        m_work = &work, m_count = count, m_next = 0;
        m_wake.notify_all();
        take(lock);
        m_done.wait(lock, [this] { return m_idle == m_helpers; });
    }

private:
    void serve() {
        for (std::unique_lock lock(m_mutex);;) {
            m_wake.wait(lock, [this] { return m_next < m_count; });
            --m_idle;
            take(lock);
            if (++m_idle == m_helpers) m_done.notify_one();
        }
    }
    void take(std::unique_lock<std::mutex>& lock) {
        while (m_next < m_count) {
            std::size_t mine = m_next++;
            lock.unlock();
            working = true;
            (*m_work)(mine);
            working = false;
            lock.lock();
        }
    }

    std::mutex m_mutex;
    std::condition_variable m_wake, m_done;
    const std::function<void(std::size_t)>* m_work = nullptr;
    std::size_t m_count = 0, m_next = 0;
    unsigned m_idle = 0, m_helpers = 0;
};

}  // namespace

void inParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
    static auto* workers = new Workers;  // its threads wait on it until the process ends
    if (count > 1 && !working) return workers->run(count, work);
    for (std::size_t i = 0; i < count; ++i) work(i);
}

}  // namespace kx
