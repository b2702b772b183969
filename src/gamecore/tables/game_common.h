#pragma once
#include "gamecore/tables/settings.h"

namespace kx {

// Numbers that several features read.
struct GameCommon {
    struct Equip {
        int levelLimit = 0;
    } equip;  // level from which quality, temper, gems and star are offered
    struct Formation {
        int skillBlessMax = 0;
    } formation;  // the full blessing of a formation skill
    struct Zhanhun {
        int resetCost = 0;
    } zhanhun;  // diamonds
    struct DailySign {
        int repairCost = 0, dailyRepair = 0;
    } dailySign;  // diamonds for one day made up, and how many can be made up a day
};
RECORD(GameCommon::Equip, levelLimit)
RECORD(GameCommon::Formation, skillBlessMax)
RECORD(GameCommon::Zhanhun, resetCost)
RECORD(GameCommon::DailySign, repairCost, dailyRepair)
RECORD(GameCommon, equip, formation, zhanhun, dailySign)

extern Settings<GameCommon> gameCommonTable;

}  // namespace kx
