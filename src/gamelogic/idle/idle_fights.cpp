// Where the end of a fight of the idle expedition leads.
#include "gamecore/combat/mode.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/idle.h"
#include "gamelogic/battle/fight_road.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/not_built.h"

namespace kx {
namespace {

constexpr std::string_view kIdleWnd = "wndIdleForce";

bool passedNewLevel() {
    auto info = gameData<IdleInfo>();
    return info && foughtLevel() == info->LevelId;
}

void fight() {
    if (wasOpened(kIdleWnd)) fightIdleBoss();
}

bool goOn() {
    bool newChapter = kIdleHandler.getCurLevelId().level % 1000 == 1;
    if (newChapter) hideWnd(kIdleWnd);
    else fight();
    return true;
}

const FightRoad kIdle({.combatType = COMBAT_TYPE_IDLE, .hasNext = passedNewLevel, .next = goOn, .again = fight});

}  // namespace
}  // namespace kx
