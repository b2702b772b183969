#pragma once
#include <functional>
#include <memory>
#include <string>

namespace kx {

// A connection that carries texts both ways. Its callbacks run between two frames.
class WebSocket {
public:
    enum State { Connecting, Open, Closing, Closed };

    std::function<void()> onOpen, onClose;
    std::function<void(const std::string& text)> onMessage;
    std::function<void(const std::string& what)> onError;  // `onClose` follows

    WebSocket() = default;
    WebSocket(const WebSocket&) = delete;
    WebSocket& operator=(const WebSocket&) = delete;
    ~WebSocket() { close(); }

    void connect(const std::string& address);  // "ws://host:port/path"; drops an earlier connection
    void send(std::string text);               // discarded unless the connection is open
    void close();                              // no callback runs afterwards
    State state() const;

private:
    struct Connection;
    std::shared_ptr<Connection> m_connection;
};

}  // namespace kx
