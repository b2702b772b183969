#pragma once
#include "platform/node.h"

#include <unordered_map>

namespace kx {

// Keeps a tap from what it was not meant for.
//
// A tap is meant for what the player saw when he decided on it, a moment before. Where he has just tapped, the next
// touch therefore passes over all that came there since: the window that his tap opened, the button below the one that
// it closed, or a button that now does something else or does it to somebody else. A command, which is a button with
// words on it, also waits until the finger has rested, since one that goes on tapping decides nothing; only after some
// seconds in sight does a new one take an impatient tap. What was there already takes every touch at once.
class HastyTaps {
public:
    void frame(double frameTime);
    void began(Point at);          // even if nothing will take the touch
    bool passesOver(const Node&);  // Asked of one control after the other, from front to back.
    void taken(const Ref<Node>& by);
    void ended(Point at);
    bool isHasty(Point at) const;  // A touch that began there now would pass over something.

    // Something dear was paid. To pay again is a new decision, even if the screen looks the same.
    void paid();
    // What stands on a button that only gives. There a tap too many costs nothing, so none has to wait for a rest.
    static inline std::string gift;

    // A window came up. Unless a tap has opened it, the player could not expect it anywhere.
    void cameUp(const Node& window);

private:
    struct Sight {
        Weak<Node> node;
        const Node* window = nullptr;  // in which it lay: a window that opens again is a new one
        Point at;
        std::size_t words = 0;  // that tell what it does, and to whom
        bool isCommand = false;
        bool isChanged = false;  // It looks much as before, but means something else.
        double since = 0;
    };
    using Sights = std::unordered_map<const Node*, Sight>;
    bool isWatching() const;
    bool isAgain(Point at) const;
    bool isNew(const Node&) const;
    void look(double since);
    void look(Node&, const Node* window, double since, const Sights& before);

    Sights m_seen;  // the controls within reach at the last look, as long as the player may tap again
    Point m_at;     // of the last tap
    // Time as the frames pass it on. What was tapped while a slow frame was computed belongs to the picture before it.
    double m_time = 0, m_tappedAt = -10;
    bool m_tapped = false;             // since the last frame
    double m_series = 0;               // when the present series of taps at one place began
    const Node* m_surprise = nullptr;  // the window that came up by itself
    double m_surprisedAt = -10;
    std::vector<Weak<Node>> m_takers, m_lastTakers;
    bool m_passed = false;  // this touch has passed over something
};

}  // namespace kx
