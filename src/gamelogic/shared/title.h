#pragma once
#include "gamebase/layout.h"
#include "gamelogic/shared/panel.h"

namespace kx {

// Moves the banner "nodeTitle" to the left edge of a screen that is wider than the design.
inline void hangTitle(Node& contents) {
    if (Node* title = contents.find("nodeTitle"))
        title->setPosition(title->position() - Point{std::max(0.0, g_Layout.offsetX / g_Layout.SCALE_X), 0});
}

// In a window that fills a narrow screen, the panels "upper1", "upper2" … and "lower1" … keep to its edges.
inline void hangEdges(Node& contents) {
    for (auto [name, way] : {std::pair("upper", 0.5), std::pair("lower", -0.5)})
        for (Node* part : getAll(contents, name))
            g_Layout.whenMeasured(*part, [part, way, place = part->position()] {
                double more = std::max(0.0, g_Layout.visibleHeight() - kxLayout::DESIGN_HEIGHT);
                part->setPosition(place + Point{0, way * more});
            });
}

}  // namespace kx
