#include "gamebase/art/portraits.h"

#include "platform/text.h"

#include <algorithm>

namespace kx {
namespace {

constexpr std::string_view headSlots[] = {"tail", "head", "plume", "headgear", "beard", "whisker"};

}  // namespace

void drawHead(Collage& collage, const Figure& figure, const Rect& area) {
    auto data = figure.dressed();
    if (!data) return;
    float scale = area.width / 92;  // a face with its headgear is about so large
    collage.pose(*data, "idle", 0, {scale, 0, 0, scale, area.x + area.width * 0.48f, area.y + area.height * 0.72f},
                 "head", headSlots);
}

void drawPortrait(Collage& collage, const Figure& figure, const Rect& area) {
    collage.add("frames/card_" + figure.kingdom,
                {area.x, area.y, area.width, area.width * kCardSize.height / kCardSize.width});
    drawHead(collage, figure, area);
}

void drawCard(Collage& collage, const Figure& figure, const Rect& area) {
    collage.add("frames/card_" + figure.kingdom, area);
    std::u32string name = characters(figure.name);
    bool sister =
        name.starts_with(U'大') || name.starts_with(U'小');  // Daqiao and Xiaoqiao: the elder, the younger Qiao
    collage.write(utf8(name.substr(sister ? 1 : 0, 1)), {area.x + area.width / 2, area.y + area.height * 0.36},
                  area.width * 0.56, Color::hex(0xfff3d6), area.width * 0.02);
}

void drawSurname(Collage& collage, const Figure& figure, const Rect& area) {
    drawCard(collage, figure, {area.x, area.y, area.width, area.width * kCardSize.height / kCardSize.width});
}

void drawPoster(Collage& collage, const Figure& figure, const Rect& area) {
    auto data = figure.dressed();
    if (!data) return;
    float unit = area.width / kPosterSize.width, scale = 1.9f * unit;
    collage.add("frames/card_" + figure.kingdom,
                {area.x + 40 * unit, area.y + 84 * unit, kCardSize.width * unit, kCardSize.height * unit});
    collage.pose(*data, "skill1", 1.1, {scale, 0, 0, scale, area.x + 165 * unit, area.y + 395 * unit});
}

void drawWeapon(Collage& collage, const Figure& figure, const Rect& area) {
    for (const char* slot : {"weapon", "weapon_b", "lap"}) {
        auto part = figure.look.parts.find(slot);
        if (part == figure.look.parts.end()) continue;
        std::string file = str(figure.look.folder, "/parts/", part->second, ".svg");
        Ref<Texture> drawn = picture(file);
        if (!drawn) return;
        Size size = drawn->size();
        // Leaning, from one corner to the other; of long ones the blade and as much of the shaft as there is room for.
        constexpr float lean = 0.7071f;
        float seen = std::min(size.height, 112.f),
              scale = std::min(area.width * 1.3f / seen, area.width / (lean * (size.width + seen)));
        Affine turned{
            lean * scale, lean * scale, -lean * scale, lean * scale, area.x + area.width / 2, area.y + area.height / 2};
        return collage.lay(file, turned * Affine{1, 0, 0, 1, -size.width / 2, -seen / 2}, {}, 1, figure.look.palette);
    }
}

void drawGroup(Collage& collage, std::span<const Figure* const> people, const Rect& area) {
    float scale = area.height / 300;
    for (std::size_t i = 0; i < people.size(); ++i) {
        auto data = people[i]->dressed();
        float across = (static_cast<float>(i) + 1) / (static_cast<float>(people.size()) + 1);
        if (data)
            collage.pose(*data, "idle", 0,
                         {across > 0.5f ? -scale : scale, 0, 0, scale, area.x + area.width * across,
                          area.y + area.height * 0.88f});
    }
}

}  // namespace kx
