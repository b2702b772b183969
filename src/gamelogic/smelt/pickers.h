#pragma once
#include "gamecore/player/equips.h"

namespace kx {

std::vector<kxEquipHandler::Held> strongestFirst(std::vector<kxEquipHandler::Held>);
std::vector<kxEquipHandler::Held> bagByStrength(const std::function<bool(const HeldEquip&)>& offered);

void showFastDismantleGains(const std::vector<Award>&);  // in the quick dismantling's window

}  // namespace kx
