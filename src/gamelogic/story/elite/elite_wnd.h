#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/chapter_stars.h"
#include "gamelogic/story/elite/elite_panel.h"

namespace kx {

// One elite chapter at a time: its levels, and chests for those passed.
class kxForceEliteWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/forceelite",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndForceElite"};
    kxForceEliteWnd();
    void refresh();  // the latest chapter that is open
    void onRight();  // turns to the next one, or tells why not

private:
    void gotoForceElite(int chapter);
    void onBox(int index);

    int m_forceId = -1;
    kxForceElitePanel& m_panel = get("road").emplace<kxForceElitePanel>();
    ChapterChests m_chests{get("layerDown"), [this](int index) { onBox(index); }};
};

}  // namespace kx
