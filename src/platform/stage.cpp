/*
 * Drives the game one frame at a time and holds the scene on show. frame() works out how much time
 * has passed, then runs arrivals, the hook, ticks, steps, animation and the fade in that order, so
 * a skeleton animates with what this frame's steps have set. draw() paints the resulting state,
 * and endFrame() destroys what was released meanwhile.
 */
#include "platform/stage.h"

#include "platform/error.h"
#include "platform/sprite.h"

#include <ctime>

namespace kx {

Stage& stage() {
    static auto* one = new Stage;  // never destroyed: static nodes may outlive it
    return *one;
}

// The overlay never passes through replaceScene(), so it is put on stage here.
Stage::Stage() : m_overlay(make<Node>()) { m_overlay->m_onStage = true; }

static double read(clockid_t clock) {
    std::timespec time{};
    ::clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

double Stage::now() const { return m_clock ? m_clock() : read(CLOCK_BOOTTIME); }
double Stage::date() const { return m_clock ? m_clock() : read(CLOCK_REALTIME); }

void Stage::setClock(std::function<double()> clock) {
    m_clock = std::move(clock);
    // Readings of two clocks can't be compared, so the next frame counts as the first and lasts 0.
    m_frameStart = -1;
}

void Stage::frame() {
    double now = this->now();
    m_frameTime = m_frameStart < 0 || m_paused ? 0 : std::min(now - m_frameStart, kLongestFrame);
    // Kept up while paused, so that the pause isn't counted afterwards.
    m_frameStart = now;

    for (std::size_t i = 0; i < m_arrivals.size(); ++i) guarded(m_arrivals[i]);
    if (m_hook) guarded(m_hook);

    auto each = [](std::vector<Weak<Node>>& nodes, bool Node::* listed, auto still, auto call) {
        for (std::size_t i = 0; i < nodes.size(); ++i) {
            Node* node = nodes[i].get();
            if (node && node->m_onStage && !node->m_paused && still(*node)) guarded([&] { call(*node); });
        }
        // Paused nodes stay listed. The flag is cleared together with the entry, so that a node
        // can be listed again later.
        std::erase_if(nodes, [&](auto& handle) { return !handle || !(handle.get()->*listed = still(*handle)); });
    };
    // Ticks get unscaled time. The function is copied first, because a tick may replace itself
    // while it runs.
    each(
        m_ticking, &Node::m_listedTicking, [](Node& n) { return n.m_rare && n.m_rare->tick; },
        [&](Node& n) { std::function(n.m_rare->tick)(m_frameTime); });
    m_steps.advance(m_frameTime * m_timeScale);
    each(
        m_animated, &Node::m_listedAnimated, [](Node& n) { return n.m_animated; },
        [&](Node& n) { n.animate(m_frameTime * m_timeScale); });

    if (m_leaving) {
        m_faded += m_frameTime;
        if (m_faded >= m_fade) finishFade();
    }
    m_hastyTaps.frame(m_frameTime);
}

void Stage::draw(DrawList& list) {
    list.begin(m_size);
    Node::Look ground{list.ground()};
    bool firstHalf = m_leaving && m_faded < m_fade / 2;
    if (Node* scene = firstHalf ? m_leaving.get() : m_scene.get()) scene->visit(list, ground);
    if (m_leaving) {
        Node::Look white = ground;
        // Rises to 1 at half time, where the scenes change, and falls again: in a fade of 1 s it
        // is 0.5 after 0.25 s and after 0.75 s.
        white.opacity = static_cast<float>(1 - std::abs(m_faded / m_fade * 2 - 1));
        drawPicture(list, white, nullptr, {0, 0, m_size.width, m_size.height});
    }
    m_overlay->visit(list, ground);
}

void Stage::endFrame() { buryReleased(); }

void Stage::replaceScene(const Ref<Node>& scene, double fade) {
    // The scene still leaving must get its Exit before m_leaving is overwritten. Even a call with
    // the present scene cuts a running fade short.
    if (m_leaving) finishFade();
    if (scene == m_scene) return;
    m_touches.cancelAll();
    m_leaving = std::exchange(m_scene, scene);
    m_fade = fade;
    m_faded = 0;
    if (m_leaving) m_leaving->tellAll(NodeEvent::ExitStarted);
    if (m_scene) m_scene->tellAll(NodeEvent::Enter);
    if (fade <= 0 || !m_leaving) finishFade();
}

void Stage::finishFade() {
    if (Ref<Node> old = std::exchange(m_leaving, nullptr)) {
        old->tellAll(NodeEvent::Exit);
        old->cleanup();
    }
    // The extra reference keeps the scene if a handler replaces it.
    if (m_scene) Ref<Node>(m_scene)->tellAll(NodeEvent::EntranceFinished);
}

}  // namespace kx
