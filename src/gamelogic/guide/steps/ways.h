#pragma once
#include "gamelogic/guide/guide.h"

// Script parts that several steps share.
namespace kx::guide {

// ---- From any screen ----
// These close every other window without asking the player.
void startInCity(GuideScript&);
void startOnMap(GuideScript&);
// The same, but between the city and the map the finger points at the button that leads there.
void leadToCity(GuideScript&);
void leadToMap(GuideScript&);

// ---- In the city ----
void pointAtBuilding(GuideScript&, EBuildingType);  // Scrolls the building into view first.
void backToCity(GuideScript&);                      // Points at the current window's close button.

// Opens the hero's page, from the city that `toCity` leads to. After a lost answer the hero window is still open.
void leadToHero(GuideScript&, int hero, const GuideScript::Part& toCity);

// ---- Fights ----
void fight(GuideScript&);  // Leads from the line-up to the result window.
bool isFightOver();
bool hasWon();
void leaveResult(GuideScript&);

// Pauses the battle and runs `teach` as soon as `ready` holds. `teach` must resume it, usually with pointAndResume.
void whenInBattle(GuideScript&, GuideScript::Test ready, GuideScript::Part teach);
void pointAndResume(GuideScript&, const char* control);

// ---- The story ----
struct LevelExtras {
    GuideScript::Part inLineUp, inBattle;
};
// Leads from any screen to the level's result window. Whoever has lost a fight after the first two levels is free until
// he opens a story level's line-up or wins a fight of any mode.
Lesson passLevel(int level, LevelExtras = {});
void leadToLineUp(GuideScript&, int level);
bool isLineUpOpen();                           // of any story level
void startLevel(GuideScript&);                 // Points at the line-up's fight button and reports the milestone.
void leadToLevels(GuideScript&, int chapter);  // Leads to the chapter's level list.
void closeLevels(GuideScript&);                // Returns to the map.
bool canOpenBox(int chapter, int box);
void claimBoxes(GuideScript&, int chapter);  // Claims the earned star boxes and ends in the level list.
Lesson openBoxes(int chapter);               // The same once the chapter is passed, ending on the map.

}  // namespace kx::guide
