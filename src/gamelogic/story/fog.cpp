/*
 * Covers the story map with one cloud per square and clears the clouds as groups of squares open.
 * All clouds are pieces of a single batch, and drift moves them each frame from one shared clock.
 * restore sets the state at once, while lift only marks clouds that drift then fades out.
 */
#include "gamelogic/story/fog.h"

#include "gamecore/tables/force.h"
#include "platform/draw/pictures.h"

#include <numbers>

namespace kx {
namespace {

constexpr double kSway = 5, kRound = 7, kLift = 1.5;  // units, seconds
constexpr int kPaces = 16;                            // neighbours do not sway in step

}  // namespace

kxForceFog::kxForceFog() : Node(Size(FORCE_MAP_WIDTH, FORCE_MAP_HEIGHT)), m_batch(emplace<Batch>()) {
    const std::array pictures{picture("map/fog_1"), picture("map/fog_2")};
    for (int i = 0; i < WorldFogTable::kColumns * WorldFogTable::kRows; ++i) {
        int column = i % WorldFogTable::kColumns, row = i / WorldFogTable::kColumns;
        Point place{WorldFogTable::kSquare * (column + 0.5), WorldFogTable::kSquare * (row + 0.5)};
        // The piece's address is kept, so the batch must not drop or move its pieces.
        m_clouds.push_back({&m_batch.add({.position = place, .rotation = 90. * ((column * 7 + row * 3) % 4), .depth = -row, .own = pictures[(column + row) % 2]}), place});
    }
    setTick([this](double frameTime) { drift(frameTime); });
}

bool kxForceFog::covers(int square) const {
    // Squares count from 1, and 0 or less is never covered. A cloud that has begun to lift no
    // longer covers.
    return square > 0 && m_clouds[static_cast<std::size_t>(square) - 1].piece->visible && m_clouds[static_cast<std::size_t>(square) - 1].lifting < 0;
}

void kxForceFog::restore(const std::vector<int>& openGroups) {
    for (Cloud& cloud : m_clouds) cloud.lifting = -1, cloud.piece->visible = true;
    for (int id : openGroups)
        if (const WorldFog* group = kxWorldFogTable.getRecord(id))
            for (int square : group->fogGroup) m_clouds[static_cast<std::size_t>(square) - 1].piece->visible = false;
}

void kxForceFog::lift(const std::vector<int>& openGroups) {
    for (int id : openGroups)
        if (const WorldFog* group = kxWorldFogTable.getRecord(id))
            for (int square : group->fogGroup) {
                Cloud& cloud = m_clouds[static_cast<std::size_t>(square) - 1];
                // Callers may pass the whole list again: fades under way go on, and vanished
                // clouds stay gone.
                if (cloud.piece->visible && cloud.lifting < 0) cloud.lifting = 0;
            }
}

void kxForceFog::drift(double frameTime) {
    m_time += frameTime;
    std::array<double, kPaces> sway;
    for (int i = 0; i < kPaces; ++i) sway[static_cast<std::size_t>(i)] = std::sin(2 * std::numbers::pi * (m_time / kRound + i / double(kPaces)));
    for (std::size_t i = 0; i < m_clouds.size(); ++i) {
        Cloud& cloud = m_clouds[i];
        if (!cloud.piece->visible) continue;
        // Cloud 0 takes pace 0, cloud 1 pace 5, cloud 4 pace 4.
        double now = sway[i * 5 % kPaces];
        cloud.piece->position = cloud.place + Point{kSway * now, 0};
        cloud.piece->opacity = 242 + 13 * now;
        if (cloud.lifting < 0) continue;
        cloud.lifting += frameTime;
        // The line above sets opacity afresh each frame, so the fade does not compound. After 0.75
        // of 1.5 seconds half is left.
        cloud.piece->opacity *= std::max(1 - cloud.lifting / kLift, 0.);
        if (cloud.lifting >= kLift) cloud.piece->visible = false, cloud.lifting = -1;
    }
}

}  // namespace kx
