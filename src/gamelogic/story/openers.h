#pragma once

// The windows of the story, opened by one line, and what other windows may do in their place.
namespace kx {

struct ForceEliteLevel;
struct ForceLevel;

void showForceWnd();                   // the map
void showForceLevelWnd(int chapter);   // its levels
void showLevelWnd(const ForceLevel&);  // a great level: fight it, or sweep it
void showForceAwardWnd(int chapter);   // for its stars
void showForceTargetWnd();             // for chapters passed
void showForceListWnd();               // challenges beside the story
void showForceEliteWnd();
void showForceEliteDetailWnd(const ForceEliteLevel&);

// Each of these sells stamina first, or fights where none are left today, if that is what the player lacks.
void fightStory(int level);
void sweepStory(int level, int count, bool fromGetWay = false);  // from an item's sources: no window lists the sweeps
void sweepElite(int level, int count);

}  // namespace kx
