#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/chapter_stars.h"
#include "gamelogic/story/elite/elite_panel.h"

namespace kx {

// Shows one elite chapter at a time: its levels, and the chests for levels passed.
class kxForceEliteWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/forceelite",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndForceElite"};
    kxForceEliteWnd();
    void refresh();  // shows the latest open chapter
    void onRight();  // turns to the next chapter, or says why it is locked

private:
    void startAnew() override { gotoForceElite(m_forceId); }
    void gotoForceElite(int chapter);
    void onBox(int index);

    int m_forceId = -1;
    int m_claimed = 0;  // the chest last claimed
    double m_claimedAt = 0;
    kxForceElitePanel& m_panel = get("road").emplace<kxForceElitePanel>();
    ChapterChests m_chests{get("layerDown"), [this](int index) { onBox(index); }};
};

}  // namespace kx
