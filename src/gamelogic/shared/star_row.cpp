#include "gamelogic/shared/star_row.h"

#include "platform/draw/pictures.h"
#include "platform/sprite.h"
#include "platform/ui/layout.h"

namespace kx {

void StarRow::refresh(const std::vector<Star>& stars) {
    m_stars.clear();
    for (const Star& star : stars) m_stars.push_back({picture(star.image), star.grey});
}

void StarRow::draw(DrawList& list, const Look& look) {
    float side = size().height, count = static_cast<float>(m_stars.size());
    float step = std::min(side * 0.92f, count > 1 ? (size().width - side) / (count - 1) : 0);
    float x = (size().width - side - step * (count - 1)) / 2;
    for (const Shown& star : m_stars) {
        Look own = look;
        own.grey |= star.grey;
        if (star.picture) drawPicture(list, own, star.picture.get(), {x, 0, side, side});
        x += step;
    }
}

static const bool registered = registerElement("stars", [](const Element& e) {
    auto row = make<StarRow>(e.size({100, 24}));
    row->setAnchor({0.5, 0.5});
    return row;
});

}  // namespace kx
