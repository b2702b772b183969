#pragma once
#include "platform/geometry.h"

#include <limits>
#include <vector>

namespace kx {

class Node;
class TouchTarget;

// Keeps a tap from what the player has not seen. What has just come up under a finger does not take the tap that was on
// its way. What is dear also waits until its price has been in sight and the finger has rested.
class HastyTaps {
public:
    void frame(double frameTime);          // before it is drawn
    void began(Point at);                  // even if nothing will take the touch
    bool passesOver(const Node& control);  // Asked of one control after the other, from front to back.
    void missed();                         // Nothing took the touch.
    void ended(Point at);

    // Something dear was paid, or costs something else now: what the next tap takes has not been in sight yet.
    void newPrice() {
        m_priced = true;
        m_pricedAt = kNotYet;
    }

private:
    static constexpr double kNotYet = std::numeric_limits<double>::infinity();  // It has still to be drawn.
    void look(Node&);
    bool isTooSoon(const TouchTarget&) const;

    // Time as the frames pass it on. What was tapped while a slow frame was computed belongs to the picture before it.
    double m_time = 0;
    int m_looks = 0;
    bool m_skips = false;                 // this frame
    std::vector<TouchTarget*> m_inSight;  // while a frame looks for them
    Point m_at;                           // of the last tap
    double m_tappedAt = -10, m_pricedAt = -10;
    bool m_tapped = false, m_priced = false;  // since the last frame
    bool m_rested = true;                     // the finger had, when this touch began
    bool m_inVain = false;           // It goes on tapping although nothing happens, such as during an animation.
    const Node* m_passed = nullptr;  // what this touch has passed over
};

}  // namespace kx
