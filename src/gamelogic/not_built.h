#pragma once
#include "gamecore/enums.h"

#include <functional>

// What other features lead to but nobody has built yet: a toast says so. Whoever builds one takes its line from here
// and declares it in the header of its feature.
namespace kx {

class Node;

// What opens by itself when the player comes into the game.
enum GuideStep {
    GUIDE_STEP_STORY = 1000,
    GUIDE_STEP_FRISTIN,
    GUIDE_STEP_LEVEL002,
    GUIDE_STEP_LEVEL003,
    GUIDE_STEP_LEVEL004,
    GUIDE_STEP_CHAPTER3
};

inline bool execGuide(GuideStep) { return false; }  // the tutorial; whether it has such a step

inline void showGuideFingerWnd(Node&, const std::function<void()>& /*onTouch*/) {}  // points at a control

inline void startGuide() {}  // its present step points again

}  // namespace kx
