#pragma once
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/chapter_stars.h"
#include "gamelogic/story/force_map.h"

namespace kx {

struct SeenMark;

// The map of the story. Over it lies either the chapter that the player is in, or the list of all of them; in the cities
// he finds their chapters again.
class kxForceWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/force", .modal = false, .fullScreen = true, .name = "wndForce"};
    kxForceWnd();
    void refresh();
    void onClose() override;  // from the list to the chapter, from there to the city

private:
    enum Tab { Main, Story };
    struct ChapterRow;
    struct CityTip;

    void onShow() override;
    void onHide() override;
    void select(Tab tab, bool animate = true);
    void refreshTabs();
    void refreshMain();
    void refreshStory();
    void choose(int chapter);
    void marchOut();                          // to the city where the story goes on
    void arrive(const WorldMapPoint&);
    void showTip(const WorldMapPoint*);       // none: closes it
    void checkNewChapter();
    SeenMark presented(int chapter) const;

    kxForceMap& m_map;
    Ref<CityTip> m_tip;
    struct Side {
        Node &whole, &left, &right;
        Point leftPlace = left.position(), rightPlace = right.position();
        void rest();
    };
    std::array<Side, 2> m_sides;
    Tab m_tab = Main;
    ChapterStars m_stars{get("chapterStars")}, m_chosenStars{get("chosenStars")};
    kxAttributeLine& m_next = get("nextText").emplace<kxAttributeLine>(20);
    Grid<ChapterRow> m_chapters;
    int m_chapter = 0, m_chosen = 0;          // where the story goes on; shown beside the list
};

}  // namespace kx
