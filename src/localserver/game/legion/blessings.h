#pragma once
#include "gamecore/tables/attr_bonus.h"

namespace kx {

class Role;

std::vector<AttrBonus> ofBlessings(const Role&);  // what the running ones add to his team in a fight

}  // namespace kx
