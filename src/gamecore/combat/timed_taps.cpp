#include "gamecore/combat/battle.h"

// After a hit of one of the player's units a ring may close over the target. A tap in time makes the unit attack again.

namespace kx {
namespace {

constexpr int COMBAT_QTE_MAX_COMBO = 5;
constexpr int COMBAT_QTE_ROUND_PROTECT = 3;  // rounds until the same unit can be the target again
constexpr int kTapsFromLevel = 5;
// No ring opens where a skill of several sections is about to kill, or where a few more hits would end the wave.
constexpr double kNearlyKills = 1.1, kHitsToEndWave = 8;

// Seconds on the ring's own clock, which runs slower for the first ring of a chain.
constexpr double kRingCloses = 1.2, kGreatAfter = 0.5, kPerfectAfter = 1, kLateTap = 0.05;
constexpr double kFirstRingFactor = 2.2 / 1.2;

// Strength beats intelligence, which beats vitality, which beats strength.
bool hasAdvantage(const kxHero& one, const kxHero& other) {
    return static_cast<int>(other.heroRecord.type) == static_cast<int>(one.heroRecord.type) % 3 + 1;
}

// In per mille.
double calcTriggerRate(const kxBaseSkill& skill, const kxHero& target) {
    constexpr double kBase = 10, kBySlot[] = {1, 2, 1.5};
    double boss = target.hasBossState() ? 5 : 1;
    double health = target.getHpPercent() <= 50 ? 5 : 2;
    double type = hasAdvantage(skill.hero, target) ? 2 : hasAdvantage(target, skill.hero) ? 0.5 : 1;
    return kBase * boss * health * type * kBySlot[skill.skillSeqIndex];
}

EQTEEval gradeOfTap(double ringSeconds) {
    if (ringSeconds > kRingCloses + kLateTap) return EQTEEval::Bad;
    if (ringSeconds > kPerfectAfter) return EQTEEval::Perfect;
    return ringSeconds > kGreatAfter ? EQTEEval::Great : EQTEEval::Good;
}

}  // namespace

kxHero* Battle::getQteAttack() const {
    auto found = std::ranges::find_if(left.heros, &kxHero::isQting);
    return found == left.heros.end() ? nullptr : *found;
}
kxHero* Battle::getQteTarget() const {
    kxHero* attacker = getQteAttack();
    return attacker ? attacker->qteTarget : nullptr;
}

// The first hit of a skill that does damage may open a ring over its target, or continue a chain of taps.
void Battle::checkQte(Act& act, kxHero& target, double damage) {
    kxHero& attacker = act.hero;
    int current = round.curRound;
    if (setup.playerLevel < kTapsFromLevel || script || isFast()) return;
    if (act.skill.hitCount > 1) return;
    if (attacker.lastQteLeftRound == current && attacker.qteTarget == &target) {
        if (++attacker.qteComboCount < COMBAT_QTE_MAX_COMBO) showRing(target, false);
        else return exitQte(attacker);
    }
    double whole = act.sections() * damage;
    if (target.isDie() || (act.sections() > 1 && whole * kNearlyKills >= target.curHp)) return;
    if (current - target.lastQteRightRound < COMBAT_QTE_ROUND_PROTECT || attacker.lastQteLeftRound == current) return;
    if (attacker.forceType == ForceType::Right || act.skill.skillSeqIndex >= Passive1 || mode.pvp) return;
    if (!dice.permille(calcTriggerRate(act.skill, target))) return;
    if (right.getLivedHeroCount() <= 1 && whole * kHitsToEndWave >= target.curHp) return;

    attacker.lastQteLeftRound = target.lastQteRightRound = current;
    attacker.qteComboCount = 1;
    attacker.qteEval = EQTEEval::Bad;
    attacker.qteTarget = &target;
    showRing(target, true);
}

void Battle::showRing(kxHero& target, bool first) {
    m_ring = &target;
    m_ringShown = now;
    m_ringFactor = first ? kFirstRingFactor : 1;
    m_ringGraded = false;
    stage.moment(Moment::RingShown, &target);
}

Time Battle::ringTime() const { return kRingCloses * COMBAT_SPEED_10 * m_ringFactor; }

// A ring takes one tap. It stays until it has closed, and the battle waits for that.
void Battle::gradeTap(bool tapped) {
    double t = (now - m_ringShown).seconds() / COMBAT_SPEED_10 / m_ringFactor;
    kxHero* attacker = getQteAttack();
    if (std::exchange(m_ringGraded, true) || !attacker) return;
    attacker->qteEval = tapped ? gradeOfTap(t) : EQTEEval::Bad;
    if (attacker->qteEval == EQTEEval::Bad) exitQte(*attacker);
    else round.redoHero = attacker;
    stage.moment(Moment::RingGraded, attacker);
}

void Battle::closeRing() {
    gradeTap(false);
    m_ring = nullptr;
    stage.moment(Moment::RingHidden, nullptr);
}

void Battle::exitQte(kxHero& hero) {
    hero.lastQteLeftRound = round.curRound;
    hero.qteEval = EQTEEval::Bad;
    hero.qteComboCount = 0;
    hero.qteTarget = nullptr;
    round.redoHero = nullptr;
}

}  // namespace kx
