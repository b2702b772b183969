#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/panel.h"

#include <functional>

namespace kx {

struct HeroBaseInfo;

// The player's heroes in a row below the field of the formation editor. A tap puts a hero on the first free cell or
// partner slot, or takes it off; a long press shows the hero's tip.
class Bench {
public:
    Bench(Node& wnd, std::function<void()> changed);  // `changed` runs after each save
    void seat();                                      // fills the cards; the strongest heroes come first
    void refresh() { m_cards.redraw(); }              // keeps the order, so that no card moves under a finger
    void toggle(int hero);

private:
    struct Card : Panel {
        Card() : Panel("layout/battle/tb_embattle_hero") {}
    };
    void turnPage(int by);
    void refreshCard(Card&, const HeroBaseInfo&);

    kxTableViewHelper& m_list;
    Grid<Card> m_cards;
    std::function<void()> m_changed;
};

}  // namespace kx
