#include "platform/sprite.h"

namespace kx {

Sprite::Sprite(Ref<Texture> texture) {
    setAnchor({0.5, 0.5});
    Sprite::setTexture(std::move(texture));
}

void Sprite::setTexture(Ref<Texture> texture) {
    m_texture = std::move(texture);
    if (m_texture) setSize(m_texture->size());
}

void Sprite::draw(DrawList& list, const Look& look) {
    if (m_texture) drawPicture(list, look, m_texture.get(), {0, 0, size().width, size().height}, m_blend);
}

void drawPicture(DrawList& list, const Node::Look& look, const Texture* texture, const Rect& area, Blend blend) {
    if (texture && look.grey) texture = texture->greyed();
    const Affine& t = look.place;
    float x = area.x, y = area.y, w = area.width, h = area.height;
    float left = t.a * x + t.c * y + t.x, bottom = t.b * x + t.d * y + t.y;
    float wx = t.a * w, wy = t.b * w, hx = t.c * h, hy = t.d * h;
    Color color = look.tint;
    color.a = static_cast<std::uint8_t>(look.opacity * 255 + 0.5f);
    Vertex* corner = list.quad(texture, blend);
    corner[0] = {left, bottom, color, 0, 1};
    corner[1] = {left + wx, bottom + wy, color, 1, 1};
    corner[2] = {left + wx + hx, bottom + wy + hy, color, 1, 0};
    corner[3] = {left + hx, bottom + hy, color, 0, 0};
}

void drawPart(DrawList& list, const Node::Look& look, const Texture* texture, const Rect& part, const Rect& area, Blend blend) {
    if (!texture) return;
    std::size_t first = list.vertices().size();
    drawPicture(list, look, texture, area, blend);
    Size size = texture->size();
    for (Vertex& corner : list.corners(first)) {
        corner.u = (part.x + corner.u * part.width) / size.width;
        corner.v = (part.y + corner.v * part.height) / size.height;
    }
}

}  // namespace kx
