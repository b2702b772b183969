#pragma once
#include "gamelogic/battle/hud/hud_part.h"

namespace kx {

class kxCombatLegend;
class kxUIAnimation;

// The icon of the player's formation god: an energy gauge, and a touch that casts the skill when the gauge is full.
class FormationGod : public HudPart {
public:
    explicit FormationGod(Node& wnd);
    void refresh(const Battle&) override;
    void update(const Battle&) override;

    void onLegendTouch();

private:
    void updateLegendEnergy(const kxCombatLegend&);

    Node& m_root;
    kxUIAnimation& m_full;
    int m_lastEnergyPercent = -1;
};

}  // namespace kx
