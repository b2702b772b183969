#pragma once
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/wnd_scene.h"

#include <optional>

namespace kx {

struct FunctionUnlock;

// The base of the celebration pop-ups: an effect enters, the content follows, and a tap closes both.
class CelebrationWnd : public kxBaseWnd {
protected:
    CelebrationWnd();
    void celebrate(CelebrationSpec spec, std::function<void()> there = {});
    virtual void onLeft() {}  // Called after a tap has closed the window.

private:
    void onHide() override;

    std::optional<Celebration> m_celebration;
    bool m_leaving = false;
};

// Celebrates a hero's new star, quality step or awakening.
class kxShowHeroStarUpWnd : public CelebrationWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/show_starup", .kind = EWinType::Pop_HideAll, .onNewData = OnNewData::Keep};
    void refresh(std::string_view kind, int heroId);
};

// Celebrates the player's new level.
class kxShowLevelUpWnd : public CelebrationWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/show_celebrate", .kind = EWinType::Pop_OnlyDark_NoHide, .onNewData = OnNewData::Keep};
    void refresh();

private:
    void onLeft() override;
};

// Announces a newly unlocked function, and leads to it or to its tutorial.
class kxShowNewFuncwnd : public CelebrationWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/show_newfunc", .kind = EWinType::Pop_HideAll, .onNewData = OnNewData::Keep};
    kxShowNewFuncwnd();
    void refresh(const FunctionUnlock* function);

private:
    void onLeft() override;

    const FunctionUnlock* m_function = nullptr;
};

// Celebrates a newly activated formation.
class kxShowNewTechWnd : public CelebrationWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/show_newtech", .kind = EWinType::Pop_HideAll, .onNewData = OnNewData::Keep};
    void refresh(int formationId);
};

// The base of the pop-ups that show a new chapter's name and then close by themselves.
class NewChapterWnd : public kxBaseWnd {
protected:
    void announce(const std::string& name, std::function<void()> done);

private:
    void onHide() override;
    std::function<void()> m_done;
};

// Announces a new chapter of the story.
class kxShowNewForceChapterWnd : public NewChapterWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/show_newchapter", .kind = EWinType::Pop_HideAll, .onNewData = OnNewData::Keep};
    void refresh(int chapter, const std::function<void()>& done);
};

// Introduces a boss before the first battle against him, at the usual speed however fast battles run.
class kxShowNewBossWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/show_newboss", .onNewData = OnNewData::Keep, .name = "wndNewBoss"};
    kxShowNewBossWnd();
    void refresh(int heroId, const std::function<void()>& done);

private:
    void onShow() override;
    void onHide() override;
    void leave();
    std::function<void()> m_done;
    double m_timeScale = 1;
};

}  // namespace kx
