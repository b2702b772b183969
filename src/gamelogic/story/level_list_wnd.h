#pragma once
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/list_frame.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/chapter_stars.h"
#include "platform/ui/table_view.h"

namespace kx {

struct Force;
struct ForceLevel;

// A level in the list. The next level and the passed big levels show in full, all others as one line.
class kxForceLevelItem : public Panel {
public:
    kxForceLevelItem();
    void refresh(const ForceLevel&);

private:
    void onFight();

    const ForceLevel* m_record = nullptr;
    Node &m_open = get("open"), &m_closed = get("closed");
    Button& m_fight = get<Button>("btnFight");
};

// The levels of one chapter, beside the chapter's hero on the backdrop of the hero's kingdom.
class kxForceLevelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/force_level", .fullScreen = true, .name = "wndForceLevel"};
    kxForceLevelWnd();
    void refresh(int chapter);

private:
    void refreshHero(const Force&);
    void refreshLevels();
    void showNext();
    void onHero();

    int m_forceId = 1, m_scene = 0;
    int m_next = 0;  // the story's next level, when the list was last scrolled to it
    kxUIAnimation& m_hero = get<kxUIAnimation>("heroAvatar");
    Point m_heroPlace = m_hero.position();
    kxTableViewHelper& m_list = get<kxTableViewHelper>("layerContent");
    ListFrame m_frame{get("listFrame"), m_list, &get("chapterStars")};
    ChapterStars m_stars{get("chapterStars")};
};

}  // namespace kx
