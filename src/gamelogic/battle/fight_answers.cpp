#include "gamecore/combat/combat_system.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/player_windows.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "network/msg_fight.h"

namespace kx {

Step startFight(int combatType) {
    return [combatType](const Answer& answer) {
        if (g_CombatSystem->isFighting()) return;
        g_CombatSystem->startBattle(answer.msg(), combatType);
        sendEvent(Event_CommFight_Ack);
    };
}

void takeFightResult(const Answer& answer) { g_CombatSystem->combatData.setBalanceAwards(answer["ResultInfo"], answer["AwardList"]); }

// ---- The line-up ----

template<class Bonuses> static Step takeBonuses(std::string_view team) {
    return [team](const Answer& answer) {
        Bonuses bonuses;
        readJson(answer[team], static_cast<TeamBonuses&>(bonuses));
        setGameData(std::make_shared<const Bonuses>(std::move(bonuses)));
    };
}

static const GamePart kLayout({.name = "line-up", .during = GameState_Main, .start = [] {
    g_PlayerWindows.sendLayout = [](int zhanwei, auto& slots) { send(GS_Formation_SetLayout_Req{.ZhanweiId = zhanwei, .Layout = slots}); };
}});

static void takeLayout(const Answer&) { kFormation.updateServerFormation(); }
ANSWER(GS_Formation_SetLayout_Ack, store<BattleLayout>, store<BattleTeam>, takeBonuses<OwnBonuses>("BattleTeam"), applyDelta, takeLayout)

void takeEnemies(const Answer& answer) {
    store<EnemyTeam>(answer);
    takeBonuses<EnemyBonuses>("EnemyTeam")(answer);
}

int foughtLevel() { return static_cast<int>(g_CombatSystem->combatData.fightReadyAckData.root()["LevelId"].integer().value_or(0)); }

// ---- Other modes ----

ANSWER(GS_Arena_FightPreview_Ack, store<EnemyTeam>, takeBonuses<EnemyBonuses>("EnemyTeam"), post(Event_GS_Arena_FightPreview_Ack, "PlayerId", "Rank"))

// ---- Remembered fights ----

static void showRecord(const Answer& answer) { showBalanceAck(answer["ResultInfo"]); }
ANSWER(GS_Arena_BattleResult_Ack, showRecord)

}  // namespace kx
