/*
 * Takes in the server's answers to equipment requests. Most just apply their delta to the player's
 * data; level, quality and Cuilian upgrades also raise the flag that an upgrade took place. Stars
 * and hole shapes need a closer look, so their handlers compare the piece before and after the
 * delta to learn what the player should be told.
 */
#include "gamecore/bubble.h"
#include "gamecore/player/equips.h"
#include "gamelogic/equip/growth.h"
#include "network/answer.h"
#include "network/msg_equip.h"

namespace kx {

// An attempt at a star may fail, which only adds to the piece's luck.
static void takeStar(const Answer& answer) {
    std::string id = answer.asked<GS_Equip_StarUpgrade_Req>().SrcSlot.EquipId;
    // Has to be read before applyDelta() and still hold the old values afterwards, or neither
    // comparison below would find a difference.
    auto before = kEquipHandler.getEquipById(id);
    applyDelta(answer);
    auto now = kEquipHandler.getEquipById(id);
    if (!before || !now) return;
    if (now->Star > before->Star) kEquipGrowth.upgraded = true;
    else if (now->SLucky > before->SLucky) g_Bubble.bubbleInfo("升星失败，幸运值提升");
}

// Gems that do not fit the new shapes go back into the bag.
static void takeShapes(const Answer& answer) {
    // Looks the piece up anew at each call, so the same lambda counts before and after the delta.
    // With four gems before and three after, the message appears.
    auto gems = [id = answer.asked<GS_Equip_HoleRefresh_Req>().SrcSlot.EquipId] {
        auto piece = kEquipHandler.getEquipById(id);
        return piece ? std::ranges::count_if(piece->GemList, [](const GemHole& hole) { return hole.GemTid != 0; }) : 0;
    };
    auto before = gems();
    applyDelta(answer);
    if (gems() < before) g_Bubble.bubbleInfo("形状不符的宝石已放回背包");
}

ANSWER(GS_Equip_LevelUpgrade_Ack, raise(kEquipGrowth.upgraded), applyDelta)
ANSWER(GS_Equip_QualityUpgrade_Ack, raise(kEquipGrowth.upgraded), applyDelta)
ANSWER(GS_Equip_CuilianUpgrade_Ack, raise(kEquipGrowth.upgraded), applyDelta)
ANSWER(GS_Equip_CuilianTupo_Ack, raise(kEquipGrowth.upgraded), applyDelta)
ANSWER(GS_Equip_StarUpgrade_Ack, takeStar)

ANSWER(GS_Equip_HoleOpen_Ack, applyDelta)
ANSWER(GS_Equip_HoleRefresh_Ack, takeShapes)
ANSWER(GS_Equip_GemSet_Ack, applyDelta)
ANSWER(GS_Equip_GemRemove_Ack, applyDelta)

}  // namespace kx
