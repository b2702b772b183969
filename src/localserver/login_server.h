#pragma once
#include "localserver/message_server.h"

namespace kx {

// Serves the server list and the announcements, and issues the ticket for the game server.
class LoginServer final : public MessageServer {
public:
    LoginServer(const std::string& secret, const Server& gate) : MessageServer(secret), m_gate(gate) {}
    ~LoginServer() override { stop(); }

private:
    void onRequest(const WebRequest&, WebReply) override;

    const Server& m_gate;
};

}  // namespace kx
