/*
 * Runs timed sequences on nodes, tied to the window that they belong to. `playScene` blocks input
 * while its steps run and decides at their end whether the caller may still be told. `reveal`
 * staggers the appearance of several nodes, and a `Celebration` ties an effect and a sound to the
 * showing and hiding of a window's content. Celebrations also enter themselves in a shared list,
 * from which `isShown` learns whether one is visible.
 */
#include "gamelogic/shared/staging.h"

#include "gamecore/constants.h"
#include "gamelogic/shared/input_block.h"
#include "platform/rig/skeletons.h"
#include "platform/stage.h"

namespace kx {

void playScene(Node& node, Steps sequence, std::function<void()> end) {
    kxBaseWnd* wnd = nullptr;
    // The search starts with the node itself, since it may be the window.
    for (Node* above = &node; above && !wnd; above = above->parent()) wnd = dynamic_cast<kxBaseWnd*>(above);
    // Stop an earlier sequence first: its end removes the input blocker and may hide the window.
    if (wnd && wnd->isShow()) stopSteps(node);
    // The window is checked again here, because the `end` of the stopped sequence may just have
    // hidden it.
    if (!wnd || !wnd->isShow()) return end();
    // The closing step shares ownership of the blocker, so it can lift it after this function has
    // returned.
    auto block = std::make_shared<std::optional<InputBlock>>(std::in_place, sequence.seconds());
    wnd->endWithWnd(node);
    play(node, sequence.atEnd([scene = Weak<kxWndScene>(&kxWndScene::current()), wnd = Weak<kxBaseWnd>(wnd), block,
                               end = std::move(end)] {
        // The blocker goes first, before the checks that may return early; otherwise touches could
        // stay blocked.
        block->reset();
        if (!scene || scene.get() != stage().scene()) return;  // the player has left the game
        if (wnd) end();
    }));
}

void reveal(std::span<Node* const> nodes, double first, double step, double last) {
    double delay = first;
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        if (!nodes[i]->visible()) continue;
        nodes[i]->setVisible(false);
        play(*nodes[i], steps().wait(delay).show());
        // With the default delays, three visible nodes appear after 0.4, 0.5 and 1.0 seconds. A
        // node that was already hidden stays so and adds no delay.
        delay += i + 2 == nodes.size() ? last : step;
    }
}

CelebrationSpec success(std::string_view kind) {
    return {.enter = str(kind, "_in"), .loop = str(kind, "_keep"), .exit = str(kind, "_out")};
}

// Holds plain pointers, which stay valid because the constructor adds each object, the destructor
// removes it and copying is disabled.
static std::vector<const Celebration*> g_celebrations;

bool Celebration::isShown() {
    return std::ranges::any_of(g_celebrations, [](const Celebration* celebration) {
        const Node& place = celebration->m_place;
        return place.onStage() && place.allVisible();
    });
}

Celebration::~Celebration() { std::erase(g_celebrations, this); }

// `m_effect` is declared before `m_spec`, so the skeleton's name is read before `spec` is moved
// from. Keep that order.
Celebration::Celebration(Node& place, Node& content, CelebrationSpec spec)
    : m_place(place), m_content(content), m_effect(createSkeleton(spec.skeleton)), m_spec(std::move(spec)) {
    g_celebrations.push_back(this);
    if (!m_effect) return;
    m_effect->setPosition({place.size().width / 2, place.size().height / 2});
    place.add(m_effect, ZORDER_BOTTOM);
}

void Celebration::enter(std::function<void()> there) {
    if (m_effect) m_effect->playThen(m_spec.enter, m_spec.loop);
    g_Audio.playSound(m_spec.sound);
    // Without a delay the content is visible at once and does not wait for the first step to run.
    m_content.setVisible(m_spec.contentAfter == 0);
    play(m_content, steps().wait(m_spec.contentAfter).show().call([there = std::move(there)] {
        if (there) there();
    }));
}

void Celebration::leave(std::function<void()> gone) {
    if (m_effect) m_effect->play(m_spec.exit);
    m_content.setVisible(false);
    // Off the stage the steps would not advance, so `gone` is called directly. It is not checked
    // for being empty, unlike `there`.
    if (m_content.onStage()) play(m_content, steps().wait(m_spec.leaveAfter).call(std::move(gone)));
    else gone();
}

}  // namespace kx
