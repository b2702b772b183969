/*
 * Ties the display fight, the stage map and the player's buttons together. refresh() reads the
 * next level from kIdleHandler, picks its chapter and hands that to m_display and m_map;
 * onFrameUpdate() then drives the display and scrolls the ground at the speed it reports.
 * Collecting gains and challenging a level only send requests here, and the answers open what
 * follows. The answer to a fast gain comes back through sweep(), which holds its result until the
 * charge ends.
 */
#include "gamelogic/idle/idle_force_wnd.h"

#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/force.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/idle/new_chapter.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/input_block.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_idle.h"
#include "platform/draw/pictures.h"

namespace kx {
namespace {

constexpr std::string_view kSwordSound = "audio/sound/attack_lxh_rx.mp3";
constexpr Point kSwordAboveStage{0, 60};
// The point in "6." makes this a floating division; 1 / 6 would be 0. Together the two waits last
// about 0.77 seconds.
constexpr double kBeforeSwordSound = 1 / 6., kAfterSwordSound = 0.6;  // seconds
constexpr int kChapterCheckFrame = 2;  // after a refresh, the frame that checks for a new chapter
constexpr double kGroundOverlap = 1;   // hides the seam between the two strips

// The heap of gains grows with the time since they were collected.
struct Pile {
    double fromSeconds;
    std::string_view picture;
    Size touch;
};
// The first entry that fits wins, so the times must fall, and the last must be 0 so that a match
// is found. 90 seconds give award_2, 20000 give award_4.
constexpr Pile kPiles[] = {{14400, "image/idle/detail/award_4.png", {900, 160}},
                           {kHour, "image/idle/detail/award_3.png", {700, 160}},
                           {60, "image/idle/detail/award_2.png", {300, 160}},
                           {0, "image/idle/detail/award_1.png", {300, 160}}};

void pointAtGains() {
    auto& wnd = open<kxIdleForceWnd>();
    showGuideFingerWnd(wnd.get("btnAward"), [&wnd] { wnd.onAward(); });
}

const Destination kIdle({"idle"}, showIdleForce);
const CityEntry kGains("idleGains", {.shown = [] { return kIdleHandler.gatheredSeconds() >= kIdleWorthSeconds; },
                                     .go = pointAtGains});

}  // namespace

void showIdleForce() { open<kxIdleForceWnd>(); }

kxIdleForceWnd::kxIdleForceWnd() {
    get<Button>("btnFirstAward").onTap(showFirstAwardWnd);
    get<Button>("btnAward").onTap([this] { onAward(); });
    get<Button>("btnSweep").onTap(showIdleFast);
    get<Button>("btnBoss").onTap([this] { onBoss(); });
    get<Button>("btnGoto").onTap([this] { onGoto(); });
    get<Button>("btnTestPos").onTap([this] { m_map.showTestPos(); });
#ifdef _WIN32
    get("btnTestPos").setVisible(true);
#endif

    eachSecond(*this, [this] { refreshAwardIcon(); });
    registerEvent(*this, Event_Update_Idle, [this] { refreshAwardIcon(); });
    registerEvent(*this, Event_Update_IdlePlay, [this] { m_map.refreshStages(); });
    for (GameEvent over : {Event_BalanceOver_Win, Event_BalanceOver_Lose})
        registerEvent(*this, over, [this] {
            // These events can come from fights of other kinds, too. The link below is the one
            // that kIdle registers, so it leads to showIdleForce().
            if (g_CombatSystem->combatType != COMBAT_TYPE_IDLE) return;
            kxLinkHelper::execLink("idle");
            fetch();  // The fight may have led to another chapter.
        });
}

void kxIdleForceWnd::fetch() { send(GS_Idle_PlayerList_Req{}); }

CoinTargets kxIdleForceWnd::coinTargets() {
    return {.gold = get("goldTarget").position(),
            .skillExp = get("skillExpTarget").position(),
            .heroExp = get("heroExpTarget").position(),
            .onArrival = [this](EMoneyType type) { m_money.setIconScaleAnim(type); }};
}

// ---- Refreshing ----

void kxIdleForceWnd::refresh() {
    m_showFrame = 0;
    m_dark.setVisible(false);
    NextIdleLevel next = kIdleHandler.getCurLevelId();
    const IdleChapter* chapter = kxIdleChapterTable.getRecord(std::max(next.chapter, 1));
    if (!chapter) return;

    get<Label>("lbName").setText(chapter->name);
    get("btnBoss").setVisible(next.open);
    get("btnGoto").setVisible(!next.open);
    std::string backdrop = "image/idle/background/" + chapter->icon;
    setPicture(get<Sprite>("bg"), backdrop + ".jpg");
    for (Sprite* ground : {&m_ground1, &m_ground2}) setPicture(*ground, backdrop + "_front.png");

    // Goes before start(), whose first wave takes its enemies from the chapter. If the heroes are
    // unchanged, start() is not called and the running fight goes on.
    m_display.setChapter(*chapter);
    std::vector<int> heroes = kFormation.getWorkingHeroId();
    // Sorted, so that a mere change of places in the formation does not restart the display: 3, 1
    // and 1, 3 compare equal. exchange() stores the new list and returns the old one for the
    // comparison.
    std::ranges::sort(heroes);
    if (std::exchange(m_displayedHeroes, heroes) != heroes) m_display.start(heroes);

    m_map.refresh(*chapter, next.level);
    refreshAwardIcon();
}

void kxIdleForceWnd::refreshAwardIcon() {
    setDot(get("btnFirstAward"), kIdleHandler.hasFirstAwardNotify());
    setDot(get("btnSweep"), kIdleHandler.info().FastGain == 0);
    double seconds = kIdleHandler.gatheredSeconds();
    const Pile& pile = *std::ranges::find_if(kPiles, [=](const Pile& one) { return seconds >= one.fromSeconds; });
    setPicture(get<Sprite>("spriteAward"), pile.picture);
    get<Button>("btnAward").setTouchSize(pile.touch);
}

void kxIdleForceWnd::onFrameUpdate(double dt) {
    // The count stops at 2, so the check runs once after a refresh() and not in later frames.
    if (m_showFrame < kChapterCheckFrame && ++m_showFrame == kChapterCheckFrame) presentNewIdleChapter();
    // Ending the charge also runs its callback, which would otherwise wait as long as the display
    // is paused.
    if (isCovered()) return m_display.endSweep();  // It pauses, so that its sounds are not heard.
    m_display.update(dt);
    scrollGround(m_display.groundSpeed() * dt);
}

bool kxIdleForceWnd::isCovered() const {
    const auto& shown = kxWndScene::current().shown();
    // Looks only at the windows listed after this one, and pop-ups do not count. If this window is
    // not in the list, find() returns the end and the answer is false.
    return std::any_of(std::find(shown.begin(), shown.end(), this), shown.end(), [this](const kxBaseWnd* wnd) {
        return wnd != this && wnd->desc().fullScreen && wnd->visible();
    });
}

// The first strip moves left by its own width and starts again; the second follows it.
void kxIdleForceWnd::scrollGround(double distance) {
    double width = m_ground1.size().width - kGroundOverlap;
    // With a width of 1000, box().x at -990 and a distance of 30, fmod gives 20, so the strip
    // moves right by 970 and ends at -20. A step longer than the strip wraps correctly, too.
    double gone = std::fmod(distance - m_ground1.box().x, width);
    Point place = m_ground1.position() - Point(m_ground1.box().x + gone, 0);
    m_ground1.setPosition(place);
    m_ground2.setPosition(place + Point(width, 0));
}

// ---- What the player does ----

void kxIdleForceWnd::onAward() {
    if (refuse(kIdleHandler.info().LevelId == 0, "至少通过一关")) return;
    send(GS_Idle_Data_Req{});
}

void kxIdleForceWnd::onGoto() {
    NextIdleLevel next = kIdleHandler.getCurLevelId();
    // The role may have gained levels since the button was shown, so the state is read afresh.
    if (next.open) {
        refresh();
        return fetch();
    }
    // While the way is closed, next.chapter is still the chapter before the locked one: from 3,
    // the text asks for the role level of chapter 4.
    g_Bubble.bubbleInfo(
        str("请主公先达到", kxIdleChapterTable.getRecord(next.chapter + 1)->roleLvl, "级，再前往下一章。"));
}

void kxIdleForceWnd::onBoss() {
    auto& sword = get<kxUIAnimation>("fxSword");
    Point stage = m_map.screenPlace(numberOfLevel(kIdleHandler.getCurLevelId().level));
    sword.setPosition(m_dark.ownPoint(stage) + kSwordAboveStage);
    sword.setAnimation("animation", false);
    m_dark.setVisible(true);
    // The request goes last, after the dark layer is hidden, so its answer does not open a window
    // over the running animation.
    auto strike = steps().wait(kBeforeSwordSound).call([] { g_Audio.playSound(kSwordSound); }).wait(kAfterSwordSound);
    playScene(m_dark, strike.hide().call([] { send(GS_Idle_FightPreview_Req{}); }));
}

void kxIdleForceWnd::sweep(std::function<void()> over) {
    constexpr double kSweepSeconds = 3;
    // std::function needs a copyable callable, so the block is held by a shared_ptr. It is
    // released before over() runs, so that it does not hold up input to what over() opens.
    m_display.sweep([block = std::make_shared<InputBlock>(kSweepSeconds), over = std::move(over)]() mutable {
        block.reset();
        over();
    });
}

}  // namespace kx
