/*
 * Sells other currencies for diamonds and counts the exchanges of each currency in the player's
 * ExchangeList. A request is first checked against the limit for the player's VIP level, then
 * priced one exchange at a time while the count rises, and finally paid and credited. The list is
 * emptied each day, which resets both the limit and the prices.
 */
#include "gamecore/player/holdings.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/vip.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_shared.h"

namespace kx {

EACH_DAY(exchange) { role.record<ExchangeList>().clear(); }

// Diamonds for another currency: a limited number of exchanges a day, each at its own price.
SERVE(GS_Exchange_Money_Req) {
    Role& role = caller.player();
    const MoneyExchange* row = kxMoneyExchangeTable.getRecord(request.MoneyType);
    if (!row || request.Count < 1) throw Refused{EErrorCode::NotPossible};
    auto& list = role.record<ExchangeList>();
    auto today = std::ranges::find(list, request.MoneyType, &MoneyExchanges::MoneyType);
    if (today == list.end()) today = list.insert(today, {request.MoneyType, 0});
    if (request.Count >
        kxVipTable.getExchangeLimit(role.record<RoleBaseInfo>().VipLevel, request.MoneyType) - today->Count)
        throw Refused{EErrorCode::ExchangeLimit};

    Holdings holdings(role);
    int cost = 0;
    // The price depends on the exchange's number within the day: after 2 exchanges, a request for
    // 3 pays the prices of numbers 3, 4 and 5.
    for (int i = 0; i < request.Count; ++i)
        cost += kxMoneyExchangeTable.getCostByIdAndCount(request.MoneyType, ++today->Count);
    Award bought = money(request.MoneyType, std::int64_t(row->count) * request.Count);
    holdings.buy({money(EMoneyType::Diamond, cost)}, {bought});
    // Every seventh exchange of the day is a lucky one.
    int strike = request.Count == 1 && today->Count % 7 == 0 ? 3 : 1;
    // The purchase has already given the amount once, so a strike of 3 adds two more shares and a
    // strike of 1 adds nothing.
    holdings.give(money(request.MoneyType, bought.Count * (strike - 1)));
    role.did(Deed::ExchangeMoney, request.Count, static_cast<int>(request.MoneyType));
    return holdings.addTo(Reply().add("ExchangeList", list).add("Strike", strike));
}

}  // namespace kx
