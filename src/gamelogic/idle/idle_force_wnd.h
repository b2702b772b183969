#pragma once
#include "gamelogic/idle/display/idle_system.h"
#include "gamelogic/idle/stage_map.h"
#include "gamelogic/shared/wnd_scene.h"

#include <optional>

namespace kx {

// The idle expedition's own screen: the levels of the current chapter, and in front of them the display battle.
class kxIdleForceWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/idle/idleforce", .fullScreen = true, .name = "wndIdleForce"};
    kxIdleForceWnd();
    void refresh();
    void onFrameUpdate(double dt) override;

    void onAward();
    void onBoss();
    // Plays the charge of a fast gain, during which nothing can be touched. `over` runs once, also if the window is
    // hidden meanwhile; a second call during the charge only replaces `over`.
    void sweep(std::function<void()> over);

    kxIdleSystem& display() { return m_display; }

private:
    void onHide() override { m_display.endSweep(); }
    void fetch() override;
    bool isCovered() const;
    void onGoto();
    void refreshAwardIcon();
    void scrollGround(double distance);
    CoinTargets coinTargets();

    kxMoneyPanel& m_money = createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::HeroExp});
    IdleStageMap m_map{get("stages")};
    kxIdleSystem m_display{get("nodeHero"), get("nodeGold"), coinTargets()};
    Sprite &m_ground1 = get<Sprite>("bg1"), &m_ground2 = get<Sprite>("bg2");
    Node& m_dark = get("layerDark");
    std::optional<std::vector<int>> m_displayedHeroes;  // those that the display was started with, sorted
    int m_showFrame = 0;
};

}  // namespace kx
