/*
 * Drives a unit through its turns and through its states. A turn picks a skill and starts it; the
 * rule steps then watch that skill until it stops acting, let the units it hit answer, and mark
 * the turn as ended. In parallel, the state changes start clips, timed steps and passives, and a
 * fall is reported to the battle once its clip has run or is cut short. Turns and states meet in
 * the current HP: a dead unit still gets turns, but only for its death passives. Pausing freezes
 * both the steps and the time limits of the skills.
 */
#include "gamecore/combat/skill_runner.h"
#include "platform/log.h"

#include <limits>

// A unit's turns, and its states from the run-in to death or victory.

namespace kx {
namespace {
constexpr int kConfusionStuns = 500;  // per mille
constexpr Time kFallsAfter = 0.8;     // at 0 HP, until the death clip starts
constexpr Time kScriptedShow = 1, kPauseAfterShow = 0.3, kLongestRevival = 1.8;
}  // namespace

// ---- Turns ----

void kxHero::perform(Steps list) {
    // A unit whose wave is over takes no new steps.
    if (!retired) battle.runner().run(*this, std::move(list));
}

bool kxHero::isExecPassive(EPassiveTriggerType trigger) const {
    // isActioning is tested first, because a skill that has not been started may have no run to
    // read the trigger from.
    return std::ranges::any_of(m_skills,
                               [&](auto& skill) { return skill->isActioning() && skill->run->trigger == trigger; });
}

bool kxHero::holdsUpRound() const {
    using enum EPassiveTriggerType;
    return state == State::Revive || std::ranges::any_of(m_skills, [](auto& skill) {
               return skill->isActioning() && (skill->skillSeqIndex == BigSkill || skill->run->trigger == Beattacked ||
                                               skill->run->trigger == DeathAttack);
           });
}

bool kxHero::isBigSkillReady() const {
    return battle.isFighting() && curMp >= maxMp && battle.foes(forceType).getCurTotalHp() > 0 &&
           !is(EStatus::Chenmo) && !is(EStatus::Hunmi) && !is(EStatus::Fengyin) && !is(EStatus::ZuociSoul) &&
           !battle.isRingShown() && !battle.getQteTarget() && skill(BigSkill);
}

bool kxHero::canBigSkill() const {
    return isBigSkillReady() && !battle.left.legend.isExecBigSkilling() && !battle.right.legend.isExecBigSkilling();
}

bool kxHero::checkAndExecBigSkill() {
    if (!canBigSkill()) return false;
    // The current skill is ended before curSkill is overwritten, since the turn logic follows just
    // that one pointer. MP is emptied before the new skill starts, so that MP gained during the
    // start is not wiped.
    if (curSkill) immediatelyEnd(*curSkill);
    curMp = 0;
    curSkill = skill(BigSkill);
    execSkill(*curSkill);
    return true;
}

void kxHero::execPassiveSkill(EPassiveTriggerType trigger) {
    if (retired) return;
    // Death passives run once per life: deathAnswered stays set until a revival clears it. They
    // also skip the stun test below, so a unit that dies stunned still answers.
    if (trigger == EPassiveTriggerType::DeathAttack) {
        if (std::exchange(deathAnswered, true)) return;
    } else if (is(EStatus::Hunmi) && !passivesWhileStunned) {
        return;
    } else if (trigger == EPassiveTriggerType::Beattacked && isExecBigSkilling()) {
        return;
    }
    // A skill can react in several forms. With two entries in spec.also, forms 0, 1 and 2 are
    // compared with the trigger, and each match is started.
    for (auto& skill : m_skills)
        for (int form = 0; form <= static_cast<int>(skill->spec.also.size()); ++form)
            if (skill->form(form).trigger == trigger) execSkill(*skill, false, form);
}

void kxHero::roundBegin() {
    // Rolled before the stun test below, so a confused unit that fails the roll (500 of 1000) can
    // lose this very turn.
    if (is(EStatus::Hunluan) && battle.dice.permille(kConfusionStuns)) battle.buffs.give(*this, *this, EStatus::Hunmi);
    ++accumRoundCount;
    battle.buffs.newHeroRound(*this);
    newMyRound();
    curSkill = nullptr;
    // A dead unit spends its turn on its death passives. A passive that is acting becomes
    // curSkill, so that the turn lasts until it has finished.
    if (isDie()) {
        execPassiveSkill(EPassiveTriggerType::DeathAttack);
        for (auto& skill : m_skills)
            if (skill->isActioning()) curSkill = skill.get();
    } else if (!is(EStatus::Hunmi) && !(is(EStatus::Jiaoxie) && is(EAttackType::Physic))) {
        execSequenceSkill();
    }
    // With nothing to perform, the turn is over at once.
    roundEnded = !curSkill;
    if (!roundEnded) qteEval = EQTEEval::Bad, qteComboCount = 0, qteTarget = nullptr;
}

void kxHero::execSequenceSkill() {
    // A left unit without auto combat does not cast its big skill from here, and neither does a
    // unit in a scripted battle.
    if ((forceType == ForceType::Right || battle.autoCombat) && !battle.script && checkAndExecBigSkill()) return;
    int slot = -1;
    // The rotation does not advance in this case, so it later goes on where it stopped.
    if (is(EStatus::Fengyin)) {
        slot = NormalAttack;
    } else if (!m_rotation.empty()) {
        // The index starts at -1, so the first turn uses entry 0; with three entries the order is
        // 0, 1, 2, 0.
        m_rotationAt = (m_rotationAt + 1) % static_cast<int>(m_rotation.size());
        slot = m_rotation[static_cast<std::size_t>(m_rotationAt)];
    }
    if (battle.script) slot = battle.script->slot(*this).value_or(slot);
    if (slot < NormalAttack || slot > Passive2 || !skill(slot)) return;
    curSkill = skill(slot);
    execSkill(*curSkill);
}

// Repeats the normal attack within the same turn: unlike roundBegin, it neither counts a turn nor
// tells the buffs of a new one.
void kxHero::roundBeginRedo() {
    roundEnded = false;
    curSkill = skill(NormalAttack);
    if (curSkill) execSkill(*curSkill, true);
}

// ---- States ----

void kxHero::updateState() {
    m_stateTime = m_stateTime + kRuleStep;
    if ((state == State::Show && m_stateTime >= m_stateLength) ||
        (state == State::Revive && m_stateTime > m_stateLength)) {
        // Its HP, and so its idle clip, were not known yet when the revival began.
        if (state == State::Revive && playReviveAnim && !isDie() && !battle.steps.running(*this))
            battle.stage.clip(*this, "idle", "idle");
        isReadyFight = true;
        setCurrState(State::Fight);
    }
    // m_dead is still 0 only in the first step after the HP ran out, so this clean-up runs once
    // per death. A death passive that is already acting keeps its steps.
    if (isDie() && m_dead == Time(0) && !isExecPassive(EPassiveTriggerType::DeathAttack)) {
        destination.reset();
        m_outOfPlace = true;
        battle.steps.stop(*this);
        for (auto& skill : m_skills)  // whom it has hit still answers; so does the unit itself, if that cost its life
            if (skill->run && !skill->isActioning()) answerHits(*skill->run);
    }
    m_dead = isDie() ? m_dead + kRuleStep : Time(0);
    // The unit falls only after more than 0.8 at 0 HP. If its HP come back earlier, the count
    // restarts and it does not fall. The target of a timed tap stays up for as long as it is the
    // target.
    if (isDie() && state != State::Die && m_dead > kFallsAfter && battle.getQteTarget() != this)
        setCurrState(State::Die);
}

void kxHero::updateRoundEndFlag() {
    if (curSkill->isActioning()) return;
    if (curSkill->run) answerHits(*curSkill->run);
    // A repeat that opened no new ring, for example because it missed its target, ends the chain of taps.
    if (curSkill->run && curSkill->run->redo && !battle.isRingShown() && battle.round.redoHero != this) {
        qteEval = EQTEEval::Bad;
        qteTarget = nullptr;
    }
    curSkill = nullptr;
    roundEnded = true;
}

void kxHero::setCurrState(State next) {
    // Asking for the current state again changes nothing, so a second call with Die does not
    // restart the death clip.
    if (next == state || retired) return;
    if (state == State::Die) {
        battle.steps.stop(m_body);
        if (!m_diedEnd) diedEnd();  // the death counts, although the unit comes back
    }
    state = next;
    m_stateTime = 0;
    switch (next) {
        case State::Enter: enter(); break;
        case State::Show:
            execPassiveSkill(EPassiveTriggerType::InitShow);
            m_stateLength = battle.script ? kScriptedShow : avatar.show + kPauseAfterShow;
            battle.stage.clip(*this, "show", "idle");
            break;
        case State::Die: die(); break;
        case State::Revive:
            // A clip of 2.5 is cut to 1.8. Without a clip, playReviveAnimTime sets the length.
            m_stateLength = playReviveAnim ? std::min(avatar.revive, kLongestRevival) : playReviveAnimTime;
            isRealDied = deathAnswered = false;
            battle.stage.moment(Moment::Revived, this);
            break;
        case State::Win: battle.stage.clip(*this, "win", "win"); break;
        default: break;
    }
}

void kxHero::enter() {
    constexpr double kRunIn = 438;  // the distance, give or take a tenth
    constexpr Time kStanding = 0.2, kFastestRun = 1.1, kRunStep = 0.1;
    auto show = [this] { setCurrState(State::Show); };
    Point home = getFixPosition();
    if (isDaocaoren(heroRecord.id) || heroRecord.id == kFirstBattleBoss) {
        m_position = home;
        battle.stage.clip(*this, "idle", "idle");
        return perform(kx::steps().wait(kStanding.quanta).call(show));
    }
    // The negative distance puts the start behind the home cell. With picks of 0, 1 and 2 it is
    // 394.2, 438 or 481.8 away.
    m_position = towardsEnemy(forceType, home, -kRunIn * (9 + battle.picks.below(3)) / 10.0);
    battle.stage.clip(*this, "run", "run");
    perform(kx::steps().moveTo(home, (kFastestRun + battle.picks.below(7) * kRunStep).quanta).call(show));
}

void kxHero::die() {
    // Marks the death as not yet counted. The timer below, a change to another state or fallAtOnce
    // can complete it, and whichever comes first sets the flag again.
    m_diedEnd = false;
    if (playDiedAim) battle.stage.clip(*this, "die", "");
    battle.stage.moment(Moment::Died, this);
    battle.runner().run(m_body, kx::steps().wait(avatar.die.quanta).call([this] { diedEnd(); }));
    if (!keepsGauge) energy.count = 0;
}

// HP drop to 0 first, so that the buffs are rechecked against a dead unit and diedEnd counts the
// death. The steps of m_body are stopped before diedEnd is called here, or their timer would
// report the same death again.
void kxHero::fallAtOnce() {
    curHp = curMp = 0;
    battle.buffs.recheck();
    battle.steps.stop(*this);
    setCurrState(State::Die);
    battle.steps.stop(m_body);
    if (!m_diedEnd) diedEnd();
}

void kxHero::diedEnd() {
    m_diedEnd = true;
    // Only a unit still at 0 HP is reported. A revival must therefore change the state before it
    // gives HP back, or the earlier death is not counted.
    isRealDied = isDie();
    if (isRealDied) battle.heroDied(*this);
}

Time kxHero::getDiedDeltaTime() const {
    // With a clip of 1.5 and 0.6 spent in the state, 0.9 is left. The result does not drop below
    // 1_f, and the inner max keeps the upper bound from falling under the lower one, which
    // std::clamp requires.
    return state == State::Die ? std::clamp(avatar.die - m_stateTime, 1_f, std::max(avatar.die, 1_f)) : avatar.die;
}

// ---- Timed taps ----

bool kxHero::isQting() const { return !isDie() && lastQteLeftRound == battle.round.curRound && qteTarget; }

double kxHero::getQteEvalDamage() const {
    constexpr double kFactors[] = {1, 1.1, 1.3, 1.5};  // Bad to Perfect
    return kFactors[static_cast<int>(qteEval)];
}

// ---- Pausing ----

void kxHero::pause() {
    // A second pause keeps the first time stamp, so that resume adds the whole gap.
    if (!std::exchange(paused, true)) m_pausedAt = battle.clock;
    battle.steps.pause(*this);
    battle.steps.pause(m_body);
}

double kxHero::giveUpOverdue() {
    double next = std::numeric_limits<double>::infinity(), clock = battle.clock;
    for (auto& skill : m_skills) {
        if (!skill->isActioning()) continue;
        Run& run = *skill->run;
        // Begun at 10 with a timeout of 8, a run has 3 left at clock 15, and the returned time is
        // 18. While paused, the time of the pause stands in for the clock, so nothing runs down.
        // With no acting skill the result is infinity.
        double left = run.begun + run.timeout - (paused ? m_pausedAt : clock);
        if (left > 0) {
            next = std::min(next, clock + left);
            continue;
        }
        run.busy = false;
        if (skill->skillSeqIndex == BigSkill) battle.lighten(*this);
        ++battle.timeouts;
        echoWarning("skill timed out: ", skill->skillId, forceType == ForceType::Left ? " left" : " right");
    }
    return next;
}

void kxHero::resume() {
    if (std::exchange(paused, false))
        for (auto& skill : m_skills)  // the pause does not count towards their time limits
            if (skill->run) skill->run->begun += battle.clock - m_pausedAt;
    battle.steps.resume(*this);
    battle.steps.resume(m_body);
}

}  // namespace kx
