#pragma once
#include "localserver/local_servers.h"
#include "walker.h"

namespace kx {

// What became of one press.
struct Outcome {
    std::vector<std::string> requests;  // "gs.shop.buy"
    bool acted = false;                 // the server has written something down
    std::vector<Press> offers;          // of the screen that it led to
    std::vector<std::string> faults;
};
RECORD(Outcome, requests, acted, offers, faults)

// What one copy of the process saw of a press.
struct Seen {
    std::vector<std::string> requests;
    std::vector<Press> offers;
    Look look;                                     // in the end
    std::vector<Look> looks;                       // of the same windows, opened anew one after the other
    std::map<std::string, std::int64_t> paid;      // what the server took
    std::map<std::string, std::int64_t> paidMore;  // when the player did the same again
    std::vector<std::string> changed;              // records on the server
    std::string fault;                             // an exception, a crash, or no way home
};
RECORD(Seen, requests, offers, look, looks, paid, paidMore, changed, fault)

// Tries one press in copies of the process: with its answer, with the answer lost and the connection closed, with
// twelve seconds of silence, and with a refusal. Then it judges as a player does: the window looks as it does when it
// is opened anew, or has closed; a second press buys nothing that the first one bought; and a way leads back to the
// city.
class PressTrial {
public:
    // The walker has followed the way. Requests that only ask for something `known` are not tried.
    PressTrial(WindowWalker& walker, LocalServers& servers, const std::set<std::string>& known, Way way, Press press)
        : m_walker(walker), m_servers(servers), m_known(known), m_way(std::move(way)), m_press(std::move(press)) {}
    Outcome run();

private:
    struct Fate {
        const char* words;
        Trouble trouble;
        double seconds = 0;  // that the trouble lasts; 0: until the request has met it
    };
    static const Fate kAnswered, kClosed, kSilent, kRefused;

    // In copies:
    Seen inCopy(const std::function<void(Seen&)>& work);
    void press(Seen&, const Fate&);
    void pressAgain(Seen&);  // the player does the same again, from the last button that he still sees
    void reopen(Seen&);      // he opens the same windows anew

    void judgeLoss(const Fate&, const Seen& answered);
    void judgeRefusal();
    void compare(const Fate&, const Look&, const std::vector<Look>& allowed);
    void report(const Fate&, const std::string& fault);

    WindowWalker& m_walker;
    LocalServers& m_servers;
    const std::set<std::string>& m_known;
    Way m_way;
    Press m_press;
    std::vector<Look> m_current;  // what may show once the request has been carried out
    Outcome m_outcome;
    std::set<std::string> m_reported;  // whatever the fate
};

}  // namespace kx
