/*
 * Works out strike points, a first target and a midpoint for attacks at close range from unit
 * positions and cells, changing nothing.
 */
#include "gamecore/combat/melee.h"

#include "gamecore/combat/battle.h"

namespace kx {
namespace {
constexpr double kDistance = 300;  // of those without a weapon for the hand
constexpr double kDepth = 8;       // to which a weapon goes into its target
}  // namespace

Point strikingPlace(const kxHero& attacker, std::string_view clip, const kxHero& target) {
    const auto& reach = attacker.avatar.reach;
    auto found = reach.find(clip);
    // With a reach of 120 and a front of 40 the distance is 120 + 40 - 8 = 152.
    double distance = found == reach.end() ? kDistance : found->second + target.avatar.front - kDepth;
    return towardsEnemy(target.forceType, target.standing(), distance);
}

const kxHero& foremost(const std::vector<kxHero*>& units) {
    return **std::ranges::min_element(units, {}, [](const kxHero* unit) {
        return std::pair(columnOf(unit->cell), std::abs(lineOf(unit->cell) - 2));
    });
}

// Halves the span between the outermost units, so x at 0, 10 and 100 gives 50. The span must hold
// a unit.
Point middleOf(std::span<kxHero* const> units) {
    auto middle = [&](float Point::* axis) {
        auto at = [=](const kxHero* unit) { return unit->position().*axis; };
        auto [low, high] = std::ranges::minmax(units, {}, at);
        return (at(low) + at(high)) / 2;
    };
    return {middle(&Point::x), middle(&Point::y)};
}

}  // namespace kx
