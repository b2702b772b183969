#pragma once
#include "gamecore/enums.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/button.h"

namespace kx {

// How far an award is from the player's hands. Each feature has its own way to find out; all look the same.
enum class Claim : std::uint8_t { Locked, Running, Claimable, Claimed };

inline Claim claimOf(bool reached, bool claimed) {
    return claimed ? Claim::Claimed : reached ? Claim::Claimable : Claim::Running;
}
inline Claim claimOf(ECommonState state) { return claimOf(state == ECommonState::YES, state == ECommonState::END); }

// What stands at the right end of an award's row, <claim name="claim" right="20"/> in its layout: a button to take it,
// one that leads to what is still to do, a stamp, or a lock.
class ClaimButton : public Panel {
public:
    ClaimButton();
    void refresh(Claim claim, std::string_view opens = {});  // what opens it, while it is locked
    void onClaim(std::function<void()> take) { m_take.onTap(std::move(take)); }
    void onGo(std::function<void()> go);

private:
    Button &m_take = get<Button>("take"), &m_go = get<Button>("go");
    Node &m_stamp = get("stamp"), &m_lock = get("lock");
    bool m_leads = false;
};

}  // namespace kx
