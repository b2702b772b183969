#pragma once
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/wnd_scene.h"

#include <optional>

namespace kx {

struct ForceEliteLevel;

// An elite chapter: its levels along a road, and chests for those passed.
class kxForceEliteWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/forceelite", .fullScreen = true, .name = "wndForceElite"};
    kxForceEliteWnd();
    void refresh();                // where the player fights next

private:
    void gotoForceElite(int chapter);
    void refreshRoad();
    void turn(int by);

    int m_chapter = 1;
    Node& m_road = get("road");
    std::optional<ChestBar> m_chests;
};

// An elite level, to be fought or, once passed, swept: so many times a day.
class kxForceEliteDetailWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/forceelite_detail", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxForceEliteDetailWnd();
    void refresh(const ForceEliteLevel* level);

private:
    void redraw();
    void onFight();
    const ForceEliteLevel* m_level = nullptr;
};

}  // namespace kx
