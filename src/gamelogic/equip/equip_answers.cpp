#include "gamelogic/equip/growth.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_Equip_LevelUpgrade_Ack, raise(kEquipGrowth.upgraded), applyDelta)
ANSWER(GS_Equip_QualityUpgrade_Ack, raise(kEquipGrowth.upgraded), applyDelta)
ANSWER(GS_Equip_CuilianUpgrade_Ack, raise(kEquipGrowth.upgraded), applyDelta)
ANSWER(GS_Equip_CuilianTupo_Ack, raise(kEquipGrowth.upgraded), applyDelta)
ANSWER(GS_Equip_StarUpgrade_Ack, applyDelta)  // an attempt may fail, so the tab compares the stars instead

ANSWER(GS_Equip_HoleOpen_Ack, applyDelta)
ANSWER(GS_Equip_HoleRefresh_Ack, applyDelta)
ANSWER(GS_Equip_GemSet_Ack, applyDelta)
ANSWER(GS_Equip_GemRemove_Ack, applyDelta)

}  // namespace kx
