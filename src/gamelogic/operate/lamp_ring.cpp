/*
 * Composes the run of the lamp from steps that play on the ring node, while each light plays its
 * own fade. The run can therefore move on before the lights behind it are dark. m_lastStop links
 * one run to the next and is updated while the steps are built, not when they play. The steps
 * capture this object, so it must outlive a running animation.
 */
#include "gamelogic/operate/lamp_ring.h"

#include "gamelogic/shared/panel.h"

namespace kx {
namespace {

// A passed light shows for 0.05 + 0.15 = 0.2 seconds and a new one starts every 0.05, so about
// four are visible at once.
constexpr double kStep = 0.05, kAfterglow = 0.15, kBlink = 0.1;
constexpr double kFull = 255, kDim = 100;
constexpr int kBlinks = 3;

void turnOn(Node& light, Steps then) {
    light.setVisible(true);
    light.setOpacity(kFull);
    play(light, std::move(then));
}

}  // namespace

LampRing::LampRing(Node& ring) : m_ring(ring), m_lights(getAll(ring, "spriteLight")) {
    for (Node* light : m_lights) light->setCascadeAll(true);
}

Steps LampRing::pass(int first, int last) const {
    Steps run;
    for (int slot = first; slot <= last; ++slot)
        run.call([this, slot] { turnOn(light(slot), steps().wait(kStep).fadeOut(kAfterglow)); }).wait(kStep);
    return run;
}

Steps LampRing::prelude() const { return pass(m_lastStop, slots()).then(pass(1, slots())); }

// The returned steps do not wait for the final fade.
Steps LampRing::land(int slot) const {
    Steps blinking = steps().repeat(kBlinks, steps().fadeTo(kDim, kBlink).fadeTo(kFull, kBlink)).fadeOut(kBlink);
    // The wait is 3 × 2 × 0.1 = 0.6 seconds, the length of the blinking alone.
    return steps().call([this, slot, blinking] { turnOn(light(slot), blinking); }).wait(kBlinks * 2 * kBlink);
}

void LampRing::runTo(int slot, std::function<void()> end) {
    // From stop 6 on a ring of 8 to slot 3, the lamp passes 6 to 8, 1 to 8 and then 1 to 3. The
    // prelude must be built before m_lastStop changes.
    play(m_ring, prelude().then(pass(1, slot)).then(land(slot)).call(std::move(end)));
    m_lastStop = slot;
}

void LampRing::runToEach(const std::vector<int>& stops, const std::function<void(std::size_t)>& onLanding,
                         std::function<void()> end) {
    Steps run = prelude();
    m_lastStop = 1;
    for (std::size_t i = 0; i < stops.size(); ++i) {
        // A stop that is not ahead needs the rest of the lap first. On 8 slots, stops 3, 7 and 2
        // give 1 to 3, 3 to 7, 7 to 8 and 1 to 2; a repeated stop takes a full turn.
        if (stops[i] <= m_lastStop) run.then(pass(std::exchange(m_lastStop, 1), slots()));
        // The callback and index are copied into the step, because it runs after this method has
        // returned.
        run.then(pass(m_lastStop, stops[i])).call([=] { onLanding(i); }).then(land(stops[i]));
        m_lastStop = stops[i];
    }
    play(m_ring, run.call(std::move(end)));
}

void LampRing::stop() {
    stopSteps(m_ring);
    for (Node* light : m_lights) light->setVisible(false);
}

}  // namespace kx
