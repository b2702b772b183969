#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

class kxUIAnimation;
struct FightStats;

// One of the victors, with his feet at his place. The best of them has a word to say:
//
//     <victor name="hero1" x="740" y="452" size="1.5" faces="right" talks="true"/>
class kxBalanceHero : public Panel {
public:
    kxBalanceHero();
    void refresh(int templateId);  // hidden, unless the player holds him

    kxUIAnimation& heroAvatar;
};

// Puts the player's heroes on "hero1", "hero2" and so on, the one who did most first.
void showVictors(Node&, const FightStats&);

}  // namespace kx
