/*
 * Runs the window that holds the world map and lays one of two tabs over it. doSelectTab sets the
 * map's scale, refreshes the chosen tab and hands the exchange of the panels to
 * setFadeInOutEffect, which does it at once or as a slide. A refresh of the window and a battle
 * won both end in checkNewChapterShow, which presents a chapter just reached or else announces an
 * unlocked function. m_chapter remembers the chapter of the last refresh or win, so that the next
 * win can tell whether the story has moved on.
 */
#include "gamelogic/story/force_wnd.h"

#include "gamebase/layout.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/story.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/function_unlock.h"
#include "gamelogic/city/new_functions.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/shared/input_block.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/story/level_list_wnd.h"
#include "gamelogic/story/main_tab.h"
#include "gamelogic/story/map/force_map.h"
#include "gamelogic/story/openers.h"
#include "gamelogic/story/story_tab.h"
#include "network/msg_world_boss.h"

namespace kx {

void showForceWnd() { open<kxForceWnd>(); }
static const Destination kForce({"force"}, showForceWnd);

// The chapter that the player has just reached, if it has not been presented yet; otherwise 0.
int kxForceWnd::newChapter() {
    // A chapter is new while the story's next level is its first one and its presentation is still
    // due. With the first level of chapter 5 next the result is 5; once that level is passed, the
    // number is 2 and the result is 0.
    int level = kForceHandler.getCurForceLevelId(), chapter = chapterOfLevel(level);
    return numberOfLevel(level) == 1 && kSetHandler.chapterShow(chapter).due() ? chapter : 0;
}

bool kxForceWnd::seesAll() {
    constexpr int kFromLevel = 3;
    return g_Self.getLevel() >= kFromLevel;
}

kxForceWnd::kxForceWnd()
    : forceMap(get("layerMap").emplace<kxForceMap>(*this)), m_main(m_layer.emplace<kxForceStoryWnd_Main>(*this)),
      m_story(m_layer.emplace<kxForceStoryWnd_Story>(*this)) {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    registerEvent(*this, Event_Update_BaseInfo, [this] { get("layerMoney").setVisible(seesAll()); });
    registerEvent(*this, Event_BalanceOver_Win, [this] { onBalanceOverWin(); });
    registerEvent(*this, Event_Update_WorldBoss, [this] { forceMap.refresh(); });
    g_Layout.whenMeasured(*this, [this] {
        if (isShow()) forceMap.uncoverGoal();
    });
}

void kxForceWnd::onShow() {
    // Sets the field alone; the panels follow when refresh() hands it to doSelectTab.
    m_currTab = EForceTab::Main;
    forceMap.doShow();
    m_main.restartFinger();
}

void kxForceWnd::onHide() {
    kSetHandler.forceMainFinger().see();
    g_NewFunctions.chapterPassed();  // the city comes back
}

// The map shows where the world boss stands.
void kxForceWnd::fetch() {
    constexpr double kLifetime = 600;  // seconds
    // Data requested at second 1000 is stale from just after 1600. As each change to the main tab
    // comes through here, a request without this limit would go out every time.
    bool stale = kTimeHandler.getServerTime() - kWorldHandler.dataReqTm > kLifetime;
    if (kWorldHandler.isWorldBossShowTime() && (!gameData<WorldBossDetail>() || stale)) send(GS_WorldBoss_Data_Req{});
}

void kxForceWnd::onClose() {
    if (m_currTab == EForceTab::Story) doSelectTab(EForceTab::Main);
    else hide();
}

void kxForceWnd::refresh() {
    if (!isShow()) return;
    m_chapter = kForceHandler.getCurForceId();
    get("layerMoney").setVisible(seesAll());
    // No slide here: the tab must be in place at once, whatever an earlier slide was doing.
    doSelectTab(m_currTab, false);
    forceMap.refresh();
    playScene(*this, steps().wait(1).call([this] { checkNewChapterShow(); }));
    setShowEnd(false);
}

void kxForceWnd::onFrameUpdate(double) {
    if (m_currTab == EForceTab::Main) m_main.onFrame();
}

// ---- Tabs ----

void kxForceWnd::setUIVisible(bool visible) { m_layer.setVisible(visible); }

// m_currTab has to be set first, because setFadeInOutEffect reads it to tell the new tab from the
// old one. The main tab also brings the camera to the figure and asks for the world boss.
void kxForceWnd::doSelectTab(EForceTab tab, bool animate) {
    m_currTab = tab;
    forceMap.reset();  // an open city tip would hide the new tab
    if (tab == EForceTab::Main) {
        forceMap.curScale = kxForceMap::maxScale;
        m_main.refresh();
        m_main.onPoint();
        fetch();
    } else {
        forceMap.curScale = kxForceMap::minScale;
        m_story.refresh();
    }
    setFadeInOutEffect(animate);
}

void kxForceWnd::setFadeInOutEffect(bool animate) {
    ForceTab *newTab = &m_main, *oldTab = &m_story;
    if (m_currTab == EForceTab::Story) std::swap(newTab, oldTab);
    auto change = [newTab, oldTab] {
        oldTab->setVisible(false);
        newTab->setVisible(true);
    };
    if (!animate) {
        // A slide still under way would later run its own exchange and could bring back the wrong
        // tab. rest() then undoes the shift that a slide may have left on the halves.
        stopSteps(m_layer);
        change();
        newTab->rest();
        return;
    }
    // The old tab slides out for 0.35 seconds, the two exchange visibility, and then the new one
    // slides in.
    oldTab->fadeOut();
    // The new tab can be used while the figure still walks to the chapter.
    playScene(m_layer, steps().wait(ForceTab::kSlide).call(change).call([newTab] { newTab->fadeIn(); }), [] {
        if (auto* blocker = shown<kxModelWnd>()) blocker->giveWay();
    });
}

// ---- A new chapter ----

void kxForceWnd::onBalanceOverWin() {
    g_NewFunctions.chapterPassed();  // the player may fight on without returning to the city
    forceMap.reset();
    forceMap.mapNodeMgr.initNodes();  // updates the stars under the cities
    int chapter = kForceHandler.getCurForceId();
    // Stores the current chapter and compares it with the former one in one step. A win that goes
    // from 4 to 5 continues below; one that stays in 5 ends here, with its stars already updated.
    if (std::exchange(m_chapter, chapter) == chapter) return;
    if (newChapter()) {
        hide<kxForceLevelWnd>();  // the story goes on in another city
        refresh();
    }
    Steps sequence;
    sequence.wait(0.5).call([this] { forceMap.refresh(); }).wait(1).call([this] { checkNewChapterShow(); });
    playScene(*this, std::move(sequence));
}

void kxForceWnd::checkNewChapterShow() {
    int chapter = newChapter();
    // The chapter is marked as seen in the callback and not here, so it stays due until the
    // callback runs.
    if (chapter) showNewForceChapterWnd(chapter, [this, chapter] { onNewChapterShowCallback(chapter); });
    else getFuncGuide();
}

void kxForceWnd::onNewChapterShowCallback(int chapter) {
    kSetHandler.chapterShow(chapter).see();
    // The order of the conditions matters, since getFuncGuide() announces as well as asks. During
    // a tutorial nothing is announced, and the list of chapters opens just when there was no
    // announcement and the window is still shown.
    if (!g_GuideWatch.isGuiding() && !getFuncGuide() && isShow()) m_main.onMainTouch();
}

bool kxForceWnd::getFuncGuide() { return g_NewFunctions.announceAtOnce(kxFunctionUnlockTable.getMainLevelFunction()); }

}  // namespace kx
