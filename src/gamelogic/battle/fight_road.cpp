/*
 * Collects where each mode's fights lead and finds the entry by combat type, the first registered
 * winning; an unknown type gets the defaults.
 */
#include "gamelogic/battle/fight_road.h"

#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// Built on first use, so a global FightRoad in another file can register during static
// initialisation, in whatever order files are initialised.
static std::vector<FightRoadSpec>& roads() {
    static std::vector<FightRoadSpec> all;
    return all;
}

FightRoad::FightRoad(FightRoadSpec spec) { roads().push_back(std::move(spec)); }

const FightRoadSpec& fightRoad(int combatType) {
    static const FightRoadSpec nowhere{};
    auto found = std::ranges::find(roads(), combatType, &FightRoadSpec::combatType);
    return found == roads().end() ? nowhere : *found;
}

bool wasOpened(std::string_view wnd) { return kxWndScene::current().found(wnd) != nullptr; }

void hideWnd(std::string_view name) {
    if (kxBaseWnd* wnd = kxWndScene::current().found(name)) wnd->hide();
}

}  // namespace kx
