#pragma once
#include "platform/sprite.h"

#include <optional>

namespace kx {

// A picture whose corners keep their shape at any size, and whose sides and middle stretch between them.
// Smaller than its corners, it shrinks as a whole.
class Slice : public Sprite {
public:
    explicit Slice(Ref<Texture> texture = nullptr, Size size = {});  // with the picture's own margins
    void setMargins(Margins margins) { m_margins = margins; }
    void setTexture(Ref<Texture>) override;  // keeps the size, once there is one

protected:
    void draw(DrawList&, const Look&) override;

private:
    std::optional<Margins> m_margins;
};

// Draws such a picture without a node, filling `area` of a node's own space.
void drawSlice(DrawList&, const Node::Look&, const Texture&, const Margins&, const Rect& area, Blend = Blend::Over);

}  // namespace kx
