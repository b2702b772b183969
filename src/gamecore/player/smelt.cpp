/*
 * Works out what the smithy can take: the soul that hero fragments yield, the fragment stacks on
 * offer, and a set of gems of one level.
 */
#include "gamecore/player/smelt.h"

#include "gamecore/player/heroes.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"

namespace kx {

std::int64_t soulOfFragments(const HeldCount& fragments) {
    const Hero* hero = kxHeroTable.getRecord(fragments.Id);
    const HeroRarity* rarity = hero ? kxHeroRarityTable.getRecord(hero->rarity) : nullptr;
    return rarity ? rarity->soul * fragments.Count : 0;
}

std::vector<HeldCount> heroFragmentsOf(std::span<const int> rarities) {
    std::vector<HeldCount> stacks;
    for (const auto& stack : kHeroHandler.getHerosByRarityType(rarities))
        if (stack->Count > 0) stacks.push_back(*stack);
    std::ranges::stable_sort(stacks, {}, &HeldCount::Count);
    return stacks;
}

// Relies on getComposeGems listing the stacks by rising level. Gems gather across stacks and start
// afresh when the level changes: with three of level 1, then stacks of two and four of level 2,
// the result is five of level 2, the last three from the second stack.
std::vector<kxItemHandler::Held> fiveLowestGems() {
    std::vector<kxItemHandler::Held> gems;
    int level = 0;
    for (const auto& stack : kItemHandler.getComposeGems()) {
        if (int own = kxItemTable.getRecord(stack->Id)->subType; std::exchange(level, own) != own) gems.clear();
        for (std::int64_t i = 0; i < stack->Count; ++i) {
            gems.push_back(stack);
            if (gems.size() == MAX_MAT_NUM_GEM) return gems;
        }
    }
    return {};
}

}  // namespace kx
