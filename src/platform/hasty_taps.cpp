#include "platform/hasty_taps.h"

#include "platform/stage.h"

namespace kx {
namespace {

// In seconds
constexpr double kOnItsWay = 0.16;  // A tap on what has been in sight for less was on its way before.
constexpr double kRead = 0.43;      // that a price is in sight before a tap means to pay
constexpr double kRest = 0.5;       // and that the finger has rested
constexpr double kGivenUp = 0.9;    // the same of a finger that has tapped in vain
constexpr double kNear = 64;        // units: a tap further away than a touch area is wide is aimed anew

bool isInside(const Node* node, const Node& outer) {
    while (node && node != &outer) node = node->parent();
    return node;
}

}  // namespace

// Notes since when each control has been in sight.
void HastyTaps::frame(double frameTime) {
    m_time += frameTime;
    if (std::exchange(m_tapped, false)) m_tappedAt = m_time;  // at the latest: a slow frame is no rest
    if (!std::exchange(m_priced, false)) m_pricedAt = std::min(m_pricedAt, m_time);
    if ((m_skips = !m_skips)) return;  // A look at each second frame is close enough.
    m_inSight.clear();
    if (Node* scene = stage().scene()) look(*scene);
    look(stage().overlay());
    ++m_looks;
    for (TouchTarget* target : m_inSight) {
        if (target->m_lastSeen != m_looks - 1) target->m_seenSince = kNotYet;
        else if (target->m_seenSince == kNotYet) target->m_seenSince = m_time - frameTime;
        target->m_lastSeen = m_looks;
    }
}

void HastyTaps::look(Node& node) {
    if (!node.visible()) return;
    if (node.isModal()) std::erase_if(m_inSight, [](auto* below) { return below->priority > kTouchAboveModal; });
    if (node.touch()) m_inSight.push_back(node.touch());
    node.sortChildren();
    for (const Ref<Node>& child : node.children()) look(*child);
}

void HastyTaps::began(Point at) {
    m_passed = nullptr;
    m_rested = distSq(m_at, at) > kNear * kNear || m_time - m_tappedAt >= (m_inVain ? kGivenUp : kRest);
    m_inVain &= !m_rested;
    ended(at);
}

void HastyTaps::missed() { m_inVain |= !m_passed; }

void HastyTaps::ended(Point at) {
    m_at = at;
    m_tappedAt = m_time;
    m_tapped = true;
}

bool HastyTaps::isTooSoon(const TouchTarget& target) const {
    if (target.m_lastSeen != m_looks || m_time - target.m_seenSince < kOnItsWay) return true;
    return target.dear() && (!m_rested || m_time - std::max(target.m_seenSince, m_pricedAt) < kRead);
}

bool HastyTaps::passesOver(const Node& control) {
    if (control.touch()->priority <= kTouchAboveModal || !control.allVisible()) return false;
    if (m_passed) return !isInside(m_passed, control);  // What lies below is not meant, but a list can be dragged.
    if (!isTooSoon(*control.touch())) return false;
    if (control.holds(m_at)) m_passed = &control;
    return true;
}

}  // namespace kx
