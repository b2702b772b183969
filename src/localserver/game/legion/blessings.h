#pragma once
#include "gamecore/tables/attr_bonus.h"

namespace kx {

class Role;

std::vector<AttrBonus> ofBlessings(const Role&);  // what the active blessings add to the role's team in a fight

}  // namespace kx
