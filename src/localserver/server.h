#pragma once
#include "localserver/listener.h"
#include "platform/record.h"

#include <optional>
#include <vector>

namespace kx {

// Faults that a server shows, to test how the client copes. Set by tests, or from a shell while a game runs that was
// started with `KX_TROUBLE=1 ./play`:
//     curl "http://127.0.0.1:<port>/trouble?closing=1&delay=3&refusal=30003"
struct Trouble {
    double delay = 0;      // seconds before each answer
    bool silent = false;   // no answers
    bool closing = false;  // closes the connection instead of answering
    int refusal = 0;       // answers every request with this error code
    // How each answer is damaged: "text", "unsigned", "forged", "half", "huge", "twice" or "mangled".
    std::string nonsense;
};
RECORD(Trouble, delay, silent, closing, refusal, nonsense)

// The base of the three servers: a port that can be stopped and started again, and the simulated faults.
class Server {
public:
    Server() = default;
    virtual ~Server() = default;
    Server(const Server&) = delete;

    void start(int port);                                         // on any free port if this one is 0 or taken
    void start() { start(m_port); }                               // on the port it had before
    virtual void stop();                                          // drops all connections, like a crash
    std::string address(std::string_view scheme = "http") const;  // without a path
    int port() const { return m_port; }

    Trouble trouble;

protected:
    virtual void onRequest(const WebRequest&, WebReply) = 0;
    virtual void onPeer(std::shared_ptr<Peer>) {}

    // Sends an answer, or delays, damages or drops it as `trouble` says.
    void deliver(std::string answer, std::function<void(std::string)> send, std::function<void()> close = {});

private:
    std::optional<Listener> m_listener;
    int m_port = 0;
    std::shared_ptr<int> m_running;                              // delayed answers hold it weakly
    std::vector<std::function<void(std::string)>> m_unanswered;  // keeps unanswered HTTP connections open
};

// The fields of a form or query, decoded.
using FormFields = std::map<std::string, std::string>;
FormFields formFields(std::string_view form);

std::string randomToken();  // 32 unpredictable hexadecimal digits

}  // namespace kx
