#pragma once
#include "gamelogic/battle/hud/hud_part.h"

namespace kx {

inline constexpr int kSwitchLevel = 3;  // the player level that unlocks speed and auto play

// The buttons of a battle: speed, auto play, god-speed, skip, pause and the buff list.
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
