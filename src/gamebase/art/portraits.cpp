/*
 * Draws figures into an area of a collage, from posed skeletons and pieces of frames. The bust,
 * the card and the poster measure in units of their design size, so one set of numbers serves an
 * area of any width. The order of the calls is the order of the layers: the frame first, then the
 * figure, then what lies over it, and the crop at the end. A figure without skeleton data is left
 * out of its frame or its group, while a poster is then not drawn at all.
 */
#include "gamebase/art/portraits.h"

#include "platform/text.h"

#include <algorithm>

namespace kx {
namespace {

// A seal with the first character of the name, which for all but soldiers is the surname.
void drawSeal(Collage& collage, const Figure& figure, const Rect& area) {
    collage.add("frames/seal", area);
    collage.write(utf8(characters(figure.name).substr(0, 1)), {area.x + area.width / 2, area.y + area.height / 2},
                  area.width * 0.68, Color::hex(0xfff3d6), area.width * 0.02);
}

// The figure at rest, with its neck at a point. The picture's edges cut it off.
void drawUpperBody(Collage& collage, const Figure& figure, Point neck, float scale) {
    if (auto data = figure.dressed()) collage.pose(*data, "idle", 0, {scale, 0, 0, scale, neck.x, neck.y}, "head");
}

}  // namespace

void drawBust(Collage& collage, const Figure& figure, const Rect& area) {
    // In an area 64 wide a unit is 0.5, so the neck comes to (31, 46.5) and the figure is drawn at
    // 0.775.
    float unit = area.width / kBustSize.width;
    collage.add("frames/bust_" + figure.kingdom, area);
    drawUpperBody(collage, figure, {area.x + 62 * unit, area.y + 93 * unit}, 1.55f * unit);
    drawSeal(collage, figure, {area.x + 4 * unit, area.y + 63 * unit, 37 * unit, 37 * unit});
    // Last, because it has to cut the shoulders that reach beyond the frame as well.
    collage.crop(area, 11 * unit);
}

void drawCard(Collage& collage, const Figure& figure, const Rect& area) {
    float unit = area.width / kCardSize.width;
    collage.add("frames/card_" + figure.kingdom, area);
    drawUpperBody(collage, figure, {area.x + 112 * unit, area.y + 170 * unit}, 2.5f * unit);
    // Added after the figure, so that it covers the lower part of the body.
    collage.add("frames/card_foot", area);
    collage.crop({area.x + 2 * unit, area.y + 2 * unit, area.width - 4 * unit, area.height - 4 * unit}, 16 * unit);
}

void drawPoster(Collage& collage, const Figure& figure, const Rect& area) {
    auto data = figure.dressed();
    // Tested before the card is drawn, so that no empty card is left behind.
    if (!data) return;
    float unit = area.width / kPosterSize.width, scale = 1.9f * unit;
    // 40 + 240 + 40 = 320 and 84 + 336 = 420: the card stands centred on the lower edge, with 84
    // units free above it. There is no crop here, since the figure may reach out of the card.
    collage.add("frames/card_" + figure.kingdom,
                {area.x + 40 * unit, area.y + 84 * unit, kCardSize.width * unit, kCardSize.height * unit});
    collage.pose(*data, "skill1", 1.1, {scale, 0, 0, scale, area.x + 165 * unit, area.y + 395 * unit});
}

void drawWeapon(Collage& collage, const Figure& figure, const Rect& area) {
    // The first of these slots that the figure has is the one drawn; the others are then not
    // looked at, even if its picture is missing.
    for (const char* slot : {"weapon", "weapon_b", "lap"}) {
        auto part = figure.look.parts.find(slot);
        if (part == figure.look.parts.end()) continue;
        std::string file = str(figure.look.folder, "/parts/", part->second, ".svg");
        Ref<Texture> drawn = picture(file);
        if (!drawn) return;
        Size size = drawn->size();
        // The weapon lies diagonally. A long one shows its blade and as much of its shaft as fits.
        constexpr float lean = 0.7071f;
        // A rectangle turned by 45 degrees is 0.7071 * (width + length) wide, which the second
        // limit fits into the area. A weapon of 30 x 200 in an area of 128 has 112 seen, and 128 /
        // (0.7071 * 142) gives 1.27. The first limit holds back very thin weapons, which would
        // otherwise become too long.
        float seen = std::min(size.height, 112.f),
              scale = std::min(area.width * 1.3f / seen, area.width / (lean * (size.width + seen)));
        Affine turned{
            lean * scale, lean * scale, -lean * scale, lean * scale, area.x + area.width / 2, area.y + area.height / 2};
        // The shift brings the middle of the seen part, counted from the top of the picture, to
        // the origin, about which the weapon is then turned and scaled.
        return collage.lay(file, turned * Affine{1, 0, 0, 1, -size.width / 2, -seen / 2}, {}, 1, figure.look.palette);
    }
}

void drawGroup(Collage& collage, std::span<const Figure* const> people, const Rect& area) {
    float scale = area.height / 300;
    for (std::size_t i = 0; i < people.size(); ++i) {
        auto data = people[i]->dressed();
        // Three people stand at 1/4, 1/2 and 3/4 of the width. One in the exact middle is not
        // mirrored, and somebody without data leaves a gap, since the places are counted for all.
        float across = (static_cast<float>(i) + 1) / (static_cast<float>(people.size()) + 1);
        if (data)
            collage.pose(*data, "idle", 0,
                         {across > 0.5f ? -scale : scale, 0, 0, scale, area.x + area.width * across,
                          area.y + area.height * 0.88f});
    }
}

}  // namespace kx
