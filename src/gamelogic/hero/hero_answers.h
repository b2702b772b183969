#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/member.h"

#include <optional>

namespace kx {

// What the heroes' windows have last asked of the server, and which successes they have not shown yet.
struct HeroRequests {
    static constexpr int kAllSkills = -1;

    int lastTemplateId = 0;  // the hero of the last quality, star or awakening request
    int sentSkillIndex = 0;  // the slot of the last skill request
    int lastSkillIndex = 0;  // the slot whose skill has risen
    std::optional<EEquipType> lastWearSubType;

    // An answer raises its flag before it changes the hero; the panel that shows the success takes it. Each panel has
    // its own, so that a late answer is never celebrated by another one.
    bool levelUpgradeFlag = false, qualityUpgradeFlag = false, starUpgradeFlag = false, trainingFlag = false;
    bool soulUpgradeFlag = false;
};
inline Member<HeroRequests> kHeroRequests;

}  // namespace kx
