/*
 * Turns a list of stars into textures once, in `refresh`, and places them anew at each drawing
 * from the node's current size.
 */
#include "gamelogic/shared/star_row.h"

#include "platform/draw/pictures.h"
#include "platform/sprite.h"
#include "platform/ui/layout.h"

namespace kx {

void StarRow::refresh(const std::vector<Star>& stars) {
    m_stars.clear();
    for (const Star& star : stars) m_stars.push_back(picture(star.grey ? "frames/star_empty" : star.image));
}

void StarRow::draw(DrawList& list, const Look& look) {
    float side = size().height, count = static_cast<float>(m_stars.size());
    // In 100 x 24, five stars would need a step of 22.08 but get (100 - 24) / 4 = 19. The test of
    // the count avoids a division by zero.
    float step = std::min(side * 0.92f, count > 1 ? (size().width - side) / (count - 1) : 0);
    float x = (size().width - side - step * (count - 1)) / 2;
    for (auto& star : m_stars) {
        if (star) drawPicture(list, look, star.get(), {x, 0, side, side});
        x += step;
    }
}

// Registers the row at program start, so that layouts can use it as "stars".
static const bool kStarsElement = registerElement("stars", [](const Element& e) {
    auto row = make<StarRow>(e.size({100, 24}));
    row->setAnchor({0.5, 0.5});
    return row;
});

}  // namespace kx
