#pragma once
#include "platform/geometry.h"
#include "platform/ref.h"

#include <span>
#include <vector>

namespace kx {

class Node;
class TouchLock;

// One finger on the screen; points are in screen units.
struct Touch {
    int id = 0;
    Point at, start, last;
};

// What a node does with fingers. A handler claims or refuses a touch when it begins; only a claimed one
// brings the later calls.
class TouchTarget {
public:
    virtual ~TouchTarget() = default;
    virtual bool began(const Touch&) = 0;
    virtual void moved(const Touch&) {}
    virtual void ended(const Touch&) {}
    virtual void cancelled(const Touch& touch) { ended(touch); }
    // The mouse wheel was turned over the node, by so many notches. A handler that uses them returns true.
    virtual bool wheel(Point, double /*up*/) { return false; }

    int priority = 0;       // lower ones are asked first, equal ones front-most first
    bool swallows = true;   // a claimed touch is offered to nobody else; `began` may still change it
    bool anywhere = false;  // It takes a tap at any place, also on the bars at the screen's edges.

    // A tap takes diamonds, recruiting tokens or tickets, or answers a question: `HastyTaps` lets nobody do so unread.
    bool dear() const { return m_dear; }
    void setDear(bool dear) {
        if (dear && !m_dear) m_lastSeen = 0;  // nobody has seen the price yet
        m_dear = dear;
    }

private:
    friend class HastyTaps;
    bool m_dear = false;
    int m_lastSeen = 0;  // the number of a look
    double m_seenSince = 0;
};

// Targets that come before any modal layer: the bars at a screen's edges and the spark under the finger.
constexpr int kTouchAboveModal = -2'000'000;

// Hands fingers to the nodes of the running scene and the layer above it.
class Touches {
public:
    void began(int id, Point at);  // A negative id is no finger but the program itself, which is never hasty.
    void moved(int id, Point at);
    void ended(int id, Point at);
    void cancelled(int id);
    void cancelAll();
    void wheel(Point at, double up);

    bool isHasty(Point at) const;        // A touch that began there now would pass over something.
    bool isForAnywhere(Point at) const;  // What lies there, below the bars, takes a tap at any place.

    // The nodes that have claimed a running touch.
    std::span<const Weak<Node>> claims(int id) const;

    bool enabled() const;

private:
    friend class TouchLock;
    struct Finger {
        Touch touch;
        std::vector<Weak<Node>> claims;
    };
    struct Candidate {
        Ref<Node> node;
        int priority;
    };
    static void collect(Node&, Point at, bool visible, int latest, std::vector<Candidate>& found);
    static std::vector<Candidate> candidates(Point at);  // in the order in which they are asked
    Finger* finger(int id);
    template<class Call> void tell(Finger, Call);

    std::vector<const TouchLock*> m_locks;
    std::vector<Finger> m_fingers;
};

// While one exists, no touch begins; those that are running end as cancelled. Each holder lifts only its own lock.
// After the `longest` time that its reason may take, a lock no longer counts, so that nothing can lock the player in.
class TouchLock {
public:
    explicit TouchLock(double longest);
    ~TouchLock();
    TouchLock(const TouchLock&) = delete;

private:
    friend class Touches;
    const double m_until;
};

}  // namespace kx
