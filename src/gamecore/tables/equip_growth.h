#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/attr_bonus.h"
#include "gamecore/tables/table.h"

// How a piece of equipment grows: level, quality, star, temper, gem holes, and the suits it may belong to.
namespace kx {

struct EquipLevelUpgrade {
    int lvl = 0;
    std::int64_t cost = 0;  // gold from the level below to this one
};
RECORD(EquipLevelUpgrade, lvl, cost)

struct EquipLevelUpgradeTable : Table<EquipLevelUpgrade> {
    using Table::Table;
    // The gold for a number of levels, up to the player's level. The first level is always counted.
    std::int64_t getCost(int level, int levels) const;
};
extern EquipLevelUpgradeTable kxEquipLevelUpgradeTable;

// Composing from fragments, and what a melted fragment gives. Weapons and armour (horses) are the fate pieces, the
// other kinds the suit pieces.
struct EquipQuality {
    int quality = 0;
    int composeFragNum = 0, composeGold = 0;
    int smeltEquipSoul = 0;
    int fateItem = 0, fateItemNum = 0;
    int suitItem = 0, suitItemNum = 0;
};
RECORD(EquipQuality, quality, composeFragNum, composeGold, smeltEquipSoul, fateItem, fateItemNum, suitItem, suitItemNum)
extern Table<EquipQuality> kxEquipQualityTable;

// Advance to a quality, by the plan that the equipment's row names.
struct EquipQualityUpgrade {
    int id = 0, quality = 0;
    double attrRate = 1;  // of the main attributes at this quality
    int frag = 0;
    std::vector<Award> costList;
};
RECORD(EquipQualityUpgrade, id, quality, attrRate, frag, costList)
extern Table<EquipQualityUpgrade> kxEquipQualityUpgradeTable;

struct EquipStarUpgrade {
    int lvl = 0;
    double addRate = 0;  // bonus to the main attributes at this star
    int rate = 0;        // chance of the step to it, in percent
    int luckyValue = 0;  // the luck that fills the gauge
    std::vector<Award> costList;
};
RECORD(EquipStarUpgrade, lvl, addRate, rate, luckyValue, costList)

struct EquipStarUpgradeTable : Table<EquipStarUpgrade> {
    using Table::Table;
    // Five star pictures show up to 15 stars: each kind of star replaces the one below.
    struct Star {
        std::string_view image;
        bool grey;
    };
    std::array<Star, 5> refreshStar(int stars) const;
};
extern EquipStarUpgradeTable kxEquipStarUpgradeTable;

// Ten steps lead from one temper level to the breakthrough to the next.
struct EquipCuilianUpgrade {
    int lvl = 0;
    int equipLvl = 0;  // needed for the breakthrough to this level
    int cost = 0;      // temper experience of each of the ten steps before it
    std::vector<Award> fateCost, suitCost;
};
RECORD(EquipCuilianUpgrade, lvl, equipLvl, cost, fateCost, suitCost)
extern Table<EquipCuilianUpgrade> kxEquipCuilianUpgradeTable;

struct EquipHole {
    int index = 0;
    int lvl = 0;   // of the equipment, needed to open it
    int cost = 0;  // drills
};
RECORD(EquipHole, index, lvl, cost)
extern Table<EquipHole> kxEquipHoleTable;

// The bonuses of 2, 3 and 4 pieces add up.
struct EquipSuit {
    int id = 0;
    std::string name;
    std::vector<AttrBonus> effect2, effect3, effect4;
};
RECORD(EquipSuit, id, name, effect2, effect3, effect4)

struct EquipSuitTable : Table<EquipSuit> {
    using Table::Table;
    std::string calEquipSuit(const std::vector<AttrBonus>& effect) const;  // " 血量+450"
};
extern EquipSuitTable kxEquipSuitTable;

}  // namespace kx
