#pragma once
#include "copy.h"
#include "localserver/local_servers.h"

#include <vector>

namespace kx {

// Follows a player along a course, such as a fight from the line-up to its result. At each of his requests copies of
// the process split off, which lose the answer and go on with the course.
class Course {
public:
    explicit Course(LocalServers& servers, int share = 1 /* of so many requests one is tried */);
    ~Course();

    // `play` returns what is wrong at the end, or nothing. Returns the faults, each with the request and its fate.
    std::vector<std::string> run(const std::function<std::string()>& play);
    int requests() const { return m_requests; }

private:
    struct Attempt {
        std::string words;
        std::unique_ptr<Copy> copy;
    };
    void onRequest(const std::string& name);
    void endTrouble();
    void collect(std::size_t left);

    LocalServers& m_servers;
    int m_share, m_requests = 0;
    std::vector<Attempt> m_attempts;
    std::vector<std::string> m_faults;
    bool m_isCopy = false;
    double m_troubleEnds = 0;
};

}  // namespace kx
