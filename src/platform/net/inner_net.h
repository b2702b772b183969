#pragma once
#include "platform/net/http.h"
#include "platform/net/web_server.h"

#include <map>
#include <string_view>
#include <vector>

namespace kx {

// While one exists, the servers and clients of this process reach each other without sockets. A test that makes copies
// of its process with `fork` needs it, because the copies would share their sockets. What is sent arrives in the next
// frame, whatever the machine is doing.
class InnerNet {
public:
    InnerNet();
    ~InnerNet();
    InnerNet(const InnerNet&) = delete;
    static InnerNet* get();  // null while real sockets are used

    int add(WebServer&, int port);  // 0: any free one. Returns the port.
    void remove(int port);

    void ask(std::string_view address, std::string form, OnHttpReply);
    // Returns the client's end. Unless a server listens on the port, `onClose` follows instead of `onOpen`.
    std::shared_ptr<Peer> connect(std::string_view port, std::function<void()> onOpen);

private:
    class End;
    static void later(std::function<void()> delivery);
    WebServer* at(std::string_view port) const;

    std::map<int, WebServer*> m_servers;
    int m_lastPort = 50'000;
    std::vector<std::function<void()>> m_deliveries;
};

}  // namespace kx
