/*
 * Draws effects and skills as still icons. `drawSkill` follows a skill's id through the design
 * tables to the layouts of its effects and tries them in turn with `drawEffect`. That samples the
 * clip with `extentOf`, picks the fullest moment and has the collage pose the effect there, scaled
 * to the area.
 */
#include "gamebase/art/effect_icons.h"

#include "gamebase/art/design_cell.h"
#include "gamebase/art/portraits.h"
#include "platform/rig/skeletons.h"
#include "platform/text.h"

#include <cmath>

namespace kx {
namespace {

// The bounds of an effect at one moment, without its additive glow, and a measure of how much of it is visible.
struct Extent {
    // The bounds start inside out, so the first corner sets all four.
    float left = 1e9f, low = 1e9f, right = -1e9f, high = -1e9f, visible = 0;
};

Extent extentOf(SkeletonData& data, int clip, double time) {
    const Rig& rig = data.rig();
    std::vector<Joint> joints(rig.boneCount());
    std::vector<Rig::Placed> bones(rig.boneCount());
    rig.pose(clip, time, joints);
    rig.place(joints, {}, bones);
    Extent extent;
    for (auto& piece : data.pieces()) {
        const auto& [bone, alpha] = bones[static_cast<std::size_t>(piece.slot->bone)];
        if (alpha < 0.3f || !piece.picture || piece.slot->blend == Blend::Add) continue;
        Affine place = bone * piece.slot->place;
        // A bone may rotate or mirror the piece, so each corner is needed for the bounds.
        for (float x : {piece.area.x, piece.area.x + piece.area.width}) {
            for (float y : {piece.area.y, piece.area.y + piece.area.height}) {
                Point p = place({x, y});
                extent.left = std::min(extent.left, p.x), extent.right = std::max(extent.right, p.x);
                extent.low = std::min(extent.low, p.y), extent.high = std::max(extent.high, p.y);
            }
        }
        // The root makes a piece count by its side, not its area. One of 100 by 100, doubled in
        // size at alpha 0.5, adds 100.
        extent.visible +=
            alpha * std::sqrt(std::abs(place.a * place.d - place.b * place.c) * piece.area.width * piece.area.height);
    }
    return extent;
}

}  // namespace

bool drawEffect(Collage& collage, std::string_view path, const Rect& area) {
    constexpr int moments = 8;
    auto data = skeletonData(path);
    if (!data) return false;
    std::string_view name = data->rig().clip("loop") >= 0 ? "loop" : "animation";
    int clip = data->rig().clip(name);
    double length = data->clipLength(name), when = 0;
    Extent best;
    // Leaves out both ends of the clip: 1.6 s are sampled from 0.2 to 1.4. On a tie the earlier
    // moment stays.
    for (int i = 1; i < moments; ++i) {
        Extent extent = extentOf(*data, clip, length * i / moments);
        if (extent.visible > best.visible) best = extent, when = length * i / moments;
    }
    // Without a counted piece the bounds are still inside out and give no usable scale.
    if (best.visible == 0) return false;
    float scale = std::min(area.width / (best.right - best.left), area.height / (best.high - best.low));
    // Brings the middle of the bounds to the middle of the area. The y term is added because bones
    // have y pointing up: bounds from -20 to 80 at scale 0.4 put the origin 12 below the middle.
    float x = area.x + area.width / 2 - (best.left + best.right) / 2 * scale,
          y = area.y + area.height / 2 + (best.low + best.high) / 2 * scale;
    collage.pose(*data, name, when, {scale, 0, 0, scale, x, y});
    return true;
}

bool drawSkill(Collage& collage, const std::string& id, const Rect& area) {
    if (designCell("hero/heroSkillCsv.id", id).empty()) return false;
    // A missile is more recognisable than a hit, and a hit more than the caster's glow.
    for (const char* moment : {"flyEffectId", "hitEffectId", "targetEffectId", "riseEffectId"}) {
        std::string effect = designCell(str("hero/heroSkillCsv.", moment), id);
        std::string path = effect.empty() ? "" : designCell("hero/heroEffectCsv.layout", effect);
        if (!path.empty() && drawEffect(collage, path, area)) return true;
    }
    // The id without its last character is the hero's number: "10041" belongs to "1004". The
    // result is true even if nothing could be drawn, since the skill exists.
    if (const Figure* figure = findFigure(std::string_view(id).substr(0, id.size() - 1)))
        drawWeapon(collage, *figure, area);
    return true;
}

}  // namespace kx
