#include "copy.h"

#include "platform/sys/files.h"
#include "platform/sys/queued_files.h"
#include "platform/text.h"

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <stdexcept>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

namespace kx {
namespace {

constexpr char kComplete = '\x04';  // ends each report

int g_ownPipe = -1;  // of a copy, to its original

// What a copy writes must reach neither the original nor other copies.
void moveOut() {
    namespace fs = std::filesystem;
    std::string own = str(writableFolder(), '_', ::getpid());
    std::error_code ignored;
    fs::copy(writableFolder(), own, fs::copy_options::recursive, ignored);
    setWritableFolder(own);
}

// The signal of the timer ends the process.
void limitTime() {
    constexpr int kLongestWork = 120;  // seconds of computing
    itimerval limit{.it_interval = {}, .it_value = {.tv_sec = kLongestWork, .tv_usec = 0}};
    ::setitimer(ITIMER_VIRTUAL, &limit, nullptr);
}

[[noreturn]] void finish(const std::string& text) {
    for (std::size_t sent = 0; sent < text.size();) {
        ssize_t count = ::write(g_ownPipe, text.data() + sent, text.size() - sent);
        if (count <= 0) break;
        sent += static_cast<std::size_t>(count);
    }
    finishQueuedFiles();
    std::error_code ignored;
    std::filesystem::remove_all(writableFolder(), ignored);
    std::fflush(nullptr);
    ::_exit(0);  // without destroying what belongs to the original
}

}  // namespace

std::unique_ptr<Copy> Copy::split() {
    finishQueuedFiles();  // a copy has no other threads
    std::fflush(nullptr);
    int ends[2];
    if (::pipe(ends) != 0) throw std::runtime_error(str("no pipe: ", std::strerror(errno)));
    int process = ::fork();
    if (process < 0) throw std::runtime_error(str("no copy of the process: ", std::strerror(errno)));
    if (process > 0) {
        ::close(ends[1]);
        return std::unique_ptr<Copy>(new Copy(process, ends[0]));
    }
    ::close(ends[0]);
    if (g_ownPipe >= 0) ::close(g_ownPipe);
    g_ownPipe = ends[1];
    limitTime();
    moveOut();
    return nullptr;
}

void Copy::end(const std::string& report) { finish(report + kComplete); }

std::unique_ptr<Copy> Copy::of(const std::function<std::string()>& work) {
    std::unique_ptr<Copy> copy = split();
    if (copy) return copy;
    try {
        end(work());
    } catch (const std::exception& error) {
        finish(error.what());
    } catch (...) {  // nothing may lead a copy back into what the original does
        finish("an unknown exception");
    }
}

bool Copy::read() {
    char buffer[1 << 16];
    ssize_t count = ::read(m_pipe, buffer, sizeof buffer);
    if (count > 0) m_report.append(buffer, static_cast<std::size_t>(count));
    return count > 0;
}

std::string Copy::report() {
    if (m_pipe < 0) return m_report;
    while (read()) {
    }
    ::close(std::exchange(m_pipe, -1));
    int status = 0;
    ::waitpid(m_process, &status, 0);
    if (m_report.ends_with(kComplete)) {
        m_report.pop_back();
    } else {
        m_fault = WIFSIGNALED(status) ? str("ended by a signal: ", ::strsignal(WTERMSIG(status)))
                                      : str("ended too soon: ", m_report);
        m_report.clear();
    }
    return m_report;
}

}  // namespace kx
