/*
 * Connects servers and clients of one process by queueing closures instead of using sockets.
 * Requests, replies, messages and closings all pass through `later`, and the stage's arrivals run
 * the queue in order. What a delivery queues waits for the next round, so a request and its reply
 * take at least two. The two ends of a connection know each other only weakly, so whoever holds an
 * end decides how long it lives.
 */
#include "platform/net/inner_net.h"

#include "platform/error.h"
#include "platform/stage.h"

#include <stdexcept>

namespace kx {
namespace {

InnerNet* g_net = nullptr;

}  // namespace

// One end of a connection. Dropping it closes the connection.
class InnerNet::End final : public Peer, public std::enable_shared_from_this<End> {
public:
    ~End() override {
        if (m_open) tellClosed(m_other);
    }
    static void join(const std::shared_ptr<End>& one, const std::shared_ptr<End>& other) {
        one->m_other = other;
        other->m_other = one;
    }

    void send(std::string text) override {
        if (!m_open) return;
        // The weak pointer keeps a waiting text from prolonging the life of the receiving end.
        later([to = m_other, text = std::move(text)] {
            // The handler is copied before the call because it may replace or clear `onMessage`
            // while it runs.
            if (auto end = to.lock(); end && end->m_open && end->onMessage) std::function(end->onMessage)(text);
        });
    }

    void close() override {
        // A second call does nothing. Texts sent before the closing are ahead of it in the queue,
        // so they still reach an open other end.
        if (!std::exchange(m_open, false)) return;
        tellClosed(weak_from_this());
        tellClosed(m_other);
    }
    bool isOpen() const { return m_open; }

private:
    static void tellClosed(const std::weak_ptr<End>& told) {
        later([told] {
            auto end = told.lock();
            if (!end) return;
            end->m_open = false;
            // Taking the handler out lets it run once, even if both ends close and each tells the
            // other.
            if (auto onClose = std::exchange(end->onClose, {})) onClose();
        });
    }

    std::weak_ptr<End> m_other;
    bool m_open = true;
};

InnerNet::InnerNet() {
    if (g_net) throw std::logic_error("there is an inner net already");
    g_net = this;
    // Being static, the registration happens once per process, and it looks up `g_net` each time,
    // so it also serves a net created later.
    [[maybe_unused]] static const bool delivers = (stage().addArrivals([] {
        if (!g_net) return;
        // The queue is swapped out first, since deliveries may append to it while the loop runs.
        for (auto& delivery : std::exchange(g_net->m_deliveries, {})) guarded(delivery);
    }),
                                                   true);
}
InnerNet::~InnerNet() { g_net = nullptr; }
InnerNet* InnerNet::get() { return g_net; }

void InnerNet::later(std::function<void()> delivery) {
    if (g_net) g_net->m_deliveries.push_back(std::move(delivery));
}

int InnerNet::add(WebServer& server, int port) {
    // The first port handed out this way is 50001.
    if (port == 0) port = ++m_lastPort;
    m_servers[port] = &server;
    return port;
}

void InnerNet::remove(int port) { m_servers.erase(port); }

WebServer* InnerNet::at(std::string_view port) const {
    auto found = m_servers.find(std::atoi(std::string(port).c_str()));
    return found == m_servers.end() ? nullptr : found->second;
}

void InnerNet::ask(std::string_view address, std::string form, OnHttpReply onReply) {
    // "http://127.0.0.1:50001/api?cmd=..."
    std::size_t colon = address.rfind(':', address.find('/', address.find("//") + 2)), path = address.find('/', colon);
    std::size_t query = std::min(address.find('?'), address.size());
    if (colon == address.npos || path == address.npos) throw std::logic_error("not an address within the process");
    WebRequest request{std::string(address.substr(path, query - path)),
                       std::string(address.substr(std::min(query + 1, address.size()))), std::move(form)};
    auto reply = [onReply = std::move(onReply)](int status, std::string body) {
        later([onReply, answer = HttpReply{status, std::move(body)}] { onReply(answer); });
    };
    // The server is looked up on delivery, so one added after the request but before the next
    // round still gets it.
    later([this, port = std::string(address.substr(colon + 1, path - colon - 1)), request = std::move(request), reply] {
        WebServer* server = at(port);
        if (!server) return reply(0, "no server");
        server->onRequest(request, [reply](std::string body) { reply(200, std::move(body)); });
    });
}

std::shared_ptr<Peer> InnerNet::connect(std::string_view port, std::function<void()> onOpen) {
    auto client = std::make_shared<End>(), host = std::make_shared<End>();
    End::join(client, host);
    // The delivery keeps the server's end until the server takes it.
    later([this, port = std::string(port), told = std::weak_ptr(client), host, onOpen = std::move(onOpen)] {
        auto client = told.lock();
        if (!client || !client->isOpen()) return;
        if (WebServer* server = at(port)) {
            // If the server does not keep its end, that end dies with this delivery and the client
            // is told of the closing.
            server->onPeer(host);
            onOpen();
        } else {
            host->close();
        }
    });
    return client;
}

}  // namespace kx
