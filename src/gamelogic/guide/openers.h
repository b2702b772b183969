#pragma once
#include "gamecore/enums.h"

#include <functional>

// What other features ask of the tutorial. Whether it runs is `g_GuideWatch.isGuiding()`.
namespace kx {

class Node;

enum GuideStep {
    GUIDE_STEP_STORY = 1000,
    GUIDE_STEP_FRISTIN,
    GUIDE_STEP_LEVEL002,
    GUIDE_STEP_LEVEL003,
    GUIDE_STEP_LEVEL004,
    GUIDE_STEP_CHAPTER3,
    GUIDE_STEP_CHAPTER4,
    GUIDE_STEP_WEAREQUIP,

    GUIDE_STEP_HEROTRAIL = 2010,
    GUIDE_STEP_PATA,
    GUIDE_STEP_BGZ,
    GUIDE_STEP_WORLDBOSS,
    GUIDE_STEP_IDLE,
    GUIDE_STEP_PEERAGE,
    GUIDE_STEP_CAMPAIGN,
    GUIDE_STEP_DAILYTASK,
    GUIDE_STEP_VISIT,
    GUIDE_STEP_FORCEELITE,
    GUIDE_STEP_RANK = 2021,
};

bool execGuide(GuideStep);  // in place of the step that runs; false when there is no such step
// Shows the way to a function that has just opened. False when it has no guide, the player needs none, or one runs.
bool execFunctionGuide(EFuncType);
bool guideLevel();  // the new role has its name: the prologue goes on into the game; false without a prologue

// A hint outside the tutorial, which any touch dismisses. A touch on the finger calls `onTouch`.
void showGuideFingerWnd(Node& control, std::function<void()> onTouch);

}  // namespace kx
