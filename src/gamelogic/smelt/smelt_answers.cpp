// The answers to confirmations. The answer to a preview is handled in the file of its panel.
#include "network/answer.h"

namespace kx {

// The award pop-up waits for the panel's effect.
static AwardRule afterEffect() { return {true, true, 1.5}; }

ANSWER(GS_Smelt_HeroFrag_Ack, applyDelta(afterEffect), post(Event_Smelt_HeroFrag_Ack))
ANSWER(GS_Smelt_HeroResetConfirm_Ack, applyDelta(afterEffect), post(Event_HeroResetSuccess))
ANSWER(GS_Smelt_Chuangong_Ack, applyDelta(afterEffect), post(Event_HeroChuangongSuccess))
ANSWER(GS_Smelt_EquipMeltConfirm_Ack, applyDelta(afterEffect), post(Event_Smelt_EquipFrag_Ack))
ANSWER(GS_Smelt_EquipFragMelt_Ack, applyDelta(afterEffect), post(Event_Smelt_EquipFrag_Ack))
ANSWER(GS_Smelt_EquipDemergeConfirm_Ack, applyDelta(afterEffect), post(Event_EquipDemergeConfirm_Ack))
ANSWER(GS_Smelt_EquipInherit_Ack, applyDelta, post(Event_EquipInherit_Ack))
ANSWER(GS_Smelt_GemFastCompose_Ack, applyDelta)

}  // namespace kx
