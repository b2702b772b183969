#pragma once
#include "localserver/serve.h"

namespace kx {

// Knows the servers and the notices, and gives the ticket for the game.
class LoginServer final : public MessageServer {
public:
    LoginServer(Accounts& accounts, const std::string& secret, const StandIn& gate)
        : MessageServer(accounts, secret), m_gate(gate) {}
    ~LoginServer() override { stop(); }

private:
    void onRequest(const WebRequest&, WebReply) override;

    const StandIn& m_gate;
};

}  // namespace kx
