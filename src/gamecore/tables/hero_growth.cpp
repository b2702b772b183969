/*
 * Prices the growth of heroes and finds the level limits tied to it. Costs are summed from table
 * rows, each of which holds the price of reaching its own step. Composing and awakening also read
 * the rarity table for the star at which the sum ends, so that table must be loaded before they
 * are asked.
 */
#include "gamecore/tables/hero_growth.h"

#include "gamecore/constants.h"
#include "gamecore/tables/price_of_levels.h"
#include "gamecore/tables/resources.h"

namespace kx {

HeroLevelUpgradeTable kxHeroLevelUpgradeTable{{.file = "config/hero/heroLevelUpgradeCsv", .key = position()}};
HeroQualityTable kxHeroQualityTable{{.file = "config/hero/heroQualityCsv", .key = position(), .fallback = 3}};
Table<HeroRarity> kxHeroRarityTable{{.file = "config/hero/heroRarityCsv", .key = position()}};
HeroStarUpgradeTable kxHeroStarUpgradeTable{
    {.file = "config/hero/heroStarUpgradeCsv", .key = by(&HeroStarUpgrade::star, &HeroStarUpgrade::starLvl)}};
Table<HeroXiulianUpgrade> kxHeroXiulianUpgradeTable{
    {.file = "config/hero/heroXiulianUpgradeCsv", .key = by(&HeroXiulianUpgrade::rarity, &HeroXiulianUpgrade::lvl)}};
HeroAwakeTable kxHeroAwakeTable{{.file = "config/hero/heroAwakeCsv", .key = by(&HeroAwake::id, &HeroAwake::star)}};

std::int64_t HeroLevelUpgradeTable::getExp(int level, int levels) const {
    // A count of 0 or less is priced as one level: from level 10, a count of 5 covers 10 to 15,
    // and 0 covers 10 to 11.
    return priceOfLevels(*this, &HeroLevelUpgrade::exp, level, level + std::max(levels, 1));
}

int HeroLevelUpgradeTable::getHeroSkillMinLevel(int skillLevel) const {
    // A cap equal to the skill's level leaves no room to raise it, hence the strict comparison.
    // The first hit is the lowest hero level only if the rows ascend.
    for (const HeroLevelUpgrade& row : *this)
        if (row.skillLvl > skillLevel) return row.lvl;
    return MAX_ROLE_LEVEL + 1;
}

void HeroQualityTable::loaded() {
    m_firstLevels.clear();
    for (const HeroQuality& row : *this) {
        if (row.quality >= static_cast<int>(m_firstLevels.size())) m_firstLevels.resize(row.quality + 1);
        int& first = m_firstLevels[row.quality];
        // 0 marks a grade not seen yet, so levels must start above 0 and ascend for the first one
        // to be kept.
        if (!first) first = row.lvl;
    }
}

HeroQualityTable::Grade HeroQualityTable::exchangeHeroQuality(int qualityLevel) const {
    // An unknown level gets the fallback row 3, hence no null check. If blue starts at level 6,
    // level 7 gives step 7 - 6 = 1.
    const HeroQuality& row = *getRecord(qualityLevel);
    return {row.quality, row.lvl - m_firstLevels[row.quality]};
}

HeroStarUpgradeTable::Need HeroStarUpgradeTable::getHeroComposeNeed(int heroId) const {
    const Hero* hero = kxHeroTable.getRecord(heroId);
    const HeroRarity* rarity = hero ? kxHeroRarityTable.getRecord(hero->rarity) : nullptr;
    Need need;
    if (!rarity) return need;
    for (const HeroStarUpgrade& row : *this) {
        // For a rarity that starts at star 3, the sum takes all steps of the lower stars and step
        // 0 of star 3, but not its steps 1 to 7.
        if (row.star > rarity->star || (row.star == rarity->star && row.starLvl > 0)) continue;
        need.frag += row.costFrag;
        need.soul += row.costSoul;
    }
    return need;
}

HeroStarUpgradeTable::Need HeroStarUpgradeTable::getHeroStarNeed(int star, int starLevel) const {
    const HeroStarUpgrade* next = getRecord(star, starLevel + 1);
    // Step 7 is the last of a star: from star 3, step 7, there is no step 8, so star 4, step 0
    // supplies the price.
    if (!next && starLevel == 7) next = getRecord(star + 1, 0);
    return next ? Need{next->costFrag, next->costSoul} : Need{};
}

std::vector<Award> HeroAwakeTable::needCailiao(int plan) const {
    std::vector<Award> sum;
    // The star of a new S hero bounds the sum, so the rarity table must have that row. Stars
    // without a row in the plan add nothing.
    for (int star = 1; star <= kxHeroRarityTable.getRecord(ERarityType::S)->star; ++star) {
        const std::vector<Award>* costs = needCailiaoUnitStar(plan, star);
        if (!costs) continue;
        for (const Award& cost : *costs) addAward(sum, cost);
    }
    return sum;
}

const std::vector<Award>* HeroAwakeTable::needCailiaoUnitStar(int plan, int star) const {
    const HeroAwake* row = getRecord(plan, star);
    return row ? &row->costList : nullptr;
}

}  // namespace kx
