#pragma once
#include "platform/hasty_taps.h"
#include "platform/node.h"

namespace kx {

// The running scene with its clocks: one frame after another, in a window, in a test or without any
// screen at all.
class Stage {
public:
    Stage();

    // ---- Time, in seconds ----
    // Measures how long something takes. Nobody can set this clock, and it goes on while the machine sleeps.
    double now() const;
    double date() const;  // since the epoch; the system's clock, which may be set at any time
    double frameStart() const { return m_frameStart; }
    // Since the frame before, but never more than kLongestFrame: after a hang or a sleep the game goes on from what the
    // player saw last. 0 on the first frame and while paused.
    double frameTime() const { return m_frameTime; }
    static constexpr double kLongestFrame = 0.25;
    void setPaused(bool paused) { m_paused = paused; }
    // The action time, which drives timed steps and skeletons, is the frame time times this.
    double timeScale() const { return m_timeScale; }
    void setTimeScale(double scale) { m_timeScale = scale; }
    void setFrameInterval(double seconds) { m_interval = seconds; }
    double frameInterval() const { return m_interval; }
    void setClock(std::function<double()> clock);  // tests step their own, for both `now` and `date`

    // ---- Frame ----
    // Input comes before, drawing after; then `endFrame` destroys what was released.
    void frame();
    void draw(DrawList&);
    void endFrame();
    void setFrameHook(std::function<void()> hook) { m_hook = std::move(hook); }
    // Runs before the frame hook: what came from the network since the last frame.
    void addArrivals(std::function<void()> deliver) { m_arrivals.push_back(std::move(deliver)); }
    std::function<void()> onBackground, onForeground;

    // ---- Scenes ----
    Size size() const { return m_size; }
    void setSize(Size pixels) { m_size = pixels; }
    Node* scene() const { return m_scene.get(); }
    // At once, or through white in the given time.
    void replaceScene(const Ref<Node>& scene, double fade = 0);
    bool changingScene() const { return m_leaving != nullptr; }
    // Lies above all scenes and outlives them.
    Node& overlay() { return *m_overlay; }

    Runner& steps() { return m_steps; }
    Touches& touches() { return m_touches; }
    HastyTaps& hastyTaps() { return m_hastyTaps; }

private:
    friend class Node;
    void addTicking(Node& node) {
        if (!std::exchange(node.m_listedTicking, true)) m_ticking.emplace_back(&node);
    }
    void addAnimated(Node& node) {
        if (!std::exchange(node.m_listedAnimated, true)) m_animated.emplace_back(&node);
    }
    void finishFade();

    std::function<double()> m_clock;
    bool m_paused = false;
    double m_frameStart = -1, m_frameTime = 0, m_timeScale = 1, m_interval = 1.0 / 30;
    std::function<void()> m_hook;
    std::vector<std::function<void()>> m_arrivals;
    Runner m_steps;
    Touches m_touches;
    HastyTaps m_hastyTaps;
    std::vector<Weak<Node>> m_ticking, m_animated;
    Size m_size{1480, 720};
    Ref<Node> m_overlay, m_scene, m_leaving;
    double m_fade = 0, m_faded = 0;
};

Stage& stage();

}  // namespace kx
