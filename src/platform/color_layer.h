#pragma once
#include "platform/sprite.h"

namespace kx {

// An area in one colour, its tint: the bars of narrow screens, the darkness behind windows and in battles.
class ColorLayer : public Node {
public:
    ColorLayer(Size size, Color color) : Node(size) { setTint(color); }

protected:
    void draw(DrawList& list, const Look& look) override { drawPicture(list, look, nullptr, {0, 0, size().width, size().height}); }
};

}  // namespace kx
