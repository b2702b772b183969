#pragma once
#include "gamecore/player/equips.h"

namespace kx {

struct Answer;

std::vector<kxEquipHandler::Held> strongestFirst(std::vector<kxEquipHandler::Held>);
std::vector<kxEquipHandler::Held> bagByStrength(const std::function<bool(const HeldEquip&)>& offered);

// Shows the gains in the window of the quick dismantling. Does nothing and returns false while it is closed.
bool showFastDismantleGains(const Answer&);

}  // namespace kx
