#pragma once
#include "gamelogic/battle/hud/hero_ui.h"
#include "gamelogic/battle/hud/hud_part.h"

namespace kx {

// The centred row of hero cards below the field. The first card is nearest the enemy.
class HeroCards : public HudPart {
public:
    explicit HeroCards(Node& wnd);
    void refresh(const Battle&) override;
    void moment(const Battle&, Moment, const kxHero*) override;
    void update(const Battle&) override;

    std::vector<Ref<kxCombatHeroUI>> heroUIList;

private:
    Node& m_row;
};

}  // namespace kx
