/*
 * Decides which upgrades are within a hero's reach, by comparing the hero's record with the static
 * tables and with what the player holds at the moment. The checks only read, so they can be called
 * in any order and as often as needed. Those for level, skills, training, quality and stars answer
 * false while their function is locked. getHeroNotify() joins them with the equipment check for
 * one hero, and hasRedPoint() goes over all heroes, with the full set only for those in the
 * formation.
 */
#include "gamecore/constants.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "platform/log.h"

// The checks for whether a hero can be upgraded now.
namespace kx {
namespace {

const RedPoint kHero(ERedPointType::Hero, [] { return kHeroHandler.hasRedPoint(); });

bool isFate(const HeldHero& hero, int equipId) { return kxFateEquipTable.isFateEquip(heldKey(hero), equipId); }

}  // namespace

bool kxHeroHandler::getHeroCanUpgrade(const HeldHero& hero) const {
    int level = hero.HeroBaseInfo.Level;
    // A hero may rise only while below the player's level: at 30 with a player at 30 the answer is
    // false, whatever experience is held.
    return level < g_Self.getLevel() && !kxFunHelper::isLockNoTip(EFuncType::HeroLevel) &&
           kMoneyHandler.enough(EMoneyType::HeroExp, kxHeroLevelUpgradeTable.getExp(level, 1));
}

bool kxHeroHandler::getHeroCanskillUp(const HeldHero& hero) const {
    const HeroLevelUpgrade* caps = kxHeroLevelUpgradeTable.getRecord(hero.HeroBaseInfo.Level);
    if (!caps || kxFunHelper::isLockNoTip(EFuncType::HeroSkill)) return false;
    std::int64_t held = kMoneyHandler.count(EMoneyType::SkillExp);
    return std::ranges::any_of(hero.SkillList, [&](const HeldSkill& skill) {
        // Skills at level 0 are passed over. The cap depends on the hero's level and the cost on
        // the skill level to reach: with a cap of 20, a skill at 19 asks for the cost of 20, and
        // one at 20 is done.
        return skill.Level != 0 && skill.Level < caps->skillLvl &&
               kxHeroSkillUpgradeTable.getHeroSkillLevelUpNeed(skill.Level + 1) <= held;
    });
}

// Three attributes are trained up to their caps; then a breakthrough leads to the next training level.
bool kxHeroHandler::getHeroCanXiLian(const HeldHero& hero) const {
    if (kxFunHelper::isLockNoTip(EFuncType::HeroXiulian)) return false;
    const Hero* row = kxHeroTable.getRecord(heldKey(hero));
    if (!row) {
        echoWarning("getHeroCanXiLian hero template id: ", heldKey(hero));
        return false;
    }
    int level = hero.Xiulian.Level, rarity = getRarity(hero.HeroBaseInfo);
    const HeroXiulianUpgrade* now = kxHeroXiulianUpgradeTable.getRecord(rarity, level);
    // This is the training level, which is separate from the hero's own level.
    if (!now || level >= MAX_ROLE_LEVEL) return false;

    std::map<EAttrType, double> trained;
    for (const AttrBonus& attr : hero.Xiulian.AttrList) trained[attr.type] = attr.value;
    auto main = static_cast<EAttrType>(row->heroType);
    // The map yields 0 for an attribute that the record does not list, so it counts as untrained.
    // The hero's main attribute must reach twice the value: 200 where the others need 100.
    auto capped = [&](EAttrType type) { return trained[type] >= now->attrMax * (type == main ? 2 : 1); };
    // As long as one attribute is short, the breakthrough is out of reach and a single training
    // item is enough for a mark. The way to train with diamonds raises none.
    if (!capped(EAttrType::STR) || !capped(EAttrType::INT) || !capped(EAttrType::VIT))
        return kItemHandler.getItemCount(ECostType::HeroXiulian) > 0;

    // With all three capped, the row of the next level sets the hero level and the number of
    // breakthrough items. After the last level there is no such row, and no mark.
    const HeroXiulianUpgrade* next = kxHeroXiulianUpgradeTable.getRecord(rarity, level + 1);
    return next && hero.HeroBaseInfo.Level >= next->heroLvl &&
           kItemHandler.getItemCount(ECostType::HeroTupo) >= next->cost;
}

bool kxHeroHandler::getHeroCanPhaseUp(const HeldHero& hero) const {
    constexpr int kUnmarkedFrom = 50;  // The last steps are there, but no mark calls for them.
    const HeroQuality* next = nextQuality(hero.HeroBaseInfo);
    // The limit applies to the current level, so the step from 49 to 50 is still marked and the
    // one from 50 on is not.
    return next && hero.HeroBaseInfo.QualityLevel < kUnmarkedFrom && kxHeroTable.getRecord(heldKey(hero)) &&
           !kxFunHelper::isLockNoTip(EFuncType::HeroQuality) && hero.HeroBaseInfo.Level >= next->heroLvl &&
           canPay(next->costList);
}

bool kxHeroHandler::getHeroCanStarUp(const HeroBaseInfo& hero) const {
    const Hero* row = kxHeroTable.getRecord(hero.TemplateId);
    // Goes by the row's own rarity, without awakenings, so heroes of rarity B or lower get no star
    // mark even when awakened. The highest star below does count awakenings.
    if (!row || row->rarity <= static_cast<int>(ERarityType::B) || kxFunHelper::isLockNoTip(EFuncType::HeroStar))
        return false;
    const HeroRarity* rarity = kxHeroRarityTable.getRecord(getRarity(hero));
    if (!rarity || hero.Star >= rarity->starMax) return false;
    if (hero.Awake > 0) {
        const std::vector<Award>* materials = kxHeroAwakeTable.needCailiaoUnitStar(row->awakeId, hero.Star + 1);
        // No list of materials means no extra condition; the soul and fragments below still have
        // to suffice.
        if (materials && !canPay(*materials)) return false;
    }
    HeroStarUpgradeTable::Need need = kxHeroStarUpgradeTable.getHeroStarNeed(hero.Star, hero.StarLevel);
    return kHeroFragHandler.count(hero.TemplateId) >= need.frag &&
           kMoneyHandler.enough(EMoneyType::HeroSoul, need.soul);
}

bool kxHeroHandler::getCanStarUp() const {
    return std::ranges::any_of(all(), [&](const Held& hero) { return getHeroCanStarUp(hero->HeroBaseInfo); });
}

// ---- Equipment ----

// A hero's fate piece beats all others; only a better copy of the same piece beats it.
bool kxHeroHandler::hasBestEquipCanChange(const HeldHero& hero, EEquipType slot) const {
    const Hero* row = kxHeroTable.getRecord(heldKey(hero));
    auto worn = getHeroEquipByPos(hero, slot);
    // An empty slot is no change, hence false; getHeroEquipNotify() covers that case itself.
    if (!row || !worn) return false;
    bool fate = isFate(hero, worn->TemplateId);
    return std::ranges::any_of(kEquipHandler.all(), [&](const auto& equip) {
        // With a fate piece of quality 4 on, the same piece at 5 counts, but another at 6 does
        // not.
        if (fate) return equip->TemplateId == worn->TemplateId && equip->Quality > worn->Quality;
        // Without one, a higher quality is enough, and a fate piece counts even at a lower
        // quality. Either must fit the slot and the hero's type.
        return kxEquipHandler::fits(*equip, slot, row->heroType) &&
               (equip->Quality > worn->Quality || isFate(hero, equip->TemplateId));
    });
}

bool kxHeroHandler::hasComposeEquipChange(const HeldHero& hero, EEquipType slot) const {
    const Hero* row = kxHeroTable.getRecord(heldKey(hero));
    auto worn = getHeroEquipByPos(hero, slot);
    // Unlike hasBestEquipCanChange(), this accepts an empty slot. A worn fate piece rules out any
    // composed one.
    if (!row || (worn && isFate(hero, worn->TemplateId))) return false;
    return std::ranges::any_of(kEquipFragHandler.all(), [&](const auto& frag) {
        const Equip* equip = kxEquipTable.getRecord(frag->Id);
        if (!equip || equip->type != slot) return false;
        // For an empty slot the hero type alone decides; otherwise the composed piece must also be
        // of higher quality than the worn one.
        bool fits = std::ranges::count(equip->heroType, row->heroType) && (!worn || equip->quality > worn->Quality);
        // A fate piece may replace a worn one regardless of quality. Whether the fragments suffice
        // is asked last, only for pieces worth having.
        return (fits || (worn && isFate(hero, equip->id))) &&
               kEquipFragHandler.equipFragCanCompose(frag->Id, frag->Count).can;
    });
}

bool kxHeroHandler::getHeroEquipNotify(const HeldHero& hero) const {
    const Hero* row = kxHeroTable.getRecord(heldKey(hero));
    if (!row) {
        echoWarning("error hero template id: ", heldKey(hero));
        return false;
    }
    // Relies on the enum values from Weapon to Magic following each other without a gap.
    for (int i = static_cast<int>(EEquipType::Weapon); i <= static_cast<int>(EEquipType::Magic); ++i) {
        auto slot = static_cast<EEquipType>(i);
        auto worn = getHeroEquipByPos(hero, slot);
        auto fits = [&](const auto& equip) { return kxEquipHandler::fits(*equip, slot, row->heroType); };
        // A filled slot calls for a better piece or a mark of the worn piece itself; an empty one
        // is content with anything that fits.
        if (worn ? hasBestEquipCanChange(hero, slot) || kEquipHandler.getEquipRed(*worn)
                 : std::ranges::any_of(kEquipHandler.all(), fits))
            return true;
        if (hasComposeEquipChange(hero, slot)) return true;
    }
    return false;
}

// ---- Red points ----

bool kxHeroHandler::getHeroNotify(const HeldHero& hero) const {
    return getHeroCanStarUp(hero.HeroBaseInfo) || getHeroCanskillUp(hero) || getHeroCanPhaseUp(hero) ||
           getHeroCanXiLian(hero) || getHeroEquipNotify(hero) || getHeroCanUpgrade(hero);
}

bool kxHeroHandler::hasRedPoint() const {
    return std::ranges::any_of(all(), [&](const Held& hero) {
        // Heroes outside the formation are marked for a star only, so unused ones don't keep the
        // red point lit for levels, skills or equipment.
        return kFormation.isInFormation(heldKey(*hero)) ? getHeroNotify(*hero) : getHeroCanStarUp(hero->HeroBaseInfo);
    });
}

}  // namespace kx
