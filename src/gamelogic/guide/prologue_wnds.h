#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// Opens the story with one sentence of narration over the first battle's backdrop.
class kxGuideFirstWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/guide/guide_first",
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndGuideFirst"};
    kxGuideFirstWnd();
    void refresh();
};

// The prologue after the first battle: the player opens his eyes, and the mentor asks for his name.
class kxGuideLabelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/guide/guide_label",
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndGuideLabel"};
    void refresh();
    void guideLevel();  // Continues after the role is created.
};

}  // namespace kx
