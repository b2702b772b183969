#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/member.h"

#include <optional>

namespace kx {

// Remembers the last requests of the hero windows, and the successes that they have not shown yet.
struct HeroRequests {
    static constexpr int kAllSkills = -1;

    int lastTemplateId = 0;  // the hero of the last quality, star or awakening request
    int sentSkillIndex = 0;  // the slot of the last skill request
    int lastSkillIndex = 0;  // the slot whose upgrade effect is still to be played
    std::optional<EEquipType> lastWearSubType;

    // An answer sets its flag before it changes the hero, and the panel that plays the success effect clears it. Each
    // panel has its own flag, so that a late answer never plays another panel's effect.
    bool levelUpgradeFlag = false, qualityUpgradeFlag = false, starUpgradeFlag = false, trainingFlag = false;
    bool soulUpgradeFlag = false;
};
inline Member<HeroRequests> kHeroRequests;

}  // namespace kx
