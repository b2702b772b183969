#pragma once
#include "platform/node.h"

#include <functional>
#include <vector>

namespace kx {

// The lamp that runs around a ring of prizes and blinks on those that were won. Slots count from 1.
class LampRing {
public:
    explicit LampRing(Node& ring);  // its lights are "spriteLight1" and so on
    LampRing(const LampRing&) = delete;

    // Both start at the last stop, finish that lap and run a whole one before they land. They replace a running
    // animation.
    void runTo(int slot, std::function<void()> end);
    void runToEach(const std::vector<int>& stops, const std::function<void(std::size_t i)>& onLanding,
                   std::function<void()> end);
    void stop();  // Turns all lights off without calling `end`.

private:
    Steps prelude() const;
    Steps pass(int first, int last) const;
    Steps land(int slot) const;
    Node& light(int slot) const { return *m_lights[static_cast<std::size_t>(slot - 1)]; }
    int slots() const { return static_cast<int>(m_lights.size()); }

    Node& m_ring;
    std::vector<Node*> m_lights;
    int m_lastStop = 1;
};

}  // namespace kx
