/*
 * Draws a share of a picture that follows the percentage. Straight fills shrink the target area; a
 * picture with margins is then drawn as a slice into it, another is cut by the same share. The
 * round fill builds a fan of points instead.
 */
#include "platform/ui/bar.h"

#include <numbers>

namespace kx {

Bar::Bar(Ref<Texture> picture, Fill fill) : m_fill(fill) {
    setAnchor({0.5, 0.5});
    setPicture(std::move(picture));
}

void Bar::setPicture(Ref<Texture> picture) {
    m_picture = std::move(picture);
    if (m_picture && size() == Size{}) setSize(m_picture->size());
}

void Bar::setPercent(double percent) { m_percent = std::clamp(percent, 0.0, 100.0); }

void Bar::slideTo(double percent) { play(*this, steps().sweep(m_percent, percent, 0.35, Ease::sineOut())); }

void Bar::draw(DrawList& list, const Look& look) {
    if (!m_picture || m_percent <= 0) return;
    if (m_fill == Fill::Round) return drawRound(list, look);
    float part = static_cast<float>(m_percent / 100), w = size().width - 2 * m_inset, h = size().height - 2 * m_inset;
    // A fill to the left ends at the right edge: 25 % of a width of 200 starts at 150.
    Rect area{m_inset + (m_fill == Fill::Left ? w * (1 - part) : 0), m_inset, m_fill == Fill::Up ? w : w * part,
              m_fill == Fill::Up ? h * part : h};
    const Margins& margins = m_picture->margins();
    if (margins.left + margins.top + margins.right + margins.bottom > 0)
        return drawSlice(list, look, *m_picture, margins, area);
    Size whole = m_picture->size();
    double left = m_fill == Fill::Left ? 1 - part : 0, top = m_fill == Fill::Up ? 1 - part : 0;
    Rect cut{whole.width * left, whole.height * top, whole.width * area.width / w, whole.height * area.height / h};
    drawPart(list, look, m_picture.get(), cut, area);
}

// A fan around the centre, through the corners that the filled sector has passed.
void Bar::drawRound(DrawList& list, const Look& look) {
    double turn = m_percent / 100 * 2 * std::numbers::pi;
    // Stretches the direction until it meets the edge of the unit square. At 50 % the sine is 0
    // and the cosine -1, so the fan ends at {0.5, 0}, after the two corners at 12.5 and 37.5 %.
    double s = std::sin(turn), c = std::cos(turn), reach = 0.5 / std::max(std::abs(s), std::abs(c));
    std::vector<Point> points{{0.5, 0.5}, {0.5, 1}};
    for (auto [percent, corner] : {std::pair{12.5, Point{1, 1}}, {37.5, {1, 0}}, {62.5, {0, 0}}, {87.5, {0, 1}}})
        if (m_percent > percent) points.push_back(corner);
    points.push_back({0.5 + s * reach, 0.5 + c * reach});
    drawFan(list, look, m_picture.get(), {0, 0, size().width, size().height}, points);
}

}  // namespace kx
