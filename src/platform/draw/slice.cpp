#include "platform/draw/slice.h"

#include <array>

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
    // A grid of four lines each way, in the picture and in the node.
    std::array u{0.f, m.left / whole.width, 1 - m.right / whole.width, 1.f};
    std::array v{0.f, m.top / whole.height, 1 - m.bottom / whole.height, 1.f};
    std::array x{0.f, m.left * shrink, size.width - m.right * shrink, size.width};
    std::array y{size.height, size.height - m.top * shrink, m.bottom * shrink, 0.f};
    static constexpr auto triangles = [] {
        std::array<int, 54> all{};
        for (int piece = 0, i = 0; piece < 9; ++piece) {
            int corner = piece / 3 * 4 + piece % 3;
            for (int step : {0, 1, 5, 0, 5, 4}) all[static_cast<std::size_t>(i++)] = corner + step;
        }
        return all;
    }();
    const Affine& t = look.place;
    float scale = whole.width * shrink, high = whole.height * shrink;
    Vertex* corner = list.mesh(look.grey ? texture()->greyed() : texture().get(), 16, triangles,
                               (t.a * t.a + t.b * t.b) * scale * scale, (t.c * t.c + t.d * t.d) * high * high);
    for (std::size_t row = 0; row < 4; ++row) {
        for (std::size_t column = 0; column < 4; ++column) {
            Point p = t({x[column], y[row]});
            *corner++ = {p.x, p.y, look.color(blend()), u[column], v[row]};
        }
    }
}

}  // namespace kx
