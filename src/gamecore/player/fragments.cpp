/*
 * Works out what it costs to compose a hero or a piece of equipment from fragments, and whether
 * the player can do so. composeCosts builds the price, and the hero checks use it at two
 * strengths: hasFragmentsFor looks at fragments alone, while canCompose also requires the money.
 * The equipment check needs no price list and takes the held amount from its caller.
 */
#include "gamecore/player/fragments.h"

#include "gamecore/player/heroes.h"
#include "gamecore/player/red_points.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"

namespace kx {

static const RedPoint kFragmentRedPoint(ERedPointType::Hero, [] { return kHeroFragHandler.hasRedPoint(); });

std::vector<Award> composeCosts(EResourceType whole, int id) {
    std::vector<Award> costs;
    if (whole == EResourceType::Hero) {
        auto [fragments, soul] = kxHeroStarUpgradeTable.getHeroComposeNeed(id);
        costs = {{EResourceType::HeroFrag, id, fragments},
                 {EResourceType::Money, static_cast<int>(EMoneyType::HeroSoul), soul}};
    } else {
        auto [fragments, gold] = kxEquipTable.getEquipComposeNeeds(id);
        costs = {{EResourceType::EquipFrag, id, fragments},
                 {EResourceType::Money, static_cast<int>(EMoneyType::Gold), gold}};
    }
    // Entries that cost nothing are dropped, so an id with no needs at all ends up with an empty
    // list.
    std::erase_if(costs, [](const Award& cost) { return cost.Count == 0; });
    return costs;
}

std::vector<HeldCount> kxHeroFragHandler::getSortedHeroFragsByType() const {
    using Rank = std::tuple<double, int, int>;
    std::vector<std::pair<Rank, HeldCount>> ranked;
    auto add = [&](const HeldCount& frag) {
        // Heroes already owned are left out, since the list ranks those still to be composed.
        if (kHeroHandler.find(frag.Id)) return;
        const HeroRarity* rarity = kxHeroRarityTable.getRecord(kxHeroTable.getHeroRarity(frag.Id));
        // The rank is the share of the needed fragments: 30 of 40 is 0.75, and a surplus goes
        // above 1. Raising a need of 0 to 1 avoids a division by zero.
        double part =
            static_cast<double>(frag.Count) / std::max(kxHeroStarUpgradeTable.getHeroComposeNeed(frag.Id).frag, 1);
        ranked.push_back({{part, rarity ? rarity->qualityLvl : 0, rarity ? rarity->star : 0}, frag});
    };
    for (const Held& frag : all()) add(*frag);
    // Heroes from the show list appear with a count of 0, unless their fragments were already
    // added by the loop above.
    for (auto [hero, type] : kxHeroTable.getNeedShowList())
        if (!find(hero)) add({hero, 0});
    // The highest share comes first, then the higher qualityLvl, then star. Only the rank is
    // compared, and the stable sort keeps full ties in the order they were added.
    std::ranges::stable_sort(ranked, std::greater(), &std::pair<Rank, HeldCount>::first);

    std::vector<HeldCount> frags;
    for (auto& [rank, frag] : ranked) frags.push_back(frag);
    return frags;
}

int kxHeroFragHandler::getHeroComposeNeeds(int heroId) const {
    auto hero = kHeroHandler.find(heroId);
    // The need depends on the hero's state: composing if not owned, the next star step if below
    // starMax, and otherwise the costFrag of the current star's first row.
    if (!hero) return kxHeroStarUpgradeTable.getHeroComposeNeed(heroId).frag;
    const HeroBaseInfo& info = hero->HeroBaseInfo;
    const HeroRarity* rarity = kxHeroRarityTable.getRecord(getRarity(info));
    if (rarity && info.Star < rarity->starMax)
        return kxHeroStarUpgradeTable.getHeroStarNeed(info.Star, info.StarLevel).frag;
    const HeroStarUpgrade* last = kxHeroStarUpgradeTable.getRecord(info.Star, 0);
    return last ? last->costFrag : 0;
}

bool kxHeroFragHandler::hasFragmentsFor(int heroId) const {
    std::vector<Award> costs = composeCosts(EResourceType::Hero, heroId);
    // The empty test must come before front(), which is invalid on an empty list.
    return !costs.empty() && count(heroId) >= costs.front().Count && !kHeroHandler.find(heroId);
}

bool kxHeroFragHandler::canCompose(int heroId) const {
    return hasFragmentsFor(heroId) && canPay(composeCosts(EResourceType::Hero, heroId));
}

bool kxHeroFragHandler::hastHeroFragComposeNotify() const {
    // Money is ignored here, so this can be true while hasRedPoint is false.
    return std::ranges::any_of(all(), [this](const Held& frag) { return hasFragmentsFor(frag->Id); });
}

bool kxHeroFragHandler::hasRedPoint() const {
    return std::ranges::any_of(all(), [this](const Held& frag) { return canCompose(frag->Id); });
}

kxEquipFragHandler::Compose kxEquipFragHandler::equipFragCanCompose(int equipId, std::int64_t held) const {
    int need = kxEquipTable.getEquipComposeNeeds(equipId).frag;
    // A need of 0 means that the piece cannot be composed, however many fragments are held.
    bool can = need && held >= need;
    // The second flag also wants purple quality or better and no such piece in the bag; a worn one
    // does not count.
    return {can, can && kxEquipTable.getEquipQuality(equipId) >= static_cast<int>(EQuality::Purple) &&
                     !kEquipHandler.btempIdEquipHave(equipId)};
}

}  // namespace kx
