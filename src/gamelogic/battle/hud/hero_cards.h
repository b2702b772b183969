#pragma once
#include "gamelogic/battle/hud/hero_ui.h"
#include "gamelogic/battle/hud/hud_part.h"

namespace kx {

// The row of the player's heroes, in the middle of the ledge. The first stands nearest the enemy.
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
