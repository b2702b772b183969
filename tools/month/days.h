#pragma once
#include "player.h"

namespace kx::month {

inline constexpr int kDays = 30;
inline constexpr double kBeginning = 1'798'765'200;  // 09:00 on the first of a month

// The player's progress at the end of a day.
struct DaySummary {
    int day = 0, level = 0;
    std::int64_t fightValue = 0;
    int storyLevel = 0;  // the id of the last level passed, such as 12003
    int heroes = 0, peerage = 0, towerFloor = 0;
    std::vector<std::string> opened;  // the functions unlocked today
};

// Plays one day in three sessions and advances the clock. It plays the next day if today's first meal is over.
DaySummary playDay(Player&);

}  // namespace kx::month
