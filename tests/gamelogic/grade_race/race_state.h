#pragma once
#include "../rank/people.h"
#include "gamecore/player/grade_race.h"

namespace kx {

// In the middle of the twelfth season, with a streak of two and an award to claim.
inline GradeRaceInfo someRace() {
    double now = kTimeHandler.getServerTime();
    Award diamonds{EResourceType::Money, 2, 1000}, honour{EResourceType::Money, 16, 500};
    GradeSelfInfo self{5, 8, now + 1500, 1, 2, 0, 50};
    self.HistoryAward = {12, 0, ECommonState::YES, {diamonds}};
    self.TargetAward = {15, 20, ECommonState::NO, {diamonds, honour, {EResourceType::Money, 42, 3}}};
    return {{GradeOpenInfo{12, now - 86400, now + 500'000}, self},
            GradeAchieveInfo{12, 430, 13, 17, 48, 32},
            GradeFightInfo{.VictoryCount = 2}};
}

inline GradeRaceInfo someSeries() {
    using enum EUpgradeRaceState;
    GradeRaceInfo race = someRace();
    race.AchieveInfo->GradeId = 15;
    race.FightInfo = {EGradeRaceState::Upgrading, 0, {Win, Fail, Win}, 7003};
    return race;
}

}  // namespace kx
