#pragma once
#include "gamecore/award.h"
#include "platform/node.h"

#include <concepts>
#include <span>

// What a button does is a chain of refusals, then one request. Their order is behaviour:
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

// Opens the sources of the first cost that is not held; `from` comes back when the player returns from there.
bool shortOf(std::span<const Award> costs, kxBaseWnd* from = nullptr);
bool shortOfTili(std::int64_t amount);  // opens the exchange
enum class Shortage { Ask, Go };
bool shortOfDiamonds(std::int64_t amount,
                     Shortage = Shortage::Ask);  // leads to the recharge, after a notice or at once

// The last step before what is paid or final. Closing the box answers nothing, and neither does a
// "yes" after the owner is gone.
void ask(Object& owner, const std::string& text, std::function<void()> yes);

}  // namespace kx
