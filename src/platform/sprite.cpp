/*
 * Turns pictures into textured corners for the draw list. A Sprite draws its own texture over its
 * size; the free functions fill an area of a node with a whole picture, a cut-out or a fan of
 * triangles. They swap in the grey texture if the look asks for it, take the colour from the look
 * and place the corners by its transform. Positions have y upwards but texture coordinates have it
 * downwards, so v is 1 at a picture's lower edge.
 */
#include "platform/sprite.h"

namespace kx {

Sprite::Sprite(Ref<Texture> texture) {
    setAnchor({0.5, 0.5});
    Sprite::setTexture(std::move(texture));
}

void Sprite::setTexture(Ref<Texture> texture) {
    m_texture = std::move(texture);
    // Without a texture the last size stays.
    if (m_texture) setSize(m_texture->size());
}

// Adds a picture given by its lower left corner and the vectors of its two sides.
static inline void lay(DrawList& list, const Node::Look& look, const Texture* texture, Point at, Point wide, Point high,
                       Blend blend) {
    if (look.grey && texture) texture = texture->greyed();
    Color color = look.color(blend);
    // The side lengths go in squared, which saves two roots.
    Vertex* corner = list.quad(texture, wide.x * wide.x + wide.y * wide.y, high.x * high.x + high.y * high.y);
    float x = at.x + wide.x, y = at.y + wide.y;
    corner[0] = {at.x, at.y, color, 0, 1};
    corner[1] = {x, y, color, 1, 1};
    corner[2] = {x + high.x, y + high.y, color, 1, 0};
    corner[3] = {at.x + high.x, at.y + high.y, color, 0, 0};
}

// Without a texture nothing is drawn, unlike in drawPicture(), which then fills with plain colour.
void Sprite::draw(DrawList& list, const Look& look) {
    const Affine& t = look.place;
    auto [width, height] = size();
    if (m_texture)
        lay(list, look, m_texture.get(), {t.x, t.y}, {t.a * width, t.b * width}, {t.c * height, t.d * height}, m_blend);
}

void drawPicture(DrawList& list, const Node::Look& look, const Texture* texture, const Rect& area, Blend blend) {
    const Affine& t = look.place;
    lay(list, look, texture, t({area.x, area.y}), {t.a * area.width, t.b * area.width},
        {t.c * area.height, t.d * area.height}, blend);
}

void drawPart(DrawList& list, const Node::Look& look, const Texture* texture, const Rect& part, const Rect& area,
              Blend blend) {
    // Also keeps the divisions by the part's size from meeting zero.
    if (!texture || part.width <= 0 || part.height <= 0) return;
    if (look.grey) texture = texture->greyed();
    const Affine& t = look.place;
    Size whole = texture->size();
    // The draw list gets the size at which the whole picture would appear: 50 units of a picture
    // 200 wide, drawn 100 wide, make it 400.
    float wide = whole.width * area.width / part.width, high = whole.height * area.height / part.height;
    float left = part.x / whole.width, right = left + part.width / whole.width, top = part.y / whole.height,
          bottom = top + part.height / whole.height;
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

void drawFan(DrawList& list, const Node::Look& look, const Texture* texture, const Rect& area,
             std::span<const Point> points) {
    if (texture && look.grey) texture = texture->greyed();
    const Affine& t = look.place;
    Color color = look.color();
    // Five points give the triangles 0-1-2, 0-2-3 and 0-3-4; fewer than three points give none.
    // The whole outline must be visible from its first point, or triangles overlap.
    for (std::size_t i = 2; i < points.size(); ++i) {
        static constexpr int corners[] = {0, 1, 2};
        Vertex* corner = list.mesh(texture, 3, corners, (t.a * t.a + t.b * t.b) * area.width * area.width,
                                   (t.c * t.c + t.d * t.d) * area.height * area.height);
        for (Point part : {points[0], points[i - 1], points[i]}) {
            Point p = t({area.x + part.x * area.width, area.y + part.y * area.height});
            *corner++ = {p.x, p.y, color, part.x, 1 - part.y};
        }
    }
}

}  // namespace kx
