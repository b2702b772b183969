#pragma once
#include "platform/node.h"

namespace kx {

// How the screens, designed for 1480 x 720, lie on this one: all at one scale and in the middle. A narrower
// screen gets black bars above and below, a wider one margins at its sides.
class kxLayout {
public:
    static constexpr int DESIGN_WIDTH = 1480, DESIGN_HEIGHT = 720;

    void measure(Size screen);  // in pixels: at start-up, and when the window gets another size
    // Places something on the screen, at once and after each measuring, as long as the node is there.
    void whenMeasured(Node& node, std::function<void()> place);

    bool isWHRatio4_3() const { return bWHRatio4_3; }                          // narrow
    bool isWHRate2() const { return bWHRate2; }                                // extra wide
    double fullScreenWndOffsetY() const { return bWHRatio4_3 ? offsetY : 0; }  // height of a black bar

    // Keeps a node in the place of the design: scaled by its own size and in the middle.
    void fit(Node& screen);

    double FRAME_WIDTH = DESIGN_WIDTH, FRAME_HEIGHT = DESIGN_HEIGHT;
    double SCALE_X = 1, SCALE_Y = 1;  // always the same
    double offsetX = 0, offsetY = 0;  // lower left corner of a fitted screen
    bool bWHRatio4_3 = false, bWHRate2 = true;

private:
    std::vector<std::pair<Weak<Node>, std::function<void()>>> m_placed;
};
inline kxLayout g_Layout;

// The screen that a layout file describes, fitted to this one. Panels and cells, which a window places itself,
// come from loadLayout() as they are.
Ref<Node> loadLayoutFile(std::string_view path);

namespace kxUtil {
// What is free of black bars.
inline Size getScreenSize() {
    return {g_Layout.FRAME_WIDTH, g_Layout.FRAME_HEIGHT - 2 * g_Layout.fullScreenWndOffsetY()};
}
}  // namespace kxUtil

}  // namespace kx
