#pragma once
#include "gamebase/layout.h"

namespace kx {

// Moves the banner "nodeTitle" to the left edge of a screen that is wider than the design.
inline void hangTitle(Node& contents) {
    if (Node* title = contents.find("nodeTitle"))
        title->setPosition(title->position() - Point{std::max(0.0, g_Layout.offsetX / g_Layout.SCALE_X), 0});
}

}  // namespace kx
