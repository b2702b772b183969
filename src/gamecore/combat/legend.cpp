/*
 * Runs the formation god of one side: passives that change the units, and a big skill paid for
 * with energy. The constructor picks a row of kLegends by formation id; without a row, addEnergy
 * and execInitPassiveSkill do nothing. execBigSkill empties the energy, fixes the targets, pauses
 * the units and schedules the row's beats, at each of which hit() hands the targets still standing
 * to the row's work function. A closing step resumes the units and clears m_acting, which until
 * then blocks a second cast.
 */
#include "gamecore/combat/battle.h"
#include "gamecore/combat/damage.h"
#include "platform/log.h"

#include <cmath>

namespace kx {
namespace {
using enum EAttrType;

constexpr double kFullEnergy = 100, kPvpStartEnergy = 50;
constexpr Time kScriptGoesOn = 2;
// A passive's index is its skill id modulo 100.
constexpr int kFirstStatPassive = 2, kCounterPassive = 8, kGuardPassive = 9;

}  // namespace

// A passive changes an attribute by a share of its present value, on units of the own side or of the enemy's.
struct LegendShare {
    EAttrType type;
    double share;
    // Makes the share a gain or loss of HP per turn; apply() then reckons it from HP and does not
    // read type.
    bool turnHp = false;
};
// Units of both sides go through the same passive: own is for those on the god's side, enemy for
// those facing it. An empty list leaves that side unchanged.
struct LegendPassive {
    std::vector<LegendShare> own, enemy;
};

// The rules of one formation god.
struct LegendRow {
    std::string_view name;
    ECountryType against;  // the kingdom that its passives 8 and 9 work against
    bool strikes;          // false: it helps its own side
    std::vector<Time> beats;
    Time closing;  // like the beats, since the start
    void (*work)(Battle&, kxHero& target, double fv, double value);
    std::array<LegendPassive, 6> passives;  // 2 to 7
};

namespace {
constexpr LegendShare kTurnHpDown{HP, -0.1, true}, kTurnHpUp{HP, 0.1, true};

// Handles a single target at a single beat. The target is resumed first because execBigSkill has
// paused it.
void strikeAll(Battle& battle, kxHero& target, EAttackType kind, double amount, double value, EStatus debuff) {
    target.resume();
    battle.stage.behit(target, nullptr);
    calcLegendDamage(battle, target, kind, amount);
    // In a scripted battle the blow is heard even if the amount is zero.
    if (amount > 0 || battle.script) battle.stage.sound("attack_quantou");
    // A value of 50 gives a chance of 100 in 1000, rolled afresh for each target at each beat.
    if (amount > 0 && battle.dice.permille(value * 2)) battle.buffs.give(target, target, debuff);
}

// A formation id is a position in this table counted from 1, so the order of the rows matters.
// Beats must rise and closing must not come before the last one, since execBigSkill waits for the
// differences.
const LegendRow kLegends[] = {
    {"Wei",
     ECountryType::Qun,
     false,
     {137_f},
     167_f,
     [](Battle& battle, kxHero& target, double fv, double value) {
         calcCure(nullptr, target, fv * 0.1, 5);
         target.addMp(value);
         battle.stage.text(target, ECombatBubble::MpUp, 0);
     },
     {{{{{PierceDamage, 0.15}}, {{MagicDefend, -0.1}}},
       {{{Hit, 0.15}}, {{PhysicDefend, -0.1}}},
       {{}, {{HP, -0.1}, {Block, -0.15}}},
       {{{MagicAttack, 0.1}}, {{Dodge, -0.15}}},
       {{{PhysicAttack, 0.1}, {Violent, 0.15}}, {}},
       {{}, {kTurnHpDown, {Tough, -0.15}}}}}},
    {"Shu",
     ECountryType::Wei,
     true,
     {106_f, 120_f, 130_f, 140_f, 150_f},
     182_f,
     [](Battle& battle, kxHero& target, double fv, double value) {
         // Five beats of 0.02 add up to a tenth of fv. Here value only sets the chance of the
         // debuff.
         strikeAll(battle, target, EAttackType::Physic, fv * 0.02, value, EStatus::Canfei);
     },
     {{{{{MagicAttack, 0.1}, {Hit, 0.15}}, {}},
       {{{Block, 0.15}}, {{MagicAttack, -0.1}}},
       {{{MagicDefend, 0.1}, {Tough, 0.15}}, {}},
       {{{Hit, 0.15}}, {{MagicDefend, -0.1}}},
       {{{PierceDamage, 0.15}}, {{HP, -0.1}}},
       {{{Violent, 0.15}}, {kTurnHpDown}}}}},
    {"Wu",
     ECountryType::Shu,
     false,
     {131_f},
     182_f,
     [](Battle& battle, kxHero& target, double fv, double value) {
         battle.buffs.give(target, target, EStatus::ValueShield, fv * 0.1 + value);
         calcCure(nullptr, target, target[HP] * value / 100, 5);
     },
     {{{{{PhysicDefend, 0.1}, {Tough, 0.15}}, {}},
       {{{Dodge, 0.15}}, {{PhysicAttack, -0.1}}},
       {{{Hit, 0.15}}, {{PhysicDefend, -0.1}}},
       {{{PhysicAttack, 0.1}, {PierceDamage, 0.15}}, {}},
       {{{HP, 0.1}, {Dodge, 0.15}}, {}},
       {{kTurnHpUp, {Block, 0.15}}, {}}}}},
    {"Qun",
     ECountryType::Wu,
     true,
     {130_f, 140_f, 150_f, 160_f, 168_f},
     183_f,
     [](Battle& battle, kxHero& target, double fv, double value) {
         // The total is split over the five beats: with fv 1000 and value 50, each gets 150 / 5 =
         // 30. The divisor has to match the number of beats.
         strikeAll(battle, target, EAttackType::Magic, (fv * 0.1 + value) / 5, value, EStatus::Hunluan);
         battle.stage.sound("bomb_2");
     },
     {{{{{PhysicAttack, 0.1}, {Violent, 0.15}}, {}},
       {{{PhysicDefend, 0.1}, {Block, 0.15}}, {}},
       {{{Tough, 0.15}}, {{PhysicAttack, -0.1}}},
       {{{Violent, 0.15}}, {{PhysicDefend, -0.1}}},
       {{{Hit, 0.15}}, {{HP, -0.1}}},
       {{{PierceDamage, 0.15}}, {kTurnHpDown}}}}},
};

void apply(kxHero& hero, const LegendShare& change) {
    if (change.turnHp) {
        // A big boss is meant to outlast every fight; a share of its endless HP a turn would kill it.
        if (!hero.isBigBoss()) hero.addTurnHp(change.share * hero[HP]);
        return;
    }
    if (change.type != HP) return hero.addAttr(change.type, change.share * hero[change.type]);
    // The two HP calls take shares, not amounts. A gain is converted to a share of the base: with
    // base 1000, HP 1200 and a change of 0.1, that is 120 / 1000 = 0.12. A base of zero gets no
    // gain, which avoids dividing by it.
    double base = hero.attr(HP).base;
    if (change.share < 0) hero.reduceMaxHp(-change.share);
    else if (base > 0) hero.addMaxHp(nullptr, change.share * hero[HP] / base, false);
}

}  // namespace

kxCombatLegend::kxCombatLegend(kxCombatPlayer& side, const std::optional<BattleFormation>& formation) : m_side(side) {
    const Battle& battle = side.battle;
    if (formation) {
        m_formation = *formation;
        std::erase_if(m_formation.PasSkill, [&](int id) {
            if (battle.tables.legendSkills.contains(id)) return false;
            echoWarning("--------- warning: invalid legend PassiveSkillIndex ", id % 100);
            return true;
        });
        int id = m_formation.FormationId;
        // Outside PvP only the left side can have a god.
        if (id >= 1 && id <= std::ssize(kLegends) && (battle.mode.pvp || side.forceType == ForceType::Left))
            m_row = &kLegends[id - 1];
        m_energy = battle.mode.pvp ? kPvpStartEnergy : m_formation.Energy.value_or(0);
    }
    // The battle setup has the last word on the left side's energy, in PvP too.
    if (side.forceType == ForceType::Left) m_energy = battle.setup.legendEnergy.value_or(m_energy);
}

void kxCombatLegend::addEnergy(double amount) {
    if (!m_row) return;
    // Sounds only on the step that reaches the limit: 90 + 20 plays it and is capped at 100, and
    // later gains stay silent.
    if (m_side.forceType == ForceType::Left && m_energy < kFullEnergy && m_energy + amount >= kFullEnergy)
        m_side.battle.stage.sound("ui_battle_mpfull");
    m_energy = std::min(m_energy + amount, kFullEnergy);
}

double kxCombatLegend::getSkillValue() const {
    auto row = m_side.battle.tables.legendSkills.find(m_formation.ActSkill.SkillId);
    if (row != m_side.battle.tables.legendSkills.end())
        return row->second[0] + row->second[1] * m_formation.ActSkill.Level;
    echoWarning("--------- warning: invalid legend ActionSkill");
    return 0;
}

void kxCombatLegend::execInitPassiveSkill(kxHero& hero) const {
    if (!m_row) return;
    bool own = &hero.side == &m_side;
    for (int id : m_formation.PasSkill) {
        int index = id % 100;
        // Id 205 has index 5 and so uses passives[3]. Indexes 0 and 1 match no branch.
        if (index >= kFirstStatPassive && index < kCounterPassive) {
            const LegendPassive& passive = m_row->passives[static_cast<std::size_t>(index - kFirstStatPassive)];
            for (const LegendShare& change : own ? passive.own : passive.enemy) apply(hero, change);
        } else if ((index == kCounterPassive || index == kGuardPassive) && own) {
            (index == kCounterPassive ? hero.counters : hero.guardedAgainst)
                .set(static_cast<std::size_t>(m_row->against));
        }
    }
}

bool kxCombatLegend::execBigSkill() {
    if (!isCanExec() || m_acting) return false;
    Battle& battle = m_side.battle;
    // The energy is spent even if nobody is left to target; the cast then counts as done, with
    // nothing shown.
    m_energy = 0;
    m_targets = (m_row->strikes ? battle.foes(m_side.forceType) : m_side).living();
    if (m_targets.empty()) return true;
    m_acting = true;
    battle.eachHero([](kxHero& hero) { hero.pause(); });
    battle.stage.legend(*this, true);
    Steps list;
    if (battle.script) {
        // A unit calls the storm in place of the god's figure, and the story goes on before the first hit.
        if (kxHero* caster = m_side.livingAt(kScriptedCasterCell)) {
            caster->resume();
            battle.stage.clip(*caster, "skill1", "idle");
        }
        list.start(kx::steps().wait(kScriptGoesOn.quanta).call([&battle] { battle.script->legendStruck(battle); }));
    }
    Time at = 0;
    // Each wait runs from the beat before. For Shu the waits are 106, 14, 10, 10 and 10 frames,
    // then 32 until closing at 182.
    for (Time beat : m_row->beats) {
        list.wait((beat - at).quanta).call([this] { hit(); });
        at = beat;
    }
    list.wait((m_row->closing - at).quanta).call([this] {
        m_side.battle.eachHero([](kxHero& hero) { hero.resume(); });
        m_side.battle.stage.legend(*this, false);
        m_acting = false;
    });
    battle.runner().run(*this, std::move(list));
    return true;
}

void kxCombatLegend::hit() {
    double fv = m_side.heros.empty() ? 0 : m_side.heros.front()->fv;
    // The targets were fixed when the cast began, so those that have fallen or retired since are
    // passed over.
    for (kxHero* target : m_targets)
        if (!target->retired && !target->hasFallen()) m_row->work(m_side.battle, *target, fv, getSkillValue());
}

// Only in battles between players do the gods cast by themselves.
bool kxCombatLegend::checkAutoExecBigSkill() {
    Battle& battle = m_side.battle;
    // execBigSkill has to stay last: it spends the energy, so it may run only once the other
    // conditions hold.
    return battle.mode.pvp && battle.autoCombat && isCanExec() && battle.isFighting() &&
           battle.left.getCurTotalHp() > 0 && battle.right.getCurTotalHp() > 0 && !battle.isRingShown() &&
           !battle.getQteTarget() && execBigSkill();
}

}  // namespace kx
