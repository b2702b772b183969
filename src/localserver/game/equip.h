#pragma once
#include "gamecore/award.h"
#include "gamecore/player/equips.h"

namespace kx {

struct EquipSlotRef;
class Role;

void assess(HeldEquip&);  // computes its attributes and fight value from its growth and its gems
// The cost of the piece's upgrades, counting one attempt for each star, plus the gems that are set in it.
std::vector<Award> spentOn(const Role&, const HeldEquip&);
void swapTemper(Role&, HeldEquip&, HeldEquip&);       // with all that was spent on it
HeldEquip equipAt(const Role&, const EquipSlotRef&);  // refuses a piece that is not in that place

}  // namespace kx
