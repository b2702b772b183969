#pragma once
#include "platform/node.h"

namespace kx {

// The scene of a game state, as large as the screen.
class kxScene : public Node {
public:
    kxScene();
    // The theatre around the picture of narrow screens, while isBordered(). It swallows touches, but for those that may
    // fall anywhere.
    void addUpDownBorder();
    void addTouchEffect();  // a spark wherever a finger is lifted

protected:
    virtual bool isBordered() const { return true; }
};

}  // namespace kx
