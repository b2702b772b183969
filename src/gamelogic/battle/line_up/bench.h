#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/panel.h"

#include <functional>

namespace kx {

struct HeroBaseInfo;

// The player's heroes in a row below the field. A tap sends one to the first free place, or calls him back. In the
// editor a long press tells about him.
class Bench {
public:
    // In the editor the strongest come first, cards bear names, and heroes also go to the partners' places.
    enum Place { BeforeFight, InEditor };
    Bench(Node& wnd, std::function<void()> changed, Place = BeforeFight);  // which follows the saving of a new layout
    void seat();                                                           // those who fight come first
    void refresh() { m_cards.redraw(); }  // in the same order, so that no card moves away under a finger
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
    Place m_place;
};

}  // namespace kx
