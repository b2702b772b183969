/*
 * Drives the tab of the current chapter: its name, stars and lock, the next function to unlock,
 * the target tip and the hint finger. refresh() fills everything, events renew the parts they
 * touch, and onFrame() keeps the dots, the menu and the finger up to date. refreshMain() sets
 * m_mainId, on which the finger and the dot for other chapters depend, so it has to run before
 * them. The buttons act through the owning window, by moving its map or changing its tab.
 */
#include "gamelogic/story/main_tab.h"

#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/game_state.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/function_unlock.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/map/force_map.h"
#include "gamelogic/story/openers.h"

namespace kx {
namespace {

// Starting from -1, the first call that shows the finger makes the counter 0 and each later one
// adds 1; at 8 the finger goes.
constexpr int kFingerSeconds = 8;
constexpr int kFingerChapters = 8;  // in later chapters the finger shows once a day

}  // namespace

kxForceStoryWnd_Main::kxForceStoryWnd_Main(kxForceWnd& wnd)
    : ForceTab("layout/story/force_main", wnd), m_menu(get("layerMenu"), wnd) {
    get<Button>("btnMainTouch").onTap([this] { onMainTouch(); });
    get<Button>("btnPoint").onTap([this] { onPoint(); });
    for (const char* entry : {"btnFirstPass", "firstPassTip"}) get<Button>(entry).onTap(showForceTargetWnd);
    registerEvent(*this, Event_Update_BaseInfo, [this] { refreshMain(); });
    registerEvent(*this, Event_Update_Force, [this] {
        refreshMain();
        refreshFirstPass();
    });
}

void kxForceStoryWnd_Main::refresh() {
    m_menu.refresh();
    refreshMain();
    // Comes after refreshMain(), which sets the chapter that the finger's conditions use.
    updateFingerEffect();
    refreshFirstPass();
}

void kxForceStoryWnd_Main::refreshMain() {
    for (auto* part : {"btnPoint", "layerFirstPass", "layerMenu"}) get(part).setVisible(kxForceWnd::seesAll());

    // Null when no function is left to unlock, and then the line is hidden.
    const FunctionUnlock* next = kxFunctionUnlockTable.getNextMainFunction();
    get("nextFunction").setVisible(next);
    if (next)
        m_nextFunction.refresh(
            fillText("[color=0xFF9024]%s[/color][color=0xFFFFFF]完成第%d章解锁[/color]", next->name, next->unlockVal));

    m_mainId = kForceHandler.getCurForceId();
    const Force* chapter = kxForceTable.getRecord(m_mainId);
    // m_mainId has changed by now even if the chapter has no record; the labels then keep their
    // former text.
    if (!chapter) return;
    get<Label>("lbChapter").setText(fillText("第%d章 %s", m_mainId, chapter->name));
    setPicture(get<Sprite>("spriteChapter"), chapter->head());
    get("unlock").setVisible(!kForceHandler.isForceUnLock(m_mainId));
    get<Label>("lbUnlock").setText(fillText("玩家%d级解锁", chapter->roleLvl));
    m_stars.refresh(m_mainId);
}

void kxForceStoryWnd_Main::refreshFirstPass() {
    auto [caption, award] = kForceHandler.getForceTargetTip();
    get("firstPassTip").setVisible(!award.empty());
    get<Label>("lbFirstPassTip").setText(caption);
    get<Label>("lbFirstPassAward").setText(award);
}

void kxForceStoryWnd_Main::onFrame() {
    m_menu.onFrame();
    m_doubleDrop.setVisible(kOperateHandler.isOperateDoubleDrop(EFuncType::Force));
    setDot(m_firstPass, kForceHandler.hasForceTargetNotify());
    // The lines above run in every frame. Those below, with a search through all chapters, run
    // once a second, which is also what makes m_lastTime count seconds.
    if (!g_GameStateMachine.isOneSecondPassed()) return;
    // The current chapter's own boxes are on this page; those of the others are in the list behind the button.
    setDot(get("btnMainTouch"), std::ranges::any_of(kxForceTable, [this](const Force& chapter) {
               return chapter.id != m_mainId && kForceHandler.hasForceAwardNotify(chapter.id);
           }));
    m_menu.onSecond();
    updateFingerEffect();
}

void kxForceStoryWnd_Main::updateFingerEffect() {
    // Up to chapter 8 the finger is due each time the window is shown. From chapter 9 on it
    // depends on the stored setting, which kxForceWnd::onHide marks as seen.
    bool due = m_mainId <= kFingerChapters || kSetHandler.forceMainFinger().due();
    bool shows =
        due && m_lastTime < kFingerSeconds && !g_GuideWatch.isGuiding() && kForceHandler.isForceUnLock(m_mainId);
    get("finger").setVisible(shows);
    // Time in which a tutorial or a locked chapter suppresses the finger does not count.
    if (shows) ++m_lastTime;
}

void kxForceStoryWnd_Main::onPoint() {
    kxForceMap& map = m_wnd.forceMap;
    map.gotoFigure();
    map.playEffectFoucs(map.heroAvatar.position());
}

void kxForceStoryWnd_Main::onMainTouch() {
    // Uses up the finger's time, so that it disappears now and stays away until restartFinger()
    // when the window is next shown.
    m_lastTime = kFingerSeconds;
    updateFingerEffect();
    m_wnd.doSelectTab(EForceTab::Story);
}

}  // namespace kx
