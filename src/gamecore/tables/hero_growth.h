#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

// Hero growth: level, quality, stars, training and awakening, with their caps and costs. Rows that depend on rarity use
// the catalogue's rarity plus the hero's awakenings, except for the conditions of awakening itself.
namespace kx {

struct HeroLevelUpgrade {
    int lvl = 0;
    std::int64_t exp = 0;  // hero experience from the level below to this one
    int skillLvl = 0;      // the cap of the hero's skill levels
};
RECORD(HeroLevelUpgrade, lvl, exp, skillLvl)

struct HeroLevelUpgradeTable : Table<HeroLevelUpgrade> {
    using Table::Table;
    std::int64_t getExp(int level, int levels) const;  // for gaining `levels` levels from `level`
    int getHeroSkillMinLevel(int skillLevel) const;    // the hero level needed to raise a skill above this level
};
extern HeroLevelUpgradeTable kxHeroLevelUpgradeTable;

// A quality level is a step within a quality grade: level 7 is the grade blue, one step above its first.
struct HeroQuality {
    int lvl = 0, quality = 0;
    int heroLvl = 0;          // needed to advance to it
    double mainAttrRate = 1;  // on attribute growth
    std::vector<Award> costList;
};
RECORD(HeroQuality, lvl, quality, heroLvl, mainAttrRate, costList)

class HeroQualityTable : public Table<HeroQuality> {
public:
    using Table::Table;
    struct Grade {
        int quality, step;
    };
    Grade exchangeHeroQuality(int qualityLevel) const;  // windows write a step above 0 as "+1" behind the name

private:
    void loaded() override;
    std::vector<int> m_firstLevels;  // of each grade
};
extern HeroQualityTable kxHeroQualityTable;

struct HeroRarity {
    int rarity = 0;
    int star = 0, starMax = 0;            // a new hero's star; the highest star
    int qualityLvl = 0, qualityMax = 0;   // the quality level that colours such heroes; the highest one
    double rate = 1;                      // on attribute growth and star bonuses
    int soul = 0;                         // hero soul from a smelted fragment
    int awakeStar = 0, awakeQuality = 0;  // needed to awaken; 0: no need
};
RECORD(HeroRarity, rarity, star, starMax, qualityLvl, qualityMax, rate, soul, awakeStar, awakeQuality)
extern Table<HeroRarity> kxHeroRarityTable;

// Step 0 is the star itself, steps 1 to 7 lead to the next one.
struct HeroStarUpgrade {
    int star = 0, starLvl = 0;
    int costFrag = 0, costSoul = 0;  // fragments of the hero and hero soul to reach it
    double mainAttrRate = 1;         // on attribute growth
    struct Bonus {
        EAttrType type{};
        int value = 0;
    } attr;
};
RECORD(HeroStarUpgrade::Bonus, type, value)
RECORD(HeroStarUpgrade, star, starLvl, costFrag, costSoul, mainAttrRate, attr)

struct HeroStarUpgradeTable : Table<HeroStarUpgrade> {
    using Table::Table;
    struct Need {
        int frag = 0, soul = 0;
    };
    Need getHeroComposeNeed(int heroId) const;
    Need getHeroStarNeed(int star, int starLevel) const;  // of the next step; nothing at the top
};
extern HeroStarUpgradeTable kxHeroStarUpgradeTable;

struct HeroXiulianUpgrade {
    int rarity = 0, lvl = 0;
    int attrMax = 0;  // cap of each trained attribute; twice that for the one of the hero's type
    int heroLvl = 0;  // needed to break through to this level
    int cost = 0;     // breakthrough items
};
RECORD(HeroXiulianUpgrade, rarity, lvl, attrMax, heroLvl, cost)
extern Table<HeroXiulianUpgrade> kxHeroXiulianUpgradeTable;

// Awakening costs the sum of the rows up to a new top-rarity hero's star. Each later star costs its own row.
struct HeroAwake {
    int id = 0, star = 0;  // awakening plan, of the hero catalogue
    std::vector<Award> costList;
};
RECORD(HeroAwake, id, star, costList)

struct HeroAwakeTable : Table<HeroAwake> {
    using Table::Table;
    std::vector<Award> needCailiao(int plan) const;  // each material once
    const std::vector<Award>* needCailiaoUnitStar(int plan, int star) const;
};
extern HeroAwakeTable kxHeroAwakeTable;

}  // namespace kx
