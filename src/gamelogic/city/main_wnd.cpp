/*
 * Fills the city screen and keeps it current. Player data, the next function and the story
 * progress are redrawn on events, while the button bars are also refreshed once a second as long
 * as the window is visible. The scene drives the rest from outside: setCovered hides the window
 * and brings it back, and foldBars hides layers to suit the open pop-ups.
 */
#include "gamelogic/city/main_wnd.h"

#include "gamebase/text_util.h"
#include "gamecore/constants.h"
#include "gamecore/event.h"
#include "gamecore/memory.h"
#include "gamecore/player/cell_view.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/peerage.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/player.h"
#include "gamelogic/city/main_scene.h"
#include "gamelogic/city/new_functions.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/vip/openers.h"
#include "platform/sprite.h"

namespace kx {

void showMain() { open<kxMainWnd>(); }

kxMainWnd::kxMainWnd() : m_city(make<kxMainWnd_Scene>()) {
    get("map").add(m_city);
    for (const char* bar : {"gifts", "events", "timed", "growth", "fights", "chatBar", "war"})
        m_bars.emplace_back(get(bar));
    constexpr int kMostReminders = 4;
    m_bars.emplace_back(get("middle"), kMostReminders);
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});

    auto& setting = get<Button>("setting");
    setting.onTap(showSettingWnd);
    dot(setting, [] { return kItemHandler.hasHeadFrameFirstNotify(); });
    m_peerage.onTap([] { kxLinkHelper::execLink("peerage"); });
    dot(m_peerage, [] { return kRedPointHandler.hasRedPoint(ERedPointType::CityLord); });
    auto& toVip = get<Button>("toVip");
    toVip.onTap([] { showVipWnd(EVipTab::FreeVip); });
    dot(toVip, [] { return kVipHandler.hasVipNotify(); });
    // Reads m_next at the time of the tap, so the preview matches the latest refreshNextFunction.
    get<Button>("nextFunction").onTap([this] { showNewFuncWnd(m_next); });

    for (GameEvent event : {Event_Update_BaseInfo, Event_Peerage_Data_Ack})
        registerEvent(*this, event, [this] { refreshPlayer(); });
    registerEvent(*this, Event_GS_Func_UnlockAward_Ack, [this] { refreshNextFunction(); });
    registerEvent(*this, Event_Update_Force, [this] { refreshStory(); });
    registerEvent(*this, Event_Activity_Ack, [this] { refreshEntries(); });
    // The events report only later changes, so the first fill is done by hand.
    refreshPlayer();
    kx::eachSecond(*this, [this] { eachSecond(); });
}

void kxMainWnd::onShow() {
    m_city->showTip();
    // May run on every show, because functions that are already queued or no longer due are not
    // queued again.
    g_NewFunctions.chapterPassed();
}

void kxMainWnd::setCovered(bool covered) {
    // Visible and covered are opposites once settled, so equal values mean that something has to
    // change. The scene calls this on each update, and this line keeps the refresh below to the
    // moment of return.
    if (visible() != covered) return;
    setVisible(!covered);
    if (covered || !isShow()) return;
    refreshEntries();
    m_city->showTip();
}

void kxMainWnd::foldBars(EWinType strongest) {
    if (std::exchange(m_strongest, strongest) == strongest) return;
    // There are three steps: with no pop-up all layers show, Pop_HideAll hides them all, and any
    // other kind leaves only the head and money layers.
    bool all = strongest == EWinType::None, hidden = strongest == EWinType::Pop_HideAll;
    for (const char* layer : {"headLayer", "layerMoney"}) get(layer).setVisible(!hidden);
    for (const char* layer : {"shortcutLayer", "middle", "menuLayer"}) get(layer).setVisible(all);
    if (all) m_city->showTip();
}

void kxMainWnd::eachSecond() {
    if (!visible()) return;
    refreshEntries();
    constexpr int kPurgeSeconds = 900;
    // Only seconds in which the window is visible count, so the first purge comes after 900 of
    // them, or 15 minutes. Counting up before the test avoids a purge at 0.
    if (++m_seconds % kPurgeSeconds == 0) g_MemMgr.freeUnusedMem();
}

