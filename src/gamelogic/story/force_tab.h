#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

class kxForceWnd;

// What lies over the world map. Its two halves slide out to the sides, and in from there.
class ForceTab : public Panel {
public:
    static constexpr double kSlide = 0.35;  // seconds
    void fadeIn();
    void fadeOut();
    void rest();  // both where the layout has them

protected:
    ForceTab(std::string_view layout, kxForceWnd&);
    kxForceWnd& m_wnd;

private:
    struct Half {
        Node& node;
        Point aside;
        Point place = node.position();
    };
    std::array<Half, 2> m_halves;
};

}  // namespace kx
