#pragma once
#include "gamecore/enums.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/button.h"

namespace kx {

// The state of an award. Each feature computes it in its own way, and all display it alike.
enum class Claim : std::uint8_t { Locked, Running, Claimable, Claimed };

inline Claim claimOf(bool reached, bool claimed) {
    return claimed ? Claim::Claimed : reached ? Claim::Claimable : Claim::Running;
}
inline Claim claimOf(ECommonState state) { return claimOf(state == ECommonState::YES, state == ECommonState::END); }

// Shows an award's state as a claim button, a go button, a stamp or a lock. In a layout: <claim name="claim"/>.
class ClaimButton : public Panel {
public:
    ClaimButton();
    void refresh(Claim claim, std::string_view opens = {});  // `opens` is the unlock condition.
    void onClaim(std::function<void()> take) { m_take.onTap(std::move(take)); }
    void onGo(std::function<void()> go);  // without one, a running goal is shown as locked

private:
    Button &m_take = get<Button>("take"), &m_go = get<Button>("go");
    Node &m_stamp = get("stamp"), &m_lock = get("lock");
    bool m_leads = false;
};

// Shows a stamp ("taken", "bought") or a lock with its condition in place of a button's plate and title; with neither,
// the red plate. The button still takes taps, which may tell what is missing.
void showInstead(Button&, std::string_view stamp, std::string_view condition = {});
void showClaim(Button&, Claim);  // the same for a claim button that has a place of its own

}  // namespace kx
