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
    Color color = look.color(blend);
    Vertex* corner = list.quad(texture, wx * wx + wy * wy, hx * hx + hy * hy);
    corner[0] = {left, bottom, color, 0, 1};
    corner[1] = {left + wx, bottom + wy, color, 1, 1};
    corner[2] = {left + wx + hx, bottom + wy + hy, color, 1, 0};
    corner[3] = {left + hx, bottom + hy, color, 0, 0};
}

void drawPart(DrawList& list, const Node::Look& look, const Texture* texture, const Rect& part, const Rect& area, Blend blend) {
    if (!texture || part.width <= 0 || part.height <= 0) return;
    if (look.grey) texture = texture->greyed();
    const Affine& t = look.place;
    Size whole = texture->size();
    float wide = whole.width * area.width / part.width, high = whole.height * area.height / part.height;
    float left = part.x / whole.width, right = left + part.width / whole.width, top = part.y / whole.height, bottom = top + part.height / whole.height;
    Color color = look.color(blend);
    Vertex* corner = list.quad(texture, (t.a * t.a + t.b * t.b) * wide * wide, (t.c * t.c + t.d * t.d) * high * high);
    auto put = [&](float x, float y, float u, float v) {
        Point p = t({x, y});
        *corner++ = {p.x, p.y, color, u, v};
    };
    put(area.x, area.y, left, bottom);
    put(area.x + area.width, area.y, right, bottom);
    put(area.x + area.width, area.y + area.height, right, top);
    put(area.x, area.y + area.height, left, top);
}

void drawFan(DrawList& list, const Node::Look& look, const Texture* texture, const Rect& area, std::span<const Point> points) {
    if (texture && look.grey) texture = texture->greyed();
    const Affine& t = look.place;
    Color color = look.color();
    for (std::size_t i = 2; i < points.size(); ++i) {
        static constexpr int corners[] = {0, 1, 2};
        Vertex* corner = list.mesh(texture, 3, corners, (t.a * t.a + t.b * t.b) * area.width * area.width, (t.c * t.c + t.d * t.d) * area.height * area.height);
        for (Point part : {points[0], points[i - 1], points[i]}) {
            Point p = t({area.x + part.x * area.width, area.y + part.y * area.height});
            *corner++ = {p.x, p.y, color, part.x, 1 - part.y};
        }
    }
}

}  // namespace kx
