#pragma once
#include "localserver/message_server.h"

namespace kx {

// Knows the servers and the notices, and gives the ticket for the game.
class LoginServer final : public MessageServer {
public:
    LoginServer(const std::string& secret, const Server& gate) : MessageServer(secret), m_gate(gate) {}
    ~LoginServer() override { stop(); }

private:
    void onRequest(const WebRequest&, WebReply) override;

    const Server& m_gate;
};

}  // namespace kx
