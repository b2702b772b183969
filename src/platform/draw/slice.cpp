#include "platform/draw/slice.h"

namespace kx {

Slice::Slice(Ref<Texture> texture, Size size) : Sprite(std::move(texture)) {
    if (size != Size{}) setSize(size);
}

void Slice::setTexture(Ref<Texture> texture) {
    Size size = this->size();
    Sprite::setTexture(std::move(texture));
    if (size != Size{}) setSize(size);
}

void Slice::draw(DrawList& list, const Look& look) {
    if (texture()) drawSlice(list, look, *texture(), m_margins.value_or(texture()->margins()), {0, 0, size().width, size().height}, blend());
}

void drawSlice(DrawList& list, const Node::Look& look, const Texture& texture, const Margins& m, const Rect& to, Blend blend) {
    Size whole = texture.size();
    float shrink = std::min({1.f, to.width / std::max(1.f, m.left + m.right), to.height / std::max(1.f, m.top + m.bottom)});
    float from[2][4] = {{0, m.left, whole.width - m.right, whole.width}, {0, m.top, whole.height - m.bottom, whole.height}};
    float right = to.x + to.width, top = to.y + to.height;
    float onto[2][4] = {{to.x, to.x + m.left * shrink, right - m.right * shrink, right},
                        {top, top - m.top * shrink, to.y + m.bottom * shrink, to.y}};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            Rect part{from[0][column], from[1][row], from[0][column + 1] - from[0][column], from[1][row + 1] - from[1][row]};
            Rect area{onto[0][column], onto[1][row + 1], onto[0][column + 1] - onto[0][column], onto[1][row] - onto[1][row + 1]};
            if (part.width > 0 && part.height > 0 && area.width > 0 && area.height > 0)
                drawPart(list, look, &texture, part, area, blend);
        }
    }
}

}  // namespace kx
