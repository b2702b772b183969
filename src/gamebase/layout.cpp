/*
 * Computes how the design fits the screen and keeps nodes in place when the screen changes. fit()
 * and cover() each hand whenMeasured() a function that runs at once and again at the end of every
 * measure(). Those functions read the shared scale and frame size afresh each time instead of
 * keeping copies.
 */
#include "gamebase/layout.h"

#include "platform/log.h"
#include "platform/ui/layout.h"

namespace kx {

void kxLayout::measure(Size screen) {
    FRAME_WIDTH = screen.width;
    FRAME_HEIGHT = screen.height;
    echo("FRAME_WIDTH=", FRAME_WIDTH, ", FRAME_HEIGHT=", FRAME_HEIGHT);
    // 1480 / 720 is 2.0556.
    constexpr double kDesignRatio = 2.055;  // rounded down, so that the design size itself counts as wide
    double ratio = FRAME_WIDTH / FRAME_HEIGHT;
    bWHRate2 = ratio >= kDesignRatio;
    // Every screen narrower than the design gets bars: cropping the sides would hide the close buttons at 16:9.
    bWHRatio4_3 = !bWHRate2;
    // A screen of 1920 x 1080 has a ratio of 1.78 and is narrow: the scale is 1920 / 1480 = 1.297,
    // offsetX is 0 and offsetY is (1080 - 934.05) / 2 = 72.97.
    SCALE_X = SCALE_Y = bWHRatio4_3 ? FRAME_WIDTH / DESIGN_WIDTH : FRAME_HEIGHT / DESIGN_HEIGHT;
    offsetX = (FRAME_WIDTH - DESIGN_WIDTH * SCALE_X) / 2;
    offsetY = (FRAME_HEIGHT - DESIGN_HEIGHT * SCALE_Y) / 2;
    // Comes last because the functions read the fields set above. They must not register another
    // node, which would change the list during this loop.
    for (auto& [node, place] : m_placed)
        if (node) place();
}

void kxLayout::whenMeasured(Node& node, std::function<void()> place) {
    place();
    // Entries of nodes that are gone are removed at each registration, so the list does not grow
    // with every window opened.
    std::erase_if(m_placed, [](auto& placed) { return !placed.first; });
    m_placed.emplace_back(&node, std::move(place));
}

void kxLayout::fit(Node& screen, double growth) {
    whenMeasured(screen, [this, &screen, growth] {
        Size size = screen.size();
        if (size.width <= 0 || size.height <= 0) return;
        // With a growth of 1.2, a layout of 1480 x 720 on 1920 x 1080 could be scaled by 1.557 for
        // the width, but the height allows 1.5. A wide screen ignores the growth.
        double high = FRAME_HEIGHT / size.height,
               scale = bWHRatio4_3 ? std::min(growth * FRAME_WIDTH / size.width, high) : high;
        screen.setScale(scale);
        screen.setPosition({(FRAME_WIDTH - size.width * scale) / 2, (FRAME_HEIGHT - size.height * scale) / 2});
    });
}

void kxLayout::cover(Node& view) {
    // The size at registration is kept as the least one, so the view shrinks again with the screen
    // but not below its design.
    whenMeasured(view, [this, &view, least = view.size()] {
        Size before = view.size(),
             now(std::max<double>(least.width, visibleWidth()), std::max<double>(least.height, visibleHeight()));
        view.setSize(now);
        // With its anchor at 0, a view that grows from 1480 to 1600 moves 60 to the left; with its
        // anchor in the middle it does not move.
        view.setPosition(view.position() - Point{(now.width - before.width) * (0.5 - view.anchor().x),
                                                 (now.height - before.height) * (0.5 - view.anchor().y)});
    });
}

Ref<Node> loadLayoutFile(std::string_view path) {
    Ref<Node> screen = loadLayout(path);
    if (screen) g_Layout.fit(*screen);
    return screen;
}

}  // namespace kx
