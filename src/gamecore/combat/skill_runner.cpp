/*
 * Carries out the row of a slot as a run, which passes through one or more acts. Taking over makes
 * an act, checks its condition, finds its targets and gives the unit a list of timed steps that
 * closes the act at its end. From there a follow-up may continue the same run, or the run ends and
 * the units it hit may answer. Missiles fly in the battle's own runner and report back by raising
 * `landed`, so an act that has sent some ends through tryRelease. The acts share their Run, where
 * `at` names the act in the lead and `busy` tells that the run is not over.
 */
#include "gamecore/combat/skill_runner.h"

#include "gamecore/combat/target.h"

namespace kx {

namespace {
constexpr Time kBigSkillOpening = 55_f;  // the skill waits for its full-screen picture
constexpr double kRendeShieldMp = 10;    // for each skill that its holder uses
}  // namespace

// Turns the row of a skill into timed steps, and leads a run from act to act until it is over.
class SkillRunner {
public:
    // An act takes the run over; false when it declines or finds nobody.
    static bool takeOver(const std::shared_ptr<Run>& run, Slot which, Act* previous = nullptr) {
        if (!run->mayGoOn()) return false;
        std::shared_ptr<Act> act = make(run, which);
        // The use is counted before the offers and the aim, so it stays counted when another slot
        // takes over or no target is found.
        if (!act || !begins(*act)) return false;
        const SkillSpec& spec = act->spec;
        for (const Offer& offer : spec.instead)
            if ((!offer.when || offer.when(*act)) && takeOver(run, offer.skill)) return true;
        if (!aim(*act)) return false;
        // Such an act leaves `busy` and `at` of the run untouched, and followUp relies on that to
        // tell it from one with steps.
        if (spec.clip.none && !spec.length.measured && spec.length.time == Time(0)) {  // it works at once
            act->battle.stage.skillName(act->skill);
            for (const Beat& beat : spec.beats)
                for (const Work& work : beat.works) work(*act);
            return true;
        }
        run->busy = true;
        // A plain pointer: the shared_ptr that the atEnd callback captures keeps the act alive
        // while the unit holds its steps.
        run->at = act.get();
        run->begun = act->battle.clock;
        run->timeout = spec.timeout;
        // The battle keeps the earliest deadline: if 20 is pending and this run is due at 15, it
        // becomes 15.
        act->battle.nextTimeout = std::min(act->battle.nextTimeout, run->begun + run->timeout);
        if (which.slot == BigSkill || act->battle.round.attackerHero == &act->hero)
            act->battle.round.waitFor(spec.timeout);

        Timeline line(act);
        // A follow-up inherits the darkening. Clearing the flag on the previous act keeps that
        // act's own lighten from ending it too early.
        if (previous && previous->spec.light == Light::Later) act->dark = std::exchange(previous->dark, false);
        else if (act->skill.skillSeqIndex == BigSkill && spec.light != Light::Throughout) open(line);
        // A repeated normal attack leaves out the passives around it, unless its row sets
        // `onRedo`.
        bool spliced = which.slot != NormalAttack || !run->redo || spec.onRedo;
        if (spliced)
            for (Slot passive : spec.before) line.passive(passive);
        perform(line);
        if (spliced)
            for (Slot passive : spec.after) line.passive(passive);
        if (spec.light == Light::AfterReturn) line.call(lighten);
        line.call(close);
        line.wait(FIGHT_NORMAL_WAIT_TIME);
        // Without missiles, close has already answered the hits, so only the run is left to end.
        // With missiles, the landings decide, and `through` lowers the number they must reach.
        line.call([](Act& act) {
            act.through = true;
            if (act.sent) tryRelease(act);
            else over(*act.run);
        });
        line.m_steps.atEnd([act] {
            if (act->hero.retired) return;
            // With missiles out, an OnLanding act stays dark past its steps, until tryRelease
            // lightens it.
            if (act->spec.light != Light::OnLanding || !act->sent) lighten(*act);
            if (act->spec.cleanUp) act->spec.cleanUp(*act);
            // `through` is still unset if the steps broke off early. When a follow-up has taken
            // over, `at` names that act instead, and the run must not be ended under it.
            if (!act->through && act->run->at == act.get()) cut(*act);
        });
        act->hero.perform(std::move(line.m_steps));
        return true;
    }

