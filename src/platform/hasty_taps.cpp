#include "platform/hasty_taps.h"

#include "platform/draw/label.h"
#include "platform/stage.h"

namespace kx {
namespace {

constexpr double kDecision = 0.35;  // seconds from a decision to its tap
constexpr double kSeries = 0.8;     // seconds after which a tap has nothing to do with the last one
constexpr double kNear = 32;        // half of the smallest touch area
constexpr double kLongAgo = -10;

bool isNear(Point a, Point b) { return distSq(a, b) < kNear * kNear; }

// What a control does stands on it. The numbers there only say how often, or at what price.
std::size_t meaningOf(const Node& control) {
    std::size_t hash = 0;
    for (const Ref<Node>& child : control.children()) {
        auto* label = dynamic_cast<const Label*>(child.get());
        if (!label || !label->visible()) continue;
        for (char c : label->text())
            if (c < '0' || c > '9') hash = hash * 31 + static_cast<unsigned char>(c);
    }
    return hash;
}

}  // namespace

// ---- What the player sees ----

bool HastyTaps::isInSeries() const { return m_time - m_tappedAt < kSeries; }
bool HastyTaps::isAgain(Point at) const { return isInSeries() && isNear(m_at, at); }

bool HastyTaps::isNew(const Node& control) const {
    auto seen = m_seen.find(&control);
    return seen == m_seen.end() || m_time - seen->second.since < kDecision;
}

// Notes since when each control has been where it is.
void HastyTaps::look(double since) {
    Sights before = std::exchange(m_seen, {});
    if (Node* scene = stage().scene()) look(*scene, nullptr, since, before);
    look(stage().overlay(), nullptr, since, before);
}

void HastyTaps::look(Node& node, const Node* window, double since, const Sights& before) {
    if (!node.visible()) return;
    if (node.isModal()) {
        window = &node;
        std::erase_if(m_seen, [](auto& seen) { return seen.first->touch()->priority > kTouchAboveModal; });
    }
    if (node.touch()) {
        Point at = node.screenPoint({node.size().width / 2, node.size().height / 2});
        Sight now{&node, window, at, meaningOf(node), since};
        if (auto found = before.find(&node); found != before.end()) {
            const Sight& last = found->second;
            bool same = last.node && last.window == window && last.meaning == now.meaning && isNear(last.at, at);
            if (same) now.since = last.since;
        }
        m_seen.emplace(&node, now);
    }
    node.sortChildren();
    for (const Ref<Node>& child : node.children()) look(*child, window, since, before);
}

void HastyTaps::frame(double frameTime) {
    m_time += frameTime;
    if (isInSeries()) look(m_time);
    else m_seen.clear();
}

// ---- Touches ----

void HastyTaps::began(Point at) {
    m_again = isAgain(at);
    m_passed = false;
    m_lastTakers = std::exchange(m_takers, {});
    ended(at);
}

void HastyTaps::ended(Point at) {
    look(isInSeries() ? m_time : kLongAgo);
    m_at = at;
    m_tappedAt = m_time;
}

// What something new now hides may only go on with what it has begun. Anything else there was hidden before as well.
bool HastyTaps::passesOver(const Node& control) {
    if (!m_again) return false;
    if (!isNew(control))
        return m_passed && std::ranges::find(m_lastTakers, &control, &Weak<Node>::get) == m_lastTakers.end();
    m_passed |= control.allVisible() && control.holds(m_at);
    return true;
}

void HastyTaps::taken(const Ref<Node>& by) { m_takers.emplace_back(by); }

bool HastyTaps::isHasty(Point at) {
    if (!isAgain(at)) return false;
    look(m_time);
    return std::ranges::any_of(m_seen, [&](auto& seen) { return seen.first->holds(at) && isNew(*seen.first); });
}

}  // namespace kx
