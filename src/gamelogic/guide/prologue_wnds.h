#pragma once
#include "gamelogic/shared/time_label.h"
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

// The prologue after the first battle: a line is typed in the dark, the player opens his eyes, and the mentor asks for
// his name.
class kxGuideLabelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/guide/guide_label",
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndGuideLabel"};
    kxGuideLabelWnd();
    void refresh();
    void guideLevel();  // Continues after the role is created.
    void onFrameUpdate(double frameTime) override { m_printer.update(frameTime); }

private:
    kxPrinterLabel m_printer;
};

}  // namespace kx
