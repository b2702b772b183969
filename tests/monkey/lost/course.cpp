/*
 * Plays a course in the original with all answers, and learns of requests from the log. At a
 * request that is due two copies split off in the middle of `play`, one to lose the connection and
 * one to meet silence, and each plays on to the end and reports its fault through its pipe.
 */
#include "course.h"

#include "network/ws_msg_handler.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/text.h"
#include "requests.h"

#include <thread>

namespace kx {
namespace {

constexpr double kSilence = 12;
Course* g_course = nullptr;

}  // namespace

Course::Course(LocalServers& servers, int share) : m_servers(servers), m_share(share) {
    // The static adds the hook once per process, however many courses follow; it finds the present
    // one through `g_course`.
    [[maybe_unused]] static const bool watches = (stage().addArrivals([] {
        if (g_course) g_course->endTrouble();
    }),
                                                  true);
    g_course = this;
}
Course::~Course() { g_course = nullptr; }

std::vector<std::string> Course::run(const std::function<std::string()>& play) {
    setLogListener([this](LogLevel, std::string_view line) {
        if (std::string name = requestIn(line); !name.empty()) onRequest(name);
    });
    std::string fault;
    try {
        fault = play();
    } catch (const std::exception& error) {
        fault = error.what();
    }
    // A copy comes back from `play` as well and must end here, or it would go on with the test.
    if (m_isCopy) Copy::end(fault);
    setLogListener({});
    if (!fault.empty()) m_faults.push_back("with all answers: " + fault);
    collect(0);
    return m_faults;
}

void Course::onRequest(const std::string& name) {
    // With a share of 10, requests 1, 11 and 21 are tried. A copy makes no further copies.
    if (m_isCopy || m_requests++ % m_share != 0) return;
    for (bool closing : {true, false}) {
        // Makes room for one more: with 8 threads it waits until 7 copies are left.
        collect(std::max(1u, std::thread::hardware_concurrency()) - 1);
        std::string words =
            str("request ", m_requests, ", ", name, closing ? ", answer lost: " : ", 12 s of silence: ");
        if (auto copy = Copy::split()) {
            m_attempts.push_back({std::move(words), std::move(copy)});
            continue;
        }
        m_isCopy = true;
        m_servers.game.trouble = {.silent = !closing, .closing = closing};
        m_troubleEnds = stage().now() + kSilence;
        return;
    }
}

void Course::endTrouble() {
    Trouble& trouble = m_servers.game.trouble;
    // Lost connections end the trouble once the client has noticed, silence by the clock of the
    // stage.
    if (trouble.closing ? !g_WsMsgHandler.isConnected() : trouble.silent && stage().now() >= m_troubleEnds)
        trouble = {};
}

// Waits until only so many copies are left, the oldest first.
void Course::collect(std::size_t left) {
    while (m_attempts.size() > left) {
        Attempt attempt = std::move(m_attempts.front());
        m_attempts.erase(m_attempts.begin());
        std::string fault = attempt.copy->report();
        if (fault.empty()) fault = attempt.copy->fault();
        if (!fault.empty()) m_faults.push_back(attempt.words + fault);
    }
}

}  // namespace kx
