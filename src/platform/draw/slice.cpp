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
    if (!texture()) return;
    Margins m = m_margins.value_or(texture()->margins());
    Size whole = texture()->size(), size = this->size();
    float shrink = std::min({1.f, size.width / std::max(1.f, m.left + m.right), size.height / std::max(1.f, m.top + m.bottom)});
    float from[2][4] = {{0, m.left, whole.width - m.right, whole.width}, {0, m.top, whole.height - m.bottom, whole.height}};
    float to[2][4] = {{0, m.left * shrink, size.width - m.right * shrink, size.width},
                      {size.height, size.height - m.top * shrink, m.bottom * shrink, 0}};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            Rect part{from[0][column], from[1][row], from[0][column + 1] - from[0][column], from[1][row + 1] - from[1][row]};
            Rect area{to[0][column], to[1][row + 1], to[0][column + 1] - to[0][column], to[1][row] - to[1][row + 1]};
            if (part.width > 0 && part.height > 0 && area.width > 0 && area.height > 0)
                drawPart(list, look, texture().get(), part, area, blend());
        }
    }
}

}  // namespace kx
