#pragma once
#include "gamelogic/battle/line_up/embattle_cell.h"

#include <functional>

namespace kx {

// Lets one finger at a time carry a hero to another of the player's places. Whoever stands there changes with him.
class HeroDrag {
public:
    // He is carried in `layer`. `moved` follows the saving of a new layout.
    HeroDrag(Node& layer, std::vector<kxEmbattleLeftItem*> cells, std::function<void()> moved);
    HeroDrag(const HeroDrag&) = delete;
    void cancel();  // he stays where he was

    std::function<void(const kxEmbattleLeftItem&)> onTap;  // he was touched but not lifted
    std::function<void(int from, int to)> onExchange;      // for cells of another layout than the usual one

private:
    class Grip;
    bool follows(const Touch&) const;
    bool onTouchDown(kxEmbattleLeftItem&, const Touch&);
    void onTouchMove(const Touch&);
    void onTouchEnd(const Touch&);
    bool refuses(const kxEmbattleLeftItem& from, const kxEmbattleLeftItem* target, Point screen) const;  // aloud
    kxEmbattleLeftItem* targetAt(Point screen) const;  // none: letting go there changes nothing

    std::vector<kxEmbattleLeftItem*> m_cells;
    std::function<void()> m_moved;
    StandingHero& m_dragged;
    kxEmbattleLeftItem* m_from = nullptr;
    int m_finger = 0;
};

}  // namespace kx
