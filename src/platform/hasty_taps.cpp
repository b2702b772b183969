#include "platform/hasty_taps.h"

#include "platform/stage.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kGlance = 0.35;  // seconds from seeing something to a tap that is meant for it
constexpr double kRest = 0.5;     // after which the next tap is a decision of its own
constexpr double kRead = 3;       // after which even an impatient finger means what it taps
constexpr double kWatch = 1.2;    // after which a tap has nothing to do with the last one
constexpr double kNear = 32;      // half of the smallest touch area
constexpr double kReach = 100;    // from a button's middle or edge to where it can still be tapped
constexpr double kLongAgo = -10;

bool isNear(Point a, Point b) { return distSq(a, b) < kNear * kNear; }

bool mayReach(const Node& button, Point at) {
    Point own = button.ownPoint(at);
    return own.x > -kReach && own.y > -kReach && own.x < button.size().width + kReach &&
           own.y < button.size().height + kReach;
}

// All that can be read on a node. Numbers only say how often, or at what price, and some buttons space their titles.
struct Words {
    std::size_t hash = 0;
    int labels = 0;

    void read(std::string_view text) {
        if (text.empty()) return;
        ++labels;
        constexpr std::string_view kTenThousand = "万";
        for (; !text.empty(); text.remove_prefix(1)) {
            char c = text.front();
            if (text.starts_with(kTenThousand)) text.remove_prefix(kTenThousand.size() - 1);
            else if (c != ' ' && (c < '0' || c > '9')) hash = hash * 31 + static_cast<unsigned char>(c);
        }
    }
    void read(const Node& node) {
        if (!node.visible()) return;
        if (auto* label = dynamic_cast<const Label*>(&node)) read(label->text());
        for (const Ref<Node>& child : node.children()) read(*child);
    }
};

// What a command does stands on it, and to whom beside it: in its row, or in the innermost panel that says more than
// the command itself. Without a label the control is no command, nor does it need to be one if it only gives.
Words commandOf(const Node& control) {
    Words own;
    if (dynamic_cast<const Button*>(&control)) own.read(control);
    Words gift;
    gift.read(HastyTaps::gift);
    if (own.labels == 0 || (gift.labels > 0 && own.hash == gift.hash)) return {own.hash, 0};
    Words all = own;
    for (const Node* above = control.parent(); above && all.labels == own.labels; above = above->parent()) {
        if (above->isModal() || (above->parent() && above->parent()->clips())) break;
        all = {};
        all.read(*above);
    }
    return all;
}

}  // namespace

// ---- What the player sees ----

bool HastyTaps::isWatching() const { return m_time - m_tappedAt < kWatch; }
bool HastyTaps::isAgain(Point at) const { return isWatching() && isNear(m_at, at); }

bool HastyTaps::isNew(const Node& control) const {
    auto seen = m_seen.find(&control);
    if (seen == m_seen.end()) return true;
    const Sight& sight = seen->second;
    double age = m_time - sight.since;
    return age < kGlance || (sight.isCommand && sight.since > m_series && (sight.isChanged || age < kRead));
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
        Words command = mayReach(node, m_at) ? commandOf(node) : Words{};
        Sight now{&node, window, at, command.hash, command.labels > 0, false, since};
        if (auto found = before.find(&node); found != before.end()) {
            const Sight& last = found->second;
            bool isThere = last.node && last.window == window && isNear(last.at, at);
            now.isChanged = isThere && (last.isChanged || last.words != now.words);
            if (isThere && last.words == now.words) now.since = last.since;
        } else if (window && window == m_surprise) {
            now.since = std::max(since, m_surprisedAt);
        }
        m_seen.emplace(&node, now);
    }
    node.sortChildren();
    for (const Ref<Node>& child : node.children()) look(*child, window, since, before);
}

void HastyTaps::frame(double frameTime) {
    m_time += frameTime;
    if (std::exchange(m_tapped, false)) m_tappedAt = m_time;  // at the latest: a slow frame is no rest
    if (isWatching()) look(m_time);
    else m_seen.clear();
}

void HastyTaps::paid() {
    for (auto& [node, sight] : m_seen) {
        sight.isChanged = true;
        sight.since = m_time;
    }
}

void HastyTaps::cameUp(const Node& window) {
    if (isWatching()) return;
    m_surprise = &window;
    m_surprisedAt = m_time;
}

// ---- Touches ----

void HastyTaps::began(Point at) {
    m_passed = false;
    m_lastTakers = std::exchange(m_takers, {});
    if (!isNear(m_at, at) || m_time - m_tappedAt >= kRest) {
        m_series = m_time;
        m_lastTakers.clear();
    }
    ended(at);
}

void HastyTaps::ended(Point at) {
    bool again = isAgain(at);
    if (!again) m_seen.clear();
    m_at = at;
    look(again ? m_time : kLongAgo);
    m_tappedAt = m_time;
    m_tapped = true;
}

bool HastyTaps::passesOver(const Node& control) {
    if (control.touch()->priority <= kTouchAboveModal || !control.allVisible()) return false;
    if (isNew(control)) {
        m_passed |= control.holds(m_at);
        return true;
    }
    // What lies below something new, or below the button of the last tap, may only go on with what it has begun.
    auto isButtonHere = [this](const Weak<Node>& taker) {
        return dynamic_cast<const Button*>(taker.get()) && taker->holds(m_at);
    };
    return (m_passed || std::ranges::any_of(m_lastTakers, isButtonHere)) &&
           std::ranges::find(m_lastTakers, &control, &Weak<Node>::get) == m_lastTakers.end();
}

void HastyTaps::taken(const Ref<Node>& by) { m_takers.emplace_back(by); }

bool HastyTaps::isHasty(Point at) const {
    HastyTaps next = *this;
    next.began(at);
    return std::ranges::any_of(next.m_seen,
                               [&](auto& seen) { return seen.first->holds(at) && next.passesOver(*seen.first); });
}

}  // namespace kx
