#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

class kxForceMap;
class kxForceStoryWnd_Main;
class kxForceStoryWnd_Story;

// The world map with one of two tabs over it: the chapter that the player is in, or the list of all of them. It also
// presents each new chapter, and what the one before has opened.
class kxForceWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/story/force", .modal = false, .fullScreen = true, .name = "wndForce"};
    kxForceWnd();
    void refresh();
    void onClose() override;  // from the list to the chapter, from there to the city
    void onFrameUpdate(double) override;

    void doSelectTab(EForceTab, bool animate = true);
    void setUIVisible(bool);                    // the tabs; not the map and the currencies
    bool showEnd() const { return m_showEnd; }  // the camera has come to rest, and the tutorial may point
    void setShowEnd(bool end) { m_showEnd = end; }

    kxForceMap& forceMap;

private:
    void onShow() override;
    void onHide() override;
    void setFadeInOutEffect(bool animate);
    void onBalanceOverWin();
    void checkNewChapterShow();
    void onNewChapterShowCallback(int chapter);

    Node& m_layer = get("layer");
    kxForceStoryWnd_Main& m_main;
    kxForceStoryWnd_Story& m_story;
    EForceTab m_currTab = EForceTab::Main;
    bool m_showEnd = false;
};

}  // namespace kx
