#pragma once
#include "localserver/server.h"

namespace kx {

inline constexpr std::string_view SMS_CODE = "1234";

// Creates accounts, signs players in and accepts the client's reports. It sends no text messages and accepts one code.
class AccountService final : public Server {
public:
    explicit AccountService(const std::string& secret) : m_secret(secret) {}
    ~AccountService() override { stop(); }

private:
    void onRequest(const WebRequest&, WebReply) override;

    const std::string& m_secret;
};

}  // namespace kx
