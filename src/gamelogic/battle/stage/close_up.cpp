#include "gamelogic/battle/stage/close_up.h"

#include "gamebase/layout.h"

#include <algorithm>
#include <cmath>

namespace kx {
namespace {

constexpr Point kFieldMiddle{kxLayout::DESIGN_WIDTH / 2.0f, kxLayout::DESIGN_HEIGHT / 2.0f};
// Together they enlarge by less than a ninth: so far, cached pictures are sharp enough to be drawn again. The sway
// never stops, because a picture that stands still is rasterised anew at its exact size.
constexpr double kCloser = 0.08, kSway = 0.005, kJolt = 0.02;
constexpr double kSwayRate = 1.6;                                            // radians a second
constexpr double kToNear = 0.4, kToFar = 0.35, kJolts = 0.25, kTurns = 0.2;  // seconds

double eased(double share) { return share * share * (3 - 2 * share); }

}  // namespace

void CloseUp::approach(Point at) {
    m_goal = (at + kFieldMiddle) * 0.5;  // nobody leaves the picture
    if (m_share == 0) m_at = m_goal;
    m_near = true;
}

void CloseUp::tick(double dt) {
    m_share = std::clamp(m_share + (m_near ? dt / kToNear : -dt / kToFar), 0.0, 1.0);
    m_time += dt;
    m_jolt = std::max(m_jolt - dt / kJolts, 0.0);
    m_at = m_at + (m_goal - m_at) * (1 - std::exp(-dt / kTurns));
}

double CloseUp::scale() const {
    return 1 + (kCloser + kSway * std::sin(kSwayRate * m_time) + kJolt * m_jolt) * eased(m_share);
}

}  // namespace kx
