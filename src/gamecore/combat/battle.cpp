/*
 * Drives a battle from its first quantum to its result. advance() cuts time into single quanta:
 * each takes the due inputs, runs a rule step when one falls on it, and then moves the timed
 * steps, while stretches in which nothing is due are passed over at once. Rule steps lead the
 * state from Ready through Fight to Finish and decide between the next wave, the next turn and the
 * end. Holds stop this clock between quanta, and deaths leave energy balls that must be credited
 * before a wave or the battle ends.
 */
#include "gamecore/combat/battle.h"

#include <limits>

namespace kx {
namespace {
// Both count from the moment when all units are ready. The start banner plays slowed down to the base speed.
constexpr Time kBanner = 1.3 * 1.5, kFirstRound = 0.7;
constexpr int kFocusRounds = 3;
constexpr Time kBallRises = 40_f;

// The dead count as ready, since otherwise a unit that fell while entering would block the start
// for good.
bool isReadyOrDead(const kxHero* hero) { return hero->isReadyFight || hero->isDie(); }

bool allHaveEntered(const Battle& battle) {
    return std::ranges::all_of(battle.left.heros, isReadyOrDead) &&
           std::ranges::all_of(battle.right.heros, isReadyOrDead);
}

}  // namespace

// Both generators come from the one seed, the second from its complement, so draws from picks do
// not shift the rolls of dice. The first waves are made in the body, when all members of the
// battle exist.
Battle::Battle(const BattleInfo& info, const BattleMode& mode, const CombatTables& tables, CombatStage& stage,
               const BattleSetup& setup, BattleScript* script)
    : info(info), mode(mode), tables(tables), setup(setup), stage(stage), script(script), dice(info.RandomSeed),
      picks(~std::uint64_t{info.RandomSeed}), buffs(*this), round(*this), left(*this, ForceType::Left, info.Self),
      right(*this, ForceType::Right, info.Enemy), speed(setup.speed), autoCombat(setup.autoCombat || mode.pvp) {
    round.maxRound = info.MaxRound;
    round.countDown = setup.countDown;
    left.makeSection(1);
    right.makeSection(1);
}

// Runs at the first advance and not in the constructor, so that the stage can be opened on the units first.
void Battle::begin() {
    left.initServerBuff();
    right.initServerBuff();
    m_state = State::Ready;
    round.reset();
    eachHero([](kxHero& hero) { hero.setCurrState(kxHero::State::Enter); });
    execInitPassives(left);
    execInitPassives(right);
    stage.sound("move");
    stage.moment(Moment::RunIn, nullptr);
}

Battle::~Battle() {
    // All units are retired before the first is stopped, because an end handler of one may reach
    // another.
    eachHero([](kxHero& hero) { hero.retired = true; });  // so that no end handler starts new steps
    eachHero([&](kxHero& hero) { steps.stop(hero); });
}

kxHero* Battle::getBossHero() const {
    auto found = std::ranges::find_if(right.heros, [](kxHero* hero) { return hero->hasBossState() && !hero->isDie(); });
    return found == right.heros.end() ? nullptr : *found;
}

// The left legend is the default. The right one is chosen only if a player id is set, the left
// role does not match it and the right one does.
kxCombatLegend& Battle::getLegend() {
    bool own = !setup.playerId || left.role().RoleId == setup.playerId || right.role().PlayerId != setup.playerId;
    return own ? left.legend : right.legend;
}
kxCombatLegend& Battle::getEnemyLegend() { return &getLegend() == &left.legend ? right.legend : left.legend; }

void Battle::execInitPassives(kxCombatPlayer& side) {
    for (kxHero* hero : side.heros) {
        left.legend.execInitPassiveSkill(*hero);
        right.legend.execInitPassiveSkill(*hero);
    }
}

// ---- Time ----

void Battle::advance(int quanta) {
    if (m_state == State::None) begin();
    while (quanta > 0) quanta -= advanceOnce(quanta);
}

// Computes one quantum and passes over the idle ones behind it. Returns how many quanta that makes.
int Battle::advanceOnce(int most) {
    // Inputs come before the hold test, so that a Revive can end the hold in this very quantum.
    takeInputs();
    // Steps begun during a hold stay in this runner and finish here even after the hold has ended.
    if (!heldSteps.empty()) heldSteps.advance(1);
    if (isHeld()) return 1;
    // While this is set isHeld() is false, so a hold that begins in the middle of a quantum lets
    // it finish and takes effect with the next.
    m_stepping = true;
    now = now + Time::of(1);
    if (now.quanta % kRuleStep.quanta == 0) ruleStep();
    int idle = idleQuanta(most - 1);
    now = now + Time::of(idle);
    steps.advance(1 + idle);
    m_stepping = false;
    return 1 + idle;
}

// The quanta after the present one in which no rule step and no input is due, and no timed step begins or ends.
int Battle::idleQuanta(int most) const {
    if (m_holds > 0 || !heldSteps.empty()) return 0;
    // Stops one quantum short of the next rule step: were kRuleStep 10 quanta and now 23, 6 may
    // pass, and 30 is then computed in full.
    most = std::min(most, kRuleStep.quanta - 1 - now.quanta % kRuleStep.quanta);
    if (!m_waiting.empty()) most = std::min(most, m_waiting.front().at - now.quanta);
    double beforeNextStep = steps.timeToNextStep() - 1;  // counts the present quantum too
    // A step due in 5 quanta leaves 4 before it. One of them is the present quantum, so 3 may be
    // skipped. Overdue inputs and steps make the number negative, which counts as 0.
    return static_cast<int>(std::max(std::min<double>(most, beforeNextStep - 1), 0.0));
}

const BattleResult& Battle::runToEnd() {
    if (m_state == State::None) begin();
    while (m_state != State::Finish) {
        // The input's value is 0, which declines the revival and finishes the battle.
        if (m_reviving) input({Input::Revive});
        m_holds = 0;
        advanceOnce(kRuleStep.quanta);
    }
    return m_result;
}

void Battle::ruleStep() {
    clock += kRuleStep.seconds() / COMBAT_SPEED_10;
    // Units are asked only when the earliest known deadline has passed. Each gives up what is
    // overdue and returns its next deadline, and the smallest is kept.
    if (clock >= nextTimeout) {
        nextTimeout = std::numeric_limits<double>::infinity();
        eachHero([&](kxHero& hero) { nextTimeout = std::min(nextTimeout, hero.giveUpOverdue()); });
    }
    if (m_state == State::Ready) updateReady();
    else if (m_state == State::Fight) updateFight();
    eachHero([](kxHero& hero) { hero.update(); });
    if (m_ring && now - m_ringShown > ringTime()) closeRing();
    if (!m_balls.empty()) updateBalls();
    buffs.update();
}

// ---- Inputs ----

void Battle::input(Input input) {
    // upper_bound places an input behind others of the same quantum, so they work in the order in
    // which they were given.
    m_waiting.insert(std::ranges::upper_bound(m_waiting, input.at, {}, &Input::at), input);
}

void Battle::takeInputs() {
    for (std::size_t i = 0; i < m_waiting.size() && m_waiting[i].at <= now.quanta;) {
        Input input = m_waiting[i];
        // The hold is tested for each input, since the one before may have ended it. During a hold
        // the others stay queued and only Revive gets through.
        if (isHeld() && input.kind != Input::Revive) {
            ++i;
            continue;
        }
        m_waiting.erase(m_waiting.begin() + static_cast<std::ptrdiff_t>(i));
        work(input);
    }
}

void Battle::work(const Input& input) {
    // Recorded with the quantum in which it is worked, not the one asked for. It is noted before
    // the checks below, so an input that they turn down is in the record too.
    m_inputs.push_back({input.kind, input.value, now.quanta});
    switch (input.kind) {
        case Input::BigSkill:
            if (kxHero* hero = left.livingAt(static_cast<int>(input.value)); hero && !mode.pvp)
                hero->checkAndExecBigSkill();
            break;
        case Input::God:
            if (!mode.pvp && isFighting() && !m_ring && !getQteTarget() && left.getCurTotalHp() > 0 &&
                right.getCurTotalHp() > 0)
                getLegend().execBigSkill();
            break;
        case Input::Focus:
            if (kxHero* hero = right.livingAt(static_cast<int>(input.value)); hero && !focusRounds && hero != focus) {
                focus = hero;
                // newRound() counts this down to 0, and only then is another target accepted. The
                // focus itself stays until its unit dies or a wave changes.
                focusRounds = kFocusRounds;
                stage.text(*hero, ECombatBubble::Focus, 0);
            }
            break;
        case Input::Tap:
            if (m_ring) gradeTap(true);
            break;
        case Input::Ball:
            for (Ball& ball : m_balls) ball.tapped |= ball.of->cell == static_cast<int>(input.value);
            break;
        case Input::Auto: autoCombat = input.value != 0 || mode.pvp; break;
        case Input::Speed: speed = std::max(input.value, 1.0); break;
        case Input::Revive:
            // Only the first answer to an offer counts; goOn() then releases the hold that
            // updateFight() took.
            if (!std::exchange(m_reviving, false)) break;
            goOn();
            revived = input.value != 0;
            if (revived) left.reborn();
            else finish();
            break;
        case Input::Skip: skip(); break;
    }
}

kxHero* Battle::getFocus(const kxHero& attacker) const {
    return mode.pvp || attacker.forceType == ForceType::Right ? nullptr : focus;
}

// The enemy's whole side falls, also units that are out of reach or live on as a soul.
void Battle::skip() {
    if (m_state != State::Fight) return;
    isSkiped = true;
    right.curSection = right.maxSection();
    // Goes over a copy, so that the falls may change the side's own list.
    for (kxHero* hero : Units(right.heros)) hero->fallAtOnce();
    finish();
}

// ---- States, waves and rounds ----

void Battle::updateReady() {
    if (!allHaveEntered(*this)) return;
    m_state = State::Fight;
    m_banner = now + kBanner;
    m_start = now + kFirstRound;
    if (script) script->ready(*this);
    stage.moment(Moment::Ready, nullptr);
}

void Battle::updateFight() {
    // Zero marks a round that has been started. With 0.7 against 1.95 the first round starts under
    // the banner, but turns wait until it is gone.
    if (m_start != Time(0) && now >= m_start) {
        m_start = 0;
        round.start();
    }
    if (now < m_banner) return;
    if (m_enteringWave) {
        // The step that sees the last unit arrive only clears the flag; decisions resume with the
        // next rule step.
        m_enteringWave = !allHaveEntered(*this);
        return;
    }
    ETrialType trial = setup.trial;
    if (trial == ETrialType::NarrowMeet && round.isLastRoundOver() && !round.isNeedWait()) {
        // At equal percentages the right side counts as the worse one.
        kxCombatPlayer& worse = left.getCurrHpPercent() < right.getCurrHpPercent() ? left : right;
        return worse.isLastSection() ? finish() : nextSection(worse.forceType);
    }
    // These trials end without the offer of a revival below.
    if ((trial == ETrialType::RoundKill || trial == ETrialType::RoundLive) && isOver()) return finish();
    if (trial != ETrialType::NarrowMeet && round.curRound > round.maxRound && !left.isLastSection())
        return nextSection(ForceType::Left);
    if (left.needNextSection()) nextSection(ForceType::Left);
    else if (right.needNextSection()) nextSection(ForceType::Right);
    if (m_enteringWave) return;
    if (!isOver()) return round.update();
    if (!setup.canRevive || revived) return finish();
    m_reviving = true;
    hold();
    stage.moment(Moment::Revival, nullptr);
}

bool Battle::isOver() const { return !script && (round.isTimeOver() || left.isOver() || right.isOver()); }

void Battle::nextSection(ForceType force) {
    kxCombatPlayer &coming = side(force), &staying = foes(force);
    m_enteringWave = true;
    // Done before the wave changes, so that balls still in the air are credited.
    gatherBalls();
    focus = nullptr;
    m_darkBy = nullptr;
    coming.gotoNextSection();
    execInitPassives(coming);
    for (kxHero* hero : staying.heros) {
        steps.stop(*hero);
        hero->setPosition(hero->getFixPosition());
        hero->destination.reset();
        hero->qteTarget = hero->lastAttacker = nullptr;
        hero->lastQteLeftRound = kxHero::kNoRound;
    }
    for (kxHero* hero : coming.heros) hero->setCurrState(kxHero::State::Enter);
    stage.sound("move");
    round.resetSection();
    // Units paused by a big skill would stay so, because stopping the steps can cut off the skill
    // that was to wake them.
    eachHero([](kxHero& hero) { hero.resume(); });
    stage.moment(Moment::NextWave, nullptr);
}

void Battle::newRound(int number) {
    if (script) script->newRound(*this, number);
    buffs.newRound(number);
    focusRounds = std::max(focusRounds - 1, 0);
    stage.moment(Moment::Round, nullptr);
}

void Battle::heroDied(kxHero& hero) {
    if (focus == &hero) focus = nullptr;
    if (hero.lastAttacker) ++hero.lastAttacker->killStat;
    // Outside pvp only enemy deaths leave a ball.
    if (script || getLegend().isEmpty() || (hero.forceType == ForceType::Left && !mode.pvp)) return;
    m_balls.push_back({&hero, now, false});
    stage.moment(Moment::BallRose, &hero);
}

// ---- Energy balls: a death feeds the other side's god ----

void Battle::updateBalls() {
    // takeBall() runs inside erase_if, so nothing that it sets off may add to m_balls or clear it.
    std::erase_if(m_balls, [&](const Ball& ball) {
        bool wanted = ball.tapped || autoCombat || ball.of->forceType == ForceType::Left;
        if (!wanted || now - ball.born < kBallRises) return false;
        takeBall(ball);
        return true;
    });
}

void Battle::gatherBalls() {
    // The list is emptied first, so no ball can be taken twice.
    for (const Ball& ball : std::exchange(m_balls, {})) takeBall(ball);
}

void Battle::takeBall(const Ball& ball) {
    foes(ball.of->forceType).legend.addEnergy(kBallEnergy);
    stage.moment(Moment::BallTaken, ball.of);
}

// ---- Big skills ----

void Battle::darken(kxHero& by, const kxBaseSkill* art) {
    m_darkBy = &by;
    stage.dark(&by, art);
    by.resume();
    eachHero([&](kxHero& hero) {
        if (&hero != &by && !hero.isExecBigSkilling()) hero.pause();
    });
}

void Battle::lighten(kxHero& by) {
    eachHero([&](kxHero& hero) {
        if (&hero != &by) hero.resume();
    });
    // If A darkens and then B does, A's end leaves the field dark, as it belongs to B until B's
    // own end.
    if (m_darkBy != &by) return;
    m_darkBy = nullptr;
    stage.dark(nullptr, nullptr);
}

// ---- The end ----

void Battle::finish() {
    if (m_state == State::Finish) return;
    // Set first: a second call then returns at once, and kxBuff::isEnd() holds for all buffs at
    // the next check.
    m_state = State::Finish;
    m_ring = nullptr;
    buffs.recheck();
    calcFightResult();
    gatherBalls();
    // Read after gatherBalls(), so that the last balls are included.
    m_result.Energy = getLegend().getEnergy();
    stage.moment(Moment::Finish, nullptr);
}

}  // namespace kx
