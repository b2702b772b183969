#include "localserver/accounts.h"

#include "platform/text.h"

namespace kx {

namespace {
constexpr std::int64_t FIRST_ID = 100001;
std::string keyOf(std::int64_t id) { return str("account/", id); }
}  // namespace

Account Accounts::create() {
    Account account;
    account.id = std::max(FIRST_ID, std::int64_t(m_store.number("next account")));
    m_store.set("next account", str(account.id + 1));
    save(account);
    return account;
}

std::optional<Account> Accounts::byId(std::int64_t id) const { return fromJson<Account>(m_store.get(keyOf(id))); }

std::optional<Account> Accounts::byName(std::string_view name) const {
    if (name.empty()) return {};
    const auto& all = m_store.all();
    for (auto entry = all.lower_bound("account/"); entry != all.end() && entry->first.starts_with("account/"); ++entry)
        if (auto account = fromJson<Account>(entry->second);
            account && (account->name == name || account->phone == name))
            return account;
    return {};
}

void Accounts::save(const Account& account) { m_store.set(keyOf(account.id), toJson(account)); }

}  // namespace kx
