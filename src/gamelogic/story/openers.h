#pragma once

// The windows of the story, opened by one line.
namespace kx {

struct ForceEliteLevel;
struct ForceLevel;

void showForceWnd();                                      // the map
void showForceLevelWnd(int chapter, bool fromGetWay = false);
void showLevelWnd(const ForceLevel&);                     // a great level: fight it, or sweep it
void showForceAwardWnd(int chapter);                      // for its stars
void showForceTargetWnd();                                // for chapters passed

void showForceListWnd();                                  // challenges beside the story
void showForceEliteWnd();
void showForceEliteDetailWnd(const ForceEliteLevel&);
void sweepElite(int level, int count);                    // or sells fights, when none are left today

}  // namespace kx
