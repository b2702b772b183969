#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

class kxUIAnimation;

// One of the victors, with his feet at his place. The best of them has a word to say:
//
//     <victor name="hero1" x="740" y="452" size="1.5" faces="right" talks="true"/>
class kxBalanceHero : public Panel {
public:
    kxBalanceHero();
    void refresh(int templateId);  // hidden, unless the player holds him

    kxUIAnimation& heroAvatar;
};

}  // namespace kx
