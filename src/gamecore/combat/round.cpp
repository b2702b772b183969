/*
 * Advances the battle one decision at a time. Each update either waits, lets a formation god or a
 * full unit cast its big skill, gives the next unit its turn, or closes the round and opens
 * another. Nothing happens before start(). The action order holds plain pointers to the units of
 * the present wave, so it has to be rebuilt whenever the lists of the sides are replaced.
 */
#include "gamecore/combat/battle.h"
#include "platform/log.h"

namespace kx {
namespace {
constexpr double kLeastWait = 8;     // seconds that an action is waited for, whatever its own limit
constexpr double kActionEnergy = 5;  // for the formation god of the side that acted
constexpr int kRoundsAfterRevival = 15;
constexpr double kSecondsAfterRevival = 300;
}  // namespace

// Leaves accumRound and countDown alone, as both run on across waves. Clearing the order and the
// two unit pointers drops the units of the old wave.
void kxCombatRound::resetRound(int limit) {
    maxRound = limit;
    curRound = 0;
    attackerHero = redoHero = nullptr;
    waitFor();
    m_index = 0;
    m_order.clear();
}

void kxCombatRound::reset() {
    m_started = false;
    resetRound(maxRound);
}

void kxCombatRound::start() {
    m_started = true;
    startRound();
}

void kxCombatRound::resetSection() {
    resetRound(maxRound);
    startRound();
}

// The 15 rounds become the new maxRound and so also hold for later waves, since resetSection()
// passes maxRound on.
void kxCombatRound::reborn() {
    resetRound(kRoundsAfterRevival);
    startRound();
    countDown = kSecondsAfterRevival;
}

void kxCombatRound::startRound() {
    generateSeqTable();
    curRound = 0;
    nextRound();
}

// The units of both sides are paired by their place in the lists, and the faster one of each pair acts first.
void kxCombatRound::generateSeqTable() {
    m_order.clear();
    const Units &left = m_battle.left.heros, &right = m_battle.right.heros;
    for (std::size_t i = 0; i < std::max(left.size(), right.size()); ++i) {
        // Left speeds 100 and 80 against right speeds 90, 120 and 50 give L1, R1, R2, L2, R3:
        // speed decides only within a pair, and a tie goes to the left. Speeds are read here once,
        // so later changes do not reorder the wave.
        kxHero *one = i < left.size() ? left[i] : nullptr, *other = i < right.size() ? right[i] : nullptr;
        if (one && other && (*other)[EAttrType::Speed] > (*one)[EAttrType::Speed]) std::swap(one, other);
        for (kxHero* hero : {one, other})
            if (hero) m_order.push_back(hero);
    }
}

void kxCombatRound::waitFor(double timeout) { m_waitEnds = m_battle.clock + std::max(timeout, kLeastWait); }

void kxCombatRound::update() {
    if (!m_started) return;
    // A step lasts less real time at a higher speed: at x2 a step of 0.1 s takes 0.05 s off. The
    // countdown also runs while an action is awaited.
    countDown -= kRuleStep.seconds() / m_battle.speed;
    if (isNeedWait()) return;
    // The first god that starts its skill ends this step, so the two never start in the same one.
    if (m_battle.getLegend().checkAutoExecBigSkill() || m_battle.getEnemyLegend().checkAutoExecBigSkill()) return;
    if (updateCurrRoundBigSkill()) return;
    if (!curRoundIsOver() || curRound > maxRound) return updateCurrRound();
    // nextRound() returns early when a side is dead and then leaves the flag set, which keeps
    // later updates from telling the buffs again about the same round.
    if (!std::exchange(m_overTold, true)) m_battle.buffs.roundOver();
    nextRound();
}

bool kxCombatRound::isNeedWait() const {
    // Once the limit has passed, an unfinished turn no longer blocks by itself, and
    // updateCurrRound() moves on to another unit. The conditions below have no such limit.
    if (m_battle.clock <= m_waitEnds && attackerHero && !attackerHero->roundEnded) return true;
    if (m_battle.isRingShown() || m_battle.left.legend.isExecBigSkilling() || m_battle.right.legend.isExecBigSkilling())
        return true;
    return std::ranges::any_of(m_battle.left.heros, &kxHero::holdsUpRound) ||
           std::ranges::any_of(m_battle.right.heros, &kxHero::holdsUpRound);
}

// Between turns the unit that has had full MP the longest casts its big skill; the player's units only with auto on.
bool kxCombatRound::updateCurrRoundBigSkill() {
    if (m_battle.script) return false;
    kxHero* chosen = nullptr;
    auto look = [&](const Units& heros) {
        for (kxHero* hero : heros)
            if (hero->curMp >= kxHero::maxMp && !(hero->curSkill && hero->curSkill->isActioning()) &&
                (!chosen || hero->mpFull > chosen->mpFull))
                chosen = hero;
    };
    if (m_battle.autoCombat) look(m_battle.left.heros);
    look(m_battle.right.heros);
    if (!chosen || !chosen->checkAndExecBigSkill()) return false;
    // No turn is pending any more, so the next ordinary turn comes from the order, where m_index
    // has not moved.
    attackerHero = redoHero = nullptr;
    return true;
}

void kxCombatRound::updateCurrRound() {
    waitFor();
    // A repeat comes before the script and the order, and leaves m_index as it is, so the order
    // resumes where it stopped.
    if (redoHero && !redoHero->isDie()) {
        attackerHero = std::exchange(redoHero, nullptr);
        attackerHero->roundBeginRedo();
        return m_battle.stage.text(*attackerHero, ECombatBubble::Redo, 0);
    }
    if (m_battle.script) {
        attackerHero = m_battle.script->nextAttacker(m_battle, attackerHero);
        if (attackerHero) return attackerHero->roundBegin();
    }
    // attackerHero still names the unit whose turn has ended; the search below replaces it.
    if (attackerHero) attackerHero->side.legend.addEnergy(kActionEnergy);
    attackerHero = nullptr;
    // The index also moves past the dead, so a unit revived after its place was passed waits for
    // the next round.
    while (m_index < m_order.size() && !attackerHero) {
        kxHero* next = m_order[m_index++];
        if (!next->isDie()) attackerHero = next;
    }
    if (attackerHero) attackerHero->roundBegin();
}

bool kxCombatRound::curRoundIsOver() const {
    if (m_battle.isRingShown() || (redoHero && !redoHero->isDie()) || (attackerHero && !attackerHero->roundEnded))
        return false;
    // A side that is wholly gone ends the round at once, and units still in the order lose their
    // turns.
    if (m_battle.left.isAllRealDied() || m_battle.right.isAllRealDied()) return true;
    if (m_battle.script) return m_battle.script->roundIsOver(m_battle, attackerHero);
    return m_index >= m_order.size();
}

void kxCombatRound::nextRound() {
    // Neither counter rises once a side is dead, so the reported round stays the one in which the
    // battle was decided.
    if (m_battle.left.isAllDied() || m_battle.right.isAllDied()) return;
    ++accumRound;
    ++curRound;
    m_index = 0;
    attackerHero = nullptr;
    m_overTold = false;
    m_battle.eachHero([](kxHero& hero) {
        hero.curSkill = nullptr;
        hero.roundEnded = false;
    });
    m_battle.newRound(curRound);
}

bool kxCombatRound::isTimeOver() const {
    if (countDown <= 0) return true;
    ETrialType trial = m_battle.setup.trial;
    if (trial == ETrialType::NarrowMeet) return false;  // there the limit only costs one side its wave
    if (trial == ETrialType::RoundKill || trial == ETrialType::RoundLive)
        return accumRound > maxRound ||
               (accumRound == maxRound && (m_battle.right.isAllRealDied() || curRoundIsOver()));
    // Time can run out here only when at least one side has reached its last wave.
    if (!m_battle.left.isLastSection() && !m_battle.right.isLastSection()) return false;
    return isLastRoundOver();
}

bool kxCombatRound::isLastRoundOver() const {
    return curRound > maxRound || (curRound == maxRound && curRoundIsOver());
}

}  // namespace kx
