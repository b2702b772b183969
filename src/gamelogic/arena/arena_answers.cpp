#include "gamecore/player/arena.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"

namespace kx {

static void showRecord(const Answer& answer) { showBalanceAck(answer["ResultInfo"]); }

ANSWER(GS_Arena_FightPreview_Ack, takeEnemies, post(Event_GS_Arena_FightPreview_Ack, "PlayerId", "Rank"))
ANSWER(GS_Arena_BattleResult_Ack, showRecord)
ANSWER(GS_Arena_SaoDang_Ack, store<ArenaInfo>, post(Event_Update_ArenaInfo), applyDelta)

}  // namespace kx
