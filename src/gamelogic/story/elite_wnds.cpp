/*
 * Runs the elite chapters: a window that shows one chapter as a road of levels with chests, and a
 * pop-up for one level that can be fought or swept. Both windows send requests and do not change
 * their own state. The ANSWER lines store what comes back and post Event_Update_ForceElite, on
 * which both windows draw themselves anew from kForceEliteHandler and the tables. A fight goes
 * from the preview request to the line-up, then to startFight and the result, and kRoad says what
 * may follow it.
 */
#include "gamelogic/story/elite_wnds.h"

#include "gamebase/fill_text.h"
#include "gamecore/combat/mode.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/battle/fight_road.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/story/award_wnds.h"
#include "gamelogic/story/openers.h"
#include "network/msg_shared.h"
#include "network/msg_story.h"
#include "platform/draw/batch.h"
#include "platform/draw/pictures.h"

#include <numbers>

namespace kx {

void showForceEliteWnd() { open<kxForceEliteWnd>(); }
// The address goes on to the window, which keeps it and does not copy the level. Pass a record of
// the table, not a temporary.
void showForceEliteDetailWnd(const ForceEliteLevel& level) { open<kxForceEliteDetailWnd>(&level); }
static const Destination kElite({"forceelite"}, showForceEliteWnd);

namespace {

std::vector<Award> drops(const ForceEliteLevel& level) {
    std::vector<Award> all;
    for (const Drop& drop : level.awardList) all.push_back({drop.Type, drop.Id, drop.Count});
    return all;
}

// A DailyCount of 5 with a CombatCount of 2 leaves 3. It is asked anew on each call, so it follows
// the latest answer.
int leftToday(int level) {
    auto today = kForceEliteHandler.getForceEliteLevelInfo(level);
    return today.DailyCount - today.CombatCount;
}

// Sells fights of a level that has none left today.
void buyFights(int level) {
    // The diamonds are checked before the day's limit, so a player short of both hears of the
    // diamonds first.
    if (shortOfDiamonds(kForceEliteBaseTable->buyCost)) return;
    const Vip* vip = kxVipTable.getRecord(g_Self.getVipLevel());
    // Without a Vip record the limit is 0, so even a player who has bought nothing is refused.
    int bought = kForceEliteHandler.getForceEliteLevelInfo(level).BuyCombat, most = vip ? vip->forceEliteBuy : 0;
    if (!refuse(bought >= most, "今日购买已达上限")) showBuyCombatWnd(EBuyType::E_ForceElite, bought, most, level);
}
// True tells the caller to stop. The refusal is given buyFights and no text, so that the player
// can buy more on the spot.
bool noneLeft(int level) {
    return refuse(leftToday(level) < 1, [level] { buyFights(level); });
}

// A next level is offered only when the level just fought is the one in LevelId and the current
// chapter is unlocked. Another fight starts from a new preview request, just as from the level's
// window.
const FightRoad kRoad({
    .combatType = COMBAT_TYPE_FORCEELITE,
    .hasNext = [] { return foughtLevel() == gameData<ForceEliteInfo>()->LevelId && kForceEliteHandler.isForceUnLock(kForceEliteHandler.getCurForceEliteId()); },
    .next = [] { return showForceEliteDetailWnd(*kxForceEliteLevelTable.getRecord(kForceEliteHandler.getCurForceEliteLevelId())), true; },
    .again = [] { send(GS_ForceElite_FightPreview_Req{.LevelId = foughtLevel()}); },
});

void openLineUp(const Answer& answer) { showEmbattleNormal(EMBATTLE_TYPE_FORCEELITE, answer.get<int>("LevelId"), 0); }

// This event also hides the level's window, as the line-up takes over. In the four answers that
// bring ForceEliteInfo, store stands before the post of Event_Update_ForceElite, because the
// listeners redraw at once and would otherwise show old counts.
ANSWER(GS_ForceElite_FightPreview_Ack, takeEnemies, openLineUp, post(Event_GS_ForceElite_FightPreview_Ack))
ANSWER(GS_ForceElite_FightStart_Ack, startFight(COMBAT_TYPE_FORCEELITE))
ANSWER(GS_ForceElite_FightResult_Ack, store<ForceEliteInfo>, post(Event_Update_ForceElite), applyDelta(quiet), takeFightResult, post(Event_ForceElite_FightResult_Ack))
ANSWER(GS_ForceElite_SaoDang_Ack, store<ForceEliteInfo>, post(Event_Update_ForceElite), applyDelta)
ANSWER(GS_ForceElite_LevelAward_Ack, store<ForceEliteInfo>, post(Event_Update_ForceElite), applyDelta)
ANSWER(GS_ForceElite_BuyCombat_Ack, store<ForceEliteInfo>, post(Event_Update_ForceElite), applyDelta)

}  // namespace

void sweepElite(int level, int count) {
    // The product is taken in 64 bits so that a large count cannot overflow. Only one remaining
    // fight is checked for here, so the caller must keep count within leftToday.
    if (shortOfTili(std::int64_t(count) * kForceEliteBaseTable->constTili) || noneLeft(level)) return;
    send(GS_ForceElite_SaoDang_Req{.LevelId = level, .Count = count});
}

// ---- The chapter ----

kxForceEliteWnd::kxForceEliteWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    get<Button>("left").onTap([this] { turn(-1); });
    get<Button>("right").onTap([this] { turn(1); });
    // Looks for unclaimed awards on one side of the chapter shown. In chapter 3, false covers
    // chapters 1 and 2, and true covers 4 and later. Chapter 3 itself has to be ruled out by id,
    // as 3 > 3 is false and would count as earlier.
    auto waits = [this](bool later) {
        return std::ranges::any_of(kxForceEliteTable, [&](const ForceElite& row) { return row.id != m_chapter && (row.id > m_chapter) == later && kForceEliteHandler.hasForceEliteAwardNotify(row.id); });
    };
    dot(get("left"), [waits] { return waits(false); });
    dot(get("right"), [waits] { return waits(true); });
    registerEvent(*this, Event_Update_ForceElite, [this] { gotoForceElite(m_chapter); });
}

