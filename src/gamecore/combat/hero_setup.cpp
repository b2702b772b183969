/*
 * Turns a battle entry and its hero row into a unit that can take part in a battle. The
 * constructor first fills the attributes from one of three sources, chosen by the battle: fixed
 * numbers for a scripted one, formulas for the local test, or else the list in the entry. It then
 * loads the skills and gathers their guards and listeners in the unit. The attributes come first
 * because the hooks at the end of the skill loading receive the unit itself.
 */
#include "gamecore/combat/battle.h"
#include "platform/log.h"

#include <cmath>

// How a unit gets its attributes and skills.

namespace kx {
namespace {
constexpr double kLocalHit = 950, kLocalViolent = 50;  // of units that no server describes
constexpr double kScarecrowHpFactor = 100, kPvpHpFactor = 2, kEndlessHp = 2'147'383'647;
constexpr double kPvpStartMp = 20, kPlayerStartMp = 70;
constexpr int kLastFirstBattleAlly = 10004;  // the allies' template ids follow the boss's
}  // namespace

kxHero::kxHero(kxCombatPlayer& side, const BattleHero& entry, const HeroData& row, const BattleTeam& team)
    : side(side), battle(side.battle), forceType(side.forceType), entry(entry), heroRecord(row),
      avatar(rowOf(battle.tables.avatars, entry.AvatarId > 0 ? entry.AvatarId : row.avatarId)),
      avatarId(entry.AvatarId > 0 ? entry.AvatarId : row.avatarId), cell(entry.Index),
      fv(team.RoleBaseInfo ? team.RoleBaseInfo->FV : 0), vip(team.RoleBaseInfo ? team.RoleBaseInfo->VipLevel : 0),
      m_position(getFixPosition()) {
    computeAttributes();
    loadSkill();
}

bool kxHero::isBigBoss() const { return hasBossState() && battle.mode.boss.big; }

// Also clears what was added, so it suits setup only: a call during a battle would wipe live
// bonuses from the current value.
void kxHero::setBase(EAttrType type, double value) { m_attrs[static_cast<std::size_t>(type)] = {value, 0, value}; }

void kxHero::computeAttributes() {
    if (battle.script) caclFirstCombatProperty();
    else if (battle.mode.id == COMBAT_TYPE_LOCALTEST) caclLocalProperty();
    else caclServerProperty();
    curHp = (*this)[EAttrType::HP];

    // In the campaign the left side starts from stored percentages: at 40 percent, a unit with
    // 5000 HP starts with 2000. A unit without a stored entry keeps what was computed above.
    if (battle.mode.id != COMBAT_TYPE_CAMPAIGN || forceType != ForceType::Left) return;
    auto stored = battle.setup.campaign.find(entry.HeroId);
    if (stored == battle.setup.campaign.end()) return;
    auto [hpPercent, mpPercent] = stored->second;
    curHp *= std::clamp(hpPercent, 0.0, 100.0) / 100;
    curMp = maxMp * std::clamp(mpPercent, 0.0, 100.0) / 100;
}

void kxHero::caclFirstCombatProperty() {
    using enum EAttrType;
    constexpr double kAttack = 20'000, kBossHp = 10'000'000, kAllyHp = 1'200'000, kOtherHp = 10'000;
    for (auto type : {STR, INT, VIT}) setBase(type, 1);
    setBase(PhysicAttack, kAttack);
    setBase(MagicAttack, kAttack);
    setBase(Hit, kLocalHit);
    setBase(Violent, kLocalViolent);
    int id = entry.TemplateId;
    setBase(HP, id == kFirstBattleBoss                                ? kBossHp
                : id > kFirstBattleBoss && id <= kLastFirstBattleAlly ? kAllyHp
                                                                      : kOtherHp);
}

void kxHero::caclLocalProperty() {
    using enum EAttrType;
    int grown = entry.Level - 1;
    double force = heroRecord.str + heroRecord.strGrowth * grown;
    double intelligence = heroRecord.intelligence + heroRecord.intGrowth * grown;
    double tili = heroRecord.vit + heroRecord.vitGrowth * grown;
    setBase(STR, force);
    setBase(INT, intelligence);
    setBase(VIT, tili);
    // With force 80 and tili 50 this gives 100 + 160 + 50 = 310, and the HP below come to (1000 +
    // 500) * 10 = 15000.
    setBase(PhysicAttack, 100 + 2 * force + tili);
    setBase(PhysicDefend, 100 + force + tili);
    setBase(MagicAttack, 100 + 2 * intelligence);
    setBase(MagicDefend, 100 + intelligence);
    setBase(Hit, kLocalHit);
    setBase(Violent, kLocalViolent);
    setBase(HP, (1000 + 10 * tili) * 10);
}

void kxHero::caclServerProperty() {
    // curSection counts from 1. The listed values are divided by the factor of that section; a
    // factor of 0 or less leaves them unscaled.
    double factor = side.teamList[static_cast<std::size_t>(side.curSection) - 1].Factor;
    if (factor <= 0) factor = 1;
    for (const AttrBonus& attr : entry.AttrList) {
        // setBase uses the type as an array index, so types outside this range are skipped. If a
        // type is listed twice, the last entry wins.
        if (attr.type < EAttrType::STR || attr.type > EAttrType::MaxNum) continue;
        double value = attr.value / factor;
        // With a factor of 10, a value of 1234 becomes 123 when fixed (nearest) and 124 otherwise
        // (rounded up).
        setBase(attr.type, attr.addition == EAttrAdditionType::Fixed ? std::floor(value + 0.5) : std::ceil(value));
    }

    const BossRule& rule = battle.mode.boss;
    bool boss = rule.all ? forceType == ForceType::Right : hasBossState() && rule.hp != 1;
    if (boss)
        for (Damage& kind : m_damage) kind.ratio += rule.damage;
    // A scarecrow's factor takes precedence over the boss rule, and the pvp factor comes on top of
    // either: 10000 HP under a boss rule of 3 become 30000, and 60000 in pvp.
    double hp = (*this)[EAttrType::HP];
    if (isDaocaoren(avatarId)) hp *= kScarecrowHpFactor;
    else if (boss) hp = rule.hp > 0 ? hp * rule.hp : kEndlessHp;
    setBase(EAttrType::HP, battle.mode.pvp ? hp * kPvpHpFactor : hp);

    if (battle.mode.pvp) curMp = kPvpStartMp;
    else if (forceType == ForceType::Left && battle.mode.id != COMBAT_TYPE_CAMPAIGN) curMp = kPlayerStartMp;
}

void kxHero::loadSkill() {
    auto level = [&](int slot) {
        int id = heroRecord.skillIds[static_cast<std::size_t>(slot)];
        if (id <= 0) return 0;
        if (battle.mode.id == COMBAT_TYPE_LOCALTEST) return 1;
        for (const BattleSkill& skill : entry.SkillList)
            if (skill.SkillId == id) return skill.Level;
        return 0;
    };
    // Filters by level only. A slot kept here can still end up without a skill below, so
    // execSequenceSkill has to test the slot before it uses it.
    for (int slot : heroRecord.rotation)
        if (slot >= NormalAttack && slot <= Passive2 && level(slot) > 0) m_rotation.push_back(slot);
    for (int slot = NormalAttack; slot <= (battle.script ? SecondSkill : Passive2); ++slot) {
        int id = heroRecord.skillIds[static_cast<std::size_t>(slot)];
        // Slots up to BigSkill are loaded even at level 0; the later ones need a level.
        if (slot > BigSkill && level(slot) == 0) continue;
        const SkillSpec* spec = findSkill(id);
        if (!spec) {
            if (id > 0) echoWarning("------------------ invalid skillId = ", id);
            continue;
        }
        // Each skill has its own allocation, so the raw pointers in m_slots, guards and hearing
        // stay valid while m_skills grows.
        m_skills.push_back(std::make_unique<kxBaseSkill>(
            kxBaseSkill{*this, *spec, rowOf(battle.tables.skills, id), id, slot, level(slot)}));
        kxBaseSkill* skill = m_slots[static_cast<std::size_t>(slot)] = m_skills.back().get();
        energy.max = std::max(energy.max, spec->gauge);
        for (const Guard& guard : spec->guards) guards.emplace_back(&guard, skill);
        if (spec->hears) hearing.push_back(skill);
    }
    // The sort is stable, so guards with an equal order stay in the order of their slots.
    std::ranges::stable_sort(guards, {}, [](auto& guard) { return guard.first->order; });
    // Runs after the loop, so that a hook finds the slots, the guards and the gauge's maximum
    // complete.
    for (auto& skill : m_skills)
        if (skill->spec.born) skill->spec.born(*this);
}

}  // namespace kx
