#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/panel.h"

#include <functional>

namespace kx {

// The player's heroes in a row below the field. A tap sends one to the first free place, or calls him back.
class Bench {
public:
    Bench(Node& wnd, std::function<void()> changed);  // which follows the saving of a new layout
    void seat();                                      // those who fight come first
    void refresh() { m_cards.redraw(); }              // in the same order, so that no card moves away under a finger

private:
    struct Card : Panel {
        Card() : Panel("layout/battle/tb_embattle_hero") {}
    };
    void turnPage(int by);
    void toggle(int hero);

    kxTableViewHelper& m_list;
    Grid<Card> m_cards;
    std::function<void()> m_changed;
};

}  // namespace kx
