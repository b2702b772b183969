// The confirmations. Their awards wait until the panel's effect has played; each preview is answered beside its panel.
#include "gamelogic/shared/award_wnds.h"
#include "network/answer.h"

namespace kx {

static constexpr double kEffect = 1.5;

ANSWER(GS_Smelt_HeroFrag_Ack, delayAwards(kEffect), applyDelta, post(Event_Smelt_HeroFrag_Ack), delayAwards(0))
ANSWER(GS_Smelt_HeroResetConfirm_Ack, delayAwards(kEffect), applyDelta, post(Event_HeroResetSuccess), delayAwards(0))
ANSWER(GS_Smelt_Chuangong_Ack, delayAwards(kEffect), applyDelta, post(Event_HeroChuangongSuccess), delayAwards(0))
ANSWER(GS_Smelt_EquipMeltConfirm_Ack, delayAwards(kEffect), applyDelta, post(Event_Smelt_EquipFrag_Ack), delayAwards(0))
ANSWER(GS_Smelt_EquipFragMelt_Ack, delayAwards(kEffect), applyDelta, post(Event_Smelt_EquipFrag_Ack), delayAwards(0))
ANSWER(GS_Smelt_EquipDemergeConfirm_Ack, delayAwards(kEffect), applyDelta, post(Event_EquipDemergeConfirm_Ack),
       delayAwards(0))
ANSWER(GS_Smelt_EquipInherit_Ack, applyDelta, post(Event_EquipInherit_Ack))
ANSWER(GS_Smelt_GemFastCompose_Ack, applyDelta)

}  // namespace kx
