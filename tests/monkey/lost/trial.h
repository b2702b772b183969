#pragma once
#include "books.h"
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
    bool acted = false;       // the server has written something down
    Look look;                // of the window where the button was, in the end
    Look reconnected;         // the same after a reconnection
    std::vector<Look> looks;  // of the same windows, opened anew one after the other
    Belongings paid;          // what the server took
    Belongings paidMore;      // when the player did the same again
    bool told = false;        // that he should check what he has
    int heartbeats = 0;
    std::string fault;  // an exception, a crash, or no way home
};
RECORD(Seen, requests, offers, acted, look, reconnected, looks, paid, paidMore, told, fault)

// Tries the buttons of one place.
class ButtonTrial {
public:
    virtual ~ButtonTrial() = default;
    virtual Outcome run(const Press&, const std::set<std::string>& known) = 0;
};

// Tries the buttons of one place in copies of the process, each with its answer, with the answer lost and the
// connection closed, with twelve seconds of silence, with a refusal, and with a finger that goes on tapping. Then it
// judges as a player does: the window looks as it does when it is opened anew, or has closed; a second press buys
// nothing that the first one bought; who has paid without an answer is told to check what he has; a way leads back to
// the city; each tap of a quick finger counts, but pays nothing dear that the first has not paid. What costs something
// is also pressed in the middle of a longer silence, when the client is about to connect again.
class PressTrial : public ButtonTrial {
public:
    // The walker has followed the way.
    PressTrial(WindowWalker& walker, LocalServers& servers, Way way)
        : m_walker(walker), m_servers(servers), m_way(std::move(way)), m_records(records()), m_before(walker.looks()) {}
    // Only its answer is tried if it changes nothing and sends only `known` requests.
    Outcome run(const Press&, const std::set<std::string>& known) override;

private:
    struct Fate {
        const char* words;
        Trouble trouble;
        double seconds = 0;  // that the trouble lasts; 0: until the request has met it
        bool late = false;   // It has begun before: a heartbeat is unanswered.
    };
    // How a player goes on tapping.
    struct Finger {
        int taps, frames;  // from one tap to the next
    };
    static const Fate kAnswered, kClosed, kSilent, kSilentBefore, kRefused;

    // In copies:
    Seen inCopy(const std::function<void(Seen&)>& work);
    void pressAnswered(Seen&);
    void press(Seen&, const Fate&);
    void missHeartbeat(Seen&);
    void pressAgain(Seen&);  // the player does the same again, from the last button that he still sees
    void reopen(Seen&);      // he opens the same windows anew
    void goOnTapping(Seen&, const Finger&);
    void closeAll(Seen&);  // one window after the other, by a tap each half second

    bool isWorthIt(const Seen& answered) const;
    bool isCurrent(const Look&, const Seen& answered) const;
    bool isEmptied(const Look&, const std::vector<Look>& allowed) const;
    void judgeLoss(const Fate&, const Seen& answered, const std::vector<Look>& allowed);
    void judgeLossInSilence();
    void judgeAdvice(const Fate&, const Seen& lost);
    void judgeRefusal();
    void judgeHaste(const Seen& answered);
    void judgeClosing();
    void compare(const Fate&, const Look&, const std::vector<Look>& allowed);
    void report(const Fate&, const std::string& fault);

    WindowWalker& m_walker;
    LocalServers& m_servers;
    Way m_way;
    std::string m_records;          // before any press
    std::vector<Look> m_before;     // of all windows on the way
    std::vector<Look> m_unpressed;  // what may show after a refusal, once one was tried
    bool m_hasClosed = false;       // the windows on the way, in a copy

    // Of the present press:
    Press m_press;
    std::set<std::string> m_known;
    Outcome m_outcome;
    std::set<std::string> m_reported;  // whatever the fate
};

}  // namespace kx