    static void landed(Act& act) {
        ++act.landed;
        tryRelease(act);
    }

    // The steps of a passive inside another slot's list. Whether it acts, and on whom, is decided as the list is built.
    static void splice(Timeline& host, Slot which) {
        std::shared_ptr<Act> act = make(host.m_act->run, which);
        if (!act || !begins(*act) || !aim(*act)) return;
        act->released = true;  // nobody waits for its missiles
        Timeline line(act);
        // The passive borrows the host's list, so its steps are appended behind those already
        // there, while its times count on a clock of its own. The second swap gives the list back;
        // nested passives work the same way.
        std::swap(line.m_steps, host.m_steps);
        for (Slot passive : act->spec.before) line.passive(passive);
        perform(line);
        for (Slot passive : act->spec.after) line.passive(passive);
        std::swap(line.m_steps, host.m_steps);
    }

    static Units targetsOf(Act& act) {
        return act.spec.choose ? act.spec.choose(act) : selectTarget(act, act.spec.aim);
    }

private:
    static std::shared_ptr<Act> make(const std::shared_ptr<Run>& run, Slot which) {
        kxHero& hero = run->skill.hero;
        kxBaseSkill* skill = hero.skill(which.slot);
        if (!skill) return nullptr;
        return std::make_shared<Act>(*skill, skill->form(which.form), run);
    }

    // Asks the row's condition, which may draw dice, and counts the use. So each call is asked once.
    static bool begins(Act& act) {
        // The order matters: a use is not counted when the condition fails.
        return (!act.spec.when || act.spec.when(act)) && act.skill.countUse(act.spec.limit);
    }

    static bool aim(Act& act) {
        act.targets = targetsOf(act);
        return !act.targets.empty();
    }

    static void open(Timeline& line) {
        const Act& act = *line.m_act;
        // On the left, rarity A is enough. On the right outside PvP, a script and an id above 1000
        // are needed as well: 1001 passes, 1000 does not. Without art the field still darkens, but
        // nothing waits.
        bool art = act.hero.heroRecord.rarity >= ERarityType::A &&
                   (act.hero.forceType == ForceType::Left || act.battle.mode.pvp ||
                    (act.battle.script && act.hero.heroRecord.id > 1000));
        line.call([art](Act& act) {
            act.dark = true;
            act.battle.darken(act.hero, art ? &act.skill : nullptr);
        });
        if (art) line.wait(kBigSkillOpening);
    }

    // Everything from the cue to the way home.
    static void perform(Timeline& line) {
        Act& act = *line.m_act;
        const SkillSpec& spec = act.spec;
        if (double delay = spec.delay(act); delay > 0) line.wait(delay);
        if (spec.steps) {
            if (!spec.before.empty()) line.call(findSomebody);
            return spec.steps(act, line);
        }
        const Walk& walk = spec.walk;
        // Times count from the cue. If the unit walks first, the cue comes after the walk and
        // arrival is 0. If it walks during the clip for 0.3, arrival is 0.3, and so is the rise
        // unless the row sets one. A rise at 0.5 before a beat at 0.6 gets a wait of its own up to
        // 0.5.
        Time arrival = walk.first ? 0 : walk.time, rise = spec.rise.value_or(arrival);
        int times = spec.again ? spec.again(act) : 1;
        for (int i = 0; i < times; ++i) {
            if (i > 0 || !spec.before.empty()) line.call(findSomebody);
            if (walk.first) line.go(walk.time, walk.to);
            line.cue(spec.clip);
            if (!walk.first && walk.time > Time(0)) line.go(walk.time, walk.to);
            bool risen = rise == Never;
            auto riseNow = [&] {
                risen = true;
                line.call([](Act& act) {
                    act.battle.stage.effect({.role = EffectCue::Rise, .skill = &act.skill, .on = &act.hero});
                });
            };
            if (!risen && rise <= arrival) riseNow();
            for (const Beat& beat : spec.beats) {
                if (beat.at == End) continue;
                if (!risen && rise <= beat.at) {
                    if (rise > line.m_at) line.wait(rise - line.m_at);
                    riseNow();
                }
                line.waitFor(beat);
                line.m_last = beat.at;
                if (spec.light == Light::BeforeWork) line.call(lighten);
                for (const Work& work : beat.works) line.call(work);
            }
            line.rest(spec.length.least);
            // Beats marked End have no time of their own: they follow the rest of the clip and
            // come before the way home.
            for (const Beat& beat : spec.beats)
                if (beat.at == End)
                    for (const Work& work : beat.works) line.call(work);
            if (spec.light == Light::BeforeReturn) line.call(lighten);
            // The position is read while the list is built, not when the step is reached. A unit
            // that is already away from its fixed place therefore goes home even if this act has
            // no walk.
            if (spec.home.value_or(walk.time > Time(0) || act.hero.position() != act.hero.getFixPosition()))
                line.home();
        }
    }

