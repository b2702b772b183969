#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

class kxForceMap;
class kxForceStoryWnd_Main;
class kxForceStoryWnd_Story;

// The story window: the world map with one of two tabs over it, the current chapter or the list of chapters. It also
// presents each new chapter and the function that the last one has unlocked.
class kxForceWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/force",
                                  .modal = false,
                                  .fullScreen = true,
                                  .tall = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndForce"};
    kxForceWnd();
    void refresh();
    void onClose() override;  // from the list back to the main tab, from there to the city
    void onFrameUpdate(double) override;
    static int newChapter();
    static bool seesAll();  // A beginner sees only the chapter panel.

    void doSelectTab(EForceTab, bool animate = true);
    void setUIVisible(bool);                    // only the tabs; the map and the currencies stay
    bool showEnd() const { return m_showEnd; }  // the camera has stopped, so the tutorial may point
    void setShowEnd(bool end) { m_showEnd = end; }

    kxForceMap& forceMap;

private:
    void onShow() override;
    void onHide() override;
    void fetch() override;
    void setFadeInOutEffect(bool animate);
    void onBalanceOverWin();
    void checkNewChapterShow();
    void onNewChapterShowCallback(int chapter);
    bool getFuncGuide();  // Announces what the last chapter has unlocked on the map. False if that is nothing.

    Node& m_layer = get("layer");
    kxForceStoryWnd_Main& m_main;
    kxForceStoryWnd_Story& m_story;
    EForceTab m_currTab = EForceTab::Main;
    int m_chapter = 0;  // the current one, when the window last showed or presented it
    bool m_showEnd = false;
};

}  // namespace kx
