#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/list_frame.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/digits.h"

namespace kx {

// The award toast: up to five awards that rise and fade. Touches pass through it.
class kxAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/awardshow",
                                  .modal = false,
                                  .onTop = true,
                                  .reopen = true,
                                  .onNewData = OnNewData::Keep};
    void refresh(const std::vector<Award>& awards, double delay);

private:
    Node &m_bar = get("layerBg"), &m_row = get("awards");
    Point m_place = m_bar.position();
};

// Lists more than five awards, and stays until the player closes it.
class kxAwardMuchWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/awardmuchshow",
                                  .kind = EWinType::Pop_OnlyDark_NoHide,
                                  .entrance = Entrance::PopIn,
                                  .onTop = true,
                                  .onNewData = OnNewData::Keep};
    kxAwardMuchWnd() { closeOutside(); }
    void refresh(const std::vector<Award>& awards);

private:
    static constexpr int kPerLine = 5;
    static constexpr Size kStep{140, 116};
    ListFrame m_frame{get("frame"), get("layerContent")};
    Grid<kxItem> m_grid{get("layerContent"), {.perLine = kPerLine, .step = kStep, .scale = 0.9}};
};

// Counts up to the player's new fight value after it has risen.
class kxFightPowerUpWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/shared/fightpower_up", .modal = false, .onTop = true, .onNewData = OnNewData::Keep};
    kxFightPowerUpWnd();
    void refresh();
    void onFrameUpdate(double) override;

private:
    void showPower();

    Node& m_panel = get("layerPower");
    Point m_place = m_panel.position();
    Ref<Digits> m_number;
    std::int64_t m_shown, m_goal = 0, m_step = 0;  // m_step is 0 while no count runs.
};

}  // namespace kx
