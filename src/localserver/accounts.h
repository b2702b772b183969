#pragma once
#include "platform/record.h"

namespace kx {

struct Account {
    std::int64_t id = 0;
    std::string name, phone;
    bool visitor = false;                 // the name was generated
    std::string password, token, ticket;  // encrypted with `seal`
    int server = 0;                       // where the account has played last
};
RECORD(Account, id, name, phone, visitor, password, token, ticket, server)

// The accounts of the world.
namespace accounts {
Account create();
std::optional<Account> byId(std::int64_t id);
std::optional<Account> byName(std::string_view);  // or by phone, or by the id, under which visitors are shown
std::optional<Account> byPhone(std::string_view phone);
Account byTicket(std::int64_t id, const std::string& ticket);  // refuses a wrong ticket
void save(const Account&);
}  // namespace accounts

}  // namespace kx
