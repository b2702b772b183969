/*
 * Opens and runs the pop-ups for hero progress, levels, functions, formations, chapters and
 * bosses. The celebrations fill their nodes in refresh and hand an effect to celebrate; a tap on
 * "touch" plays the exit, hides the window and calls onLeft, where some go on to the next
 * announcement. The chapter window closes on a timer and the boss window on a tap, and both then
 * run the caller's callback.
 */
#include "gamelogic/city/celebrations.h"

#include "gamecore/backdrop.h"
#include "gamecore/game_part.h"
#include "gamecore/player/cell_view.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/results/balance_win_wnd.h"
#include "gamelogic/city/new_functions.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/shared/input_block.h"
#include "gamelogic/shared/star_row.h"
#include "platform/draw/pictures.h"
#include "platform/sprite.h"
#include "platform/stage.h"
#include "platform/ui/button.h"

namespace kx {

void showHeroStarUpWnd(std::string_view kind, int heroId) {
    if (kHeroHandler.find(heroId)) open<kxShowHeroStarUpWnd>(kind, heroId);
}
void ShowNewTechWnd(int formationId) {
    // The window dereferences this record without a test of its own, so the check here is what
    // protects it.
    if (kxFormationCsvTable.getRecord(formationId)) open<kxShowNewTechWnd>(formationId);
}
// Returns whether a window was opened. The window keeps the pointer until it is left, so the
// record has to outlive it.
bool checkShowNewFuncWnd(const FunctionUnlock& function) {
    if (function.showTime == EFunShowTime::NoTip) return false;
    open<kxShowNewFuncwnd>(&function);
    return true;
}
void showNewForceChapterWnd(int chapter, std::function<void()> done) {
    if (chapter > 1) open<kxShowNewForceChapterWnd>(chapter, done);  // Chapter 1 is not announced.
}
void showNewBossWnd(int heroId, std::function<void()> done) {
    if (kxHeroTable.getRecord(heroId)) open<kxShowNewBossWnd>(heroId, done);
    else if (done) done();
}

static const GamePart kLevelUp({.name = "kxShowLevelUpWnd", .start = [] {
                                    // Not with the pop-up: it waits for the talk after a battle, and the game may
                                    // be closed before.
                                    g_PlayerWindows.levelReached = [] { g_NewFunctions.levelReached(); };
                                    g_PlayerWindows.checkShowLevelUpWnd = [] {
                                        // Over a victory nothing will cover the pop-up.
                                        bool mayBeCovered = isTapLeadingOn() && !g_PlayerWindows.isVictoryShown();
                                        // A refused check loses nothing: the flag is cleared only
                                        // when the window refreshes, so a later check can still
                                        // open it.
                                        if (g_Self.isNeedShowLevelUp() && !g_GuideWatch.isGuiding() && !mayBeCovered)
                                            open<kxShowLevelUpWnd>();
                                    };
                                }});

// ---- The base class ----

CelebrationWnd::CelebrationWnd() {
    get<Button>("touch").onTap([this] {
        // Taps before the first celebrate do nothing, and the exchange lets only the first tap
        // start the exit; further taps during the animation are ignored.
        if (!m_celebration || std::exchange(m_leaving, true)) return;
        m_celebration->leave([this] {
            hide();
            onLeft();
        });
    });
}

// May run again on a window that is already open: the old effect's nodes are removed and m_leaving
// is reset, or the new celebration could not be tapped away.
void CelebrationWnd::celebrate(CelebrationSpec spec, std::function<void()> there) {
    Node& place = get("effect");
    place.removeChildren();
    m_leaving = false;
    m_celebration.emplace(place, get("content"), std::move(spec));
    m_celebration->enter(std::move(there));
}

// Cleans up for every way of hiding, also for one that skips the exit animation and onLeft, as the
// "go" button of the new function does.
void CelebrationWnd::onHide() {
    m_celebration.reset();
    get("effect").removeChildren();
}

// ---- Heroes ----

void kxShowHeroStarUpWnd::refresh(std::string_view kind, int heroId) {
    auto held = kHeroHandler.find(heroId);
    if (!held) return hide();
    const HeroBaseInfo& hero = held->HeroBaseInfo;
    bool star = kind == EChenggongType::StarUp, phase = kind == EChenggongType::Phase,
         awake = kind == EChenggongType::Awake;
    // Derives the earlier state from the kind, with the flags counting as 0 or 1. After a rise to
    // star 5, the star is 5 - 1 = 4 and the quality stays; a new quality step lowers only
    // QualityLevel. An awakening leaves both and differs in the last argument alone.
    auto before = kxHeroHandler::getHeroGrow(hero, hero.Star - star, hero.QualityLevel - phase, !awake);
    auto now = kxHeroHandler::getHeroGrow(hero, hero.Star, hero.QualityLevel);
    using Growth = kxHeroHandler::Growth;
    // Pairs each caption with the member to read, so one loop writes both columns. The layout may
    // hold at most three nodes named "line", one for each entry.
    constexpr std::pair<const char*, double Growth::*> attributes[] = {
        {"力量成长", &Growth::str}, {"智力成长", &Growth::int_}, {"体力成长", &Growth::vit}};
    auto lines = getAll("line");
    for (std::size_t i = 0; i < lines.size(); ++i) {
        auto [name, attribute] = attributes[i];
        kx::get<Label>(*lines[i], "what").setText(name);
        kx::get<Label>(*lines[i], "before").setText(growthText(before.*attribute));
        kx::get<Label>(*lines[i], "now").setText(growthText(now.*attribute));
    }
    get("starRows").setVisible(star);
    get("awakened").setVisible(awake);
    // Works on a copy with another star count, so that the view computes the row for the earlier
    // star without touching the real hero.
    auto stars = [&](int count) {
        HeroBaseInfo shown = hero;
        shown.Star = count;
        return view(shown).stars;
    };
    get<StarRow>("starsBefore").refresh(stars(hero.Star - 1));
    get<StarRow>("starsNow").refresh(stars(hero.Star));
    get<kxUIAnimation>("card").refreshHeroCardTemplateId(heroId);
    get<kxUIAnimation>("card").setAnimation("idle", true);
    celebrate(success(kind));
    // Added only after the loop above, which uses the size of lines as its bound for the
    // attributes. Being last, they also come last in the list to reveal.
    lines.push_back(&get("hint"));
    lines.push_back(&get("touch"));
    for (Node* line : lines) line->setVisible(true);
    // Runs once the visibility of the optional rows is settled, since the arrangement depends on
    // it.
    arrange(get("rows"));
    reveal(lines);
}

// ---- The player ----

void kxShowLevelUpWnd::refresh() {
    constexpr int kStamina = 99;  // The displayed stamina limit is the level plus this.
    // Cleared on showing, so the next check does not open the pop-up again.
    g_Self.setNeedShowLevelUp(false);
    int before = g_Self.levelBefore(), level = g_Self.getLevel(), stamina = 0;
    // Sums the awards of all levels gained since the last one. From 10 to 13 it adds those of 11,
    // 12 and 13, and the stamina limit goes from 109 to 112.
    for (int reached = before + 1; reached <= level; ++reached) stamina += kxPlayerUpgradeTable.getLevelAward(reached);
    auto write = [this](std::string_view name, int number) { get<Label>(name).setText(str(number)); };
    write("levelBefore", before);
    write("levelNow", level);
    write("staminaBefore", before + kStamina);
    write("staminaNow", level + kStamina);
    get<Label>("award").setText(str("+", stamina));
    get<kxUIAnimation>("avatar").refreshAvatarId(g_Self.getAvatarId());
    get<kxUIAnimation>("avatar").setAnimation("idle", true);
    Node& figure = get("figure");
    constexpr Point place{1120, 160};
    // Set back to the start each time, so the figure slides in from x 360 again when the window is
    // reused.
    figure.setPosition({360, place.y});
    play(figure, steps().moveTo(place, 1 / 6.));
    Node& touch = get("touch");
    // Hidden until 17/30 of a second after the celebration reports that it is there, so an early
    // tap cannot close the window. The lambda captures a reference to the node itself, not to a
    // local object, so it may run after this function has returned.
    touch.setVisible(false);
    celebrate({.skeleton = "effect/rig/ui_shengji_dengji1/ui_shengji_dengji1",
               .enter = "enter",
               .loop = "loop",
               .exit = "exit",
               .contentAfter = 1 / 3.,
               .leaveAfter = 14 / 30.},
              [&touch] { play(touch, steps().wait(17 / 30.).show()); });
}

// Waits for the tap that closes the level pop-up, so the two announcements do not lie over each
// other.
void kxShowLevelUpWnd::onLeft() { g_NewFunctions.announceAtOnce(kxFunctionUnlockTable.getCurNewFunction(true)); }

// ---- New functions and formations ----

kxShowNewFuncwnd::kxShowNewFuncwnd() {
    // Hides at once, without the exit animation, and therefore without onLeft. It starts the
    // tutorial itself and follows the link only if there was none to start.
    get<Button>("go").onTap([this] {
        hide();
        if (auto* victory = shown<kxBalanceWinWnd>()) victory->readyGotoLink();
        if (!execFunctionGuide(m_function->id)) kxLinkHelper::execLink(m_function->linkUrl);
    });
}

// Closing with a tap starts the tutorial if there is one, but unlike the "go" button it never
// follows the link.
void kxShowNewFuncwnd::onLeft() { execFunctionGuide(m_function->id); }

void kxShowNewFuncwnd::refresh(const FunctionUnlock* function) {
    // Set before anything can be tapped, as both ways out dereference it without a check.
    m_function = function;
    // Reported on showing, not on closing, so it does not depend on how the player leaves the
    // window.
    g_NewFunctions.announced(*function);
    get<Label>("name").setText(function->name);
    get<Label>("desc").setText(function->functionDesc);
    setPicture(get<Sprite>("icon"), function->linkIcon);
    Node& touch = get("touch");
    touch.setVisible(false);
    celebrate({.skeleton = "effect/rig/ui_xingongneng1/ui_xingongneng1",
               .enter = "enter",
               .loop = "loop",
               .exit = "exit",
               .contentAfter = 13 / 30.},
              [&touch] { play(touch, steps().wait(0.5).show()); });
}

void kxShowNewTechWnd::refresh(int formationId) {
    const auto& formation = *kxFormationCsvTable.getRecord(formationId);
    get<Label>("name").setText(formation.name);
    setPicture(get<Sprite>("icon"), formation.icon);
    celebrate(success(EChenggongType::NewTech));
    Node* parts[] = {&get("icon"), &get("name"), &get("touch")};
    for (Node* part : parts) part->setVisible(true);
    reveal(parts);
}

// ---- The story ----

void kxShowNewForceChapterWnd::refresh(int chapter, const std::function<void()>& done) {
    const Force* row = kxForceTable.getRecord(chapter);
    // A chapter without a record is announced with an empty name, and the callback still runs.
    announce(row ? row->name : "", done);
}

void NewChapterWnd::announce(const std::string& name, std::function<void()> done) {
    m_done = std::move(done);
    get<Label>("name").setText(name);
    get<kxUIAnimation>("effect").refreshBone("effect/rig/ui_xinzhangjie1/ui_xinzhangjie1");
    get<kxUIAnimation>("effect").setAnimation("animation", false);
    g_Audio.playSound(AudioDefine::UI_NEWHERO);
    Node& root = get("content");
    root.setOpacity(0);
    // The name is gone after 1/6 + 1/3 + 0.8 + 1/6, about 1.47 seconds; the window hides at 53/30,
    // about 1.77, which leaves the effect some 0.3 seconds alone.
    play(root, steps().wait(1 / 6.).fadeIn(1 / 3.).wait(0.8).fadeOut(1 / 6.));
    play(*this, steps().wait(53 / 30.).call([this] { hide(); }));
}

void NewChapterWnd::onHide() {
    get<kxUIAnimation>("effect").free();
    // Moved out before the call, so it runs once, and a callback that opens this window again can
    // store a new one.
    if (auto done = std::exchange(m_done, {})) done();
}

kxShowNewBossWnd::kxShowNewBossWnd() {
    get<Button>("touch").onTap([this] { leave(); });
}

void kxShowNewBossWnd::onShow() {
    // Remembered for onHide: if battles run at 2, the introduction plays at 1 and the stage
    // returns to 2 afterwards.
    m_timeScale = stage().timeScale();
    stage().setTimeScale(1);
}
void kxShowNewBossWnd::onHide() { stage().setTimeScale(m_timeScale); }

void kxShowNewBossWnd::refresh(int heroId, const std::function<void()>& done) {
    m_done = done;
    const Hero& hero = *kxHeroTable.getRecord(heroId);
    constexpr int kCountryBackdrops = 8000;  // plus the country's number
    Node& ground = get("ground");
    ground.removeChildren();
    // A hero of country 2 gets backdrop 8002. The old one was removed above, since the window may
    // be refreshed while open.
    ground.emplace<Backdrop>(kCountryBackdrops + static_cast<int>(hero.country)).coverHeight();
    g_Audio.playSound(kxHeroAvatarTable.getAvatarSoundPath(hero.avatarId, EAvatarSoundType::Click));
    auto& card = get<kxUIAnimation>("card");
    card.refreshHeroCardTemplateId(heroId);
    card.playAnimationOnce("show", "idle");
    bool hasPicture = !hero.heroDesc.empty();
    if (hasPicture) get<Sprite>("desc").setTexture(picture(hero.heroDesc));
    get("desc").setVisible(hasPicture);
    // The picture replaces the written name, so the label is emptied when there is one.
    get<Label>("heroName").setText(hasPicture ? "" : hero.name);
    Node& touch = get("touch");  // comes half a second later, so that nobody taps the boss away unseen
    touch.setVisible(false);
    play(touch, steps().wait(0.5).show());
}

void kxShowNewBossWnd::leave() {
    // Hiding comes first, so the stage has its old speed back before the callback starts what
    // follows.
    hide();
    if (auto done = std::exchange(m_done, {})) done();
}

}  // namespace kx
