/*
 * Builds heroes, enemies and equipment from table rows and works out how strong they are. A row
 * and its gained points become attributes, and these, with the skill levels, become a fight value.
 * Design line-ups stop there: their units depend on row, level and strength factor alone. A
 * player's heroes go on through strengthOf(), which collects the bonuses of all features by a hook
 * and sums them, and assessRole() stores the results in the role.
 */
#include "localserver/game/making.h"

#include "gamecore/player/formation.h"
#include "gamecore/player/hero/growth.h"
#include "localserver/game/equip.h"
#include "localserver/game/formation.h"
#include "localserver/game/hero/growth.h"
#include "localserver/world/world.h"
#include "platform/text.h"

#include <cmath>

namespace kx {

namespace {

// What every unit starts with.
constexpr double kBaseHit = 950, kBaseCrit = 50, kBaseSpeed = 100;

// Strength, intelligence and vitality are the row's plus the gained points. Health, attack and defence are derived
// from them; there each gained point counts `weight` times.
Bonuses derived(const Hero& row, kxHeroHandler::Growth gained, double weight, double strength) {
    using enum EAttrType;
    // With row.str 80, 20 points gained and weight 0.5, force is 90: attack 180 and defence 90 at
    // strength 1, while STR itself shows 100. `strength` scales health, attack and defence only,
    // before they are rounded.
    double force = row.str + weight * gained.str, mind = row.int_ + weight * gained.int_;
    double body = row.vit + weight * gained.vit;
    Bonuses all;
    auto add = [&](EAttrType type, double value) {
        all.push_back({type, EAttrAdditionType::Fixed, std::round(value)});
    };
    add(STR, row.str + gained.str);
    add(INT, row.int_ + gained.int_);
    add(VIT, row.vit + gained.vit);
    add(HP, strength * (500 + 10 * body));
    add(PhysicAttack, strength * 2 * force);
    add(PhysicDefend, strength * force);
    add(MagicAttack, strength * 2 * mind);
    add(MagicDefend, strength * mind);
    add(Hit, kBaseHit);
    add(Violent, kBaseCrit);
    return all;
}

double worth(const AttrBonus& attr) {
    using enum EAttrType;
    // Relies on the order of the enum: strength, intelligence and vitality must stay before HP.
    if (attr.type < HP) return 0;  // these count through the attributes derived from them
    // Health comes in far larger numbers than attack or defence, so 1200 of it count as 240.
    if (attr.type == HP) return attr.value / 5;
    // Hit, crit and speed count only above what every unit starts with: a hit of 980 is worth 30,
    // and one of 900 nothing.
    double base = attr.type == Hit ? kBaseHit : attr.type == Violent ? kBaseCrit : attr.type == Speed ? kBaseSpeed : 0;
    return std::max(attr.value - base, 0.0);
}

template<class Skills> std::int64_t fightValue(const Bonuses& attributes, const Skills& skills) {
    constexpr int kPerSkillLevel = 10;
    constexpr int kScale = 3;  // lets a diligent player meet the promotions' targets in time
    std::int64_t sum = 0;
    // Each attribute is cut to a whole number before it is added.
    for (const AttrBonus& attr : attributes) sum += static_cast<std::int64_t>(worth(attr));
    // Levels 0 and 1 add nothing. Level 4 adds 30, which is 90 after scaling.
    for (const auto& skill : skills) sum += kPerSkillLevel * std::max(skill.Level - 1, 0);
    return kScale * sum;
}

}  // namespace

std::vector<AttrBonus> attributes(const Hero& row, int level, double strength) {
    // Level 1 is the bare row. At level 11 a growth of 3 has brought 30 points.
    int grown = level - 1;
    return derived(row, {row.strGrowth * grown, row.intGrowth * grown, row.vitGrowth * grown}, 1, strength);
}

// Rarity and stars double the growth of a usual new hero. At half weight, a hero who only gains levels keeps pace
// with enemies, whose growth is the row's alone.
std::vector<AttrBonus> heroAttributes(const Hero& row, kxHeroHandler::Growth gained) {
    Bonuses all = derived(row, gained, 0.5, 1);
    all.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, kBaseSpeed});
    return all;
}

std::int64_t fightValue(const Bonuses& attributes) { return fightValue(attributes, std::vector<HeldSkill>()); }

std::int64_t fightValue(const BattleTeam& team) {
    std::int64_t sum = 0;
    // Units with an index beyond the formation's cells are partners and are left out.
    for (const BattleHero& unit : team.HeroList)
        if (unit.Index <= kFormationCells) sum += fightValue(unit.AttrList, unit.SkillList);
    return sum;
}

