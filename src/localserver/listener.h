#pragma once
#include "platform/net/web_server.h"

namespace kx {

// Listens for HTTP and WebSocket on a loopback port, or on one of the process's InnerNet, and does its work between
// frames. Destroying it drops all its connections, as if the machine had crashed.
class Listener : public WebServer {
public:
    explicit Listener(int port = 0);  // any free one if this one is 0 or taken
    ~Listener();
    int port() const { return m_port; }

private:
    struct Implementation;
    std::shared_ptr<Implementation> m_implementation;  // none on an InnerNet
    int m_port;
};

}  // namespace kx
