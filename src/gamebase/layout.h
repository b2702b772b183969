#pragma once
#include "platform/node.h"

namespace kx {

// Fits layouts, which are designed for 1480 x 720, to the screen: scaled uniformly and centred. On a wider screen there
// are margins at the sides. On a narrower one there is room above and below: the city and the maps fill it, and the
// theatre covers it for the other windows.
class kxLayout {
public:
    static constexpr int DESIGN_WIDTH = 1480, DESIGN_HEIGHT = 720;

    void measure(Size screen);  // in pixels; called at start-up and when the window is resized
    // Calls `place` now and after every resize, for as long as the node lives.
    void whenMeasured(Node& node, std::function<void()> place);

    bool isWHRatio4_3() const { return bWHRatio4_3; }                          // narrow
    bool isWHRate2() const { return bWHRate2; }                                // extra wide
    double fullScreenWndOffsetY() const { return bWHRatio4_3 ? offsetY : 0; }  // height of a bar

    // Keeps a full-screen node scaled to the screen and centred. On a narrow screen it may grow beyond its sides, up to
    // this factor.
    void fit(Node& screen, double growth = 1);

    // The screen in the units of a fitted node: wider than the design on a wide screen, higher on a narrow one.
    double visibleWidth() const { return FRAME_WIDTH / SCALE_X; }
    double visibleHeight() const { return FRAME_HEIGHT / SCALE_Y; }
    // Keeps a view in a fitted node at least as large as the screen, with its middle where it is.
    void cover(Node& view);

    double FRAME_WIDTH = DESIGN_WIDTH, FRAME_HEIGHT = DESIGN_HEIGHT;
    double SCALE_X = 1, SCALE_Y = 1;  // always the same
    double offsetX = 0, offsetY = 0;  // lower left corner of a fitted screen
    bool bWHRatio4_3 = false, bWHRate2 = true;

private:
    std::vector<std::pair<Weak<Node>, std::function<void()>>> m_placed;
};
inline kxLayout g_Layout;

// Loads a full-screen layout and fits it to the screen. Panels and cells, which a window places itself, use
// loadLayout().
Ref<Node> loadLayoutFile(std::string_view path);

namespace kxUtil {
// The size of the screen without the bars.
inline Size getScreenSize() {
    return {g_Layout.FRAME_WIDTH, g_Layout.FRAME_HEIGHT - 2 * g_Layout.fullScreenWndOffsetY()};
}
}  // namespace kxUtil

}  // namespace kx
