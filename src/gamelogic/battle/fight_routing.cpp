/*
 * Keeps the routing that each mode registers at construction and looks it up by combat type,
 * falling back to a default spec when there is none.
 */
#include "gamelogic/battle/fight_routing.h"

#include "gamelogic/shared/wnd_scene.h"
#include "platform/unique.h"

namespace kx {

static std::vector<FightRoutingSpec>& routings() {
    static std::vector<FightRoutingSpec> all;
    return all;
}

FightRouting::FightRouting(FightRoutingSpec spec, std::source_location place) {
    // The combat type is claimed together with the place of declaration before the spec is stored.
    claimName("fight routing", str(spec.combatType), place);
    routings().push_back(std::move(spec));
}

// Don't hold the returned reference across a later registration: the vector may grow and move its
// specs.
const FightRoutingSpec& fightRouting(int combatType) {
    static const FightRoutingSpec defaults{};
    auto found = std::ranges::find(routings(), combatType, &FightRoutingSpec::combatType);
    return found == routings().end() ? defaults : *found;
}

bool wasOpened(std::string_view wnd) { return kxWndScene::current().found(wnd) != nullptr; }

void hideWnd(std::string_view name) {
    if (kxBaseWnd* wnd = kxWndScene::current().found(name)) wnd->hide();
}

}  // namespace kx
