#pragma once
#include "gamecore/award.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/chapter_stars.h"
#include "platform/ui/table_view.h"

namespace kx {

struct ForceLevel;

// The levels of one chapter: those to fight and the great ones in full, the others in a line each.
class kxForceLevelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/force_level", .fullScreen = true, .name = "wndForceLevel"};
    kxForceLevelWnd();
    void refresh(int chapter);

private:
    void refreshLevels();
    Ref<Panel> openRow(const ForceLevel&);
    Ref<Panel> closedRow(const ForceLevel&, bool passed);

    int m_chapter = 1, m_scene = 0;
    kxUIAnimation& m_figure = get<kxUIAnimation>("figure");
    Point m_figurePlace = m_figure.position();
    kxTableViewHelper& m_levels = get<kxTableViewHelper>("levels");
    ChapterStars m_stars{get("chapterStars")};
};

// A great level: what it gives, to be fought or swept.
class kxLevelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/level", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxLevelWnd();
    void refresh(int level);

private:
    int m_level = 0;
};

// What each of up to ten sweeps gave, shown one after the other.
class kxLevelSweepWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/level_sweep", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxLevelSweepWnd();
    void refresh(const std::vector<std::vector<Award>>& sweeps);

private:
    kxTableViewHelper& m_list = get<kxTableViewHelper>("list");
    Node& m_buttons = get("buttons");
};

}  // namespace kx
