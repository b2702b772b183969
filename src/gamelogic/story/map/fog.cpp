#include "gamelogic/story/map/fog.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/world_map.h"
#include "platform/draw/pictures.h"

#include <cmath>

namespace kx {
namespace {

constexpr double kSway = 5, kPale = 229.5;
constexpr double kMoves = 2, kFades = 1.5, kRound = 2 * (kMoves + kFades), kLifts = 1.5;  // seconds
constexpr std::size_t kPaces = 16;  // neighbours do not sway in step

// A cloud drifts to the left, pales, drifts to the right and thickens again.
struct Pose {
    double aside, opacity;
};
Pose poseAt(double time) {
    double half = std::fmod(time, kRound / 2);
    double moved = Ease::inOut(2)(std::min(half / kMoves, 1.)), faded = std::max(half - kMoves, 0.) / kFades;
    if (std::fmod(time, kRound) < kRound / 2) return {std::lerp(kSway, -kSway, moved), std::lerp(255., kPale, faded)};
    return {std::lerp(-kSway, kSway, moved), std::lerp(kPale, 255., faded)};
}

}  // namespace

kxForceFog::kxForceFog() {
    auto& batch = emplace<Batch>();
    const std::array pictures{picture("map/fog_1"), picture("map/fog_2")};
    for (int row = 0; row < WorldFogTable::kRows; ++row)
        for (int column = 0; column < WorldFogTable::kColumns; ++column) {
            Point place = Point{column + 0.5, row + 0.5} * WorldFogTable::kSquare;
            double turn = 90. * ((column * 7 + row * 3) % 4);  // so that no pattern shows
            auto& look = pictures[(column + row) % 2];
            m_clouds.push_back({batch.add({.position = place, .rotation = turn, .depth = -row, .own = look}), place});
        }
    setTick([this](double frameTime) { drift(frameTime); });
}

bool kxForceFog::covers(int square) const {
    return square >= 1 && square <= std::ssize(m_clouds) && m_clouds[square - 1].piece.visible;
}

void kxForceFog::cover() {
    for (Cloud& cloud : m_clouds) {
        cloud.piece.visible = true;
        cloud.lifting = -1;
    }
}

void kxForceFog::open(Lift lift) {
    auto info = gameData<ForceInfo>();
    if (!info) return;
    for (int id : info->ForceMap.FogList) {
        const WorldFog* group = kxWorldFogTable.getRecord(id);
        if (!group) continue;
        for (int square : group->fogGroup) {
            if (!covers(square)) continue;
            Cloud& cloud = m_clouds[square - 1];
            if (lift == Lift::AtOnce) cloud.piece.visible = false;
            else cloud.lifting = std::max(cloud.lifting, 0.);
        }
    }
}

void kxForceFog::drift(double frameTime) {
    m_time += frameTime;
    std::array<Pose, kPaces> poses;
    for (std::size_t i = 0; i < kPaces; ++i) poses[i] = poseAt(m_time + kRound * i / kPaces);
    for (std::size_t i = 0; i < m_clouds.size(); ++i) {
        auto& [piece, place, lifting] = m_clouds[i];
        if (!piece.visible) continue;
        if (lifting < 0) {
            const Pose& pose = poses[i * 5 % kPaces];
            piece.position = place + Point{pose.aside, 0};
            piece.opacity = pose.opacity;
        } else {
            lifting += frameTime;
            piece.opacity = 255 * std::max(1 - lifting / kLifts, 0.);
            piece.visible = lifting < kLifts;
        }
    }
}

}  // namespace kx
