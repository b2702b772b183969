#pragma once
#include "localserver/listener.h"
#include "platform/record.h"

#include <optional>
#include <vector>

namespace kx {

// Faults that a server shows, to test how the client copes. Set by tests, or from a shell while the game runs:
//     curl "http://127.0.0.1:<port>/trouble?delay=3&refusal=30003"
struct Trouble {
    double delay = 0;      // seconds before each answer
    bool silent = false;   // no answers
    bool closing = false;  // the connection ends in place of an answer
    int refusal = 0;       // this error code in place of any answer
    std::string
        nonsense;  // what becomes of an answer: "text", "unsigned", "forged", "half", "huge", "twice", "mangled"
};
RECORD(Trouble, delay, silent, closing, refusal, nonsense)

// What the three servers share: a port that can fall silent and come back, and the trouble they make.
class Server {
public:
    Server() = default;
    virtual ~Server() = default;
    Server(const Server&) = delete;

    void start();                                                 // on the port it had before
    virtual void stop();                                          // as if it had died
    std::string address(std::string_view scheme = "http") const;  // without a path
    int port() const { return m_port; }

    Trouble trouble;

protected:
    virtual void onRequest(const WebRequest&, WebReply) = 0;
    virtual void onPeer(std::shared_ptr<Peer>) {}

    // Sends an answer, after delaying, damaging or dropping it as the trouble says.
    void deliver(std::string answer, std::function<void(std::string)> send, std::function<void()> close = {});

private:
    std::optional<Listener> m_listener;
    int m_port = 0;
    std::shared_ptr<int> m_running;                              // delayed answers hold it weakly
    std::vector<std::function<void(std::string)>> m_unanswered;  // an HTTP connection lives while its answer may come
};

// The fields of a form or query, decoded.
using FormFields = std::map<std::string, std::string>;
FormFields formFields(std::string_view form);

std::string randomToken();  // 32 hexadecimal digits that nobody guesses

}  // namespace kx
