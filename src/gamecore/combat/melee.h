#pragma once
#include "gamecore/combat/hero.h"

namespace kx {

inline constexpr Point kBeside{0, -32};  // one who passes beside a line of units, in front of it

// Where a unit stands when the blow of its clip falls on another: as far off as its weapon reaches. Units without such
// a weapon keep their distance. The stage shows how others make room for him.
Point strikingPlace(const kxHero& attacker, std::string_view clip, const kxHero& target);

// The unit that an attack on several meets first: the foremost, and the nearest to the middle line.
const kxHero& foremost(const std::vector<kxHero*>&);

// The point on the ground amidst units.
Point middleOf(std::span<kxHero* const>);

}  // namespace kx
