#include "platform/sys/queued_files.h"

#include "platform/sys/files.h"

#include <future>
#include <map>
#include <mutex>
#include <utility>

namespace kx {
namespace {

// The files that are not on the disk yet. Its thread lives only while there are some.
class FileQueue {
public:
    void add(const std::string& path, std::string content) {
        std::lock_guard lock(m_mutex);
        // First: without a thread nothing may wait, or no later file would start one.
        if (m_waiting.empty() && m_writing.empty()) m_writer = std::async(std::launch::async, [this] { writeAll(); });
        m_waiting[path] = std::move(content);
    }

    std::optional<std::string> find(const std::string& path) {
        std::lock_guard lock(m_mutex);
        for (const Files* files : {&m_waiting, &m_writing})
            if (auto file = files->find(path); file != files->end()) return file->second;
        return {};
    }

    void finish() {
        if (m_writer.valid()) m_writer.get();
    }

private:
    using Files = std::map<std::string, std::string>;

    void writeAll() {
        while (takeWaiting())
            for (const auto& [path, content] : m_writing) writeFile(path, content);
    }

    bool takeWaiting() {
        std::lock_guard lock(m_mutex);
        m_writing = std::exchange(m_waiting, {});
        return !m_writing.empty();
    }

    std::mutex m_mutex;
    Files m_waiting, m_writing;
    std::future<void> m_writer;  // last: its destructor waits for the thread, which needs the rest
};

FileQueue& queue() {
    static FileQueue one;
    return one;
}

}  // namespace

void queueFile(const std::string& path, std::string content) {
    std::string target = filePath(path);  // first, so that the asset folder outlives the queue
    queue().add(target, std::move(content));
}

std::optional<std::string> readQueuedFile(const std::string& path) {
    std::string target = filePath(path);
    auto waiting = queue().find(target);
    return waiting ? waiting : readFile(target);
}

void finishQueuedFiles() { queue().finish(); }

}  // namespace kx
