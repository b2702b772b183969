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

bool execGuide(GuideStep);  // Replaces the running step. False if the step is unknown or not wanted.
// Starts the guide of a newly unlocked function. False if it has none, the player needs none, or a guide is running.
bool execFunctionGuide(EFuncType);
bool guideLevel();  // Continues the prologue after the role is created. False if no prologue is shown.

// A hint outside the tutorial, which any touch dismisses. A touch on the finger calls `onTouch`.
void showGuideFingerWnd(Node& control, std::function<void()> onTouch);

}  // namespace kx
