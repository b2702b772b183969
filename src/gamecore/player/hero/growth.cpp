/*
 * Works out what a hero may gain next and what it costs: quality, star steps, awakening, training
 * and the strengthening of worn equipment. The functions read the hero's record and the static
 * tables and return values or table rows; they don't change the holdings. Limits for quality,
 * stars and training go by getRarity(), so an awakening moves a hero to other rows. A missing row
 * leads to null, an empty result or a neutral number, without a log entry.
 */
#include "gamecore/player/hero/growth.h"

#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"

#include <cmath>

namespace kx {

static const HeroRarity* rarityOf(const HeroBaseInfo& hero) { return kxHeroRarityTable.getRecord(getRarity(hero)); }

HeroBaseInfo newHeroInfo(const Hero& row) {
    const HeroRarity* rarity = kxHeroRarityTable.getRecord(row.rarity);
    int quality = rarity ? rarity->qualityLvl : 1;
    // HeroId and TemplateId both take the table id, so a lookup by either one finds the new hero.
    return {.HeroId = row.id,
            .TemplateId = row.id,
            .AvatarId = row.avatarId,
            .Level = 1,
            .Quality = quality,
            .QualityLevel = quality,
            .Star = rarity ? rarity->star : 1};
}

// Scales by 10 to round at the first decimal: 12.34 becomes 123.4, then 123, then 12.3.
std::string growthText(double growth) { return str(std::round(growth * 10) / 10); }

// ---- Quality and stars ----

const HeroQuality* nextQuality(const HeroBaseInfo& hero) {
    const HeroRarity* rarity = rarityOf(hero);
    // Without a rarity row the hero counts as finished. With a maximum of 12, level 11 still gets
    // row 12 and level 12 gets null.
    if (!rarity || hero.QualityLevel >= rarity->qualityMax) return nullptr;
    return kxHeroQualityTable.getRecord(hero.QualityLevel + 1);
}

bool isTopStar(const HeroBaseInfo& hero) {
    const HeroRarity* rarity = rarityOf(hero);
    return !rarity || hero.Star >= rarity->starMax;
}

AttrBonus starStepBonus(const HeroBaseInfo& hero, int star, int step) {
    const HeroStarUpgrade* row = kxHeroStarUpgradeTable.getRecord(star, step);
    const HeroRarity* rarity = rarityOf(hero);
    if (!row || !rarity) return {};
    // The rate is applied before rounding down: 15 at a rate of 1.5 is 22.5 and gives 22.
    return {row->attr.type, EAttrAdditionType::Fixed, std::floor(row->attr.value * rarity->rate)};
}

std::vector<Award> starCosts(const HeroBaseInfo& hero) {
    auto need = kxHeroStarUpgradeTable.getHeroStarNeed(hero.Star, hero.StarLevel);
    std::vector<Award> costs{{EResourceType::Money, static_cast<int>(EMoneyType::HeroSoul), need.soul},
                             {EResourceType::HeroFrag, hero.TemplateId, need.frag}};
    const Hero* row = kxHeroTable.getRecord(hero.TemplateId);
    // Materials are due only once all 7 steps are done, when the next step leads to the next star.
    // Earlier steps cost soul and fragments alone.
    if (row && hero.Awake > 0 && hero.StarLevel >= kStarSteps)
        if (const auto* materials = kxHeroAwakeTable.needCailiaoUnitStar(row->awakeId, hero.Star + 1))
            costs.insert(costs.end(), materials->begin(), materials->end());
    return costs;
}

bool canAwaken(const HeroBaseInfo& hero) {
    const Hero* row = kxHeroTable.getRecord(hero.TemplateId);
    const HeroRarity* rarity = row ? kxHeroRarityTable.getRecord(row->rarity) : nullptr;
    // An awakeId of 0 marks a hero that cannot awaken. The row's own rarity is enough here, as
    // only a hero without an awakening can pass.
    return rarity && row->awakeId != 0 && hero.Awake < 1 && hero.Star >= rarity->awakeStar &&
           hero.Quality >= rarity->awakeQuality;
}

// ---- Training ----

const HeroXiulianUpgrade* trainingStage(const HeroBaseInfo& hero, int stage) {
    return kxHeroXiulianUpgradeTable.getRecord(getRarity(hero), stage);
}

TrainedAttrs trainedAttrs(const HeldHero& hero, int stage) {
    constexpr double kMostPoints = 1e9;  // keeps any value from a server within an int
    const Hero* row = kxHeroTable.getRecord(heldKey(hero));
    const HeroXiulianUpgrade* caps = trainingStage(hero.HeroBaseInfo, stage);
    TrainedAttrs all{{{EAttrType::STR}, {EAttrType::INT}, {EAttrType::VIT}}};
    for (TrainedAttr& attr : all) {
        // The attribute that matches the hero's type has a doubled cap: an attrMax of 50 allows it
        // 100. Without a row or stage the caps stay 0, so no uses are left.
        if (row && caps) attr.cap = caps->attrMax * (attr.type == static_cast<EAttrType>(row->heroType) ? 2 : 1);
        for (const AttrBonus& trained : hero.Xiulian.AttrList)
            if (trained.type == attr.type) attr.value = static_cast<int>(std::clamp(trained.value, 0.0, kMostPoints));
    }
    return all;
}

int trainingUsesLeft(const HeldHero& hero) {
    int uses = 0;
    // Each attribute rounds up by itself, as a use trains only one. With 3, 1 and 0 points
    // missing, that is 2 + 1 + 0 = 3 uses, though 4 points would fit into 2.
    for (const TrainedAttr& attr : trainedAttrs(hero, hero.Xiulian.Level)) uses += attr.usesLeft();
    return uses;
}

Award costItem(ECostType kind, std::int64_t count) {
    const Item* row = kxItemTable.getItemRecordByType(EItemType::Cost, static_cast<int>(kind));
    return {EResourceType::Item, row ? row->id : 0, count};
}

// ---- Equipment ----

bool wears(const HeldHero& hero, int equipTemplateId) {
    return std::ranges::any_of(
        hero.EquipList, [&](const WornEquip& worn) { return worn.Equip && worn.Equip->TemplateId == equipTemplateId; });
}

Strengthened strengthenAll(const HeldHero& hero, int playerLevel, std::int64_t gold) {
    Strengthened all;
    for (const WornEquip& worn : hero.EquipList)
        if (worn.Equip) all.pieces.push_back(*worn.Equip);
    while (!all.pieces.empty()) {
        HeldEquip& lowest = *std::ranges::min_element(all.pieces, {}, &HeldEquip::Level);
        const EquipLevelUpgrade* next = kxEquipLevelUpgradeTable.getRecord(lowest.Level + 1);
        // Once the lowest piece has reached the player's level, so have the others, and the loop
        // can end.
        if (lowest.Level >= playerLevel || !next) break;
        // With costs of 60 and 60 and 100 gold, one level is bought and the price stays 60. With
        // 50 gold none is, and 60 is reported as the price to reach.
        if (all.price + next->cost > gold) {
            if (all.levels == 0) all.price = next->cost;
            break;
        }
        all.price += next->cost;
        ++all.levels;
        ++lowest.Level;
    }
    return all;
}

}  // namespace kx
