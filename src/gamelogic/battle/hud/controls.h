#pragma once
#include "gamelogic/battle/hud/hud_part.h"

namespace kx {

inline constexpr int kSwitchLevel = 3;  // from which the player may speed a battle up and let it play itself

// The switches of a battle: its speed, whether the heroes act by themselves, its end at once, and the pause.
class BattleControls : public HudPart {
public:
    explicit BattleControls(Node& wnd);
    void refresh(const Battle&) override;
    void moment(const Battle&, Moment, const kxHero*) override;

    void onSpeed();
    void onAuto();
    void onBreak();  // god-speed

private:
    void updateButtons();
    void updateSkip();

    Node& m_wnd;
    double m_lastSpeed = COMBAT_SPEED_10;  // as chosen; god-speed returns to it
    bool m_fast = false;
};

}  // namespace kx
