#pragma once
#include "localserver/server.h"

namespace kx {

// Makes accounts and signs players in; also takes the client's reports. Its SMS code is always 1234.
class AccountService final : public Server {
public:
    explicit AccountService(const std::string& secret) : m_secret(secret) {}
    ~AccountService() override { stop(); }

private:
    void onRequest(const WebRequest&, WebReply) override;

    const std::string& m_secret;
};

}  // namespace kx
