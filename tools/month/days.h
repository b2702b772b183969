#pragma once
#include "player.h"

namespace kx::month {

inline constexpr int kDays = 30;
inline constexpr double kBeginning = 1'798'765'200;  // 09:00 on the first of a month

// Where the player stands at the end of a day.
struct Evening {
    int day = 0, level = 0;
    std::int64_t fightValue = 0;
    int storyLevel = 0;  // the last one passed: 12003
    int heroes = 0, peerage = 0, towerFloor = 0;
    std::vector<std::string> opened;  // the functions that are new today
};

// Plays the world's present day, or the next if its first meal is over, in three sittings. The clock goes forward.
Evening playDay(Player&);

}  // namespace kx::month
