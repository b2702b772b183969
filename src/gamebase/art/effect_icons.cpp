#include "gamebase/art/effect_icons.h"

#include "gamebase/art/design_cell.h"
#include "gamebase/art/portraits.h"
#include "platform/rig/skeletons.h"
#include "platform/text.h"

#include <cmath>

namespace kx {
namespace {

// How far an effect reaches at a moment, without the glow that is added, and how much there is to see.
struct Sight {
    float left = 1e9f, low = 1e9f, right = -1e9f, high = -1e9f, much = 0;
};

Sight sightOf(SkeletonData& data, int clip, double time) {
    const Rig& rig = data.rig();
    std::vector<Joint> joints(rig.boneCount());
    std::vector<Rig::Placed> bones(rig.boneCount());
    rig.pose(clip, time, joints);
    rig.place(joints, {}, bones);
    Sight sight;
    for (auto& piece : data.pieces()) {
        const auto& [bone, alpha] = bones[static_cast<std::size_t>(piece.slot->bone)];
        if (alpha < 0.3f || !piece.picture || piece.slot->blend == Blend::Add) continue;
        Affine place = bone * piece.slot->place;
        for (float x : {piece.area.x, piece.area.x + piece.area.width}) {
            for (float y : {piece.area.y, piece.area.y + piece.area.height}) {
                Point p = place({x, y});
                sight.left = std::min(sight.left, p.x), sight.right = std::max(sight.right, p.x);
                sight.low = std::min(sight.low, p.y), sight.high = std::max(sight.high, p.y);
            }
        }
        sight.much +=
            alpha * std::sqrt(std::abs(place.a * place.d - place.b * place.c) * piece.area.width * piece.area.height);
    }
    return sight;
}

}  // namespace

bool drawEffect(Collage& collage, std::string_view path, const Rect& area) {
    constexpr int moments = 8;
    auto data = skeletonData(path);
    if (!data) return false;
    std::string_view name = data->rig().clip("loop") >= 0 ? "loop" : "animation";
    int clip = data->rig().clip(name);
    double length = data->clipLength(name), when = 0;
    Sight best;
    for (int i = 1; i < moments; ++i) {
        Sight sight = sightOf(*data, clip, length * i / moments);
        if (sight.much > best.much) best = sight, when = length * i / moments;
    }
    if (best.much == 0) return false;
    float scale = std::min(area.width / (best.right - best.left), area.height / (best.high - best.low));
    float x = area.x + area.width / 2 - (best.left + best.right) / 2 * scale,
          y = area.y + area.height / 2 + (best.low + best.high) / 2 * scale;
    collage.pose(*data, name, when, {scale, 0, 0, scale, x, y});
    return true;
}

bool drawSkill(Collage& collage, const std::string& id, const Rect& area) {
    if (designCell("hero/heroSkillCsv.id", id).empty()) return false;
    // What flies tells more than the blow, and the blow more than the caster's own light.
    for (const char* moment : {"flyEffectId", "hitEffectId", "targetEffectId", "riseEffectId"}) {
        std::string effect = designCell(str("hero/heroSkillCsv.", moment), id);
        std::string path = effect.empty() ? "" : designCell("hero/heroEffectCsv.layout", effect);
        if (!path.empty() && drawEffect(collage, path, area)) return true;
    }
    if (const Figure* figure = findFigure(std::string_view(id).substr(0, id.size() - 1)))
        drawWeapon(collage, *figure, area);
    return true;
}

}  // namespace kx
