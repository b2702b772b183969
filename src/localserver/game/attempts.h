#pragma once
#include "gamecore/player/attempts.h"
#include "localserver/world/holdings.h"

// Daily fight attempts of a mode, kept in a record with `DailyCount`, `CombatCount` and `BuyCombat`.
namespace kx {

template<class Record> void renewAttempts(Record& today, int free) {
    today.DailyCount = free;
    today.CombatCount = today.BuyCombat = 0;
}

template<class Record> void requireAttempt(const Record& today) {
    require(attemptsLeft(today) > 0, EErrorCode::CombatNumLimit);
}

template<class Record> void useAttempt(Record& today) {
    requireAttempt(today);
    ++today.CombatCount;
}

// Sells extra attempts for diamonds, as the client offers them, and returns the Holdings with the payment.
template<class Record>
Holdings sellAttempts(Role& role, Record& today, int count, const AttemptOffer& offer, std::span<const int> prices) {
    require(count >= 1 && count <= offer.left(), EErrorCode::BuyLimit);
    Holdings holdings(role);
    for (int i = 0; i < count; ++i) holdings.pay(money(EMoneyType::Diamond, priceOfNext(prices, today.BuyCombat++)));
    today.DailyCount += count;
    return holdings;
}

}  // namespace kx
