/*
 * Cuts a picture by its margins into nine pieces and writes them into the draw list as one mesh of
 * 16 shared corners. The node passes on its size and the margins, its own before the picture's.
 * The free function does the geometry and states the size to print at.
 */
#include "platform/draw/slice.h"

#include <array>

namespace kx {

Slice::Slice(Ref<Texture> texture, Size size) : Sprite(std::move(texture)) {
    if (size != Size{}) setSize(size);
}

// The size is read before the base class takes the texture and set again afterwards; a zero size
// counts as none.
void Slice::setTexture(Ref<Texture> texture) {
    Size size = this->size();
    Sprite::setTexture(std::move(texture));
    if (size != Size{}) setSize(size);
}

void Slice::draw(DrawList& list, const Look& look) {
    if (texture())
        drawSlice(list, look, *texture(), m_margins.value_or(texture()->margins()), {0, 0, size().width, size().height},
                  blend());
}

void drawSlice(DrawList& list, const Node::Look& look, const Texture& texture, const Margins& m, const Rect& area,
               Blend blend) {
    Size whole = texture.size();
    // Margins of 20 and 20 in an area 30 wide give 30 / 40 = 0.75: corners 15 wide, and no middle.
    float shrink =
        std::min({1.f, area.width / std::max(1.f, m.left + m.right), area.height / std::max(1.f, m.top + m.bottom)});
    // A grid of four lines each way, in the picture and in the area.
    std::array u{0.f, m.left / whole.width, 1 - m.right / whole.width, 1.f};
    std::array v{0.f, m.top / whole.height, 1 - m.bottom / whole.height, 1.f};
    float right = area.x + area.width, top = area.y + area.height;
    std::array x{area.x, area.x + m.left * shrink, right - m.right * shrink, right};
    std::array y{top, top - m.top * shrink, area.y + m.bottom * shrink, area.y};
    static constexpr auto triangles = [] {
        std::array<int, 54> all{};
        for (int piece = 0, i = 0; piece < 9; ++piece) {
            // Corners are numbered in rows of four: piece 4, the middle, starts at 1 * 4 + 1 = 5
            // and gives 5, 6, 10 and 5, 10, 9.
            int corner = piece / 3 * 4 + piece % 3;
            for (int step : {0, 1, 5, 0, 5, 4}) all[static_cast<std::size_t>(i++)] = corner + step;
        }
        return all;
    }();
    const Affine& t = look.place;
    // This follows the scale of the corners, not the area, so stretching the middle asks for no
    // larger print.
    float wide = whole.width * shrink, high = whole.height * shrink;
    Vertex* corner = list.mesh(look.grey ? texture.greyed() : &texture, 16, triangles,
                               (t.a * t.a + t.b * t.b) * wide * wide, (t.c * t.c + t.d * t.d) * high * high);
    Color color = look.color(blend);
    for (std::size_t row = 0; row < 4; ++row) {
        for (std::size_t column = 0; column < 4; ++column) {
            Point p = t({x[column], y[row]});
            *corner++ = {p.x, p.y, color, u[column], v[row]};
        }
    }
}

}  // namespace kx
