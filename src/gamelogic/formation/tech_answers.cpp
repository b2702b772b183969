// The answers to formation and war-soul upgrades, and the city's entry to the formation window.
#include "gamecore/bubble.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/tech.h"
#include "gamecore/player/zhanhun.h"
#include "gamelogic/city/building.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/formation/openers.h"
#include "network/answer.h"
#include "network/msg_formation.h"

namespace kx {
namespace {

// Lets other parts of the game reach the formation window by the name "tech".
const Destination kTech({"tech"}, showTechWnd);

// A formation that can be activated outranks one that can be upgraded, so it ends the search at
// once. An upgrade is only remembered, because a later row may still be ready for activation. The
// text is empty when neither applies.
const BuildingTip kAcademy(EBuildingType::Tech, []() -> std::string_view {
    std::string_view tip;
    for (const Formation& formation : kxFormationCsvTable) {
        if (kTechHandler.getTechCanActive(formation.id)) return "可激活";
        if (kTechHandler.getTechCanUpgrade(formation.id)) tip = "可升级";
    }
    return tip;
});

// The id comes from the request that this answer belongs to; an id of 0 opens no window.
void showActivated(const Answer& answer) {
    if (int id = answer.asked<GS_Formation_Activate_Req>().FormationId) ShowNewTechWnd(id);
}

// An attempt at a star may fail, which only adds to the blessing.
void takeStar(const Answer& answer) {
    int id = answer.asked<GS_Formation_ActSkillLevel_Req>().FormationId;
    // Must be read before the store below, which brings in the new level and blessing.
    auto before = kFormation.getFormationDetail(id);
    store<FormationInfo>(answer);
    auto now = kFormation.getFormationDetail(id);
    // Failure shows as the same level with more blessing: level 2 going from 30 to 45 blessing
    // gives the message, and a rise to level 3 does not.
    if (before && now && now->ActSkill.Level == before->ActSkill.Level && now->ActSkill.Bless > before->ActSkill.Bless)
        g_Bubble.bubbleInfo("升星失败，祝福值提升");
}

}  // namespace

ANSWER(GS_Formation_Activate_Ack, store<FormationInfo>, showActivated, applyDelta)
ANSWER(GS_Formation_LevelUpgrade_Ack, applyDelta, store<FormationInfo>)
ANSWER(GS_Formation_GradeUpgrade_Ack, applyDelta, store<FormationInfo>)
ANSWER(GS_Formation_ActSkillLevel_Ack, applyDelta, takeStar)

ANSWER(GS_Zhanhun_Active_Ack, store<ZhanhunList>, say("激活成功"), applyDelta)
ANSWER(GS_Zhanhun_Upgrade_Ack, store<ZhanhunList>, say("升级成功"), applyDelta)
ANSWER(GS_Zhanhun_Reset_Ack, store<ZhanhunList>, say("重置成功"), applyDelta)

}  // namespace kx
