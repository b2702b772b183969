/*
 * Chooses cells for heroes in a given battle position. placeByType() does the placing for both
 * callers: autoLayout() feeds it the player's sorted heroes and keeps template ids, and
 * placedForCampaign() feeds it the surviving campaign heroes and keeps instance ids.
 */
#include "gamelogic/formation/placing.h"

#include "gamecore/player/campaign.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/resources.h"

namespace kx {

// Cells are used in rising order, one type after another. With cells 7, 2 and 5 and heroes of
// types INT, VIT and STR, the VIT hero gets cell 2 (index 1), STR cell 5 and INT cell 7. A hero
// without a table row takes no cell. The result points into the caller's list, which must outlive
// it.
std::array<const HeroBaseInfo*, kFormationCells> placeByType(std::span<const HeroBaseInfo> heroes,
                                                             const Zhanwei& position) {
    auto cells = position.position;
    std::ranges::sort(cells);
    auto cell = cells.begin();
    std::array<const HeroBaseInfo*, kFormationCells> placed{};
    for (EHeroType type : {EHeroType::VIT, EHeroType::STR, EHeroType::INT})
        for (const HeroBaseInfo& hero : heroes.first(std::min(heroes.size(), cells.size())))
            if (const Hero* row = kxHeroTable.getRecord(hero.TemplateId); row && row->heroType == type)
                placed.at(static_cast<std::size_t>(*cell++) - 1) = &hero;
    return placed;
}

kxFormationHandler::Slots autoLayout(const Zhanwei& position) {
    std::vector<HeroBaseInfo> heroes;
    for (const auto& hero : kHeroHandler.getSortedHeros()) heroes.push_back(hero->HeroBaseInfo);

    kxFormationHandler::Slots slots{};
    std::ranges::transform(placeByType(heroes, position), slots.begin(),
                           [](const HeroBaseInfo* hero) { return hero ? hero->TemplateId : 0; });
    // Partners start after the heroes offered to the cells. A locked partner slot stays 0 and uses
    // up no hero.
    std::size_t next = position.position.size();
    for (int partner = 1; partner <= kPartnerSlots && next < heroes.size(); ++partner)
        if (kFormation.parterEnableByPos(partner))
            slots[static_cast<std::size_t>(kFormationCells + partner) - 1] = heroes[next++].TemplateId;
    return slots;
}

CampaignSlots placedForCampaign(const Zhanwei& position) {
    std::vector<HeroBaseInfo> heroes = kCampaignHandler.getHeroList();
    std::erase_if(heroes, [](const HeroBaseInfo& hero) { return kCampaignHandler.hasFallen(hero.HeroId); });
    CampaignSlots layout{};
    std::ranges::transform(placeByType(heroes, position), layout.begin(),
                           [](const HeroBaseInfo* hero) { return hero ? hero->HeroId : 0; });
    return layout;
}

}  // namespace kx
