#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

class kxForceWnd;

// The base of the two tabs over the world map. A tab's two halves slide out to the sides and back in.
class ForceTab : public Panel {
public:
    static constexpr double kSlide = 0.35;  // seconds
    void fadeIn();
    void fadeOut();
    void rest();  // puts both halves at their layout positions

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
