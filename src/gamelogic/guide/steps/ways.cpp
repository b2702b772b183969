#include "gamelogic/guide/steps/ways.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/line_up/embattle_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/city/main_wnd.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/guide/guide_wnd.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/map/force_map.h"
#include "gamelogic/story/openers.h"

namespace kx::guide {

static constexpr double kPresentationSeconds = 2;  // The map presents a new chapter within this time.
static constexpr int kBoxes = 3;

// ---- From any screen ----

// A battle may still run after its lesson was broken off. It is fought to its end first.
static void startIn(GuideScript& script, std::string window, void (*show)()) {
    script.letPlay(isFightOver).call([window, show] {
        closeAllBut(window);
        if (!isWndShown(window)) show();
    });
    script.in(window);
}

void startInCity(GuideScript& script) { startIn(script, "wndMain", showMain); }

// The presentation of a new chapter comes first, so that it does not interrupt a talk or cover the finger's control.
void startOnMap(GuideScript& script) {
    startIn(script, "wndForce", showForceWnd);
    script.waitFor([] { return !kxForceWnd::newChapter() || !isInFront("wndForce"); }, kPresentationSeconds);
    script.in("wndForce");
}

void leadToCity(GuideScript& script) {
    script.then([](GuideScript& script) {
        if (isInFront("wndForce")) script.in("wndForce").point("menuCity");
    });
    startInCity(script);
}

void leadToMap(GuideScript& script) {
    script.then([](GuideScript& script) {
        if (isInFront("wndMain")) script.in("wndMain").point("force");
    });
    startOnMap(script);
}

// ---- In the city ----

void pointAtBuilding(GuideScript& script, EBuildingType type) {
    script.then([type](GuideScript& script) {
        if (Node* building = found<kxMainWnd>()->city().showBuilding(type)) script.point(*building);
    });
}

void backToCity(GuideScript& script) {
    script.point("layerMoney/close", [] { closeAllBut("wndMain"); }).in("wndMain");
}

void leadToHero(GuideScript& script, int hero, const GuideScript::Part& toCity) {
    if (isInFront("wndHeroEquipDetail")) {
        script.in("wndHeroEquipDetail");
        const char* backToHero = "btnEquip";  // from a piece of his equipment
        if (GuideTarget(backToHero).find(*frontWnd())) script.point(backToHero);
        script.point({hero, "spriteIcon"});
    } else {
        toCity(script);
        script.point("hero").in("wndHeroListWnd").milestone("login_hero_list").point({hero, "btnTouch"});
        script.in("wndHeroEquipDetail");
    }
}

// ---- Fights ----

bool hasWon() { return isWndShown("wndBalanceWin"); }

bool isFightOver() { return hasWon() || isWndShown("wndBalanceLose") || !g_CombatSystem->isFighting(); }

static void playBattle(GuideScript& script, const GuideScript::Part& lessons = {}) {
    script.in("wndCombat");
    if (lessons) script.then(lessons);
    script.letPlay(isFightOver);
}

void fight(GuideScript& script) { playBattle(script.in("wndEmbattle").point("btnFight")); }

void leaveResult(GuideScript& script) {
    script.then([](GuideScript& script) {
        for (const char* result : {"wndBalanceWin", "wndBalanceLose"})
            if (isWndShown(result)) return void(script.in(result).point("btnReturn"));
    });
}

void whenInBattle(GuideScript& script, GuideScript::Test ready, GuideScript::Part teach) {
    auto canTeach = [ready = std::move(ready)] {
        const Battle* battle = g_CombatSystem->battle();
        return battle && isInFront("wndCombat") && battle->isFighting() && !battle->isBannerShown() &&
               !battle->right.isAllDied() && !found<kxCombatWnd>()->battleStage().isBigSkillShown() && ready();
    };
    script.letPlay([canTeach] { return canTeach() || isFightOver(); });
    script.then([canTeach, teach = std::move(teach)](GuideScript& script) {
        if (!canTeach()) return;
        g_CombatSystem->pause();
        teach(script.in("wndCombat"));
    });
}

// The battle resumes before the tap, because some controls ignore taps while it is paused.
void pointAndResume(GuideScript& script, const char* control) {
    script.point(control, [control] {
        g_CombatSystem->resume();
        if (Node* found = GuideTarget(control).find(*frontWnd())) tapScreen(getGuidePos(*found));
    });
}

// ---- The story ----

static kxForceMap& map() { return found<kxForceWnd>()->forceMap; }

// The first chapter is entered through its city, which the player taps himself the first time. Later chapters are
// entered through the chapter card.
static void enterChapter(GuideScript& script, int chapter) {
    const WorldMapPoint* city = kxForceTable.getMapRecord(chapter);
    auto showLevels = [chapter] { showForceLevelWnd(chapter); };
    constexpr double kCameraSeconds = 1;
    script.waitFor([] { return found<kxForceWnd>()->showEnd(); }, kCameraSeconds);
    if (chapter == 1 && city) {
        auto openTip = [city] { map().gotoMapNode(*city); };
        bool firstVisit = numberOfLevel(kForceHandler.getCurForceLevelId()) == 1;
        if (firstVisit) script.point(str("point", city->id, "/spriteCity"), openTip);
        else script.call(openTip);
        script.point("btnMains");
    } else {
        script.point("btnMainTouch", [city, showLevels] {
            if (!map().heroAvatar.moveToPoint(city, showLevels, kxForceMapAvatar::Arrival::WithEffect)) showLevels();
        });
    }
}

void leadToLevels(GuideScript& script, int chapter) {
    script.then([chapter](GuideScript& script) {
        if (isInFront("wndLevel") || isInFront("wndForceAward")) frontWnd()->hide();  // It lies over the list.
        if (isInFront("wndForceLevel")) return showForceLevelWnd(chapter);
        if (isInFront("wndBalanceWin")) {
            script.in("wndBalanceWin").point("btnReturn", [chapter] {
                frontWnd()->hide();
                showForceLevelWnd(chapter);
            });
            return;
        }
        leadToMap(script);
        enterChapter(script, chapter);
    });
    script.in("wndForceLevel");
}

void closeLevels(GuideScript& script) {
    script.in("wndForceLevel").point("layerMoney/close", [] {
        closeAllBut("wndForce");
        showForceWnd();
    });
    script.in("wndForce");
}

bool isLineUpOpen() { return isInFront("wndEmbattle") && found<kxEmbattleWnd>()->setup().mode == EMBATTLE_TYPE_FORCE; }

// A victory in an old level or in another mode opens no level of the story.
static bool hasOpenedLevel() {
    return g_CombatSystem->combatType == COMBAT_TYPE_FORCE && fightRouting(COMBAT_TYPE_FORCE).hasNext();
}

void leadToLineUp(GuideScript& script, int level) {
    script.then([level](GuideScript& script) {
        if (isLineUpOpen()) return;  // The tap on its fight button was lost or refused, or the player has opened it.
        if (isInFront("wndBalanceLose")) return void(script.in("wndBalanceLose").point("btnRetry"));
        if (isInFront("wndBalanceWin") && hasOpenedLevel() && numberOfLevel(level) > 1) {
            script.in("wndBalanceWin").point("btnNext");
        } else {
            if (isInFront("wndBalanceWin")) startOnMap(script.in("wndBalanceWin").point("btnReturn"));
            leadToLevels(script, chapterOfLevel(level));
            script.point({level, "btnFight"});
        }
        if (kxForceLevelTable.isBigLevel(level)) script.in("wndLevel").point("btnFight");
    });
    script.in("wndEmbattle");
}

void startLevel(GuideScript& script) {
    script.in("wndEmbattle").then([](GuideScript& script) {
        int level = found<kxEmbattleWnd>()->setup().id();
        script.point("btnFight").milestone(str("mainlevel_start_", level));
    });
}

static void letRecover(GuideScript& script) {
    if (!isWndShown("wndBalanceLose")) return;
    script.letPlay([] { return isLineUpOpen() || hasWon(); }).call([] {
        // He may have left the map on its list of chapters, which has none of the buttons that the finger points at.
        if (auto* story = shown<kxForceWnd>()) story->doSelectTab(EForceTab::Main, false);
        g_Guide->repeatLesson();
    });
}

Lesson passLevel(int level, LevelExtras extras) {
    auto write = [level, extras = std::move(extras)](GuideScript& script) {
        constexpr int kLastLedThroughout = 1002;  // After a defeat the finger points at the retry button.
        leadToLineUp(script, level);
        if (extras.inLineUp) script.then(extras.inLineUp);
        startLevel(script);
        playBattle(script, extras.inBattle);
        if (level > kLastLedThroughout) script.then(letRecover);
    };
    return {.due = [level] { return kForceHandler.getCurForceLevelId() == level; }, .write = write, .essential = true};
}

bool canOpenBox(int chapter, int box) {
    return boxState(kForceHandler.getForceAwardByLevelId(chapter), box) == ECommonState::YES;
}

void claimBoxes(GuideScript& script, int chapter) {
    leadToLevels(script, chapter);
    script.point("chest1/box").in("wndForceAward");
    for (int box = 1; box <= kBoxes; ++box)
        if (canOpenBox(chapter, box)) script.point(str("box", box, "/take")).waitFor(Event_LevelAward_Ack);
    script.point("close").in("wndForceLevel");
}

Lesson openBoxes(int chapter) {
    auto write = [chapter](GuideScript& script) {
        claimBoxes(script, chapter);
        closeLevels(script);
    };
    auto due = [chapter] { return kForceHandler.isForcePass(chapter) && kForceHandler.hasForceAwardNotify(chapter); };
    return {due, write};
}

}  // namespace kx::guide
