// The attribute bonuses from a hero's level, training, stars and fates.
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/hero_bonds.h"
#include "localserver/game/making.h"
#include "localserver/world/holdings.h"

namespace kx {

// Each level adds the growth that the hero window shows. Better growth also counts for the first level, so that
// quality and stars strengthen a hero of any level.
HERO_BONUS(level) {
    const HeroBaseInfo& info = hero.HeroBaseInfo;
    const Hero* row = kxHeroTable.getRecord(info.TemplateId);
    if (!row) return;
    HeroBaseInfo fresh = newHeroInfo(*row);
    auto first = kxHeroHandler::getHeroGrow(fresh, fresh.Star, fresh.QualityLevel);
    auto now = kxHeroHandler::getHeroGrow(info, info.Star, info.QualityLevel);
    auto [str, int_, vit] = trainedAttrs(hero, hero.Xiulian.Level);
    kxHeroHandler::Growth gained{now.str * info.Level - first.str + str.value,
                                 now.int_ * info.Level - first.int_ + int_.value,
                                 now.vit * info.Level - first.vit + vit.value};
    std::ranges::copy(heroAttributes(*row, gained), std::back_inserter(bonuses));
}

// Every star step above the hero's starting star adds its bonus.
HERO_BONUS(stars) {
    const HeroBaseInfo& info = hero.HeroBaseInfo;
    const Hero* row = kxHeroTable.getRecord(info.TemplateId);
    if (!row) return;
    for (int star = newHeroInfo(*row).Star; star <= info.Star; ++star)
        for (int step = 1; step <= (star < info.Star ? kStarSteps : info.StarLevel); ++step)
            bonuses.push_back(starStepBonus(info, star, step));
}

HERO_BONUS(fates) {
    for (const FateEquip* fate : kxFateEquipTable.getEquipFateRecord(heldKey(hero)))
        if (wears(hero, fate->tid)) std::ranges::copy(fate->attr, std::back_inserter(bonuses));
    for (const FateHero* fate : kxFateHeroTable.getHeroFateRecord(heldKey(hero)))
        if (std::ranges::all_of(fate->tid, [&](int partner) { return heldHero(role, partner) != nullptr; }))
            std::ranges::copy(fate->attr, std::back_inserter(bonuses));
}

}  // namespace kx
