#pragma once
#include "gamecore/tables/table.h"

namespace kx {

// A skill of a unit: its id is the unit's template id × 10 + slot (0 the normal attack, 1 the big skill, 2 the
// second active skill, 3 and 4 the passives).
struct HeroSkill {
    int id = 0;
    std::string name, icon;
    std::string txtPath;    // the name as a picture, for the big skill's screen effect
    std::string descBase;   // the description
    std::string descLevel;  // a template for value(), with the green part in [brackets]
    double baseVar = 0, growthVar = 0;
    // Rows of the effect table; 0: none.
    int flyEffectId = 0, hitEffectId = 0, riseEffectId = 0, riseAttackEffectId = 0, targetEffectId = 0;

    double value(int level) const;  // what the skill adds on top of its ratio
};
RECORD(HeroSkill, id, name, icon, txtPath, descBase, descLevel, baseVar, growthVar, flyEffectId, hitEffectId,
       riseEffectId, riseAttackEffectId, targetEffectId)

double skillValue(double base, double growth, int level);

struct HeroSkillTable : Table<HeroSkill> {
    using Table::Table;

    // Rich texts. At level 0 the skill is locked: `current` shows level 1, and `next` is empty.
    struct Label {
        std::string description, current, next;
    };
    Label getSkillLabel(int level, const HeroSkill&) const;
    // For the awakening window: what awakening adds is green.
    struct Awakened {
        std::string name, description;
    };
    Awakened getSkillAwake(int skillId) const;
};
extern HeroSkillTable kxHeroSkillTable;

struct HeroSkillUpgrade {
    int lvl = 0;
    std::int64_t skillPoint = 0;  // skill experience from the level below to this one
};
RECORD(HeroSkillUpgrade, lvl, skillPoint)

struct HeroSkillUpgradeTable : Table<HeroSkillUpgrade> {
    using Table::Table;
    std::int64_t getHeroSkillLevelUpNeed(int level) const;
    std::int64_t getHeroSkillNeedPoint(int from, int to) const;
    // The points that the one-tap upgrade would spend. When no step is affordable, the price of the cheapest one.
    std::int64_t getHeroSkillFastPoint(int heroLevel, std::span<const int> skillLevels) const;
};
extern HeroSkillUpgradeTable kxHeroSkillUpgradeTable;

}  // namespace kx
