/*
 * Gives the battle's remaining time as text for display.
 */
#pragma once
#include <string>

namespace kx {

class Battle;

std::string timeLeft(const Battle&);  // "04:59"

}  // namespace kx
