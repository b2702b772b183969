#pragma once
#include "gamecore/combat/battle.h"
#include "platform/text.h"

namespace kx {

// Line-ups and tables written by hand: every unit that has a kit, with plain numbers.

struct Fighter {
    int cell, templateId;
    int level = 20;
    double hp = 20000, attack = 1000, defend = 400, speed = 0;
    EBattleHeroState state{};
};

inline int templateOf(const Kit& kit) { return kit.firstSkillId / 10; }

inline CombatTables plainTables() {
    CombatTables tables;
    for (const Kit* kit : allKits()) {
        int id = templateOf(*kit);
        HeroData hero{.id = id, .avatarId = id, .name = std::string(kit->name), .rarity = id > 1000 ? ERarityType::S : ERarityType::B,
                      .type = static_cast<EHeroType>(id % 3 + 1), .attack = id % 2 ? EAttackType::Physic : EAttackType::Magic,
                      .country = static_cast<ECountryType>(id > 1000 ? id / 1000 : id % 4 + 1), .str = 50, .intelligence = 50, .vit = 50,
                      .rotation = {0, 0, 2}};
        for (int slot = 0; slot < static_cast<int>(kit->slots.size()); ++slot) {
            hero.skillIds[static_cast<std::size_t>(slot)] = kit->firstSkillId + slot;
            tables.skills[kit->firstSkillId + slot] = {.name = str(kit->name, slot), .baseVar = 20, .growthVar = 5};
        }
        tables.heroes[id] = hero;
        tables.avatars[id] = {};
    }
    for (const BuffRow& row : allBuffs()) tables.buffs[row.id] = {.round = 2};
    for (int id : {1001, 1004}) tables.buffs[id].round = 1;
    tables.buffs[1006].round = 3;
    for (int id : {1001, 1002, 1003, 1004, 1006, 1007, 1008}) tables.buffs[id].bossImmune = true;
    for (int god = 1; god <= 4; ++god) tables.legendSkills[god * 100 + 1] = {20, 2};
    return tables;
}

inline BattleTeam team(const std::vector<Fighter>& fighters, double fv = 10000) {
    BattleTeam team;
    team.RoleBaseInfo.emplace().FV = static_cast<std::int64_t>(fv);
    for (const Fighter& f : fighters) {
        BattleHero hero{.Index = f.cell, .TemplateId = f.templateId, .HeroId = f.templateId * 10 + f.cell, .Level = f.level, .State = f.state};
        for (int slot = 0; slot < 5; ++slot) hero.SkillList.push_back({f.templateId * 10 + slot, 5});
        auto attr = [&](EAttrType type, double value) { hero.AttrList.push_back({type, EAttrAdditionType::Fixed, value}); };
        attr(EAttrType::HP, f.hp);
        attr(EAttrType::PhysicAttack, f.attack), attr(EAttrType::MagicAttack, f.attack);
        attr(EAttrType::PhysicDefend, f.defend), attr(EAttrType::MagicDefend, f.defend);
        attr(EAttrType::Hit, 100), attr(EAttrType::Dodge, 150), attr(EAttrType::Violent, 150), attr(EAttrType::Speed, f.speed);
        team.HeroList.push_back(std::move(hero));
    }
    return team;
}

}  // namespace kx
