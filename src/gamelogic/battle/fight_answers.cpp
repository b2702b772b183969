#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/battle/fight_road.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/not_built.h"
#include "gamelogic/shared/acting.h"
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

// ---- The story ----

namespace {

bool isBigLevel(int level) {
    const ForceLevel* row = kxForceLevelTable.getRecord(level);
    return row && row->symbol > 0;
}

// A great level has a window of its own, which opens the line-up.
void openLineUp(const Answer& answer) {
    if (int level = answer.get<int>("LevelId"); !isBigLevel(level)) showEmbattleNormal(EMBATTLE_TYPE_FORCE, level, 0);
}

int foughtLevel() { return static_cast<int>(g_CombatSystem->combatData.fightReadyAckData.root()["LevelId"].integer().value_or(0)); }

const FightRoad kStory({
    .combatType = COMBAT_TYPE_FORCE,
    .hasNext = [] { return foughtLevel() == gameData<ForceInfo>()->LevelId; },
    .next = [] {
        int level = kForceHandler.getCurForceLevelId();
        if (level % 1000 == 1) return true;  // a new chapter begins on the map
        if (isBigLevel(level)) return showForceLevelWnd(level / 1000, false), true;
        if (shortOfTili(kStoryStamina)) return false;
        send(GS_Force_FightPreview_Req{.LevelId = level});
        return true;
    },
    .again = [] { send(GS_Force_FightPreview_Req{.LevelId = foughtLevel()}); },
});

}  // namespace

ANSWER(GS_Force_FightPreview_Ack, store<EnemyTeam>, takeBonuses<EnemyBonuses>("EnemyTeam"), openLineUp, post(Event_GS_Force_FightPreview_Ack, "LevelId"))
ANSWER(GS_Force_FightStart_Ack, startFight(COMBAT_TYPE_FORCE))
ANSWER(GS_Force_FightResult_Ack, store<ForceInfo>, post(Event_Update_Force), applyDelta(quiet), takeFightResult, post(Event_Force_FightResult_Ack))

// ---- Remembered fights ----

static void showRecord(const Answer& answer) { showBalanceAck(answer["ResultInfo"]); }
ANSWER(GS_Arena_BattleResult_Ack, showRecord)

}  // namespace kx
