#pragma once
#include "localserver/server.h"

namespace kx {

// Creates accounts, signs players in and accepts the client's reports. Its SMS code is always 1234.
class AccountService final : public Server {
public:
    explicit AccountService(const std::string& secret) : m_secret(secret) {}
    ~AccountService() override { stop(); }

private:
    void onRequest(const WebRequest&, WebReply) override;

    const std::string& m_secret;
};

}  // namespace kx
