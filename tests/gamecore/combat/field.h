#pragma once
#include "gamecore/combat/battle.h"
#include "platform/text.h"

#include <initializer_list>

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
        HeroData hero{.id = id,
                      .avatarId = id,
                      .name = std::string(kit->name),
                      .rarity = id > 1000 ? ERarityType::S : ERarityType::B,
                      .type = static_cast<EHeroType>(id % 3 + 1),
                      .attack = id % 2 ? EAttackType::Physic : EAttackType::Magic,
                      .country = static_cast<ECountryType>(id > 1000 ? id / 1000 : id % 4 + 1),
                      .str = 50,
                      .intelligence = 50,
                      .vit = 50,
                      .rotation = {0, 0, 2}};
        for (int slot = 0; slot < static_cast<int>(kit->slots.size()); ++slot) {
            hero.skillIds[static_cast<std::size_t>(slot)] = kit->firstSkillId + slot;
            tables.skills[kit->firstSkillId + slot] = {.name = str(kit->name, slot), .baseVar = 20, .growthVar = 5};
        }
        tables.heroes[id] = hero;
        tables.avatars[id] = {};
    }
    for (const BuffRow& row : allBuffs()) tables.buffs[row.id] = {.round = 2};
    tables.buffs[giftOf(EStatus::Yikong).buffId].round = 1;
    tables.buffs[giftOf(EStatus::DingfengShield).buffId].round = 3;
    for (int god = 1; god <= 4; ++god)
        for (int skill = 1; skill <= 9; ++skill) tables.legendSkills[god * 100 + skill] = {20, 2};
    return tables;
}

inline BattleTeam team(const std::vector<Fighter>& fighters, double fv = 10000) {
    BattleTeam team;
    team.RoleBaseInfo.emplace().FV = static_cast<std::int64_t>(fv);
    for (const Fighter& f : fighters) {
        BattleHero hero{.Index = f.cell,
                        .TemplateId = f.templateId,
                        .HeroId = f.templateId * 10 + f.cell,
                        .Level = f.level,
                        .State = f.state};
        for (int slot = 0; slot < 5; ++slot) hero.SkillList.push_back({f.templateId * 10 + slot, 5});
        auto attr = [&](EAttrType type, double value) {
            hero.AttrList.push_back({type, EAttrAdditionType::Fixed, value});
        };
        attr(EAttrType::HP, f.hp);
        attr(EAttrType::PhysicAttack, f.attack), attr(EAttrType::MagicAttack, f.attack);
        attr(EAttrType::PhysicDefend, f.defend), attr(EAttrType::MagicDefend, f.defend);
        attr(EAttrType::Hit, 100), attr(EAttrType::Dodge, 150), attr(EAttrType::Violent, 150),
            attr(EAttrType::Speed, f.speed);
        team.HeroList.push_back(std::move(hero));
    }
    return team;
}

// ---- For tests ----

// A unit with one plain blow and nothing else.
inline constexpr int PLAIN = 4901;

// Dice whose next draws are these.
inline Dice loaded(std::initializer_list<int> draws) {
    for (std::uint64_t seed = 0;; ++seed) {
        Dice dice(seed), tried = dice;
        if (std::ranges::all_of(draws, [&](int draw) { return tried.draw() == draw; })) return dice;
    }
}

// A battle whose units have just walked in.
struct Field {
    CombatTables tables = plainTables();
    CombatStage silent;
    std::unique_ptr<Battle> battle;

    Battle& start(BattleInfo info, int mode = COMBAT_TYPE_FORCE, const BattleSetup& setup = {}) {
        battle = std::make_unique<Battle>(info, battleMode(mode), tables, silent, setup);
        while (!battle->isFighting()) battle->advance(1);
        return *battle;
    }
    Battle& start(const std::vector<Fighter>& left, const std::vector<Fighter>& right, int mode = COMBAT_TYPE_FORCE,
                  const BattleSetup& setup = {}) {
        return start({.RandomSeed = 1, .MaxRound = 20, .Self = {team(left)}, .Enemy = {team(right)}}, mode, setup);
    }
    // Nobody takes turns from here on.
    Battle& still() {
        while (!battle->round.curRound) battle->advance(1);
        battle->round.reset();
        return *battle;
    }
    kxHero& left(int cell) { return *battle->left.at(cell); }
    kxHero& right(int cell) { return *battle->right.at(cell); }
};

// An act of a unit's normal attack, with a row made for the test.
struct TestAct {
    SkillSpec spec;
    std::shared_ptr<Run> run;
    std::shared_ptr<Act> act;
    TestAct(kxHero& hero, SkillSpec row, bool redo = false)
        : spec(std::move(row)), run(std::make_shared<Run>(Run{*hero.skill(0), {}, redo, false})),
          act(std::make_shared<Act>(*hero.skill(0), spec, run)) {}
};

}  // namespace kx
