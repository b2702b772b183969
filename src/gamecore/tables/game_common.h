#pragma once
#include "gamecore/tables/settings.h"

namespace kx {

// Numbers that several features read.
struct GameCommon {
    // The level from which quality, temper, gems and stars are offered.
    struct Equip {
        int levelLimit = 0;
    } equip;
    // The full blessing value of a formation skill.
    struct Formation {
        int skillBlessMax = 0;
    } formation;
    // The price of a reset, in diamonds.
    struct Zhanhun {
        int resetCost = 0;
    } zhanhun;
    // The diamonds for one make-up sign-in, and how many are allowed a day.
    struct DailySign {
        int repairCost = 0, dailyRepair = 0;
    } dailySign;
};
RECORD(GameCommon::Equip, levelLimit)
RECORD(GameCommon::Formation, skillBlessMax)
RECORD(GameCommon::Zhanhun, resetCost)
RECORD(GameCommon::DailySign, repairCost, dailyRepair)
RECORD(GameCommon, equip, formation, zhanhun, dailySign)

extern Settings<GameCommon> gameCommonTable;

}  // namespace kx
