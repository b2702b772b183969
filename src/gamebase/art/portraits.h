#pragma once
#include "gamebase/art/collage.h"
#include "gamebase/art/figures.h"

namespace kx {

// What stands for a hero in windows. Each fills an area of a collage.

constexpr Size kCardSize{240, 336}, kPosterSize{320, 420};

void drawHead(Collage&, const Figure&, const Rect& area);      // the face alone, for frames of a quality
void drawPortrait(Collage&, const Figure&, const Rect& area);  // the face before the land of his kingdom
void drawCard(Collage&, const Figure&, const Rect& area);      // his surname like a seal
void drawSurname(Collage&, const Figure&, const Rect& area);   // the same without the card's foot: a square
void drawPoster(Collage&, const Figure&, const Rect& area);    // himself, stepping out of his card
void drawWeapon(Collage&, const Figure&, const Rect& area);
// Several people in a row, those on the right looking back.
void drawGroup(Collage&, std::span<const Figure* const>, const Rect& area);

}  // namespace kx
