#pragma once
#include "month_of_play/player.h"

namespace kx::month {

// Why a red dot stays although there is something to do; empty if no known reason holds today.
std::string reasonToKeep(std::string_view place, const Player&);

}  // namespace kx::month
