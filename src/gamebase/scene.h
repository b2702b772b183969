#pragma once
#include "platform/node.h"

namespace kx {

// The scene of a game state, as large as the screen.
class kxScene : public Node {
public:
    kxScene();
    void addUpDownBorder();  // the theatre around the picture of narrow screens; it swallows touches
    void addTouchEffect();   // a spark wherever a finger is lifted
};

}  // namespace kx
