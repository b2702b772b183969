// The fights of the idle expedition: how they begin, and where their end leads.
#include "gamecore/combat/mode.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/idle/idle_force_wnd.h"
#include "gamelogic/idle/level_wnd.h"
#include "gamelogic/idle/openers.h"
#include "platform/log.h"

namespace kx {
namespace {

// A boss level first shows its own window, which then opens the line-up.
void openLevel(const Answer& answer) {
    int level = answer.get<int>("LevelId");
    if (level == 0 || !kxIdleLevelTable.getRecord(level)) echoWarning("warning: there is no idle level ", level);
    else if (kxIdleLevelTable.isBigLevel(level)) showIdleLevel(level);
    else openIdleLineUp(level);
}

bool openedNextLevel() { return foughtLevel() == kIdleHandler.info().LevelId && !kIdleHandler.allPassed(); }

void fight() {
    if (auto* wnd = found<kxIdleForceWnd>()) wnd->onBoss();
}

// A new chapter is presented by the idle window, which opens again on the victory event.
bool goOn() {
    if (numberOfLevel(kIdleHandler.getCurLevelId().level) == 1) hide<kxIdleForceWnd>();
    else fight();
    return true;
}

const FightRouting kIdleFight(
    {.combatType = COMBAT_TYPE_IDLE, .hasNext = openedNextLevel, .next = goOn, .again = fight});

}  // namespace

ANSWER(GS_Idle_FightPreview_Ack, takeEnemies, openLevel)
ANSWER(GS_Idle_FightStart_Ack, startFight(COMBAT_TYPE_IDLE))
ANSWER(GS_Idle_FightResult_Ack, store<IdleInfo>, applyDelta(quiet), takeFightResult)

}  // namespace kx
