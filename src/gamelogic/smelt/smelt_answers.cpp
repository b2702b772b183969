// The answers to confirmations. The answer to a preview is handled in the file of its panel.
#include "gamelogic/shared/award_wnds.h"
#include "network/answer.h"

namespace kx {

static constexpr double kAwardDelay = 1.5;  // seconds that the award pop-up waits for the panel's effect

ANSWER(GS_Smelt_HeroFrag_Ack, delayAwards(kAwardDelay), applyDelta, post(Event_Smelt_HeroFrag_Ack), delayAwards(0))
ANSWER(GS_Smelt_HeroResetConfirm_Ack, delayAwards(kAwardDelay), applyDelta, post(Event_HeroResetSuccess),
       delayAwards(0))
ANSWER(GS_Smelt_Chuangong_Ack, delayAwards(kAwardDelay), applyDelta, post(Event_HeroChuangongSuccess), delayAwards(0))
ANSWER(GS_Smelt_EquipMeltConfirm_Ack, delayAwards(kAwardDelay), applyDelta, post(Event_Smelt_EquipFrag_Ack),
       delayAwards(0))
ANSWER(GS_Smelt_EquipFragMelt_Ack, delayAwards(kAwardDelay), applyDelta, post(Event_Smelt_EquipFrag_Ack),
       delayAwards(0))
ANSWER(GS_Smelt_EquipDemergeConfirm_Ack, delayAwards(kAwardDelay), applyDelta, post(Event_EquipDemergeConfirm_Ack),
       delayAwards(0))
ANSWER(GS_Smelt_EquipInherit_Ack, applyDelta, post(Event_EquipInherit_Ack))
ANSWER(GS_Smelt_GemFastCompose_Ack, applyDelta)

}  // namespace kx
