#pragma once

// The openers of the story's windows, and the story actions that other windows share.
namespace kx {

enum class Shortage;
struct ForceEliteLevel;
struct ForceLevel;

void showForceWnd();                   // the map
void showForceLevelWnd(int chapter);   // a chapter's levels
void showLevelWnd(const ForceLevel&);  // a big level, to fight or sweep
void showForceAwardWnd(int chapter);   // a chapter's star awards
void showForceTargetWnd();             // the awards for chapters passed
void showForceListWnd();               // the menu of challenge modes
void showForceEliteWnd();
void showForceEliteDetailWnd(const ForceEliteLevel&);

// If the player lacks stamina or attempts, these offer them for sale and send nothing.
void fightStory(int level);
void sweepStory(int level, int count, bool fromGetWay = false);  // fromGetWay: the award pop-up shows the result
void sweepElite(int level, int count, Shortage = {});            // as shortOfDiamonds() tells it

}  // namespace kx
