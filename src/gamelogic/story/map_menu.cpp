/*
 * Runs the buttons of the world map's menu and keeps their marks current. The constructor binds
 * the taps once, and refresh() then brings the display up to date through the same two methods
 * that serve the frame and second ticks. Visits and the idle expedition share one path: the figure
 * walks to the point, and a link is executed on arrival. Progress is read from the player's data
 * at each call and not kept here, so a tap acts on the state of that moment.
 */
#include "gamelogic/story/map_menu.h"

#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/visit.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/city/new_functions.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/map/force_map.h"
#include "platform/ui/button.h"

namespace kx {

MapMenu::Entry::Entry(Button& button, EFuncType function) : button(button), function(function) {
    showIfNew(button, function);
}

MapMenu::MapMenu(Node& controls, kxForceWnd& wnd)
    : m_controls(controls), m_wnd(wnd), m_elite(get<Button>(controls, "menuElite"), EFuncType::ForceElite),
      m_visit(get<Button>(controls, "menuVisit"), EFuncType::Visit),
      m_idle(get<Button>(controls, "menuIdle"), EFuncType::Idle) {
    get<Button>(controls, "menuCity").onTap([this] { m_wnd.hide(); });
    get<Button>(controls, "btnWorldBoss").onTap([this] { onWorldBoss(); });
    m_elite.button.onTap([this] { onElite(); });
    m_visit.button.onTap([this] { onVisit(); });
    // The chapter is looked up at the tap and not when the button is bound, so the walk follows
    // the player's idle progress.
    m_idle.button.onTap(
        [this] { walkTo(kxIdleChapterTable.getMapRecord(kIdleHandler.getCurLevelId().chapter), "idle", m_idle); });
    // A change of the idle data shows at once, without waiting for the next second.
    registerEvent(controls, Event_Update_Idle, [this] { refreshIdleTip(); });
}

// ---- Display ----

void MapMenu::refresh() {
    get(m_controls, "worldBoss").setVisible(kWorldHandler.isWorldBossShowTime());
    onFrame();
    onSecond();
}

void MapMenu::onFrame() {
    m_arrow.setVisible(!g_NewFunctions.waiting().empty() && !g_GuideWatch.isGuiding());
    for (Entry* entry : {&m_elite, &m_visit, &m_idle}) {
        bool open = !kxFunHelper::isLockNoTip(entry->function);
        // An entry whose state is unchanged is skipped, so the bar is laid out again only when an
        // entry opens or locks, and not in every frame.
        if (entry->button.visible() == open) continue;
        entry->button.setVisible(open);
        fitBar();
    }
    m_doubleDrop.setVisible(kOperateHandler.isOperateDoubleDrop(EFuncType::ForceElite));
    auto idle = gameData<IdleInfo>();
    setDot(m_elite.button, kForceEliteHandler.hasRedPoint());
    setDot(m_visit.button, kVisitHandler.hasRedPoint());
    // Until the idle data is there, no dot is shown.
    setDot(m_idle.button, idle && idle->FastGain == 0);
}

// Makes the bar as long as its visible entries.
void MapMenu::fitBar() {
    constexpr double kMargin = 12;
    Node &entries = get(m_controls, "menus"), &bar = get(m_controls, "menuBar");
    // The entries must be arranged before their box is read, or the bar would take its length from
    // the old row. A row at x 100 with width 300 gives a bar of width 324 around x 250.
    arrange(entries);
    Rect row = entries.box();
    bar.setSize({row.width + 2 * kMargin, bar.size().height});
    bar.setPosition({row.x + row.width / 2, bar.position().y});
}

void MapMenu::onSecond() {
    refreshIdleTip();
    if (kWorldHandler.isWorldBossShowTime()) refreshCountdown();
}

void MapMenu::refreshIdleTip() {
    double gathered = kIdleHandler.gatheredSeconds();
    get(m_controls, "idleTip").setVisible(gathered >= kIdleWorthSeconds);
    // The sign is hidden below kIdleWorthSeconds, shows the first stage from there on, and changes
    // to the full picture at kIdleMostSeconds.
    setPicture(get<Sprite>(m_controls, "spriteIdleTip"),
               gathered >= kIdleMostSeconds ? "image/force/force_idle_full.png" : "image/force/force_idle_canget.png");
}

void MapMenu::refreshCountdown() {
    auto boss = gameData<WorldBossInfo>();
    double now = kTimeHandler.getServerTime();
    // This text stays once the end is reached. With a start at 1000 and an end at 1600, time 900
    // shows 100 seconds to the start, 1200 shows 400 seconds to the end, and 1600 already shows
    // this text.
    std::string text = "已结束";
    if (now < boss->StartTm) text = "降临倒计时：" + kxUtil::SprintfHHMMSSNo24(boss->StartTm - now);
    else if (now < boss->EndTm) text = "结束倒计时：" + kxUtil::SprintfHHMMSSNo24(boss->EndTm - now);
    get<Label>(m_controls, "lbWorldBoss").setText(text);
}

// ---- Taps ----

void MapMenu::onElite() {
    kxLinkHelper::execLink("forceelite");
    markUsed(m_elite.button, m_elite.function);
}

void MapMenu::onVisit() {
    auto info = gameData<VisitInfo>();
    // Without visit data or a matching city record the tap does nothing.
    if (const VisitCity* city = info ? kxVisitTable.getRecord(info->VisitId) : nullptr)
        walkTo(kxWorldMapTable.getRecord(city->mapId), "visit", m_visit);
}

void MapMenu::walkTo(const WorldMapPoint* point, std::string_view link, Entry& entry) {
    // The callback keeps only a view of the link and may run long after this method returns, so
    // callers must pass text that outlives the walk, as string literals do.
    auto arrived = [link] { kxLinkHelper::execLink(link); };
    bool reachable = point && kxForceMap::isCanGoto(*point);
    // A point that is missing or cannot be reached must not block the mode, so its link is
    // executed at once. If the point is reachable but moveToPoint() returns false, the entry is
    // not marked as used.
    if (!reachable) arrived();  // as when the story lags behind
    else if (!m_wnd.forceMap.heroAvatar.moveToPoint(point, arrived, kxForceMapAvatar::Arrival::WithEffect)) return;
    markUsed(entry.button, entry.function);
}

void MapMenu::onWorldBoss() {
    auto boss = gameData<WorldBossDetail>();
    // The lock is tested first, so a player without access gets the tip even when there is no boss
    // data.
    if (kxFunHelper::isLockAndTip(EFuncType::WorldBoss) || !boss) return;
    if (const WorldMapPoint* bossPoint = kxWorldMapTable.getRecord(boss->MapId)) m_wnd.forceMap.gotoMapNode(*bossPoint);
}

}  // namespace kx