    // The targets may have fallen to a passive in front, or to the blow before this repetition. With nobody left, the
    // rest of the act is left out.
    static void findSomebody(Act& act) {
        if (aimAgain(act)) return;
        // Set before the steps are stopped, so that their atEnd callback does not cut the act as
        // well. If close finds a follow-up, `at` has moved on and the run continues.
        act.through = true;
        act.battle.steps.stop(act.hero);
        close(act);
        if (act.run->at == &act) cut(act);
    }

    static void idle(kxHero& hero) {
        hero.destination.reset();
        if (!hero.isDie()) hero.battle.stage.clip(hero, "idle", "idle");
    }

    // Whether a follow-up continues the run. One that works at once has no steps, and so does not.
    static bool followUp(Act& act) {
        // The first offer that is accepted settles it, and later ones are not asked, even if the
        // accepted one worked at once.
        for (const Offer& offer : act.spec.then)
            if ((!offer.when || offer.when(act)) && takeOver(act.run, offer.skill, &act)) return act.run->at != &act;
        return false;
    }

    static void close(Act& act) {
        // Once missiles are out, both the follow-up and the answers to hits are left to
        // tryRelease.
        if (!act.sent && followUp(act)) return;
        idle(act.hero);
        if (!act.sent) answerHits(*act.run);
    }

    // Another skill of the unit has replaced the act's steps, or it has fallen: the run ends without the remaining
    // ones.
    static void cut(Act& act) {
        act.through = true;
        // With no act in the lead, missiles that land later can end the run but cannot start a
        // follow-up.
        act.run->at = nullptr;
        if (act.sent) tryRelease(act);
        else over(*act.run);
    }

    static void over(Run& run) {
        run.busy = false;
        Battle& battle = run.skill.hero.battle;
        if (battle.script) battle.script->skillOver(battle, run.skill);
    }

