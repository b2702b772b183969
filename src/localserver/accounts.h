#pragma once
#include "platform/record.h"
#include "platform/sys/store.h"

namespace kx {

struct Account {
    std::int64_t id = 0;
    std::string name, phone;              // what the player signs in with
    bool visitor = false;                 // the name was made up for him
    std::string password, token, ticket;  // sealed
};
RECORD(Account, id, name, phone, visitor, password, token, ticket)

// All accounts and roles of the stand-ins, in one file.
class Accounts {
public:
    explicit Accounts(const std::string& file) : m_store(file) {}

    Account create();
    std::optional<Account> byId(std::int64_t id) const;
    std::optional<Account> byName(std::string_view nameOrPhone) const;
    void save(const Account&);
    Store& store() { return m_store; }

private:
    Store m_store;
};

}  // namespace kx
