/*
 * Turns the touch callbacks of a node into plain function calls. Three small touch targets hold
 * the caller's function: one passes single touches straight on, one gathers the fingers on a node
 * into a list, one listens to the wheel. The free functions at the end build a target and give it
 * to the node, which owns it from then on. For several fingers, moves are stored as they come and
 * told once, either by a step later in the frame or just before a finger is added or lifted.
 */
#include "platform/ui/fingers.h"

#include <algorithm>

namespace kx {
namespace {

// The touch target behind `onTouch`.
class Single : public TouchTarget {
public:
    explicit Single(std::function<bool(TouchPhase, const Touch&)> handler) : m_handler(std::move(handler)) {}
    bool began(const Touch& touch) override { return tell(TouchPhase::Began, touch); }
    void moved(const Touch& touch) override { tell(TouchPhase::Moved, touch); }
    void ended(const Touch& touch) override { tell(TouchPhase::Ended, touch); }

private:
    bool tell(TouchPhase phase, const Touch& touch) {
        auto handler = m_handler;  // a copy: the handler may replace itself
        return handler(phase, touch);
    }
    std::function<bool(TouchPhase, const Touch&)> m_handler;
};

// The touch target behind `onFingers`.
class Fingers : public TouchTarget {
public:
    using Handler = std::function<void(TouchPhase, std::span<const Touch>)>;
    Fingers(Node& node, Handler handler) : m_node(node), m_handler(std::move(handler)) {}

    bool began(const Touch& touch) override {
        // A refused touch never enters the list, so a later move or end for it would find nothing
        // in place().
        if (!m_node.holds(touch.at) || !m_node.allVisible()) return false;
        // Moves still waiting are told with the fingers they belong to, before the list grows.
        tellMoves();
        m_touches.push_back(touch);
        tell(TouchPhase::Began, m_touches);
        return true;
    }

    void moved(const Touch& touch) override {
        place(touch);
        // With two fingers moving in one frame, the first sets the flag and starts the step, the
        // second only updates its entry, and the handler hears of both in one call.
        if (std::exchange(m_moved, true)) return;
        // The steps of this frame run after its input. An end handler is called whatever stops the list.
        alongside(m_node, steps().atEnd([node = Weak<Node>(&m_node)] {
            // By then the node may be gone or have another touch target, so both are looked up
            // again.
            if (auto* fingers = node ? dynamic_cast<Fingers*>(node->touch()) : nullptr) fingers->tellMoves();
        }));
    }

    void ended(const Touch& touch) override {
        tellMoves();
        auto found = place(touch);
        if (found == m_touches.end()) return;
        // With A, B, C down and B lifted, the handler gets A, C, B, while the list already holds
        // just A, C.
        std::rotate(found, found + 1, m_touches.end());
        std::vector<Touch> last = m_touches;
        m_touches.pop_back();
        tell(TouchPhase::Ended, last);
    }

private:
    // Overwrites the stored touch that has the same id and keeps its place in the list; returns
    // the end if there is none.
    std::vector<Touch>::iterator place(const Touch& touch) {
        auto found = std::ranges::find(m_touches, touch.id, &Touch::id);
        if (found != m_touches.end()) *found = touch;
        return found;
    }
    void tellMoves() {
        if (std::exchange(m_moved, false)) tell(TouchPhase::Moved, m_touches);
    }
    // The list is taken by value, so the handler reads a copy that stays the same if the member
    // changes meanwhile.
    void tell(TouchPhase phase, std::vector<Touch> touches) {
        Handler handler = m_handler;  // a copy: the handler may replace itself
        handler(phase, touches);
    }

    Node& m_node;
    Handler m_handler;
    std::vector<Touch> m_touches;
    bool m_moved = false;
};

// The touch target behind `onWheel`.
class Wheel : public TouchTarget {
public:
    Wheel(Node& node, std::function<void(Point, double)> handler) : m_node(node), m_handler(std::move(handler)) {}
    bool began(const Touch&) override { return false; }
    bool wheel(Point at, double up) override {
        if (!m_node.allVisible() || !m_node.holds(at)) return false;
        m_handler(at, up);
        return true;
    }

private:
    Node& m_node;
    std::function<void(Point, double)> m_handler;
};

}  // namespace

void onTouch(Node& node, std::function<bool(TouchPhase, const Touch&)> handler, int priority, bool swallows) {
    auto target = std::make_unique<Single>(std::move(handler));
    target->priority = priority;
    target->swallows = swallows;
    node.setTouch(std::move(target));
}

void onFingers(Node& node, std::function<void(TouchPhase, std::span<const Touch>)> handler, int priority) {
    auto target = std::make_unique<Fingers>(node, std::move(handler));
    target->priority = priority;
    target->swallows = false;
    node.setTouch(std::move(target));
}

// In a node of its own, since a node has one touch target.
void onWheel(Node& node, std::function<void(Point, double)> handler) {
    node.emplace<Node>().setTouch(std::make_unique<Wheel>(node, std::move(handler)));
}

}  // namespace kx
