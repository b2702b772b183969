/*
 * Describes the three recruitment pools in one table of rules, from which the queries on state,
 * price and red point are answered. A draw's awards pass through `takeDraw`, which marks duplicate
 * heroes while the player's heroes are still those from before the draw.
 */
#include "gamecore/player/bar.h"

#include "gamecore/player/heroes.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/red_points.h"

#include <set>

namespace kx {

static const RedPoint kBarPoint(ERedPointType::Bar, [] { return kBarHandler.hasRedPoint(); });

const BarPoolRules* barPoolRules(EBarType type) {
    // The index is the type's number less one, so the rows must stay in the order of the enum.
    static const BarPoolRules pools[] = {
        {&BarInfo::Normal, kxBarPoolNormalTable, EMoneyType::BarSoldier, 1, EBatchType::E_BarSoldier},
        {&BarInfo::Friend, kxBarPoolFriendTable, EMoneyType::Friendly, 10, {}},
        {&BarInfo::Country, kxBarPoolCountryTable, EMoneyType::BarGeneral, 1, EBatchType::E_BarGeneral},
    };
    return type >= EBarType::Normal && type <= EBarType::Country ? &pools[static_cast<int>(type) - 1] : nullptr;
}

void kxBarHandler::takeDraw(const std::vector<Award>& awards) {
    AwardList.clear();
    std::set<int> seen;
    for (const Award& award : awards) {
        bool hero = award.Type == EResourceType::Hero;
        // `insert` runs only for a hero not yet owned: drawing such a hero twice gives false, then
        // true. Other awards are never duplicates, even with an equal id.
        AwardList.push_back({award, hero && (kHeroHandler.find(award.Id) || !seen.insert(award.Id).second)});
    }
}

std::optional<BarPool> kxBarHandler::pool(EBarType type) const {
    auto info = gameData<BarInfo>();
    const BarPoolRules* rules = barPoolRules(type);
    return info && rules ? (*info).*rules->record : std::nullopt;
}

bool kxBarHandler::hasFreeDraw(EBarType type) const {
    auto state = pool(type);
    return type == EBarType::Normal && state && state->DailyFree == ECommonState::YES;
}

bool kxBarHandler::paysForTen(EBarType type) const {
    const BarPoolRules* rules = barPoolRules(type);
    // The friend pool costs 10 a draw, so ten draws need 100 tokens.
    return rules && kMoneyHandler.enough(rules->token, kTenDraw * rules->price);
}

bool kxBarHandler::hasGift(EBarType type) const {
    auto state = pool(type);
    return hasFreeDraw(type) || paysForTen(type) || (state && state->TargetAward && state->TargetAward->reached());
}

bool kxBarHandler::hasRedPoint() const {
    return hasGift(EBarType::Normal) || hasGift(EBarType::Friend) || hasGift(EBarType::Country) || hasAnyTimeHeroGift();
}

}  // namespace kx