    static void tryRelease(Act& act) {
        const Release& release = act.spec.release;
        // If the row asks for 3 landings and the act sent 2, it waits for 3 while its steps run,
        // and for 2 once it is through. With `listEnd`, landings alone are not enough before that
        // point. `released` lets the rest happen once.
        int needed = static_cast<int>(release.landings(act));
        if (act.through) needed = std::min(needed, act.sent);
        if (act.released || act.landed < needed || (release.listEnd && !act.through)) return;
        act.released = true;
        if (act.spec.light == Light::OnLanding) lighten(act);
        if (!act.run->busy || (act.run->at && followUp(act))) return;  // timed out, or a follow-up continues
        over(*act.run);
        answerHits(*act.run);
    }
};

void execSkill(kxBaseSkill& skill, bool redo, int form) {
    kxHero& hero = skill.hero;
    Battle& battle = hero.battle;
    if (hero.is(EStatus::RendeShield)) {
        hero.addMp(kRendeShieldMp);
        battle.stage.text(hero, ECombatBubble::MpUp, 0);
    }
    skill.hitCount = 0;
    // The exchange spends the unit's forced violent hit on this run, even if takeOver then
    // declines. Acts of an earlier run hold their own pointer to it, so replacing `skill.run` does
    // not destroy it under them.
    skill.run =
        std::make_shared<Run>(Run{skill, skill.form(form).trigger, redo, std::exchange(hero.nextMustViolent, false)});
    SkillRunner::takeOver(skill.run, {static_cast<SkillSlot>(skill.skillSeqIndex), form});
}

Timeline& Timeline::passive(Slot slot) {
    SkillRunner::splice(*this, slot);
    return *this;
}

void lighten(Act& act) {
    if (std::exchange(act.dark, false)) act.battle.lighten(act.hero);
}

bool aimAgain(Act& act) {
    // One living enemy, or a unit of the actor's own side even if dead, keeps the whole list as it
    // is: of three enemies with two dead, all three stay in it.
    auto isLeft = [&](const kxHero* target) { return !target->isDie() || target->forceType == act.hero.forceType; };
    if (act.targets.empty() || std::ranges::any_of(act.targets, isLeft)) return true;
    Units others = SkillRunner::targetsOf(act);
    if (others.empty()) return false;
    act.targets = std::move(others);
    return true;
}

bool handOver(Act& act, Slot slot) { return SkillRunner::takeOver(act.run, slot); }

void execBeside(kxBaseSkill& skill) {
    Battle& battle = skill.hero.battle;
    if (skill.hero.isDie() || !(battle.isFighting() || battle.isFinished())) return;
    // This run is not stored in `skill.run` and never becomes busy, so the steps and the run of
    // the owner go on undisturbed.
    auto run = std::make_shared<Run>(Run{skill, skill.spec.trigger, false, false});
    auto act = std::make_shared<Act>(skill, skill.spec, run);
    act->targets = {&skill.hero};
    // The beats are added separately, with waits that all count from now. They are captured by
    // reference, so the row must stay in place until the last one has run.
    for (const Beat& beat : skill.spec.beats)
        battle.runner().add(battle.air, steps().wait(beat.at.quanta).call([act, &beat] {
            if (!act->hero.retired && act->run->mayGoOn())
                for (const Work& work : beat.works) work(*act);
        }));
}

void immediatelyEnd(kxBaseSkill& skill) {
    skill.hero.destination.reset();
    if (!skill.run) return;
    // Missiles still in the air find the run no longer busy, so tryRelease neither ends it again
    // nor starts a follow-up.
    skill.run->busy = false;
    answerHits(*skill.run);
}

// While passives may not react, the list of units hit is kept for the next call.
void answerHits(Run& run) {
    const Battle& battle = run.skill.hero.battle;
    if (run.redo || battle.isRingShown() || !battle.isFighting()) return;
    // The list is emptied before the loop, so a passive that leads back here for the same run does
    // not answer the same hits twice.
    for (kxHero* hero : std::exchange(run.hits, {}))
        hero->execPassiveSkill(hero->isDie() ? EPassiveTriggerType::DeathAttack : EPassiveTriggerType::Beattacked);
}

void send(Act& act, Time flight, Work impact, Work end) {
    // Counted at launch, while `landed` follows after the flight and the release wait: with 0.4
    // and 0.2, the impact comes at 0.4 and the landing counts at 0.6. The callbacks share
    // ownership of the act, so it outlives its steps.
    ++act.sent;
    auto call = [self = act.shared_from_this()](Work work, void (*then)(Act&)) {
        return [self, work = std::move(work), then] {
            if (self->hero.retired) return;
            self->progress = {};
            if (work) work(*self);
            if (then) then(*self);
        };
    };
    act.battle.runner().add(act.battle.air, steps()
                                                .wait(flight.quanta)
                                                .call(call(std::move(impact), nullptr))
                                                .wait(act.spec.release.after.quanta)
                                                .call(call(std::move(end), SkillRunner::landed)));
}

}  // namespace kx
