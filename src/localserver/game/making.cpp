#include "localserver/game/making.h"

#include "gamecore/player/formation.h"
#include "gamecore/tables/hero_growth.h"
#include "localserver/game/formation.h"
#include "localserver/world/world.h"
#include "platform/text.h"

#include <cmath>

namespace kx {

std::vector<AttrBonus> attributes(const Hero& row, int level, double strength) {
    using enum EAttrType;
    int grown = level - 1;
    double force = row.str + row.strGrowth * grown, mind = row.int_ + row.intGrowth * grown;
    double body = row.vit + row.vitGrowth * grown;
    std::vector<AttrBonus> all;
    auto add = [&](EAttrType type, double value) {
        all.push_back({type, EAttrAdditionType::Fixed, std::round(value)});
    };
    add(STR, force);
    add(INT, mind);
    add(VIT, body);
    add(HP, strength * (500 + 10 * body));
    add(PhysicAttack, strength * 2 * force);
    add(PhysicDefend, strength * force);
    add(MagicAttack, strength * 2 * mind);
    add(MagicDefend, strength * mind);
    add(Hit, 950);
    add(Violent, 50);
    return all;
}

static std::int64_t fightValue(const std::vector<AttrBonus>& attributes) {
    std::int64_t sum = 0;
    for (const AttrBonus& attr : attributes)
        if (attr.type >= EAttrType::HP && attr.type <= EAttrType::MagicDefend)
            sum += static_cast<std::int64_t>(attr.value / (attr.type == EAttrType::HP ? 5 : 1));
    return sum;
}

std::int64_t fightValue(const BattleTeam& team) {
    std::int64_t sum = 0;
    for (const BattleHero& unit : team.HeroList)
        if (unit.Index <= kFormationCells) sum += fightValue(unit.AttrList);
    return sum;
}

HeldHero recruit(const Hero& row) {
    const HeroRarity* rarity = kxHeroRarityTable.getRecord(row.rarity);
    HeldHero hero{{.HeroId = row.id,
                   .TemplateId = row.id,
                   .AvatarId = row.avatarId,
                   .Level = 1,
                   .Quality = row.rarity,
                   .QualityLevel = 1,
                   .Star = rarity ? rarity->star : 1},
                  {},
                  {},
                  {},
                  attributes(row, 1)};
    hero.Xiulian.Level = 1;
    hero.AttrList.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, 100});
    for (std::size_t slot = 0; slot < row.skillId.size(); ++slot)
        if (row.skillId[slot])
            hero.SkillList.push_back({static_cast<int>(slot) + 1, row.skillId[slot], row.skillLvl[slot] <= 1 ? 1 : 0});
    hero.HeroBaseInfo.FV = fightValue(hero.AttrList);
    return hero;
}

// A unit of a design line-up: grown to its level, as strong as the row says.
static BattleHero enemy(const Hero& row, int cell, int level, double strength) {
    BattleHero unit{.Index = cell,
                    .TemplateId = row.id,
                    .HeroId = -cell,
                    .AvatarId = row.avatarId,
                    .Level = level,
                    .Star = 1,
                    .QualityLevel = 1 + level / 8};
    unit.AttrList = attributes(row, level, strength);
    unit.AttrList.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, 90. + level - cell});
    for (std::size_t slot = 0; slot < row.skillId.size(); ++slot) {
        bool learnt = slot < 2 || level >= 10 * static_cast<int>(slot);
        if (row.skillId[slot]) unit.SkillList.push_back({row.skillId[slot], learnt ? level : 0});
    }
    return unit;
}

BattleTeam team(const LineUp& lineUp) {
    BattleTeam team{.RoleBaseInfo = BattleRole{}};
    for (std::size_t i = 0; i < lineUp.p.size(); ++i) {
        const Hero* row = lineUp.p[i] ? kxHeroTable.getRecord(lineUp.p[i]) : nullptr;
        int cell = static_cast<int>(i) + 1;
        bool boss = cell == lineUp.boss;
        if (!row) continue;
        team.HeroList.push_back(boss ? enemy(*row, cell, lineUp.bossLvl, lineUp.bossDiff)
                                     : enemy(*row, cell, lineUp.lv, lineUp.diff));
        if (boss) team.HeroList.back().State = EBattleHeroState::Boss;
    }
    if (lineUp.fmid) team.Formation = BattleFormation{lineUp.fmid, lineUp.lv, {lineUp.fmid * 100 + 1, 1}};
    team.RoleBaseInfo->Level = lineUp.lv;
    team.RoleBaseInfo->FV = fightValue(team);
    return team;
}

HeldEquip forge(const Equip& row) {
    HeldEquip equip{
        .EquipId = str('e', world().nextId("equip")), .TemplateId = row.id, .Level = 1, .Quality = row.quality};
    for (const EquipAttr& attr : row.mainAttr) {
        equip.AttrInfo.MAttr.push_back({attr.type, attr.addition, attr.base});
        equip.FV += static_cast<std::int64_t>(attr.base);
    }
    for (const EquipAttr& attr : row.subAttr) equip.AttrInfo.SAttr.push_back({attr.type, attr.addition, attr.base});
    return equip;
}

Bonuses summed(const Bonuses& all) {
    std::map<EAttrType, double> flat, share;
    for (const AttrBonus& bonus : all)
        (bonus.addition == EAttrAdditionType::Fixed ? flat : share)[bonus.type] += bonus.value;
    Bonuses sums;
    for (auto [type, value] : flat)
        sums.push_back({type, EAttrAdditionType::Fixed, std::round(value * (1 + share[type]))});
    return sums;
}

HERO_BONUS(level) {
    const Hero* row = kxHeroTable.getRecord(hero.HeroBaseInfo.TemplateId);
    if (!row) return;
    std::ranges::copy(attributes(*row, hero.HeroBaseInfo.Level), std::back_inserter(bonuses));
    bonuses.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, 100});
}

std::vector<int> assessRole(Role& role) {
    auto sameValue = [](const AttrBonus& a, const AttrBonus& b) { return a.type == b.type && a.value == b.value; };
    std::vector<int> changed;
    for (auto& held : role.record<HeroList>()) {
        Bonuses bonuses;
        HeroBonusHook::run(role, *held, bonuses);
        bonuses = summed(bonuses);
        if (std::ranges::equal(bonuses, held->AttrList, sameValue)) continue;
        HeldHero hero = *held;
        hero.HeroBaseInfo.FV = fightValue(bonuses);
        hero.AttrList = std::move(bonuses);
        changed.push_back(heldKey(hero));
        held = std::make_shared<const HeldHero>(std::move(hero));
    }
    role.record<RoleBaseInfo>().FV = fightValue(ownTeam(role));
    return changed;
}

}  // namespace kx
