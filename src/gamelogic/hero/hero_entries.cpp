// The city's entries and the link keys that lead to the hero windows and the soul hall.
#include "gamecore/player/destinations.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/souls.h"
#include "gamecore/player/red_points.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamelogic/city/building.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/hero/openers.h"

namespace kx {
namespace {

// Opens the first hero at work. With none at work front() would be invalid, so the roster opens
// instead.
void showFirstFighter() {
    auto heroes = kHeroHandler.getWorkHeros();
    if (heroes.empty()) showHeroListWnd();
    else showHeroEquipDetailWnd(*heroes.front());
}

std::string_view soulHallTip() {
    // Takes a member function of the soul handler and tells whether it holds for at least one
    // place in the table.
    auto any = [](auto test) {
        return std::ranges::any_of(kxHeroSoulTable,
                                   [&](const HeroSoul& place) { return (kHeroSoulHandler.*test)(place); });
    };
    // Activation goes before upgrading, so when both are possible the tip names the first.
    return any(&kxHeroSoulHandler::canActivate) ? "可激活" : any(&kxHeroSoulHandler::canUpgrade) ? "可升级" : "";
}

std::string_view rosterTip() {
    // A hero ready to be composed hides the tip about stars.
    if (kHeroFragHandler.hastHeroFragComposeNotify()) return "碎片已齐";
    return kHeroHandler.getCanStarUp() ? "可升星" : "";
}

const CityEntry kEntry("hero",
                       {.due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Hero); }, .tip = rosterTip});
const BuildingTip kSoulHallTip(EBuildingType::HeroSoul, soulHallTip);

const Destination kRoster({"hero"}, showHeroListWnd);
// All these growth links share one target: they open the hero's window without choosing a page in
// it.
const Destination kGrowth({"hero_fate", "hero_xiulian", "hero_levelup", "hero_qualityup", "hero_starup", "hero_skill"},
                          showFirstFighter);
const Destination kSoulHall({"herosoul"}, [] { showHeroSoulList(); });

}  // namespace
}  // namespace kx
