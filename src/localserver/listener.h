#pragma once
#include <functional>
#include <memory>
#include <string>

namespace kx {

// A client that is connected over a WebSocket.
class Peer {
public:
    virtual ~Peer() = default;
    virtual void send(std::string text) = 0;
    virtual void close() = 0;
    std::function<void(const std::string& text)> onMessage;
    std::function<void()> onClose;
};

struct WebRequest {
    std::string path, query, body;  // path and query are the URL split at "?", not decoded
};
using WebReply = std::function<void(std::string body)>;

// Listens for HTTP and WebSocket on a loopback port, and does its work between frames. Destroying it drops all its
// connections, as if the machine had crashed.
class Listener {
public:
    explicit Listener(int port = 0);  // 0: any free one
    ~Listener();
    int port() const;

    std::function<void(const WebRequest&, WebReply)> onRequest;
    std::function<void(std::shared_ptr<Peer>)> onPeer;

private:
    struct Implementation;
    std::shared_ptr<Implementation> m_implementation;
};

}  // namespace kx
