#pragma once
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/broadcast.h"
#include "gamelogic/shared/tabs.h"

namespace kx {

// The recruitment window (the tavern), with a tab for each pool. It checks a draw before it is sent, and animates the
// answer.
class kxBarWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/bar/bar", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndBar"};
    kxBarWnd();

    void refresh(EBarTab = EBarTab::Normal);
    void onBar(EBarType, int count);  // a press of a draw button, here or on a result
    // The selected page sets its background and its currency with these.
    void setScene(int sceneId);
    void setBarTabMoney(EMoneyType token);
    // Greys this button while a press of it would not count.
    void addDrawButton(Button&);

private:
    void onShow() override;
    void onHide() override;
    void fetch() override;
    void pauseDraws(int seconds);
    void onUpdateAck();
    void onBarDrawAck();
    void refreshTabVisible();

    kxMoneyPanel& moneyPanel = createMoneyPanel({EMoneyType::Diamond});
    Node& m_drawStage = get("nodeEffect");
    kxUIAnimation& m_drawEffect = get<kxUIAnimation>("drawEffect");
    int m_scene = 0;
    int barTmCool = 0;  // seconds until the next draw press counts
    std::vector<Weak<Button>> m_drawButtons;
    std::optional<MarqueePause> m_marqueePause;  // from the opening until a result shows
    std::optional<DrawSecret> m_drawSecret;      // from each draw until its result shows, which keeps it from then on
    bool needReq = true;  // the limited-time plans have not been asked for since the window opened
};

std::unique_ptr<TabPage> createBarPoolPage(Node& layer, kxBarWnd&, EBarType);
std::unique_ptr<TabPage> createBarTime(Node& layer, kxBarWnd&);

}  // namespace kx
