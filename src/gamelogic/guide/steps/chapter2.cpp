// Between the first two chapters the player recruits, levels and places his heroes; then he fights through the second.
#include "gamecore/player/bar.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/guide/steps/ways.h"
#include "gamelogic/shared/window.h"

namespace kx::guide {
namespace {

constexpr int kParty = 3;      // The player takes this many heroes into the second chapter.
constexpr int kHeroLevel = 4;  // They are raised to this level.

int levelOf(int hero) {
    auto held = kHeroHandler.find(hero);
    return held ? held->HeroBaseInfo.Level : 0;
}

// Without a free draw the finger would ask the player to pay.
bool canRecruit() { return kHeroHandler.all().size() < kParty && kBarHandler.hasFreeDraw(EBarType::Normal); }

void leadToBar(GuideScript& script) {
    if (isInFront("wndBar")) return;  // The draw was lost or refused.
    startOnMap(script);
    leadToCity(script.talk(5001));
    pointAtBuilding(script.talk(5002), EBuildingType::Bar);
}

void recruit(GuideScript& script) {
    leadToBar(script);
    script.in("wndBar").milestone("login_bar").point("btnOne").milestone("bar_hero_1");
    script.in("wndBarGetItem").point("place1/btnTouch").point("btnSure");
    backToCity(script.in("wndBar"));
}

// The first heroes of the roster that are below kHeroLevel, in the roster's order.
std::vector<int> heroesToRaise() {
    std::vector<int> heroes;
    for (const auto& hero : kHeroHandler.getHeroByCountry())
        if (std::ssize(heroes) < kParty && hero->HeroBaseInfo.Level < kHeroLevel) heroes.push_back(heldKey(*hero));
    return heroes;
}

// The first hero is raised level by level, the others with the ten-level button.
void raiseHeroes(GuideScript& script) {
    std::vector<int> heroes = heroesToRaise();
    leadToHero(script, heroes.front(), [](GuideScript& script) {
        leadToCity(script);
        script.milestone("login_maincity_1").talk(5003);
    });
    script.then([](GuideScript& script) {
        if (!GuideTarget("btnOne").find(*frontWnd())) script.point("Detail");  // He has last used another tab.
    });
    for (int level = levelOf(heroes.front()); level < kHeroLevel; ++level)
        script.point("btnOne").milestone("hero_upgrade").waitFor(Event_Update_Hero);
    for (std::size_t i = 1; i < heroes.size(); ++i) {
        script.point({heroes[i], "spriteIcon"});
        if (i == 1) script.talk(5004);
        script.point("btnten").waitFor(Event_Update_Hero);
    }
    backToCity(script);
}

void placeHeroes(GuideScript& script) {
    leadToCity(script);
    script.point("formation").in("wndFormation").milestone("login_formation").talk(5005).point("btnAutoFormation");
    backToCity(script.waitFor(Event_Update_Formation));
    script.talk(6001);
}

void setOut(GuideScript& script) {
    leadToMap(script);
    script.milestone("login_world_map_3");
}

// ---- A player of level 4 who is further in the story when this step begins ----

bool isPastChapter2() { return kForceHandler.getCurForceLevelId() > 2004; }

void passRestOfChapter3(GuideScript& script) {
    int level = kForceHandler.getCurForceLevelId();
    if (chapterOfLevel(level) != 3 || numberOfLevel(level) == 1) return;
    passLevel(level).write(script);
    script.then(passRestOfChapter3);
}

// He is free until he opens a story level's line-up or wins a fight. From there the finger leads him on.
void joinLater(GuideScript& script) {
    script.letPlay([] { return isLineUpOpen() || hasWon(); }).then(passRestOfChapter3).call([] {
        execGuide(GUIDE_STEP_CHAPTER3);
    });
}

const GuidePlan kxGuideLevel004(
    GUIDE_STEP_LEVEL004,
    {.lessons = {{isPastChapter2, joinLater, true},
                 {{}, [](GuideScript& script) { script.milestone("login_world_map_2"); }},
                 {.due = canRecruit, .write = recruit, .essential = true},
                 {[] { return g_Self.getLevel() >= kHeroLevel && !heroesToRaise().empty(); }, raiseHeroes},
                 {[] { return kFormation.getWorkingHeroCount() < std::min<int>(kHeroHandler.all().size(), kParty); },
                  placeHeroes},
                 {{}, setOut},
                 passLevel(2001),
                 passLevel(2002),
                 passLevel(2003),
                 passLevel(2004),
                 openBoxes(2)},
     .next = GUIDE_STEP_WEAREQUIP});

}  // namespace
}  // namespace kx::guide
