#pragma once
#include "gamecore/audio.h"
#include "platform/rig/skeleton.h"

#include <span>

namespace kx {

// Runs steps during which nobody can touch anything, then calls `end`: once, however the steps stop, also with the
// window that the node belongs to. In a hidden window `end` is called at once; after the window or the login has ended,
// never.
void playScene(
    Node&, Steps, std::function<void()> end = [] {});

// Shows the visible ones of these nodes one after the other: the first and the last take longer.
void reveal(std::span<Node* const> nodes, double first = 0.4, double step = 0.1, double last = 0.5);

// What frames a success: an effect comes, stays and goes around a content that the window fills.
struct CelebrationSpec {
    std::string skeleton = "effect/rig/ui_shengji1/ui_shengji1";
    std::string enter, loop, exit;  // its clips
    double contentAfter = 0, leaveAfter = 17 / 30.;
    std::string_view sound = AudioDefine::UI_NEWHERO;
};
CelebrationSpec success(std::string_view kind);  // of EChenggongType

class Celebration {
public:
    // The effect plays in `place`, behind the content.
    Celebration(Node& place, Node& content, CelebrationSpec spec);
    Celebration(const Celebration&) = delete;
    void enter(std::function<void()> there = {});
    void leave(std::function<void()> gone);

private:
    Node& m_content;
    Ref<Skeleton> m_effect;
    CelebrationSpec m_spec;
};

}  // namespace kx
