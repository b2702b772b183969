#include "gamelogic/hero/hero_answers.h"

#include "gamecore/bubble.h"
#include "gamecore/player/hero/souls.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/hero/openers.h"
#include "network/answer.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

void noteSkill(const Answer&) { kHeroRequests.lastSkillIndex = kHeroRequests.sentSkillIndex; }
void noteAllSkills(const Answer&) { kHeroRequests.lastSkillIndex = HeroRequests::kAllSkills; }

void takeAwakeAwards(const Answer& answer) {
    kHeroHandler.awakeAwardList = answer.get<std::vector<Award>>("AwardList");
}

void showAwakened(const Answer&) {
    showHeroStarUpWnd(EChenggongType::Awake, std::exchange(kHeroRequests.lastTemplateId, 0));
}

// Tells the player that a one-tap change found nothing to do.
Step sayIfUnchanged(std::string text) {
    return [text = std::move(text)](const Answer& answer) {
        if (!answer["DataChange"]["Hero"]) g_Bubble.bubbleInfo(text);
    };
}

}  // namespace

void wearEquip(int heroId, EEquipType slot, const std::string& equipId) {
    auto worn = kHeroHandler.getHeroEquipByPos(heroId, slot);
    kHeroRequests.lastWearSubType = slot;
    send(GS_Hero_EquipWear_Req{.SrcSlot = {EEquipSlotType::Bag, 0, equipId},
                               .DstSlot = {EEquipSlotType::Hero, heroId, worn ? worn->EquipId : ""}});
}

ANSWER(GS_Hero_Data_Ack, applyDelta)
ANSWER(GS_Hero_LevelUpgrade_Ack, raise(kHeroRequests.levelUpgradeFlag), applyDelta)
ANSWER(GS_Hero_QualityUpgrade_Ack, raise(kHeroRequests.qualityUpgradeFlag), applyDelta)
ANSWER(GS_Hero_StarUpgrade_Ack, raise(kHeroRequests.starUpgradeFlag), applyDelta)
ANSWER(GS_Hero_SkillUpgrade_Ack, noteSkill, applyDelta)
ANSWER(GS_Hero_SkillFastUpgrade_Ack, noteAllSkills, applyDelta)
ANSWER(GS_Hero_XiulianUpgrade_Ack, raise(kHeroRequests.trainingFlag), applyDelta)
ANSWER(GS_Hero_XiulianTupo_Ack, raise(kHeroRequests.trainingFlag), applyDelta)
ANSWER(GS_Hero_AwakeCalc_Ack, takeAwakeAwards, post(Event_GS_Hero_AwakeCalc_Ack))
ANSWER(GS_Hero_AwakeConfirm_Ack, applyDelta, showAwakened, post(Event_GS_Hero_AwakeConfirm_Ack))

ANSWER(GS_Hero_EquipWear_Ack, applyDelta(quiet))
ANSWER(GS_Hero_EquipSwap_Ack, applyDelta(quiet))
ANSWER(GS_Hero_EquipUpgrade_Ack, say("升级成功"), applyDelta)
ANSWER(GS_Hero_EquipTakeoff_Ack, applyDelta, sayIfUnchanged("没有可卸下的装备"))
ANSWER(GS_Hero_EquipTakeon_Ack, applyDelta, sayIfUnchanged("没有更合适的装备"))

ANSWER(GS_HeroSoul_Data_Ack)
ANSWER(GS_HeroSoul_Activate_Ack, raise(kHeroRequests.soulUpgradeFlag), applyDelta, store<HeroSoulInfo>)
ANSWER(GS_HeroSoul_LevelUpgrade_Ack, raise(kHeroRequests.soulUpgradeFlag), applyDelta, store<HeroSoulInfo>)
ANSWER(GS_HeroSoul_ActiveHuijuan_Ack, applyDelta, store<HuijuanInfo>)

}  // namespace kx
