#pragma once
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/story/chapter_stars.h"
#include "gamelogic/story/force_tab.h"
#include "gamelogic/story/map_menu.h"

namespace kx {

// The main tab: the current chapter with its stars, the next function to unlock, and the map's menu.
class kxForceStoryWnd_Main : public ForceTab {
public:
    explicit kxForceStoryWnd_Main(kxForceWnd&);
    void refresh();
    void onFrame();
    void onPoint();      // moves the camera to the figure
    void onMainTouch();  // to the list of chapters
    void restartFinger() { m_lastTime = -1; }

private:
    void refreshMain();
    void refreshFirstPass();
    void updateFingerEffect();

    MapMenu m_menu;
    ChapterStars m_stars{get("chapterStars")};
    kxAttributeLine& m_nextFunction = get("lbNextFunction").emplace<kxAttributeLine>(20);
    Node &m_doubleDrop = get("doubleDrop"), &m_firstPass = get("btnFirstPass");
    int m_mainId = -1;
    int m_lastTime = -1;  // seconds for which the hint finger has been shown
};

}  // namespace kx
