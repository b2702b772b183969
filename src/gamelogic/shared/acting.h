#pragma once
#include "gamecore/award.h"
#include "platform/node.h"

#include <concepts>
#include <span>

// A button's handler is a chain of checks and then one request. Each check returns true if it refuses, and tells the
// player why, so their order matters:
//
//     if (refuse(level() >= g_Self->getLevel(), "已达到主公最大等级") || shortOf(costs())) return;
//     send(GS_Formation_LevelUpgrade_Req{.FormationId = id(), .Count = 1});
namespace kx {

class kxBaseWnd;

bool refuse(bool when, std::string_view toast);
template<std::invocable F> bool refuse(bool when, F&& act) {
    if (when) act();
    return when;
}

// Opens the where-to-get window for the first cost that the player cannot pay. `from` is shown again afterwards.
bool shortOf(std::span<const Award> costs, kxBaseWnd* from = nullptr);
bool shortOfTili(std::int64_t amount);  // opens the exchange
enum class Shortage { Ask, Go };
// Leads to the recharge window, after a notice or at once.
bool shortOfDiamonds(std::int64_t amount, Shortage = Shortage::Ask);

// Asks for a confirmation. `yes` is not called if the box is closed or the owner has been destroyed.
void ask(Object& owner, const std::string& text, std::function<void()> yes);

}  // namespace kx
