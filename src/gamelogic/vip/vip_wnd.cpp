/*
 * Builds the tabbed VIP window, whose header shows the player's level and the way to the next one.
 * The openers end in refresh(), which picks the level for the pack page, selects the tab and draws
 * the header. Data events redraw the header and pass the news on through onData(), while the two
 * purchase events also play a switch effect. m_curLv is shared by reference with the level pack
 * page, so it has to be set before that page is told to redraw.
 */
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/vip.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/vip/openers.h"
#include "gamelogic/vip/pages.h"
#include "network/msg_vip.h"
#include "platform/draw/label.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr std::string_view kTabKeys[] = {"buy", "levelPack", "dailyAward", "freeVip"};
// The enum counts from one and the array from zero, so the keys must stand in the order of
// EVipTab. A new tab needs its key at the matching place.
std::string tabKey(EVipTab tab) { return std::string(kTabKeys[static_cast<int>(tab) - 1]); }

// Sells diamonds and month cards, and shows the privileges and awards of the VIP levels.
class kxVipWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/vip/vip", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndVip"};
    kxVipWnd();
    void refresh(EVipTab, int packLevel = 0 /* the first that can be bought */);

private:
    void fetch() override { send(GS_Vip_ActivityData_Req{}); }
    void showTitle();
    void refreshAll();
    void refreshHeader();
    void playSwitch();
    void onLevelPackBought(int level);

    kxUIAnimation& m_switch = get<kxUIAnimation>("switch");
    int m_curLv = 1;
};

kxVipWnd::kxVipWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    // Set before initTab(), so that a selection made from there on already updates the title.
    m_strip.onSelect = [this] { showTitle(); };
    initTab({{.key = tabKey(EVipTab::Buy), .page = createVipWnd_Buy},
             {.key = tabKey(EVipTab::LevelPack),
              .page = [this](Node& layer, Button&) { return createVipWnd_LevelPack(layer, m_curLv); },
              .dot = [] { return kVipHandler.hasLevelPackNotify(); }},
             {.key = tabKey(EVipTab::DailyAward),
              .page = createVipWnd_DailyAward,
              .dot = [] { return kVipHandler.hasDailyAwardNotify(); }},
             {.key = tabKey(EVipTab::FreeVip), .page = createVipWnd_FreeVip, .dot = [] {
                  return kVipHandler.hasFreeVipNotify();
              }}});

    for (GameEvent event : {Event_Update_BaseInfo, Event_Update_VipActivity, Event_Update_VipShopInfo, Event_TaskAck})
        registerEvent(*this, event, [this] {
            // A hidden window skips the update; opening it goes through refresh(), which draws the
            // header anew.
            if (isShow()) refreshAll();
        });
    registerEvent(*this, Event_Vip_LevelPack_Ack,
                  [this] { onLevelPackBought(static_cast<int>(g_LastEventParam1.value_or(1))); });
    registerEvent(*this, Event_Vip_DailyAward_Ack, [this] { playSwitch(); });
}

void kxVipWnd::refresh(EVipTab tab, int packLevel) {
    // Comes before selectTab(), because the level pack page reads m_curLv through its reference
    // when it draws. Zero, the default when showVipWnd() opens the window, asks the handler for a
    // level instead.
    m_curLv = packLevel ? packLevel : kVipHandler.getLevelPackFirstInVip();
    selectTab(tabKey(tab));
    refreshHeader();
}

void kxVipWnd::showTitle() {
    // The key of the current tab is also the name of its button in the layout, and the title
    // repeats that button's text.
    get<Label>("title").setText(spaced(get<Button>(m_strip.currTab()).title().text()));
    get("lights").setVisible(m_strip.currTab() != tabKey(EVipTab::LevelPack));
}

void kxVipWnd::refreshAll() {
    refreshHeader();
    onData();
}

void kxVipWnd::refreshHeader() {
    int level = g_Self.getVipLevel();
    bool top = level >= kxViptequandescTable.MaxVipLevel;
    get<Label>("level").setText(str("贵族", level));
    get("next").setVisible(!top);
    if (!top) get<Label>("nextLevel").setText(str("贵族", level + 1));
    auto exp = gameData<VipExpInfo>();
    // The level texts above need no experience data and are already drawn; the rest waits until
    // that data has arrived.
    if (!exp) return;
    // Rounded up, so that 12.3 is shown as 13 and the amount named is enough to reach the level.
    get<Label>("yuan").setText(str(std::ceil(kVipHandler.getYuanToNextLevel())));
    arrange(get("next"));
    get<Label>("progress").setText(top ? "已达最大等级" : str(exp->VipExp, '/', exp->NextExp));
    get<Bar>("bar").slideTo(percentOf(static_cast<double>(exp->VipExp), static_cast<double>(exp->NextExp)));
}

void kxVipWnd::playSwitch() {
    constexpr double kLength = 0.5;
    if (!isShow()) return;
    m_switch.setAnimation("animation", false);
    play(m_switch, steps().show().wait(kLength).hide());
}

void kxVipWnd::onLevelPackBought(int level) {
    constexpr double kCovered = 0.2;  // seconds until the switch effect covers the page
    if (!isShow()) return;
    playSwitch();
    // The page changes in the middle of the effect, which runs for 0.5 seconds in all, so the swap
    // happens behind it.
    play(m_switch, steps().wait(kCovered).call([this, level] {
        // Counts from the level that was bought, not from m_curLv, which the player may have
        // turned since. A purchase of level 3 leads to 4. The answer's handler sends no event for
        // the last level, so this does not wrap to 1.
        m_curLv = turnedVipLevel(level, 1);
        onData();
    }));
    endWithWnd(m_switch);
}

const Destination kVip({"vip"}, [] { showVipWnd(); });

}  // namespace

void showVipWnd(EVipTab tab) { open<kxVipWnd>(tab); }
void showVipLevelPack(int level) { open<kxVipWnd>(EVipTab::LevelPack, level); }

}  // namespace kx
