/*
 * Builds the map's clouds once, lets them sway, and fades them where the server has opened a
 * group. The constructor adds one cloud for each square and then the banks, so a square's number
 * less one is its index in m_clouds. cover() restores every cloud, open() hides or marks those of
 * the opened squares, and drift() advances the marked ones each frame until they vanish. Calls of
 * onChange tell the owner to ask covers() again.
 */
#include "gamelogic/story/map/fog.h"

#include "gamecore/constants.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/world_map.h"
#include "platform/draw/pictures.h"

#include <cmath>
#include <random>

namespace kx {
namespace {

constexpr double kSway = 5, kPale = 229.5;
constexpr double kMoveSeconds = 2, kFadeSeconds = 1.5, kCycle = 2 * (kMoveSeconds + kFadeSeconds), kLiftSeconds = 1.5;
constexpr std::size_t kPhases = 16;  // neighbours do not sway in step
constexpr int kSquares = WorldFogTable::kRows * WorldFogTable::kColumns;
constexpr int kBankKinds = 6;
constexpr Size kBankStep{430, 190}, kBankBody{340, 70};  // the banks' spacing; a bank's opaque part

// Random numbers from a fixed seed, so that the map has the same clouds every time.
class Scatter {
public:
    // Each call advances the sequence, so adding, dropping or reordering a draw changes all clouds
    // placed after it.
    double between(double low, double high) { return std::lerp(low, high, double(m_source()) / m_source.max()); }

private:
    std::minstd_rand m_source;
};

// A cloud drifts to the left, pales, drifts to the right and thickens again.
struct Pose {
    double aside, opacity;
};
// The first half of the 7-second cycle moves and then pales; the second runs the same way back. At
// 1 s the cloud is halfway, with no offset and full opacity. At 2.75 s it rests at -5 with opacity
// 242.25, and at 3.5 s both halves meet at -5 and 229.5.
Pose poseAt(double time) {
    double half = std::fmod(time, kCycle / 2);
    double moved = Ease::inOut(2)(std::min(half / kMoveSeconds, 1.)),
           faded = std::max(half - kMoveSeconds, 0.) / kFadeSeconds;
    if (std::fmod(time, kCycle) < kCycle / 2) return {std::lerp(kSway, -kSway, moved), std::lerp(255., kPale, faded)};
    return {std::lerp(-kSway, kSway, moved), std::lerp(kPale, 255., faded)};
}

}  // namespace

kxForceFog::kxForceFog() : m_banksOver(kSquares) {
    auto& batch = emplace<Batch>(picture("map/fog_1"));
    picture("map/fog_1")->setSoft();
    Scatter scatter;
    for (int row = 0; row < WorldFogTable::kRows; ++row)
        for (int column = 0; column < WorldFogTable::kColumns; ++column) {
            Point place = Point{column + 0.5, row + 0.5} * WorldFogTable::kSquare;
            Point scale{scatter.between(1.05, 1.3), scatter.between(1, 1.1)};  // so that no grid shows
            m_clouds.push_back({batch.add({.position = place, .scale = scale, .depth = -row}), place});
        }
    // The banks must follow the squares, or covers() and open() would find the wrong clouds by a
    // square's number.
    addBanks(batch);
    setTick([this](double frameTime) { drift(frameTime); });
}

// Places the cloud banks in staggered rows from the top down, each with a random offset, kind and size.
void kxForceFog::addBanks(Batch& batch) {
    std::array<Ref<Texture>, kBankKinds> kinds;
    for (int i = 0; i < kBankKinds; ++i) {
        kinds[i] = picture(str("map/cloud_bank_", i + 1));
        kinds[i]->setSoft();
    }
    Scatter scatter;
    int kind = 0;
    for (double y = FORCE_MAP_HEIGHT; y > 0; y -= kBankStep.height)
        for (double x = scatter.between(0, kBankStep.width); x < FORCE_MAP_WIDTH; x += kBankStep.width) {
            Point place{x + scatter.between(-110, 110), y + scatter.between(-60, 60)};
            double size = scatter.between(0.75, 1.15);
            Point scale{scatter.between(0, 1) < 0.5 ? -size : size, size};
            // The step is at least 1 and less than the number of kinds, so the remainder never
            // gives the same kind twice in a row.
            kind = (kind + static_cast<int>(scatter.between(1, kBankKinds - 1))) % kBankKinds;
            Size body{kBankBody.width * size, kBankBody.height * size};
            // Eight sample points on the opaque body decide which squares the bank belongs to.
            // Several may fall into one square and list the bank there more than once, which
            // clear() tolerates.
            for (double across : {-0.5, -0.17, 0.17, 0.5})
                for (double up : {-0.5, 0.5}) {
                    int square = WorldFogTable::getFogIndex(place + Point{across * body.width, up * body.height});
                    // The size is the index that this bank receives when it is appended below, so
                    // the append has to stay after this loop.
                    if (square > 0) m_banksOver[square - 1].push_back(static_cast<int>(m_clouds.size()));
                }
            m_clouds.push_back({batch.add({.position = place, .scale = scale, .depth = 1, .own = kinds[kind]}), place});
        }
}

// A square that is still fading counts as covered until its piece turns invisible.
bool kxForceFog::covers(int square) const {
    return square >= 1 && square <= kSquares && m_clouds[square - 1].piece.visible;
}

void kxForceFog::cover() {
    for (Cloud& cloud : m_clouds) {
        cloud.piece.visible = true;
        cloud.lifting = -1;
    }
    if (onChange) onChange();
}

void kxForceFog::open(Lift lift) {
    auto info = gameData<ForceInfo>();
    if (!info) return;
    for (int id : info->ForceMap.FogList) {
        const WorldFog* group = kxWorldFogTable.getRecord(id);
        if (!group) continue;
        for (int square : group->fogGroup) {
            if (!covers(square)) continue;
            clear(m_clouds[square - 1], lift);
            for (int bank : m_banksOver[square - 1]) clear(m_clouds[bank], lift);
        }
    }
    if (onChange) onChange();
}

void kxForceFog::clear(Cloud& cloud, Lift lift) {
    // A fade that is already running keeps its time: 0.6 stays 0.6, while the idle value -1
    // becomes 0. Repeated calls therefore don't restart it.
    if (lift == Lift::AtOnce) cloud.piece.visible = false;
    else cloud.lifting = std::max(cloud.lifting, 0.);
}

void kxForceFog::drift(double frameTime) {
    m_time += frameTime;
    std::array<Pose, kPhases> poses;
    for (std::size_t i = 0; i < kPhases; ++i) poses[i] = poseAt(m_time + kCycle * i / kPhases);
    bool cleared = false;
    for (std::size_t i = 0; i < m_clouds.size(); ++i) {
        auto& [piece, place, lifting] = m_clouds[i];
        if (!piece.visible) continue;
        if (lifting < 0) {
            // Stepping by 5 through 16 phases gives neighbours 0, 5, 10, 15, 4 and so on. As 5 and
            // 16 share no factor, each phase gets used.
            const Pose& pose = poses[i * 5 % kPhases];
            piece.position = place + Point{pose.aside, 0};
            piece.opacity = pose.opacity;
        } else {
            lifting += frameTime;
            piece.opacity = 255 * std::max(1 - lifting / kLiftSeconds, 0.);
            piece.visible = lifting < kLiftSeconds;
            cleared = cleared || !piece.visible;
        }
    }
    // Reported once after the loop, however many clouds vanished in this frame.
    if (cleared && onChange) onChange();
}

}  // namespace kx
