#pragma once
#include <functional>
#include <memory>
#include <string>

namespace kx {

// One end of a connection that carries texts both ways.
class Peer {
public:
    virtual ~Peer() = default;
    virtual void send(std::string text) = 0;
    virtual void close() = 0;  // `onClose` follows at both ends
    std::function<void(const std::string& text)> onMessage;
    std::function<void()> onClose;
};

struct WebRequest {
    std::string path, query, body;  // path and query are the URL split at "?", not decoded
};
using WebReply = std::function<void(std::string body)>;

// What a server does with those who reach it by HTTP and by WebSocket.
struct WebServer {
    std::function<void(const WebRequest&, WebReply)> onRequest;
    std::function<void(std::shared_ptr<Peer>)> onPeer;
};

}  // namespace kx
