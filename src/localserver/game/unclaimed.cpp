/*
 * Turns what a player left unclaimed into awards and mail. worthOf spends lapsing points on
 * offers, and mailUnclaimed merges awards and sends them in parts.
 */
#include "localserver/game/unclaimed.h"

#include "localserver/game/mail.h"

#include <algorithm>
#include <span>

namespace kx {

void mailUnclaimed(Role& role, const std::string& source, const std::vector<Award>& awards) {
    constexpr std::size_t kMostInAMail = 8;
    std::vector<Award> merged;
    for (const Award& award : awards) addAward(merged, award);
    // Twenty merged awards make three mails, of 8, 8 and 4.
    for (std::span rest(merged); !rest.empty(); rest = rest.subspan(std::min(kMostInAMail, rest.size()))) {
        auto part = rest.first(std::min(kMostInAMail, rest.size()));
        sendMail(role, {.Title = source + "奖励补发",
                        .Content = {"主公在「%s」中有未领取的奖励，请查收。", {source}},
                        .AwardList = {part.begin(), part.end()}});
    }
}

std::vector<Award> worthOf(int points, std::vector<PointsOffer> offers) {
    std::vector<Award> awards;
    std::ranges::stable_sort(offers, std::greater(), &PointsOffer::price);
    for (const auto& [price, left, awardList] : offers) {
        if (price <= 0) continue;
        // With 250 points, an offer at 100 with one left is bought once, and then one at 30
        // without limit five times, which leaves 0.
        int count = std::min(points / price, left.value_or(points));
        points -= count * price;
        for (const Award& award : awardList) addAward(awards, {award.Type, award.Id, award.Count * count});
    }
    return awards;
}

}  // namespace kx
