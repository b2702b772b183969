/*
 * Ties the server's hero answers to what they change. Each ANSWER line names a message and the
 * steps it runs, such as noting a success, applying the changed data or showing a text. The notes
 * go to kHeroSuccesses, where the hero windows pick them up.
 */
#include "gamelogic/hero/hero_answers.h"

#include "gamecore/bubble.h"
#include "gamecore/player/hero/souls.h"
#include "gamelogic/hero/openers.h"
#include "network/answer.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// The hero's id is taken from the request that this answer belongs to, so it stays right even if
// another hero has been chosen meanwhile.
void noteQuality(const Answer& answer) {
    kHeroSuccesses.quality = answer.asked<GS_Hero_QualityUpgrade_Req>().TemplateId;
}
void noteStar(const Answer& answer) { kHeroSuccesses.star = answer.asked<GS_Hero_StarUpgrade_Req>().TemplateId; }
void noteSkill(const Answer& answer) { kHeroSuccesses.skill = answer.asked<GS_Hero_SkillUpgrade_Req>().Index; }
void noteAllSkills(const Answer&) { kHeroSuccesses.skill = HeroSuccesses::kAllSkills; }

void sayIfUnchanged(const Answer& answer) {
    if (!answer["DataChange"]["Hero"]) g_Bubble.bubbleInfo("没有更合适的装备");
}

}  // namespace

// Moves an item from the bag to a hero's slot and names the item worn there, if there is one. The
// slot is noted when the request goes out, because the answer's own steps do not note it.
void wearEquip(int heroId, EEquipType slot, const std::string& equipId) {
    auto worn = kHeroHandler.getHeroEquipByPos(heroId, slot);
    kHeroSuccesses.wornSlot = slot;
    send(GS_Hero_EquipWear_Req{.SrcSlot = {EEquipSlotType::Bag, 0, equipId},
                               .DstSlot = {EEquipSlotType::Hero, heroId, worn ? worn->EquipId : ""}});
}

// The order of the steps matters: a note has to be in place before applyDelta changes the hero, or
// a window that refreshes on the change would miss it.
ANSWER(GS_Hero_Data_Ack, applyDelta)
ANSWER(GS_Hero_LevelUpgrade_Ack, raise(kHeroSuccesses.level), applyDelta)
ANSWER(GS_Hero_QualityUpgrade_Ack, noteQuality, applyDelta)
ANSWER(GS_Hero_StarUpgrade_Ack, noteStar, applyDelta)
ANSWER(GS_Hero_SkillUpgrade_Ack, noteSkill, applyDelta)
ANSWER(GS_Hero_SkillFastUpgrade_Ack, noteAllSkills, applyDelta)
ANSWER(GS_Hero_XiulianUpgrade_Ack, raise(kHeroSuccesses.training), applyDelta)
ANSWER(GS_Hero_XiulianTupo_Ack, raise(kHeroSuccesses.training), applyDelta)

ANSWER(GS_Hero_EquipWear_Ack, applyDelta(quiet))
ANSWER(GS_Hero_EquipSwap_Ack, applyDelta(quiet))
ANSWER(GS_Hero_EquipUpgrade_Ack, say("升级成功"), applyDelta)
ANSWER(GS_Hero_EquipTakeoff_Ack, applyDelta)
ANSWER(GS_Hero_EquipTakeon_Ack, applyDelta, sayIfUnchanged)

ANSWER(GS_HeroSoul_Data_Ack)
ANSWER(GS_HeroSoul_Activate_Ack, raise(kHeroSuccesses.soul), applyDelta, store<HeroSoulInfo>)
ANSWER(GS_HeroSoul_LevelUpgrade_Ack, raise(kHeroSuccesses.soul), applyDelta, store<HeroSoulInfo>)
ANSWER(GS_HeroSoul_ActiveHuijuan_Ack, applyDelta, store<HuijuanInfo>)

}  // namespace kx
