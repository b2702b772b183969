#pragma once
#include "gamecore/audio.h"
#include "platform/rig/skeleton.h"

#include <span>

namespace kx {

// Runs the steps with touches blocked, then calls `end` exactly once, also if the steps are stopped or the node's
// window hides. If that window is already hidden, `end` runs at once. It never runs after the window is destroyed or a
// logout.
void playScene(Node&, Steps, std::function<void()> end = [] {});

// Hides the visible nodes and shows them again one by one. The first and the last have their own delays.
void reveal(std::span<Node* const> nodes, double first = 0.4, double step = 0.1, double last = 0.5);

// The effect, timing and sound of a Celebration.
struct CelebrationSpec {
    std::string skeleton = "effect/rig/ui_shengji1/ui_shengji1";
    std::string enter, loop, exit;  // its clips
    double contentAfter = 0, leaveAfter = 17 / 30.;
    std::string_view sound = AudioDefine::UI_NEWHERO;
};
CelebrationSpec success(std::string_view kind);  // of EChenggongType

// Plays an effect that enters, loops and exits behind a window's content, and shows and hides that content with it.
class Celebration {
public:
    static bool isShown();  // one of them is on the screen

    // The effect plays in `place`, behind the content.
    Celebration(Node& place, Node& content, CelebrationSpec spec);
    Celebration(const Celebration&) = delete;
    ~Celebration();
    void enter(std::function<void()> there = {});
    void leave(std::function<void()> gone);

private:
    Node &m_place, &m_content;
    Ref<Skeleton> m_effect;
    CelebrationSpec m_spec;
};

}  // namespace kx