void kxForceEliteWnd::refresh() {
    int chapter = kForceEliteHandler.getCurForceEliteId();
    // If the current chapter is 4 but still locked, this shows 3. The lower bound of 1 keeps a
    // locked first chapter from giving 0.
    gotoForceElite(std::max(kForceEliteHandler.isForceUnLock(chapter) ? chapter : chapter - 1, 1));
}

// Going forward needs the main story first and then the elite chapter before it, and the first
// unmet condition is the one told. The same two conditions grey the right arrow in gotoForceElite,
// so change them together.
void kxForceEliteWnd::turn(int by) {
    int chapter = m_chapter + by;
    const ForceElite* row = kxForceEliteTable.getRecord(chapter);
    if (!row || refuse(by > 0 && !kForceEliteHandler.isForceUnLock(chapter), fillText("通过主线第%d章解锁", row->mainId)) ||
        refuse(chapter > kForceEliteHandler.getCurForceEliteId(), "通过本章节后开启")) return;
    gotoForceElite(chapter);
}

void kxForceEliteWnd::gotoForceElite(int chapter) {
    const ForceElite* row = kxForceEliteTable.getRecord(chapter);
    if (!row) return;
    // Set before refreshRoad, which reads it. The right arrow is hidden by comparing this id with
    // the table's size, so chapter ids must run from 1 without gaps.
    m_chapter = chapter;
    get<Label>("title").setText(fillText("精英第%d章", chapter));
    get("left").setVisible(chapter > 1);
    get("right").setVisible(chapter < kxForceEliteTable.size());
    get("right").setGrey(chapter >= kForceEliteHandler.getCurForceEliteId() || !kForceEliteHandler.isForceUnLock(chapter + 1));
    refreshRoad();

    // The bar is built anew each time, since the number of chests and their thresholds belong to
    // the chapter.
    m_chests.emplace(*this, std::vector(row->levelNum.begin(), row->levelNum.end()), Spread::Even, 99);
    // Kept as a function so that the award window can ask for the current state again after a
    // claim. It holds only the table row, not the window.
    auto boxes = [row] {
        return ChapterBoxes{kForceEliteHandler.getPassLevelsByForceEliteId(row->id), row->levelNum, row->awardList,
                            [row](int i) {
                                // Chests count from 0 in the bar but from 1 in the handler and in
                                // the request, hence i + 1 in both places.
                                ECommonState state = boxState(kForceEliteHandler.getForceEliteAwardByLevelId(row->id), i + 1);
                                return claimOf(state == ECommonState::YES, state == ECommonState::END);
                            },
                            [row](int i) { send(GS_ForceElite_LevelAward_Req{.ForceId = row->id, .Index = i + 1}); }};
    };
    ChapterBoxes now = boxes();
    m_chests->refresh(now.value, now.claim);
    m_chests->onChest = [boxes](int) { open<kxForceAwardWnd>(std::function<ChapterBoxes()>(boxes)); };
    // With thresholds 5, 10 and 15 and 7 levels passed this reads 7/15. levelNum must not be
    // empty.
    get<Label>("passedLevels").setText(str(now.value, "/", row->levelNum.back()));
}

