#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The first thing that a newcomer sees of the story: one sentence before the field of the first battle.
class kxGuideFirstWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/guide/guide_first", .fullScreen = true, .name = "wndGuideFirst"};
    kxGuideFirstWnd();
    void refresh();
};

// After the first battle the player opens his eyes, and the mentor asks for his name.
class kxGuideLabelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/guide/guide_label", .fullScreen = true, .name = "wndGuideLabel"};
    void refresh();
    void guideLevel();  // the role has its name
};

}  // namespace kx
