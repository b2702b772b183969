#pragma once
#include "gamelogic/battle/hud/hud_part.h"

namespace kx {

class kxCombatLegend;
class kxUIAnimation;

// The god of the player's formation: his energy, and his skill, which a touch sets off at full energy.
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