HeldHero recruit(const Hero& row) {
    HeldHero hero{.HeroBaseInfo = newHeroInfo(row), .Xiulian = {.Level = 1}, .AttrList = heroAttributes(row, {})};
    for (EAttrType type : {EAttrType::STR, EAttrType::INT, EAttrType::VIT})
        hero.Xiulian.AttrList.push_back({type, EAttrAdditionType::Fixed, 0});
    // Slots count from 1, and an empty one keeps its number: skill ids 11, 0, 33 fill slots 1 and
    // 3.
    for (std::size_t slot = 0; slot < row.skillId.size(); ++slot)
        if (row.skillId[slot]) hero.SkillList.push_back({static_cast<int>(slot) + 1, row.skillId[slot], 0});
    setQuality(hero, hero.HeroBaseInfo.QualityLevel);
    // Comes after the skills and setQuality(), since it reads the finished attributes and skill
    // levels.
    hero.HeroBaseInfo.FV = fightValue(hero.AttrList, hero.SkillList);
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
    // Speed falls by one with each cell, so units of one level differ: at level 20, cell 3 has 107
    // and cell 4 has 106.
    unit.AttrList.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, 90. + level - cell});
    for (std::size_t slot = 0; slot < row.skillId.size(); ++slot) {
        // The first two skills are there from the start, the third from level 20, the fourth from
        // level 30. One not yet learnt is still listed, at level 0.
        bool learnt = slot < 2 || level >= 10 * static_cast<int>(slot);
        if (row.skillId[slot]) unit.SkillList.push_back({row.skillId[slot], learnt ? level : 0});
    }
    return unit;
}

BattleTeam team(const LineUp& lineUp) {
    BattleTeam team{.RoleBaseInfo = BattleRole{}};
    for (std::size_t i = 0; i < lineUp.p.size(); ++i) {
        const Hero* row = lineUp.p[i] ? kxHeroTable.getRecord(lineUp.p[i]) : nullptr;
        // The cell follows from the place in the line-up, not from the number of units so far, so
        // a gap does not move those behind it.
        int cell = static_cast<int>(i) + 1;
        bool boss = cell == lineUp.boss;
        if (!row) continue;
        team.HeroList.push_back(boss ? enemy(*row, cell, lineUp.bossLvl, lineUp.bossDiff)
                                     : enemy(*row, cell, lineUp.lv, lineUp.diff));
        if (boss) team.HeroList.back().State = EBattleHeroState::Boss;
    }
    if (lineUp.fmid) team.Formation = BattleFormation{lineUp.fmid, lineUp.lv, {lineUp.fmid * 100 + 1, 1}};
    team.RoleBaseInfo->Level = lineUp.lv;
    // Needs the complete HeroList, so it follows the loop.
    team.RoleBaseInfo->FV = fightValue(team);
    return team;
}

HeldEquip forge(const Equip& row) {
    HeldEquip equip{
        .EquipId = str('e', world().nextId("equip")), .TemplateId = row.id, .Level = 1, .Quality = row.quality};
    assess(equip);
    return equip;
}

// Fixed 100 and 50 with shares 0.1 and 0.2 give 150 * 1.3 = 195. A share of an attribute that has
// no fixed amount is dropped. The map puts the sums in order of type, whatever the order of the
// bonuses, and assessRole() compares lists on that basis.
Bonuses summed(const Bonuses& all) {
    std::map<EAttrType, double> flat, share;
    for (const AttrBonus& bonus : all)
        (bonus.addition == EAttrAdditionType::Fixed ? flat : share)[bonus.type] += bonus.value;
    Bonuses sums;
    for (auto [type, value] : flat)
        sums.push_back({type, EAttrAdditionType::Fixed, std::round(value * (1 + share[type]))});
    return sums;
}

// The list starts empty, so even the hero's basic attributes must come from a handler of the hook.
// Nothing is stored, which lets a caller ask about a hero changed on trial.
HeroStrength strengthOf(const Role& role, const HeldHero& hero) {
    Bonuses all;
    HeroBonusHook::run(role, hero, all);
    all = summed(all);
    std::int64_t value = fightValue(all, hero.SkillList);
    return {std::move(all), value};
}

std::vector<int> assessRole(Role& role) {
    auto sameValue = [](const AttrBonus& a, const AttrBonus& b) { return a.type == b.type && a.value == b.value; };
    std::vector<int> changed;
    for (auto& held : role.record<HeroList>()) {
        auto [bonuses, value] = strengthOf(role, *held);
        if (value == held->HeroBaseInfo.FV && std::ranges::equal(bonuses, held->AttrList, sameValue)) continue;
        // Held heroes are shared and const, so a changed copy takes the old one's place. Whoever
        // still holds the old pointer keeps the old values.
        HeldHero hero = *held;
        hero.HeroBaseInfo.FV = value;
        hero.AttrList = std::move(bonuses);
        changed.push_back(heldKey(hero));
        held = std::make_shared<const HeldHero>(std::move(hero));
    }
    // Done even if no hero has changed, because the team itself may have. It must follow the loop,
    // whose new values it adds up.
    role.record<RoleBaseInfo>().FV = fightValue(ownTeam(role));
    return changed;
}

}  // namespace kx
