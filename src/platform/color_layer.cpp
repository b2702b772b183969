#include "platform/color_layer.h"

#include <array>

namespace kx {

void ColorLayer::draw(DrawList& list, const Look& look) {
    Rect own{0, 0, size().width, size().height};
    if (m_radius <= 0) return drawPicture(list, look, nullptr, own);

    // From here on in the list's pixels: four areas around a square, and in it three rings of corners,
    // clear on the first, dark on the second and on the square.
    Look flat = look;
    flat.place = {};
    Rect area = look.place.box(own);
    Point centre = list.ground()(m_hole);
    float reach = m_radius + 1, left = centre.x - reach, right = centre.x + reach, top = centre.y - reach,
          bottom = centre.y + reach;
    list.pushClip({}, area);
    auto fill = [&](float x, float y, float endX, float endY) {
        if (endX > x && endY > y) drawPicture(list, flat, nullptr, {x, y, endX - x, endY - y});
    };
    fill(area.x, area.y, area.x + area.width, top);
    fill(area.x, bottom, area.x + area.width, area.y + area.height);
    fill(area.x, top, left, bottom);
    fill(right, top, area.x + area.width, bottom);

    constexpr int kSteps = 64, kRings = 3;  // a multiple of 8, for the square's corners
    static constexpr auto triangles = [] {
        std::array<int, kSteps*(kRings - 1) * 6> all{};
        std::size_t i = 0;
        for (int step = 0; step < kSteps; ++step) {
            int next = (step + 1) % kSteps;
            for (int ring = 0; ring + 1 < kRings; ++ring) {
                int a = step * kRings + ring, b = next * kRings + ring;
                for (int corner : {a, a + 1, b + 1, a, b + 1, b}) all[i++] = corner;
            }
        }
        return all;
    }();
    Vertex* corner = list.mesh(nullptr, kSteps * kRings, triangles);
    Color dark = look.color();
    for (int step = 0; step < kSteps; ++step) {
        auto [sine, cosine] = Turn(360.f * static_cast<float>(step) / kSteps);
        float square = reach / std::max(std::abs(sine), std::abs(cosine));
        for (auto [distance, color] :
             {std::pair{m_radius - 0.5f, Color{0, 0, 0, 0}}, {m_radius + 0.5f, dark}, {square, dark}})
            *corner++ = {centre.x + cosine * distance, centre.y + sine * distance, color, 0, 0};
    }
    list.popClip();
}

}  // namespace kx
