#pragma once
#include "localserver/accounts.h"
#include "localserver/stand_in.h"

namespace kx {

// Makes accounts and signs players in; also takes the client's reports. Its SMS code is always 1234.
class AccountService final : public StandIn {
public:
    AccountService(Accounts& accounts, const std::string& secret) : m_accounts(accounts), m_secret(secret) {}
    ~AccountService() override { stop(); }

private:
    void onRequest(const WebRequest&, WebReply) override;

    Accounts& m_accounts;
    const std::string& m_secret;
};

}  // namespace kx
