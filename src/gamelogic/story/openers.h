#pragma once

// The windows of the story, opened by one line.
namespace kx {

struct ForceLevel;

void showForceWnd();                                      // the map
void showForceLevelWnd(int chapter, bool fromGetWay = false);
void showLevelWnd(const ForceLevel&);                     // a great level: fight it, or sweep it
void showForceAwardWnd(int chapter);                      // for its stars
void showForceTargetWnd();                                // for chapters passed

}  // namespace kx
