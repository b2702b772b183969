/*
 * Keeps the accounts in the world's AccountList and finds them by id, name, phone or ticket. The
 * lookups and create hand out copies, so a changed account reaches the world only through save,
 * which matches it by id. A lookup without a match gives an empty optional, while byTicket refuses
 * the request.
 */
#include "localserver/accounts.h"

#include "localserver/world/world.h"
#include "platform/sys/crypto.h"
#include "platform/text.h"

#include <algorithm>

namespace kx::accounts {
namespace {

constexpr std::int64_t kFirstId = 100001;

struct AccountList : std::vector<Account> {};  // in the order of their ids

std::optional<Account> find(auto&& test) {
    const auto& all = world().read<AccountList>();
    auto found = std::ranges::find_if(all, test);
    return found == all.end() ? std::nullopt : std::optional(*found);
}

}  // namespace

// The first account gets 100001 and the next one 100002. Taking the last id plus one relies on the
// list staying in the order of ids.
Account create() {
    auto& all = world().record<AccountList>();
    return all.emplace_back(Account{.id = all.empty() ? kFirstId : all.back().id + 1});
}

std::optional<Account> byId(std::int64_t id) {
    return find([id](const Account& account) { return account.id == id; });
}

std::optional<Account> byName(std::string_view name) {
    if (name.empty()) return {};
    auto exact = find([name](const Account& account) {
        return account.name == name || account.phone == name || str(account.id) == name;
    });
    // An exact match anywhere in the list wins over an earlier account that differs in capitals.
    if (exact) return exact;
    // Capitals make no new name, but older worlds have accounts that differ only in them.
    auto small = [](unsigned char c) { return std::tolower(c); };
    return find([&](const Account& account) { return std::ranges::equal(account.name, name, {}, small, small); });
}

// Accounts may have no phone, and an empty argument must not match the first of those.
std::optional<Account> byPhone(std::string_view phone) {
    return find([phone](const Account& account) { return !phone.empty() && account.phone == phone; });
}

Account byTicket(std::int64_t id, const std::string& ticket) {
    auto found = byId(id);
    // Without a semicolon the whole ticket is compared.
    std::string common = ticket.substr(0, ticket.find(';'));
    require(found && !common.empty() && unseal(found->ticket) == common, EErrorCode::GameTicketError);
    return *found;
}

void save(const Account& account) {
    for (Account& stored : world().record<AccountList>())
        if (stored.id == account.id) stored = account;
}

}  // namespace kx::accounts
