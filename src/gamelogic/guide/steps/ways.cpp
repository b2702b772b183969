#include "gamelogic/guide/steps/ways.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/city/main_wnd.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/guide/guide_wnd.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/map/force_map.h"
#include "gamelogic/story/openers.h"

namespace kx::guide {

static constexpr double kEnjoysResult = 1.5;  // seconds before the finger comes
static constexpr double kAwardsShow = 1.5;    // seconds in which their strip covers the next box's button
static constexpr int kBoxes = 3;

// ---- From any screen ----

// A battle that began although its lesson was broken off is fought to its end first.
static void startIn(GuideScript& script, std::string window, void (*show)()) {
    script.letPlay(isFightOver).call([window, show] {
        closeAllBut(window);
        if (!isWndShown(window)) show();
    });
    script.in(window);
}

void startInCity(GuideScript& script) { startIn(script, "wndMain", showMain); }

void startOnMap(GuideScript& script) { startIn(script, "wndForce", showForceWnd); }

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

// ---- Fights ----

bool hasWon() { return isWndShown("wndBalanceWin"); }

bool isFightOver() { return hasWon() || isWndShown("wndBalanceLose") || !g_CombatSystem->isFighting(); }

void fight(GuideScript& script, const GuideScript::Part& lessons) {
    script.in("wndEmbattle").point("btnFight").in("wndCombat");
    if (lessons) script.then(lessons);
    script.letPlay(isFightOver).wait(kEnjoysResult);
}

void leaveResult(GuideScript& script) {
    script.then(
        [](GuideScript& script) { script.in(hasWon() ? "wndBalanceWin" : "wndBalanceLose").point("btnReturn"); });
}

static bool isBigSkillShown(const Battle& battle) {
    return std::ranges::any_of(battle.left.heros, &kxHero::isExecBigSkilling) ||
           std::ranges::any_of(battle.right.heros, &kxHero::isExecBigSkilling);
}

void whenInBattle(GuideScript& script, GuideScript::Test ready, GuideScript::Part teach) {
    auto canTeach = [ready = std::move(ready)] {
        const Battle* battle = g_CombatSystem->battle();
        return battle && isInFront("wndCombat") && battle->isFighting() && !battle->isBannerShown() &&
               !battle->right.isAllDied() && !isBigSkillShown(*battle) && ready();
    };
    script.letPlay([canTeach] { return canTeach() || isFightOver(); });
    script.then([canTeach, teach = std::move(teach)](GuideScript& script) {
        if (!canTeach()) return;
        g_CombatSystem->pause();
        teach(script.in("wndCombat"));
    });
}

// The battle runs again before the tap, since a paused one ignores some of its controls.
void pointAndResume(GuideScript& script, const char* control) {
    script.point(control, [control] {
        g_CombatSystem->resume();
        if (Node* found = GuideTarget(control).find(*frontWnd())) tapScreen(getGuidePos(*found));
    });
}

// ---- The story ----

static kxForceMap& map() { return found<kxForceWnd>()->forceMap; }

// A newcomer learns that cities can be touched; later the chapter's card takes him there.
static void enterChapter(GuideScript& script, int chapter) {
    const WorldMapPoint* city = kxForceTable.getMapRecord(chapter);
    auto showLevels = [chapter] { showForceLevelWnd(chapter); };
    script.waitFor([] { return found<kxForceWnd>()->showEnd(); }, 1);
    if (chapter == 1 && city) {
        script.point(str("point", city->id, "/spriteCity"), [city] { map().gotoMapNode(*city); }).point("btnMains");
    } else {
        script.point("btnMainTouch", [city, showLevels] {
            if (!map().heroAvatar.moveToPoint(city, showLevels, kxForceMapAvatar::Arrival::WithEffect)) showLevels();
        });
    }
}

void leadToLevels(GuideScript& script, int chapter) {
    script.then([chapter](GuideScript& script) {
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

void leadToLineUp(GuideScript& script, int level) {
    script.then([level](GuideScript& script) {
        if (isInFront("wndBalanceLose")) return void(script.in("wndBalanceLose").point("btnRetry"));
        if (isInFront("wndBalanceWin") && numberOfLevel(level) > 1) {
            script.in("wndBalanceWin").point("btnNext");
        } else {
            leadToLevels(script, chapterOfLevel(level));
            script.point({level, "btnFight"});
        }
        if (kxForceLevelTable.isBigLevel(level)) script.in("wndLevel").point("btnFight");
    });
    script.in("wndEmbattle");
}

Lesson passLevel(int level, LevelExtras extras) {
    auto write = [level, extras = std::move(extras)](GuideScript& script) {
        leadToLineUp(script, level);
        if (extras.inLineUp) script.then(extras.inLineUp);
        fight(script, [level, lessons = extras.inBattle](GuideScript& script) {
            script.milestone(str("mainlevel_start_", level));
            if (lessons) lessons(script);
        });
    };
    return {.due = [level] { return kForceHandler.getCurForceLevelId() == level; }, .write = write, .essential = true};
}

bool canOpenBox(int chapter, int box) {
    return boxState(kForceHandler.getForceAwardByLevelId(chapter), box) == ECommonState::YES;
}

Lesson openBoxes(int chapter) {
    auto write = [chapter](GuideScript& script) {
        leadToLevels(script, chapter);
        script.point("chest1/box").in("wndForceAward");
        for (int box = 1; box <= kBoxes; ++box)
            if (canOpenBox(chapter, box))
                script.point(str("box", box, "/take")).waitFor(Event_LevelAward_Ack).wait(kAwardsShow);
        script.point("close");
        closeLevels(script);
    };
    auto due = [chapter] { return kForceHandler.isForcePass(chapter) && kForceHandler.hasForceAwardNotify(chapter); };
    return {due, write};
}

}  // namespace kx::guide
