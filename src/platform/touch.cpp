/*
 * Brings each finger to the nodes that claim it. `began` gathers candidates from the scene and the
 * overlay, asks them by priority and keeps weak claims; later calls go to these claims alone,
 * wherever the finger moves. Handlers may remove nodes or end fingers while they run, so the code
 * looks a finger up again after a handler or works on a copy. A `TouchLock` cancels what runs and
 * holds off new touches.
 */
#include "platform/touch.h"

#include "platform/error.h"
#include "platform/keyboard.h"
#include "platform/stage.h"

#include <climits>

namespace kx {

// The nodes that may take a touch, in drawing order, without what a modal layer cuts off. A node inside a list is asked
// no later than the list itself, whose priority may have been raised.
void Touches::collect(Node& node, Point at, bool visible, int latest, std::vector<Candidate>& found) {
    visible = visible && node.visible();
    // Drops what was drawn before this layer, while its own children and later nodes still join. A
    // hidden modal node cuts off nothing, though hidden nodes are themselves collected.
    if (visible && node.isModal()) std::erase_if(found, [](auto& c) { return c.priority > kTouchAboveModal; });
    TouchTarget* target = node.touch();
    // In a list with priority -10, a button with 0 counts as -10 and one with -20 keeps its own.
    int priority = target ? std::min(target->priority, latest) : latest;
    node.sortChildren();
    auto children = node.children();
    std::size_t i = 0;
    if (node.clips()) {
        // Outside a clipping node its children are skipped, but the node itself remains a
        // candidate.
        if (!node.holds(at)) i = children.size();
        latest = priority;
    }
    // Children with a negative order are drawn behind their parent and so come before it. This
    // needs the sorted order; the second loop goes on where this one stops.
    for (; i < children.size() && children[i]->order() < 0; ++i) collect(*children[i], at, visible, latest, found);
    if (target) found.push_back({&node, priority});
    for (; i < children.size(); ++i) collect(*children[i], at, visible, latest, found);
}

std::vector<Touches::Candidate> Touches::candidates(Point at) {
    std::vector<Candidate> found;
    if (Node* scene = stage().scene()) collect(*scene, at, true, INT_MAX, found);
    collect(stage().overlay(), at, true, INT_MAX, found);
    std::reverse(found.begin(), found.end());
    // Reversing put the front-most first; the sort must be stable to keep that among equal
    // priorities.
    std::stable_sort(found.begin(), found.end(), [](auto& a, auto& b) { return a.priority < b.priority; });
    return found;
}

Touches::Finger* Touches::finger(int id) {
    for (Finger& finger : m_fingers)
        if (finger.touch.id == id) return &finger;
    return nullptr;
}

std::span<const Weak<Node>> Touches::claims(int id) const {
    for (const Finger& finger : m_fingers)
        if (finger.touch.id == id) return finger.claims;
    return {};
}

void Touches::began(int id, Point at) {
    HastyTaps& hasty = stage().hastyTaps();
    hasty.began(at);
    if (!enabled() || stage().changingScene()) return hasty.missed();
    if (finger(id)) return;
    if (typist() && !typist()->holds(at)) guarded([] { giveKeyboard(nullptr); });
    // Entered before anyone is asked, so that a handler that cancels all touches also removes this
    // one.
    m_fingers.push_back({{id, at, at, at}, {}});
    bool taken = false;
    for (auto& [node, priority] : candidates(at)) {
        if (!node->touch() || !node->onStage()) continue;  // an earlier handler removed it
        if (id >= 0 && hasty.passesOver(*node)) continue;  // the program itself, with a negative id, is never hasty
        bool claimed = false, swallows = true;
        guarded([&] {
            claimed = node->touch()->began({id, at, at, at});
            // Read after the handler, which may change it. If the target is gone by then, its
            // claim still swallows the touch.
            swallows = !node->touch() || node->touch()->swallows;
        });
        Finger* now = finger(id);
        if (!now) return;  // touches were switched off meanwhile
        if (!claimed) continue;
        now->claims.emplace_back(node);
        // A claim by a bar or the spark does not count, so a tap that only they took is still a
        // miss.
        taken |= priority > kTouchAboveModal;
        if (swallows) break;
    }
    if (!taken) hasty.missed();
}

bool Touches::isHasty(Point at) const {
    // A copy, so that asking leaves the real state as it was.
    HastyTaps next = stage().hastyTaps();
    next.began(at);
    return std::ranges::any_of(candidates(at),
                               [&](auto& one) { return next.passesOver(*one.node) && one.node->holds(at); });
}

bool Touches::isForAnywhere(Point at) const {
    std::vector<Candidate> all = candidates(at);
    auto first = std::ranges::find_if(all, [at](const Candidate& one) {
        return one.priority > kTouchAboveModal && one.node->allVisible() && one.node->holds(at);
    });
    return first != all.end() && first->node->touch()->anywhere;
}

// Works on a copy: a handler may cancel or end fingers itself.
template<class Call> void Touches::tell(Finger finger, Call call) {
    for (auto& claim : finger.claims) {
        // The Ref keeps the node alive through its own handler. Nodes that are gone or no longer
        // take touches are skipped.
        Ref<Node> node(claim.get());
        if (node && node->touch()) guarded([&] { call(*node->touch(), finger.touch); });
    }
}

void Touches::moved(int id, Point at) {
    Finger* finger = this->finger(id);
    if (!finger || finger->touch.at == at) return;
    // Handlers get the step as `at` minus `last`, while `start` stays.
    finger->touch.last = finger->touch.at;
    finger->touch.at = at;
    tell(*finger, [](TouchTarget& target, const Touch& touch) { target.moved(touch); });
}

void Touches::ended(int id, Point at) {
    stage().hastyTaps().ended(at);
    Finger* found = finger(id);
    if (!found) return;
    Finger finger = std::move(*found);
    // Removed before the handlers are told, so that one that calls `cancelAll` does not have this
    // finger reported twice.
    std::erase_if(m_fingers, [&](auto& f) { return f.touch.id == id; });
    finger.touch.last = finger.touch.at;
    finger.touch.at = at;
    tell(std::move(finger), [](TouchTarget& target, const Touch& touch) { target.ended(touch); });
}

void Touches::cancelled(int id) {
    Finger* found = finger(id);
    if (!found) return;
    Finger finger = std::move(*found);
    std::erase_if(m_fingers, [&](auto& f) { return f.touch.id == id; });
    tell(std::move(finger), [](TouchTarget& target, const Touch& touch) { target.cancelled(touch); });
}

void Touches::cancelAll() {
    while (!m_fingers.empty()) cancelled(m_fingers.back().touch.id);
}

void Touches::wheel(Point at, double up) {
    if (!enabled() || stage().changingScene()) return;
    // The wheel needs no claim: nodes are asked in the order for touches until one uses it.
    for (auto& [node, priority] : candidates(at)) {
        bool used = false;
        if (node->touch()) guarded([&] { used = node->touch()->wheel(at, up); });
        if (used) return;
    }
}

bool Touches::enabled() const {
    // A lock made at time 10 with a longest of 2 counts until 12, then is ignored even while it
    // exists.
    return std::ranges::none_of(m_locks, [now = stage().now()](const TouchLock* lock) { return now < lock->m_until; });
}

TouchLock::TouchLock(double longest) : m_until(stage().now() + longest) {
    // Listed before the cancelling, so that a handler told of it cannot begin a new touch.
    stage().touches().m_locks.push_back(this);
    stage().touches().cancelAll();
}
TouchLock::~TouchLock() { std::erase(stage().touches().m_locks, this); }

}  // namespace kx
