#pragma once
#include "gamecore/player/heroes.h"
#include "gamecore/player/role_info.h"
#include "gamelogic/shared/item.h"

#include <span>

// These functions fill a layout with a player, a hero or awards. They skip the controls that the layout lacks.
namespace kx {

// A player: "head" and "headFrame" (pictures), "roleName", "level", "fightValue", "vip", "server".
void bindPlayer(Node&, const RoleBaseInfo&);

struct HeroLook {
    bool greyUnlessOwned = false;
};
// A hero: "card", "surname" or "portrait" and "rim" (pictures), "country", "heroType" and "rarity" (seals), "heroName",
// "heroLevel", "stars". The layout "layout/shared/hero_card" has most of them.
void bindHero(Node&, const HeroBaseInfo&, HeroLook = {});

// Fills the cells "award1", "award2" and so on of a row, or the given cells. Unused cells are hidden.
void fillAwards(Node& row, std::span<const Award>, AwardLook = {});
void fillAwards(std::span<kxItem* const> cells, std::span<const Award>, AwardLook = {});

}  // namespace kx