// The layout of the chapter's road says where its levels stand.
void kxForceEliteWnd::refreshRoad() {
    m_road.removeChildren();
    auto road = make<Panel>(str("layout/forceelite_", kxForceEliteTable.getRecord(m_chapter)->road));
    auto& dashes = m_road.emplace<Batch>();
    m_road.add(road);
    int next = kForceEliteHandler.getCurForceEliteLevelId();
    auto places = road->getAll("level");
    for (std::size_t i = 0; i < places.size(); ++i) {
        // The third place of chapter 2 is level 2003. A place without a record is hidden and gets
        // no dashes.
        const ForceEliteLevel* level = kxForceEliteLevelTable.getRecord(m_chapter * 1000 + static_cast<int>(i) + 1);
        places[i]->setVisible(level);
        if (!level) continue;
        // Ids grow along the road and from chapter to chapter, so one comparison with the current
        // level is enough. Passed is read from the sweep flag.
        bool open = level->id <= next && kForceEliteHandler.isForceUnLock(m_chapter), passed = kForceEliteHandler.getForceEliteCanFightSweep(level->id).sweep;
        auto tag = make<Panel>("layout/tb_forceelite");
        places[i]->add(tag);
        setPicture(tag->get<Sprite>("city"), passed ? "map/city_passed" : open ? "map/city_open" : "map/city_locked");
        tag->get<Label>("name").setText(str("第", i + 1, "关"));
        tag->get("pin").setVisible(open && !passed);
        fillAwards(tag->get("awards"), drops(*level), {.name = false, .number = false});
        tag->get<Button>("touch").onTap([level, open] {
            if (!refuse(!open, "请先通过前置关卡")) showForceEliteDetailWnd(*level);
        });
        if (i == 0) continue;
        // The dashes lie in m_road but are measured between places of the layout, so the road must
        // stay unshifted within it. Their picture follows the level they lead to.
        Point from = places[i - 1]->position(), way = places[i]->position() - from;
        double length = std::hypot(way.x, way.y), turn = -std::atan2(way.y, way.x) * 180 / std::numbers::pi;
        auto dash = picture(passed ? "map/road_passed" : open ? "map/road_open" : "map/road_locked");
        // A gap is left at both ends for the places. A length of 300 gives dashes at 96, 130, 164
        // and 198, and a length of 186 or less gives none, so length is never 0 in the division.
        for (double at = 96; at < length - 90; at += 34) dashes.add({.position = from + way * (at / length), .rotation = turn, .own = dash});
    }
}

// ---- A level ----

kxForceEliteDetailWnd::kxForceEliteDetailWnd() {
    closeOutside();
    get<Button>("btnFight").onTap([this] { onFight(); });
    get<Button>("sweepOnce").onTap([this] { sweepElite(m_level->id, 1); });
    get<Button>("sweepAll").onTap([this] {
        // Checked before counting, so that a sweep of 0 is never asked for.
        if (!noneLeft(m_level->id)) sweepElite(m_level->id, leftToday(m_level->id));
    });
    get<Button>("add").onTap([this] { buyFights(m_level->id); });
    registerEvent(*this, Event_Update_ForceElite, [this] { redraw(); });
    registerEvent(*this, Event_GS_ForceElite_FightPreview_Ack, [this] { hide(); });
}

void kxForceEliteDetailWnd::refresh(const ForceEliteLevel* level) {
    m_level = level;
    redraw();
}

void kxForceEliteDetailWnd::redraw() {
    // The update event can arrive before refresh has set a level.
    if (!m_level) return;
    int left = leftToday(m_level->id), cost = kForceEliteBaseTable->constTili;
    // Level 7 of chapter 3 has id 3007 and is titled 3-7.
    get<Label>("title").setText(str(m_level->fid, "-", m_level->id % 1000, " ", m_level->name));
    get<Label>("desc").setText(m_level->desc);
    get<Label>("uses").setText(str("今日剩余次数：", left, "/", kForceEliteHandler.getForceEliteLevelInfo(m_level->id).DailyCount));
    get<Label>("costOnce").setText(str(cost));
    get<Label>("costFight").setText(str(cost));
    // With nothing left, the price of one fight is shown instead of 0.
    get<Label>("costAll").setText(str(cost * std::max(left, 1)));
    fillAwards(get("awards"), drops(*m_level), {.name = false});
    bool sweeps = kForceEliteHandler.getForceEliteCanFightSweep(m_level->id).sweep;
    get("sweeps").setVisible(sweeps);
    get("hint").setVisible(!sweeps);
    arrange(get("buttons"));
}

void kxForceEliteDetailWnd::onFight() {
    if (shortOfTili(kForceEliteBaseTable->constTili) || noneLeft(m_level->id)) return;
    // The window stays open until the answer arrives, and the event posted with it hides the
    // window.
    send(GS_ForceElite_FightPreview_Req{.LevelId = m_level->id});
}

}  // namespace kx