void kxMainWnd::refreshEntries() {
    for (EntryBar& bar : m_bars) bar.refresh();
    get("trialDouble").setVisible(kOperateHandler.isOperateDoubleDrop(EFuncType::TrialRoundKill));
    get("forceDouble")
        .setVisible(kOperateHandler.isOperateDoubleDrop(EFuncType::Force) ||
                    kOperateHandler.isOperateDoubleDrop(EFuncType::ForceElite));
    m_peerage.setVisible(!kxFunHelper::isLockNoTip(EFuncType::Peerage));
}

void kxMainWnd::refreshPlayer() {
    auto player = gameData<RoleBaseInfo>();
    if (!player) return;
    bindPlayer(get("headLayer"), *player);
    auto common = gameData<RoleCommonInfo>();
    // At the top level the experience no longer matters: the label is fixed at 100% and the bar at
    // 99.
    bool last = player->Level >= MAX_ROLE_LEVEL;
    double percent = percentOf(common ? static_cast<double>(common->RoleExp) : 0,
                               static_cast<double>(kxPlayerUpgradeTable.getExpNeed(player->Level)));
    get<Bar>("exp").setPercent(last ? 99 : percent);
    // Holds values such as "100.00%", which takes 8 characters with the terminator; snprintf would
    // cut a longer text to fit.
    char text[16];
    std::snprintf(text, sizeof text, "%.2f%%", percent);
    get<Label>("expPercent").setText(last ? "100%" : text);
    if (const Peerage* rank = kxPeerageTable.getRecord(kPeerageHandler.getPeerageId()))
        setPicture(get<Sprite>("peerageIcon"), rank->mainIcon);
    // The dot on the next function depends on the player's level, so it must be redrawn with the
    // player.
    refreshNextFunction();
    refreshStory();
}

// Shows the next function that unlocks by player level, with its award.
void kxMainWnd::refreshNextFunction() {
    // Null when no function is left to show; the button is then hidden and the old texts stay
    // unseen.
    m_next = kxFunctionUnlockTable.getNextFunction();
    auto& tip = get<Button>("nextFunction");
    tip.setVisible(m_next);
    if (!m_next) return;
    setPicture(get<Sprite>("functionIcon"), m_next->linkIcon);
    get<Label>("functionName").setText(m_next->name);
    get<Label>("functionLevel").setText(str(m_next->unlockVal, "级开启"));
    // The dot appears once the level is reached: for an unlock at level 20 it is off at 19 and on
    // at 20.
    setDot(tip, g_Self.getLevel() >= m_next->unlockVal);
    auto cells = getAll("functionAward");
    // The layout fixes the number of cells. With 3 cells and 2 awards the third cell is hidden and
    // skipped, which also keeps the index within awardList; awards beyond the last cell are not
    // shown.
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->setVisible(i < m_next->awardList.size());
        if (!cells[i]->visible()) continue;
        const Award& award = m_next->awardList[i];
        setPicture(kx::get<Sprite>(*cells[i], "icon"), view(award).icon);
        kx::get<Label>(*cells[i], "count").setText(str(award.Count));
    }
    arrange(get("functionAwards"));
}

void kxMainWnd::refreshStory() {
    // Adds up the stars of the current chapter only: levels with 3, 2 and 1 stars give 6. Without
    // data, or without an entry for the chapter, the sum stays 0. Chapter 0 is not looked up and
    // shows a total of 0.
    int chapter = kForceHandler.getCurForceId(), stars = 0;
    auto info = gameData<ForceInfo>();
    if (info)
        for (const ForceChapter& passed : info->ForceList)
            if (passed.ForceId == chapter)
                for (const ForceLevelStars& level : passed.LevelList) stars += level.Star;
    const Force* row = chapter ? kxForceTable.getRecord(chapter) : nullptr;
    get<Label>("chapter").setText(str("第", kxUtil::getNumberBig(chapter), "章"));
    get<Label>("stars").setText(str(stars, "/", row ? row->levelNum.back() : 0));
    arrange(get("progress"));
}

}  // namespace kx
