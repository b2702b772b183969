#pragma once
#include "gamelogic/guide/guide.h"

// Ways through the windows that several steps take.
namespace kx::guide {

// ---- From any screen ----
void startInCity(GuideScript&);  // closes whatever is open
void startOnMap(GuideScript&);
void leadToCity(GuideScript&);  // from the map the player goes by its button
void leadToMap(GuideScript&);   // and from the city

// ---- In the city ----
void pointAtBuilding(GuideScript&, EBuildingType);  // scrolls it into the middle first
void backToCity(GuideScript&);                      // by the close button of the present window

// ---- Fights ----
// From the line-up to the result window. `lessons` are given while the battle runs.
void fight(GuideScript&, const GuideScript::Part& lessons = {});
bool isFightOver();
bool hasWon();
void leaveResult(GuideScript&);

// Stops the battle for `teach` as soon as `ready` holds. `teach` resumes it, at the latest by pointAndResume.
void whenInBattle(GuideScript&, GuideScript::Test ready, GuideScript::Part teach);
void pointAndResume(GuideScript&, const char* control);

// ---- The story ----
struct LevelExtras {
    GuideScript::Part inLineUp, inBattle;
};
Lesson passLevel(int level, LevelExtras = {});  // from wherever the player is to its result
void leadToLineUp(GuideScript&, int level);
void leadToLevels(GuideScript&, int chapter);  // the chapter's list
void closeLevels(GuideScript&);                // back to the map, which may present a new chapter
bool canOpenBox(int chapter, int box);
Lesson openBoxes(int chapter);  // all that its stars have earned, in their window

}  // namespace kx::guide
