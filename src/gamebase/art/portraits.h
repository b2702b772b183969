#pragma once
#include "gamebase/art/collage.h"
#include "gamebase/art/figures.h"

namespace kx {

// The pictures of a hero in windows. Each fills an area of a collage.

constexpr Size kBustSize{128, 128}, kCardSize{240, 336}, kPosterSize{320, 420};

// Head and shoulders before the moon of his kingdom, with his surname as a seal: a square, and a card with a dark
// foot for stars and name. Both are the whole picture; nothing shows around them.
void drawBust(Collage&, const Figure&, const Rect& area);
void drawCard(Collage&, const Figure&, const Rect& area);
void drawPoster(Collage&, const Figure&, const Rect& area);  // the whole figure, stepping out of its card
void drawWeapon(Collage&, const Figure&, const Rect& area);
// Several people in a row, those on the right looking back.
void drawGroup(Collage&, std::span<const Figure* const>, const Rect& area);

}  // namespace kx
