#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/attempts.h"
#include "platform/json.h"

#include <cstdint>

// The openers of the windows before, during and after a fight.
namespace kx {

// The mode that a line-up is for; the first argument of showEmbattleNormal.
enum EmbattleType {
    EMBATTLE_TYPE_IDLE = 1,
    EMBATTLE_TYPE_ARENA,
    EMBATTLE_TYPE_FRIEND,
    EMBATTLE_TYPE_TRIAL,
    EMBATTLE_TYPE_PATA,
    EMBATTLE_TYPE_BGZ,
    EMBATTLE_TYPE_FRIENDBOSS = 11,
    EMBATTLE_TYPE_LEGIONBOSS,
    EMBATTLE_TYPE_WORLDBOSS,
    EMBATTLE_TYPE_FORCE = 17,
    EMBATTLE_TYPE_CAMPAIGN,
    EMBATTLE_TYPE_VISIT,
    EMBATTLE_TYPE_FORCEELITE
};

void showEmbattleNormal(int mode, std::int64_t param1, int param2);
void showEmbattleAndRefreshItems();  // reopens the line-up for the same fight
void showBuffListWnd(bool isVs);     // the bonuses of the player's team, or of both teams

// Sells more attempts at a mode. `param` is the trial type, the friend boss or the elite level.
void showBuyCombatWnd(EBuyType, const AttemptOffer&, std::int64_t param);
// The same, but opens the recharge window if the player cannot pay for the next attempt.
void offerAttempts(EBuyType, const AttemptOffer&, std::int64_t param = 0);

void showCombatPause();
inline constexpr int kFocusLevel = 5;  // the player's, from which he chooses a target for all
void showCombatFocus();
void leaveBattle();                        // ends the battle and closes its window
void showBalanceData();                    // the statistics of the fight that has just ended
void showBalanceAck(JsonView resultInfo);  // the statistics of a recorded fight

}  // namespace kx
