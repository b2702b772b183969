#pragma once
#include "platform/sprite.h"

namespace kx {

// An area filled with its tint: the bars of narrow screens, the darkness behind windows and in battles.
class ColorLayer : public Node {
public:
    ColorLayer(Size size, Color color) : Node(size) { setTint(color); }
    // A round hole, placed on the screen, through which shows what lies behind. Radius 0 closes it.
    void setHole(Point centre, double radius) { m_hole = centre, m_radius = static_cast<float>(radius); }

protected:
    void draw(DrawList&, const Look&) override;

private:
    Point m_hole;
    float m_radius = 0;
};

}  // namespace kx
