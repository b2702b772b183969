/*
 * Implements the checks that stand before a request. The shortage checks make their comparison and
 * pass it to refuse, which runs the explanation just when the action is refused and returns the
 * same verdict to the caller.
 */
#include "gamelogic/shared/acting.h"

#include "gamecore/bubble.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/holdings.h"
#include "gamelogic/shared/openers.h"

namespace kx {

bool refuse(bool when, std::string_view toast) {
    if (when) g_Bubble.bubbleInfo(std::string(toast));
    return when;
}

bool shortOf(std::span<const Award> costs, kxBaseWnd* from) {
    // Finds the first cost that exceeds what the player holds. Holding 5 against a cost of 5 is
    // enough; holding 4 is not.
    auto missing = std::ranges::find_if(
        costs, [](const Award& cost) { return getResourceByType(cost.Type, cost.Id) < cost.Count; });
    // The closure may dereference missing, because refuse calls it just when the search has not
    // reached the end.
    return refuse(missing != costs.end(), [&] { showGetWayWnd(missing->Type, missing->Id, from, missing->Count); });
}

bool shortOfTili(std::int64_t amount) {
    return refuse(kMoneyHandler.count(EMoneyType::Tili) < amount, [] { showGoldenTouch(EMoneyType::Tili); });
}

bool shortOfDiamonds(std::int64_t amount, Shortage shortage) {
    return refuse(kMoneyHandler.count(EMoneyType::Diamond) < amount, [&] {
        if (shortage == Shortage::Ask) showUnDiamondBoxWnd();
        else kxLinkHelper::execLink("vip");
    });
}

void ask(Object& owner, const std::string& text, std::function<void()> yes) {
    // The box can outlive the owner, so the owner is held weakly and tested at the moment of the
    // answer.
    showMessageBoxWnd(text, [owner = Weak<Object>(&owner), yes = std::move(yes)] {
        if (owner) yes();
    });
}

}  // namespace kx
