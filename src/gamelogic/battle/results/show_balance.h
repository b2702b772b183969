#pragma once
#include "gamecore/combat/mode.h"

#include <functional>
#include <source_location>

namespace kx {

// Registers the result window for one value of `BattleMode::window`. The feature that owns the window declares:
//
//     const BalanceWindow kResult(Balance::Grade, showGradeResult);
//
// The chat is closed and the speed is back to normal by then. The window ends the battle with `leaveBattle`.
class BalanceWindow {
public:
    BalanceWindow(Balance, std::function<void()> show, std::source_location = std::source_location::current());
};

}  // namespace kx
