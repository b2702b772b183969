#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

class kxUIAnimation;
struct FightStats;

// A hero on the victory screen, positioned by its feet. The best hero has a speech bubble:
//
//     <victor name="hero1" x="740" y="452" size="1.5" faces="right" talks="true"/>
class kxBalanceHero : public Panel {
public:
    kxBalanceHero();
    void refresh(int templateId);  // hidden unless the player owns the hero

    kxUIAnimation& heroAvatar;
};

// Puts the player's heroes on "hero1", "hero2" and so on, in the order of their scores.
void showVictors(Node&, const FightStats&);

}  // namespace kx
