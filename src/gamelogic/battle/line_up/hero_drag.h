#pragma once
#include "gamelogic/battle/line_up/embattle_cell.h"

#include <functional>

namespace kx {

// Lets one finger at a time drag a hero to another of the player's cells. If that cell is taken, the two heroes swap.
class HeroDrag {
public:
    // The dragged figure is drawn in `layer`. `moved` runs after the new layout has been saved.
    HeroDrag(Node& layer, std::vector<kxEmbattleLeftItem*> cells, std::function<void()> moved);
    HeroDrag(const HeroDrag&) = delete;
    void cancel();  // puts the hero back

    std::function<void(const kxEmbattleLeftItem&)> onTap;  // a hero was touched but not dragged
    std::function<void(int from, int to)> onExchange;      // replaces the save, for other layouts

private:
    class Grip;
    bool follows(const Touch&) const;
    bool onTouchDown(kxEmbattleLeftItem&, const Touch&);
    void onTouchMove(const Touch&);
    void onTouchEnd(const Touch&);
    bool refuses(const kxEmbattleLeftItem& from, const kxEmbattleLeftItem* target, Point screen) const;  // with a toast
    kxEmbattleLeftItem* targetAt(Point screen) const;  // null: a drop there changes nothing

    std::vector<kxEmbattleLeftItem*> m_cells;
    std::function<void()> m_moved;
    StandingHero& m_dragged;
    kxEmbattleLeftItem* m_from = nullptr;
    int m_finger = 0;
};

}  // namespace kx
