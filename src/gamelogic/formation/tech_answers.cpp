// The answers to formation and war-soul upgrades, and the city's entry to the formation window.
#include "gamecore/player/destinations.h"
#include "gamecore/player/tech.h"
#include "gamecore/player/zhanhun.h"
#include "gamelogic/city/building.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/formation/openers.h"
#include "network/answer.h"

namespace kx {
namespace {

const Destination kTech({"tech"}, showTechWnd);

const BuildingTip kAcademy(EBuildingType::Tech, []() -> std::string_view {
    std::string_view tip;
    for (const Formation& formation : kxFormationCsvTable) {
        if (kTechHandler.getTechCanActive(formation.id)) return "可激活";
        if (kTechHandler.getTechCanUpgrade(formation.id)) tip = "可升级";
    }
    return tip;
});

void showActivated(const Answer&) {
    if (int id = std::exchange(kTechHandler.lastFormationId, 0)) ShowNewTechWnd(id);
}

void noteUpgrade(const Answer&) { kTechHandler.techUpgradeFlag = true; }

}  // namespace

ANSWER(GS_Formation_Activate_Ack, store<FormationInfo>, showActivated, applyDelta)
ANSWER(GS_Formation_LevelUpgrade_Ack, noteUpgrade, applyDelta, store<FormationInfo>)
ANSWER(GS_Formation_GradeUpgrade_Ack, noteUpgrade, applyDelta, store<FormationInfo>)
ANSWER(GS_Formation_ActSkillLevel_Ack, applyDelta, store<FormationInfo>)

ANSWER(GS_Zhanhun_Active_Ack, store<ZhanhunList>, say("激活成功"), applyDelta)
ANSWER(GS_Zhanhun_Upgrade_Ack, store<ZhanhunList>, say("升级成功"), applyDelta)
ANSWER(GS_Zhanhun_Reset_Ack, store<ZhanhunList>, say("重置成功"), applyDelta)

}  // namespace kx
