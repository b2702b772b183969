/*
 * Turns one blow into lost HP. calcDamage wraps the act, its attacker and one target in a Hit, and
 * strike passes it through immunity, the critical and dodge rolls, and then the steps that change
 * Hit::value: base, skill, chance, critical, extra damage, guards with statuses, and shields.
 * Their order is part of the rules, since some multiply, some add and some set a floor. The order
 * of the rolls matters too, because a battle repeats from its seed only with the same draws.
 * Scripted battles bypass the formula, and heals and the hits of formation gods take shorter ways
 * of their own.
 */
#include "gamecore/combat/damage.h"

#include <cmath>

namespace kx {
namespace {

// Chances are in per mille.
constexpr double kLeastCritical = 50, kMostCritical = 350, kMostDodge = 250;
constexpr double kLeastLevelScale = 600;             // below level 50 the critical and dodge rolls count as at level 50
constexpr double kPvpChance = 50, kPvpDamage = 0.1;  // what a higher fight value or VIP level is worth
constexpr double kFormationChance = 100, kFormationDealt = 1.2, kFormationTaken = 0.8;  // passives 8 and 9 of a god
constexpr double kCriticalFactor = 2;
constexpr double kBigBossCap = 5;                                // times the value after the skill step
constexpr double kMpForWholeHp = 50, kLegendMpForWholeHp = 100;  // a target gains MP by the share of HP that it loses
constexpr double kKillMp = 30;
constexpr double kScriptedLegendDamage = 9'999'999;

// One hit on its way through the steps of the formula.
struct Hit {
    // The units and the act are held by reference, so a Hit must not outlive the call to
    // calcDamage that builds it.
    Act& act;
    kxHero& attacker;
    kxHero& target;
    EAttackType kind;
    // The number of parts into which the act's damage is split. Flat amounts are divided by it, so
    // that the parts together add them once.
    double sections;
    double value = 0;
    bool critical = false;
};

// A defence of 0.6 times the attack or more no longer subtracts but divides.
double base(const Hit& hit) {
    // With attack 1000, a defence of 500 leaves 500 and one of 600 leaves 1000000 / 2550, about
    // 392. The quotient shrinks as defence grows but does not reach zero. The value 1 covers
    // attack and defence both being 0, where the quotient is undefined.
    double attack = hit.attacker.attack(hit.kind), defend = hit.target.defend(hit.kind);
    double value = defend < 0.6 * attack ? attack - defend : defend > 0 ? attack * attack / (defend * 4.25) : 1;
    double pierce =
        1 + (hit.attacker[EAttrType::PierceDamage] - hit.target[EAttrType::Block]) / hit.target.levelScale();
    // Pierce against block is clamped before the split and the floor comes after it, so a part of
    // a divided blow is worth at least 1 at this point.
    return std::max(value * std::clamp(pierce, 0.8, 1.25) / hit.sections, 1.0);
}

// Visits every passive of the attacker that boosts the striking slot.
template<class Do> void eachBoost(const Hit& hit, Do lend) {
    for (int slot : {Passive1, Passive2}) {
        kxBaseSkill* passive = hit.attacker.skill(slot);
        if (!passive || !passive->spec.boost ||
            !std::ranges::count(passive->spec.boost->slots, hit.act.skill.skillSeqIndex))
            continue;
        // The passive gets an Act of its own within the same run, so that its ratio, addend and
        // conditions are worked out from its own spec, but against the unit being struck.
        Act act(*passive, passive->spec, hit.act.run);
        act.target = &hit.target;
        lend(*passive->spec.boost, act);
    }
}

// Scales the base value by the skill and by what the passives lend it. With a ratio of 1.5 and a
// lender's 0.2, an adding boost gives 1.7 and a multiplying one 1.5 * 1.2 = 1.8, so the order of
// the passives counts when both sorts meet. The value is already one section's share, hence only
// the addend is divided.
void skillStep(Hit& hit) {
    Act& act = hit.act;
    double ratio = act.ratio(), addend = act.addend();
    eachBoost(hit, [&](const Boost& boost, Act& lender) {
        if (boost.when && !boost.when(lender)) return;
        if (boost.when && boost.named && lender.spec.trigger == EPassiveTriggerType::Unknown)
            act.battle.stage.skillName(lender.skill);
        ratio = boost.adds ? ratio + lender.ratio() : ratio * (1 + lender.ratio());
        addend += lender.addend();
    });
    hit.value = hit.value * ratio + addend / hit.sections;
}

// Whether the hit is bound to be critical, which also makes it impossible to dodge. A `sure`
// function in the spec replaces the run's mark and is not combined with it. The passives are asked
// last, when nothing else has decided.
bool isMustViolent(const Hit& hit) {
    Act& act = hit.act;
    bool marked = act.run->sure && &act.skill == &act.run->skill;  // not the slots that it splices in or hands over to
    if ((act.own && act.own->sure) || (act.spec.sure ? act.spec.sure(act) : marked)) return true;
    bool sure = false;
    eachBoost(hit, [&](const Boost& boost, Act& lender) { sure = sure || (boost.sure && boost.sure(lender)); });
    return sure;
}

// The target's formation guards it against the attacker's kingdom (passive 9).
bool isGuarded(const Hit& hit) {
    return hit.target.guardedAgainst[static_cast<std::size_t>(hit.attacker.getCountry())];
}

// ---- Immunity, criticals, dodges ----

bool immune(const Hit& hit) {
    Battle& battle = hit.act.battle;
    kxHero& target = hit.target;
    // The dispelling roll comes before the statuses are read, so a shield broken here no longer
    // stops this very hit. Immunity to one kind of attack lets the other kind through.
    if (battle.dice.permille(hit.act.spec.breaksImmunity)) battle.buffs.clearHeroImmuneShield(target);
    bool physic = target.is(EStatus::ImmunePhysic), magic = target.is(EStatus::ImmuneMagic);
    if (target.is(EStatus::Wusheng) || (physic && magic)) battle.stage.text(target, ECombatBubble::ImmuneAll, 0);
    else if (physic && hit.kind == EAttackType::Physic) battle.stage.text(target, ECombatBubble::ImmunePhysic, 0);
    else if (magic && hit.kind == EAttackType::Magic) battle.stage.text(target, ECombatBubble::ImmuneMagic, 0);
    else return false;
    return true;
}

bool outOfReach(const Hit& hit) {
    kxHero& target = hit.target;
    if (!target.is(EStatus::Yikong)) return false;
    if (target.answersOutOfReach) {  // its passives still react to the hit
        // The hit counts as Immune and costs no HP, yet the attacker and the run's list of units
        // hit are filled in for those passives. The list holds a unit once, however many sections
        // reach it.
        target.lastAttacker = &hit.attacker;
        if (!std::ranges::count(hit.act.run->hits, &target)) hit.act.run->hits.push_back(&target);
    }
    return true;
}

// The factor by which the target's own passives change its risk of a critical. Factors multiply,
// so 0.5 and 0.8 leave 0.4, and without such passives it is 1. The passive's Act is aimed back at
// the attacker.
double criticalRisk(const Hit& hit) {
    double factor = 1;
    for (int slot : {Passive1, Passive2}) {
        kxBaseSkill* passive = hit.target.skill(slot);
        if (!passive || !passive->spec.criticalRisk) continue;
        Act act(*passive, passive->spec, hit.act.run);
        act.target = &hit.attacker;
        factor *= (*passive->spec.criticalRisk)(act);
    }
    return factor;
}

// Repeats, immune targets and, outside PvP, attackers on the right side leave before the roll,
// even if the hit is bound to be critical. Violent 300 against Tough 200 at a level scale of 800
// gives 100 * 1000 / 800 = 125 per mille.
bool rollCritical(const Hit& hit) {
    const Battle& battle = hit.act.battle;
    const kxHero &attacker = hit.attacker, &target = hit.target;
    if (hit.act.isRepeat() || target.is(EStatus::ImmuneViolent)) return false;
    if (!battle.mode.pvp && attacker.forceType == ForceType::Right) return false;
    double rate = (attacker[EAttrType::Violent] - target[EAttrType::Tough]) * 1000 /
                  std::max(target.levelScale(), kLeastLevelScale);
    if (battle.mode.pvp && &attacker.side != &target.side)
        rate += (attacker.fv > target.fv ? kPvpChance : 0) - (attacker.vip < target.vip ? kPvpChance : 0);
    // The limits hold for the attributes and the PvP bonus alone. The target's factor, the
    // formation and the boosts come after the clamp and may carry the rate past 350 or below 50.
    rate = std::clamp(rate, kLeastCritical, kMostCritical) * criticalRisk(hit);
    if (counters(attacker, target)) rate += kFormationChance;
    eachBoost(hit, [&](const Boost& boost, Act& lender) { rate += boost.violent(lender); });
    if (isMustViolent(hit)) rate = 1000;
    return hit.act.roll(rate);
}

// After a roll that dodged, the next one fails, whoever makes it.
bool rollDodge(const Hit& hit) {
    Battle& battle = hit.act.battle;
    const kxHero &attacker = hit.attacker, &target = hit.target;
    if (hit.act.isRepeat() || (!battle.mode.pvp && target.forceType == ForceType::Right)) return false;
    double rate = (target[EAttrType::Dodge] - attacker[EAttrType::Hit]) * 1000 /
                  std::max(attacker.levelScale(), kLeastLevelScale);
    if (battle.mode.pvp && &attacker.side != &target.side) {
        // A weaker target dodges less: at 0.95 of the attacker's fight value it loses 50 per
        // mille, at 0.8 it loses 100, and at 0.7 or less its attributes count for nothing. The VIP
        // and formation bonuses are still added afterwards, unlike for criticals within the final
        // clamp.
        if (target.fv < attacker.fv) {
            double share = target.fv / attacker.fv;
            rate = share > 0.9 ? rate - kPvpChance : share > 0.7 ? rate - 2 * kPvpChance : 0;
        }
        if (attacker.vip < target.vip) rate += kPvpChance;
    }
    if (isGuarded(hit)) rate += kFormationChance;
    // The roll stands before the test of lastUnhit, so that it is made even when its success
    // cannot count. A dodge refused in this way resets the flag, and the next roll may succeed
    // again.
    bool dodged = hit.act.roll(std::clamp(rate, 0.0, kMostDodge)) && !battle.lastUnhit;
    return battle.lastUnhit = dodged;
}

// ---- The chain of adjustments ----

void applyGuard(Hit& hit, const Guard& guard, kxBaseSkill& skill) {
    // The guard sees the hit from the target's side: its Act is aimed at the attacker, and its
    // blow holds the damage as the earlier steps left it. `first` works because strike raises
    // hitCount only after the guards have run.
    Act act(skill, skill.spec, hit.act.run);
    act.target = &hit.attacker;
    act.blow = {.result = EDamageResult::Hit,
                .damage = hit.value,
                .critical = hit.critical,
                .first = hit.act.skill.hitCount == 0,
                .sections = hit.act.sections()};
    if ((guard.when && !guard.when(act)) || !act.roll(guard.chance)) return;
    double cut = guard.cut ? (*guard.cut)(act) : act.ratio();
    double points = guard.points ? (*guard.points)(act) : act.addend();
    // A hit of 1000 in two sections, with a cut of 0.3 and 100 points, keeps 1000 * 0.7 - 50 =
    // 650, and `taken` becomes 350. It is set before `then` runs, so that the callback can use it.
    double left = std::max(hit.value * (1 - cut) - points / hit.sections, 1.0);
    act.taken = hit.value - left;
    hit.value = left;
    if (guard.says != ECombatBubble{}) act.battle.stage.text(hit.target, guard.says, 0);
    if (guard.then) guard.then(act);
}

void reduce(Hit& hit, double factor) {
    hit.value *= factor;
    hit.act.battle.stage.text(hit.target, ECombatBubble::JianMian, 0);
}

// What formations and the statuses of both units change, between the guards of kits.
struct StatusStep {
    // The place among the guards of kits, which use the same scale.
    int order;
    void (*work)(Hit&);
    double least = 1;  // that it leaves of the hit
};
// Must stay sorted by order, because adjust goes through it once, side by side with the guards.
constexpr StatusStep kStatusSteps[] = {
    {10,
     [](Hit& hit) {
         if (hit.attacker.is(EStatus::Anle)) hit.value += hit.attacker.anleDamage / hit.sections;
     }},
    {20,
     [](Hit& hit) {
         if (counters(hit.attacker, hit.target)) hit.value *= kFormationDealt;
     }},
    {30,
     [](Hit& hit) {
         if (isGuarded(hit)) hit.value *= kFormationTaken;
     }},
    {40,
     [](Hit& hit) {
         if (hit.target.is(EStatus::RoundShield)) reduce(hit, 0.7);
     }},
    {160,
     [](Hit& hit) {
         // The chance is shared among the sections: 100 per mille for a single one, 50 for each of
         // two. A blow of many parts thus gains little advantage in setting off the shield.
         if (hit.target.is(EStatus::ThunderShield) && hit.act.roll(100 / hit.sections))
             hit.act.battle.buffs.give(hit.target, hit.attacker, EStatus::Hunmi);
     }},
    {170,
     [](Hit& hit) {
         if (hit.target.is(EStatus::SunquanShield) && hit.attacker.is(EStatus::Tiaoxin)) reduce(hit, 0.5);
     }},
    {210,
     [](Hit& hit) {
         // With a `least` of 0, a hit of 1 goes on as 0.5. strike applies the floor of 1 again
         // after the shields.
         if (hit.target.is(EStatus::GanningShield) && hit.act.skill.skillSeqIndex == NormalAttack) reduce(hit, 0.5);
     },
     0},
    {230,
     [](Hit& hit) {
         if (hit.target.is(EStatus::DaqiaoShield))
             hit.act.battle.buffs.give(hit.target, hit.attacker, EStatus::Dianran);
     },
     0},
};

// The steps of statuses and those of the target's guards are merged by their order.
void adjust(Hit& hit) {
    // Relies on the target's guards being sorted by order. A guard whose order equals a step's
    // runs after that step: one of 210 comes after the Ganning shield and before the step of 230.
    // Guards beyond the last step run at the end.
    auto own = hit.target.guards.begin(), end = hit.target.guards.end();
    for (const StatusStep& step : kStatusSteps) {
        for (; own != end && own->first->order < step.order; ++own) applyGuard(hit, *own->first, *own->second);
        step.work(hit);
        hit.value = std::max(hit.value, step.least);
    }
    for (; own != end; ++own) applyGuard(hit, *own->first, *own->second);
}

void extraDamage(Hit& hit) {
    const kxHero::Damage &dealt = hit.attacker.damage(hit.kind), &taken = hit.target.damage(hit.kind);
    // Bonus and reduction are added together before they multiply. With a dealt ratio of 0.2 and a
    // taken factor of 0.9, a hit of 1000 gains 1000 * (0.2 - 0.1) = 100. With 50 points dealt, 20
    // points off and two sections, 15 more make it 1115.
    hit.value += hit.value * (dealt.ratio - (1 - taken.factor)) + (dealt.points - taken.pointsOff) / hit.sections;
    hit.value = std::max(hit.value, 1.0);
}

// The script names the damage of the whole blow, which is split over the sections and rounded up.
// No dice, guards, shields or MP gains come into it here.
Blow scripted(Act& act, kxHero& target) {
    bool wasDead = target.isDie();
    double damage = std::ceil(act.battle.script->damage(act.battle, act.hero, act.skill) / act.sections());
    target.addHp({.source = &act.hero, .amount = -damage});
    return {EDamageResult::Hit, damage, !wasDead && target.isDie()};
}

void tellAllies(const Hit& hit) {
    for (kxHero* ally : hit.attacker.side.heros)
        for (kxBaseSkill* passive : ally->hearing) {
            // Tested again before each passive, since an earlier reaction may have felled the
            // ally. The attacker is on the list of its own side and can hear itself.
            if (ally->isDie()) break;
            Act heard(*passive, passive->spec, hit.act.run);
            heard.target = &hit.attacker;
            heard.blow.critical = hit.critical;
            passive->spec.hears(heard);
        }
}

Blow strike(Hit& hit) {
    Act& act = hit.act;
    kxHero &attacker = hit.attacker, &target = hit.target;
    Battle& battle = act.battle;
    if (immune(hit) || outOfReach(hit)) return {EDamageResult::Immune};
    hit.critical = rollCritical(hit);
    // Both rolls are made before either is used, so a critical or a bound hit does not spare the
    // dodge roll, which also updates lastUnhit.
    bool dodged = rollDodge(hit);
    if (!isMustViolent(hit)) {
        if (dodged && !hit.critical) {
            battle.stage.text(target, ECombatBubble::Unhit, 0);
            return {EDamageResult::Unhit};
        }
        // A critical and a dodge cancel each other: the hit lands as a plain one. A hit bound to
        // be critical skips this block and ignores the dodge.
        if (dodged) hit.critical = false;
    }
    tellAllies(hit);

    bool wasDead = target.isDie();
    target.lastAttacker = &attacker;
    hit.value = base(hit);
    skillStep(hit);
    // Taken before chance, criticals and bonuses, so that these cannot lift a big boss's loss
    // beyond five times the skill's own value: 1000 here allows 5000 per section. The QTE factor
    // is applied after the cap and can exceed it.
    double cap = kBigBossCap * hit.value;
    hit.value *= battle.dice.between(0.98, 1.02);
    // With a violentExtra of 0.5 and 100 violentPoints, 1000 becomes 1000 * 2.5 + 100 = 2600.
    if (hit.critical) hit.value = hit.value * (kCriticalFactor + attacker.violentExtra) + attacker.violentPoints;
    extraDamage(hit);
    adjust(hit);
    if (battle.mode.pvp && &attacker.side != &target.side)
        hit.value *= 1 + (attacker.fv > target.fv ? kPvpDamage : 0) - (attacker.vip < target.vip ? kPvpDamage : 0);
    double whole = hit.value;
    hit.value = target.useDamageShield(hit.value, hit.kind);
    double absorbed = whole - hit.value;
    if (absorbed > 0) battle.stage.text(target, ECombatBubble::XiShou, 0);
    // A shield that absorbs the whole hit still lets 1 through. Only the boss's cap can bring the
    // damage below that.
    double damage = std::ceil(std::max(hit.value, 1.0));
    if (target.isBigBoss()) damage = std::min(damage, cap);

    if (damage > 0) {
        if (!std::ranges::count(act.run->hits, &target)) act.run->hits.push_back(&target);
        ++act.run->blows;
        ++act.skill.hitCount;
        damage *= attacker.getQteEvalDamage();
        // Losing a tenth of the max HP gives 5 MP, and the least gain is 1. If the hit kills,
        // addHp clears the MP again.
        target.addMp(std::max(std::ceil(damage / target[EAttrType::HP] * kMpForWholeHp), 1.0));
        target.addHp({.source = &attacker,
                      .amount = -damage,
                      .critical = hit.critical,
                      .absorbed = absorbed > 1 ? absorbed : 0});
        battle.checkQte(act, target, damage);
    }
    // A unit that was already down when struck is not killed a second time, so the MP for a kill
    // is paid once per fall.
    bool killed = !wasDead && target.isDie();
    if (killed) {
        if (battle.mode.pvp || attacker.forceType == ForceType::Left)
            battle.stage.text(attacker, ECombatBubble::KillMpBack, 0);
        attacker.addMp(kKillMp + attacker.killExtraMp);
    }
    // The attacker is named as the source, so addHp refuses to raise it if it fell during its own
    // blow.
    if (!wasDead && attacker.is(EStatus::Zhenshen)) attacker.addHp({.source = &attacker, .amount = damage});
    return {hit.critical ? EDamageResult::Violent : EDamageResult::Hit, damage, killed, hit.critical};
}

}  // namespace

// The relation has a direction: swapping the arguments asks about the other unit's formation.
bool counters(const kxHero& one, const kxHero& other) {
    return one.counters[static_cast<std::size_t>(other.getCountry())];
}

Blow calcDamage(Act& act, kxHero& target) {
    // An empty Blow means that nothing was struck, and act.blow keeps its earlier content.
    if (target.retired || act.hero.retired || target.hasFallen()) return {};
    // The act is aimed at this unit for the length of the hit, since ratios, conditions and
    // scripts may look at its target. The former one is put back below, so a caller striking
    // several units keeps its aim.
    kxHero* before = std::exchange(act.target, &target);
    Hit hit{act, act.hero, target, act.hero.heroRecord.attack, static_cast<double>(act.sections())};
    act.blow = act.battle.script ? scripted(act, target) : strike(hit);
    if (act.blow.damage > 0) act.battle.stage.damaged(target, act.skill);
    act.target = before;
    // Kills are gathered with |=, so a later hit that kills nobody does not erase an earlier kill.
    act.killed |= act.blow.killed;
    act.run->killed |= act.blow.killed;
    return act.blow;
}

// Measures the HP really gained, whatever addHp does with the amount. A heal of 500 on a unit that
// lacks 300 returns 200, and a refused heal returns the full 500. Healing bonuses can make the
// gain larger than the amount, hence the floor of 0.
double calcCure(kxHero* healer, kxHero& target, double amount, int numbers, bool raises) {
    double before = target.curHp;
    target.addHp({.source = healer,
                  .amount = amount,
                  .numbers = numbers,
                  .interval = Time(1) / 3,
                  .delay = 0,
                  .raises = raises});
    target.battle.stage.sound(numbers > 2 ? "cure2" : "cure");
    return std::max(amount - (target.curHp - before), 0.0);
}

// Unlike in strike, a shield can absorb the hit completely, which gives 0 and no MP. No source is
// passed to addHp, so no unit is credited with the damage. The MP follows the loss, 10 for a tenth
// of the max HP, and a unit that died of it gets none.
double calcLegendDamage(Battle& battle, kxHero& target, EAttackType kind, double amount) {
    if (battle.script) {
        target.addHp({.amount = -kScriptedLegendDamage});
        return kScriptedLegendDamage;
    }
    bool physic = kind == EAttackType::Physic;
    if (target.is(physic ? EStatus::ImmunePhysic : EStatus::ImmuneMagic)) {
        battle.stage.text(target, physic ? ECombatBubble::ImmunePhysic : ECombatBubble::ImmuneMagic, 0);
        return 0;
    }
    double whole = amount * battle.dice.between(0.95, 1.05), damage = target.useDamageShield(whole, kind);
    if (damage < whole) battle.stage.text(target, ECombatBubble::XiShou, 0);
    damage = std::ceil(damage);
    if (damage <= 0) return 0;
    target.addHp({.amount = -damage});
    target.addMp(std::max(std::ceil(damage / target[EAttrType::HP] * kLegendMpForWholeHp), 2.0));
    return damage;
}

}  // namespace kx
