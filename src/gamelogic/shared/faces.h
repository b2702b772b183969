#pragma once
#include "gamecore/player/heroes.h"
#include "gamecore/player/role_info.h"
#include "gamelogic/shared/item.h"

#include <span>

// People and things as layouts show them: each of these fills whatever part of its names the layout has.
namespace kx {

// A player: "head" and "headFrame" (pictures), "roleName", "level", "fightValue", "vip", "server".
void bindPlayer(Node&, const RoleBaseInfo&);

struct HeroLook {
    bool greyUnlessOwned = false;
};
// A hero: "card", "surname" or "portrait" and "rim" (pictures), "country", "heroType" and "rarity" (seals), "heroName",
// "heroLevel", "stars". The layout "layout/shared/hero_card" has most of them.
void bindHero(Node&, const HeroBaseInfo&, HeroLook = {});

// Awards in cells, "award1" and so on or any others; those to spare are hidden, and the row closes up around the rest.
void fillAwards(Node& row, std::span<const Award>, AwardLook = {});
void fillAwards(std::span<kxItem* const> cells, std::span<const Award>, AwardLook = {});

}  // namespace kx
