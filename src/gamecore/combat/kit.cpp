/*
 * Builds the pieces that kits are made of: target choosers, tests, numbers and works, each a
 * function called with an Act. A factory mostly just captures its arguments; the act's state is
 * read when the result is called, so one kit entry can serve many acts. Works find their units
 * through act.aimed(), while tests on a target read act.target, so the combinators swap
 * act.targets or act.target, run the inner work and put the old value back. Riders, drink and
 * tally take the last blow from act.blow. What must outlast one act, such as noted or served units
 * and the tallied damage, is kept in act.run.
 */
#include "gamecore/combat/kit.h"

#include <cmath>

namespace kx::kit {
namespace {

// The amount only picks the bubble and is not shown; zero counts as a gain.
void mpText(kxHero& hero, double amount) {
    hero.battle.stage.text(hero, amount < 0 ? ECombatBubble::MpDown : ECombatBubble::MpUp, 0);
}

// Runs a piece of work on one unit alone.
void focusOn(Act& act, kxHero* target, const Work& work) {
    // Only act.target is swapped; act.targets keeps the full list. Putting the old value back lets
    // focused works nest.
    kxHero* before = std::exchange(act.target, target);
    work(act);
    act.target = before;
}

void showOnTargets(Act& act, EffectCue::Role role) {
    for (kxHero* target : act.aimed()) act.battle.stage.effect({.role = role, .skill = &act.skill, .on = target});
}

// An effect on one unit lands with the next blow.
void showWithBlow(Act& act, EffectCue cue) {
    // The cue holds a span into this vector, so the vector must live until the last effect call
    // below. With three blows coming the span covers the first alone, and with none it is empty.
    std::vector<Time> coming = act.comingBlows();
    cue.blows = std::span(coming).first(std::min<std::size_t>(coming.size(), 1));
    for (kxHero* target : act.aimed()) {
        cue.on = target;
        act.battle.stage.effect(cue);
    }
}

// Reads the damage from act.blow, not from a parameter, so the blow that the riders belong to must
// be in there before this is called.
void ride(Act& act, kxHero& target, const Riders& riders) {
    for (const Rider& rider : riders)
        if (rider.always || act.blow.damage > 0) focusOn(act, &target, rider.work);
}

// A missile flies straight at a fixed speed, or is thrown at 40 to 45 degrees and falls under gravity.
Time flightTime(Act& act, Point from, Point to, double& degrees) {
    // A straight flight over 600 takes 0.5; one over 900 would take 0.75 and is held to 0.6. The
    // straight case returns before degrees is set, so the caller's value stands.
    constexpr double kSpeed = 1200, kLongestFlight = 0.6;
    double dx = std::abs(to.x - from.x), dy = to.y - from.y;
    if (act.spec.path == EPathType::Line) return std::min(std::hypot(dx, dy) / kSpeed, kLongestFlight);
    constexpr double kUnit = 300, kGravity = 9.8;
    // Only a thrown missile draws from picks, and it draws once.
    degrees = 40 + act.battle.picks.below(6);
    // Solves the throw for time: the straight line at this angle would pass `rise` above the goal,
    // and gravity has to use up that height. At 45 degrees with dx 600 and dy 0 the rise is 2, so
    // the time is sqrt(4 / 9.8) - 0.003, about 0.636. A goal on or above that line gives 0, which
    // also keeps the root from a negative number.
    double slope = std::tan(degrees * 3.1415926 / 180), rise = (dx * slope - dy) / kUnit;
    return rise > 0 ? std::sqrt(rise * 2 / kGravity) - 0.003 : 0.0;
}

// With a target, the missile is for that unit. With null, it is one missile for all of
// act.targets, which must then hold at least one unit, since the first is read below.
void fly(Act& act, const kxHero* target, Point to, Work impact, Work end) {
    const SkillData& data = act.skill.data;
    auto hand = [&](Point feet) {
        return towardsEnemy(act.hero.forceType, feet, data.flyFrom.x) + Point(0, data.flyFrom.y);
    };
    // act.from is zero unless the work runs inside from(...).
    Point from = act.hero.position() + act.from;
    if (target) from = hand(from);
    // The time is that from cell to cell: results must not depend on where units stand while they strike.
    Point ownWay = act.hero.getFixPosition() - act.hero.position(),
          itsWay = target ? target->getFixPosition() - target->position() : Point{};
    double degrees = 0;
    // Must come before the block below, which replaces both ends with places that serve the
    // display alone. Degrees stays 0 for a straight missile.
    Time time = flightTime(act, from + ownWay, to + itsWay, degrees);
    if (!target) {  // a blow on several is seen to land amidst them, wherever its place for the rules is
        from = hand(act.hero.position());
        to = middleOf(act.targets) + act.targets.front()->avatar.chest;
    }
    // The stage and send get the same time, so the picture arrives when the impact is worked out.
    // Without values set by with(...) the missile number is 0.
    act.battle.stage.missile({act.skill, target, from, to, time, degrees, act.own ? act.own->missile : 0});
    send(act, time, std::move(impact), std::move(end));
}

// Serves as the first index of both tables in change, so the order here must match their rows.
enum Part { Dealt, Taken };  // of the damage

// A positive sign favours the target.
Work change(Part part, EAttackType kind, int sign, int turns, std::optional<ECombatBubble> text = {}) {
    using enum ECombatBubble;
    // Indexed by part, by the number of the attack kind, and by direction. dealsLess passes Dealt
    // and -1, so it gets a Down text from the first block. A new attack kind would need a row here
    // and a column in kBuffs.
    constexpr ECombatBubble kTexts[2][3][2] = {{{PhysicMagicDamageDown, PhysicMagicDamageUp},
                                                {PhysicDamageDown, PhysicDamageUp},
                                                {MagicDamageDown, MagicDamageUp}},
                                               {{PhysicMagicDefendDown, PhysicMagicDefendUp},
                                                {PhysicDefendDown, PhysicDefendUp},
                                                {MagicDefendDown, MagicDefendUp}}};
    // Same index order as the texts, but without a direction: the sign travels in the ratio and
    // points.
    constexpr int kBuffs[2][3] = {{2003, 2001, 2002}, {2006, 2004, 2005}};
    int which = static_cast<int>(kind);
    ECombatBubble shown = text.value_or(kTexts[part][which][sign > 0]);
    return [=](Act& act) {
        // Worked out once, before the loop, so all targets get the same change.
        double ratio = sign * act.ratio(), points = sign * act.addend();
        for (kxHero* target : act.aimed()) {
            // A change for some turns is left to a buff, and this function then shows no text.
            // Zero turns means for good, and the damage records are altered directly.
            if (turns) {
                act.battle.buffs.createBuff(act.hero, *target, kBuffs[part][which], ratio, points, turns);
                continue;
            }
            for (auto one : {Physic, Magic}) {
                // Both passes for each record; a single kind skips the other one.
                if (kind != Both && kind != one) continue;
                kxHero::Damage& damage = target->damage(one);
                // The sign works in opposite ways on the two parts: a positive one adds to damage
                // dealt but takes off damage received.
                if (part == Dealt) damage.ratio += ratio, damage.points += points;
                else damage.cut(ratio), damage.pointsOff += points;
            }
            act.battle.stage.text(*target, shown, 0);
        }
    };
}

}  // namespace

// ---- Aims ----

Units lastAttacker(Act& act) {
    // A retired attacker is left out like a dead one; with no attacker the list is empty.
    kxHero* attacker = act.hero.lastAttacker;
    return attacker && !attacker->isDie() && !attacker->retired ? Units{attacker} : Units{};
}

Units himself(Act& act) { return {&act.hero}; }

Units aimAndMe(Act& act) {
    Units chosen = selectTarget(act, act.spec.aim);
    // The check keeps the owner from being listed, and so served, twice. When added he comes last,
    // so he is first only if the aim found nobody.
    if (!std::ranges::count(chosen, &act.hero)) chosen.push_back(&act.hero);
    return chosen;
}

Units aimSpendingGauge(Act& act) {
    Units chosen = selectTarget(act, act.spec.aim);
    // A follow-up that finds no target keeps the counter.
    if (!chosen.empty() && followsUp(act)) clearGauge(act);
    return chosen;
}

Units livingAllies(Act& act) { return act.hero.side.living(); }
Units livingFoes(Act& act) { return act.battle.foes(act.hero.forceType).living(); }

Units otherAllies(Act& act) {
    Units others = livingAllies(act);
    std::erase(others, &act.hero);
    return others;
}

Choice aimNoting(Test test) {
    return [=](Act& act) {
        Units chosen = selectTarget(act, act.spec.aim);
        // The notes are cleared at each choice, so they hold only the latest aim. Each test runs
        // with its unit as act.target, and isNoted later answers by how things stood here, even if
        // the blow has changed them since.
        act.run->noted.clear();
        for (kxHero* target : chosen)
            focusOn(act, target, when(test, [](Act& act) { act.run->noted.push_back(act.target); }));
        return chosen;
    };
}

Choice ifAwake(Aim aim) {
    // Asked at each choice, so a change in the owner's state counts from the next aim on.
    return [=](Act& act) { return selectTarget(act, awake(act) ? aim : act.spec.aim); };
}

Place foeCell(int cell, double before) {
    return [=](Act& act) {
        // Both the cell and the direction are taken for the other side, so "towards the enemy"
        // here leads from the foe's cell towards the owner's side.
        ForceType side = getFlipForceType(act.hero.forceType);
        return towardsEnemy(side, getCombatHeroPos(side, cell), before);
    };
}
Place before(std::string_view clip) {
    // Reads act.targets, so the targets must be chosen before the place is asked for.
    return [=](Act& act) { return strikingPlace(act.hero, clip, foremost(act.targets)); };
}

double deathClip(Act& act) { return act.hero.getDiedDeltaTime().seconds(); }

// ---- Conditions ----

Test hpBelow(int percent) {
    // Strict, unlike hpAtMost: at exactly 50 percent hpBelow(50) fails and hpAtMost(50) passes.
    return [=](Act& act) { return act.hero.getHpPercent() < percent; };
}
Test hpAtMost(int percent) {
    return [=](Act& act) { return act.hero.getHpPercent() <= percent; };
}
Test targetHpBelow(int percent) {
    // Needs a focused unit, as do both forms of targetIs: on(...) sets act.target to null, so
    // inside it these tests belong within onEach, only or a blow's riders.
    return [=](Act& act) { return act.target->getHpPercent() < percent; };
}
Test targetIs(EHeroType type) {
    return [=](Act& act) { return act.target->is(type); };
}
Test targetIs(EStatus status) {
    return [=](Act& act) { return act.target->is(status); };
}
Test hitBy(EAttackType kind) {
    // Unlike the lastAttacker aim, this also counts an attacker that has died or retired.
    return [=](Act& act) { return act.hero.lastAttacker && act.hero.lastAttacker->is(kind); };
}
Test roll(int permille) {
    return [=](Act& act) { return act.roll(permille); };
}
Test turnRoll(int permille) {
    return [=](Act& act) {
        // The exchange stores the current count and returns the one stored before. With 2 stored
        // and a count of 3 the values differ and the roll is made; the next call gets 3 back and
        // stops before rolling. A failed roll uses up the turn as well.
        return std::exchange(act.skill.turn, act.hero.accumRoundCount) != act.hero.accumRoundCount &&
               act.roll(permille);
    };
}
Test has(SkillSlot slot) {
    return [=](Act& act) { return act.hero.skill(slot) != nullptr; };
}
Test both(Test one, Test other) {
    // The second test is not asked if the first fails. Order matters when the second has a side
    // effect, such as a roll or markFirstCall.
    return [=](Act& act) { return one(act) && other(act); };
}
Test no(Test test) {
    return [=](Act& act) { return !test(act); };
}
bool killed(Act& act) { return act.run->killed; }
bool killedNow(Act& act) { return act.killed; }
bool tallied(Act& act) { return act.run->tallied > 0; }
bool gaugeFull(Act& act) { return act.hero.energy.isFull(); }
bool isRedo(Act& act) { return act.run->redo; }
std::function<bool(const kxHero&)> of(ECountryType country) {
    return [=](const kxHero& hero) { return hero.is(country); };
}
Test under(EStatus status) {
    return [=](Act& act) { return act.hero.is(status); };
}
Test calledAs(SkillSlot slot) {
    return [=](Act& act) { return act.run->skill.skillSeqIndex == slot; };
}
bool markFirstCall(Act& act) {
    static const Kept<bool> called{ForSlot};
    // Asking is what sets the mark, so each call counts as the first one even if its answer is
    // then ignored.
    return !std::exchange(called(act), true);
}
int foesMore(Act& act) { return foesAlive(act) - alliesAlive(act); }
bool awake(Act& act) { return act.hero.isAwake(); }
// Compares the skill objects themselves, not their slots.
bool followsUp(Act& act) { return &act.run->skill != &act.skill; }
bool isNoted(Act& act) { return std::ranges::count(act.run->noted, act.target) > 0; }

// ---- Numbers ----

Num timesIf(Test test, double factor) {
    return [=](Act& act) { return test(act) ? factor : 1; };
}
// Four targets give 0.25. It counts act.targets, so the share stays the same while a work is
// focused on one of them; there must be at least one.
double sharedOut(Act& act) { return 1 / static_cast<double>(act.targets.size()); }
double burningFoes(Act& act) { return foesUnder(act, Dianran); }
int foesAlive(Act& act) { return act.battle.foes(act.hero.forceType).getLivedHeroCount(); }
int alliesAlive(Act& act) { return act.hero.side.getLivedHeroCount(); }
double talliedDamage(Act& act) { return act.run->tallied; }
double flatOf(Act& act, SkillSlot slot) { return act.hero.skill(slot) ? act.hero.skill(slot)->getDamageAbsBase() : 0; }
double ratioOf(Act& act, SkillSlot slot) {
    kxBaseSkill* skill = act.hero.skill(slot);
    if (!skill) return 0;
    // A temporary act over the other skill, within the same run, lets ratio() apply that skill's
    // own spec.
    Act other(*skill, skill->spec, act.run);
    return other.ratio();
}
double flat(Act& act) { return act.skill.getDamageAbsBase(); }
Num either(Test test, Num then, Num otherwise) {
    // Only the chosen number is worked out.
    return [=](Act& act) { return (test(act) ? then : otherwise)(act); };
}
int foesUnder(Act& act, EStatus status) {
    // Walks the full list of heroes, which can include the dead, hence the check for each.
    return static_cast<int>(std::ranges::count_if(act.battle.foes(act.hero.forceType).heros,
                                                  [&](kxHero* foe) { return !foe->isDie() && foe->is(status); }));
}

// ---- Blows ----

Blow strikeOne(Act& act, kxHero& target, const Riders& riders) {
    target.resume();  // a big skill may have paused it
    // The damage comes before the riders because they depend on its outcome. A blow without damage
    // shows no hit, but riders marked always still run.
    Blow blow = calcDamage(act, target);
    if (blow.damage > 0) act.battle.stage.behit(target, &act.skill);
    ride(act, target, riders);
    return blow;
}

Work strikeEach(Riders riders) {
    // The Blow tag is what other code reads as work.seen; wrappers such as on, when and with pass
    // it on so that a wrapped blow still counts as one.
    return Work(Work::Blow, [riders = std::move(riders)](Act& act) {
        for (kxHero* target : act.aimed()) strikeOne(act, *target, riders);
    });
}

Work launchEach(Riders riders) {
    return Work(Work::Blow, [riders = std::move(riders)](Act& act) {
        for (kxHero* target : act.aimed()) {
            // Impact and end are separate calls that happen after this loop has moved on, so they
            // share the result through a pointer. Each target has its own.
            auto blow = std::make_shared<Blow>();
            fly(
                act, target, target->position() + (act.skill.data.flyToFeet ? Point{} : target->avatar.chest),
                [=, own = act.own](Act& act) {
                    // When the missile lands, with(...) has already put act.own back, so the
                    // values from the launch are set again for the strike.
                    auto before = std::exchange(act.own, own);
                    *blow = strikeOne(act, *target, {});
                    act.own = before;
                    if (blow->killed) act.battle.stage.text(act.hero, ECombatBubble::KillMpBack, 0);
                },
                [=](Act& act) {
                    // Other missiles may have landed in between and left their own blow in the
                    // act, so this one's is set again before the riders read it.
                    act.blow = *blow;
                    ride(act, *target, riders);
                });
        }
    });
}

// Whoever dies of it answers his death when his action is over, like the units that it has hit.
void throwBack(Act& act, double damage) {
    // act.target must be the attacker at this point, and damage is given as a positive number.
    kxHero& attacker = *act.target;
    attacker.addHp({.source = &act.hero, .amount = -damage});
    if (attacker.isDie()) act.run->hits.push_back(&attacker);
}

Work launchAt(Place to, Work impact) {
    // The place is worked out at launch. The impact runs once for the whole missile, so it must
    // reach the several targets itself.
    return Work(Work::Blow, [=](Act& act) { fly(act, nullptr, to(act), impact, {}); });
}

Work from(Point beside, Work work) {
    return Work(work.seen, [=](Act& act) {
        // Missiles read the offset at launch, so it need not last until they land.
        act.from = beside;
        work(act);
        act.from = {};
    });
}

Work with(Own own, Work work) {
    // Held by a shared pointer so that a missile launched inside the work can keep the values
    // after act.own is put back.
    return Work(work.seen, [own = std::make_shared<const Own>(std::move(own)), work = std::move(work)](Act& act) {
        auto before = std::exchange(act.own, own);
        work(act);
        act.own = before;
    });
}

Work inColumn(int column, Work work) {
    auto inIt = [=](Act& act) {
        // Loops over a copy, because the inner work may replace act.targets.
        for (kxHero* target : Units(act.targets))
            if (columnOf(target->cell) == column) focusOn(act, target, work);
    };
    return Work(work.seen, inIt, column);
}

Work next(Work work) {
    return Work(work.seen, [=](Act& act) {
        // The position belongs to the act, so all next(...) works in it advance together. It moves
        // on even past the end: with two targets a third call does nothing.
        auto at = static_cast<std::size_t>(act.next++);
        if (at < act.targets.size()) focusOn(act, act.targets[at], work);
    });
}

// ---- Help and harm ----

Work heal(EAttrType type, int numbers) {
    return [=](Act& act) {
        // Only a run triggered by DeathAttack passes true here; healBy and drink leave that
        // argument at its default.
        bool raises = act.run->trigger == DeathAttack;
        for (kxHero* target : act.aimed()) {
            target->resume();
            calcCure(&act.hero, *target, act.amount(type), numbers, raises);
            act.battle.stage.effect({.role = EffectCue::Hit, .skill = &act.skill, .on = target});
        }
    };
}

Work healBy(Num amount) {
    return [=](Act& act) {
        // The number is worked out anew for each target but without focusing on it, so a test
        // inside it sees the act's target, not the one being healed.
        for (kxHero* target : act.aimed()) calcCure(&act.hero, *target, amount(act));
    };
}

Work drink(double share) {
    // A blow of 200 with a share of 0.3 asks for a cure of 60.
    return [=](Act& act) { calcCure(&act.hero, act.hero, share * act.blow.damage); };
}

void evenOut(Act& act) {
    kxHero& hero = act.hero;
    for (kxHero* other : act.aimed()) {
        // Must be fixed before either HP changes. With 100 for the owner and 50 for the other,
        // half is 75: the other gets +25 and the owner -25. With several targets, each step starts
        // from the HP that the last one left the owner.
        double half = std::ceil((hero.curHp + other->curHp) / 2);
        other->addHp({.source = &hero, .amount = half - other->curHp});
        hero.addHp({.source = &hero, .amount = half - hero.curHp});
    }
}

Work give(EStatus status, int permille) {
    return [=](Act& act) {
        // Each target has its own roll.
        for (kxHero* target : act.aimed())
            if (act.roll(permille)) act.battle.buffs.give(act.hero, *target, status);
    };
}

Work shield(EStatus status, EAttrType type) {
    return [=](Act& act) {
        for (kxHero* target : act.aimed()) {
            target->resume();
            act.battle.buffs.give(act.hero, *target, status, act.amount(type));
        }
    };
}

Work dealsMore(EAttackType kind, Duration duration) { return change(Dealt, kind, +1, duration.turns); }
Work dealsLess(EAttackType kind, Duration duration) { return change(Dealt, kind, -1, duration.turns); }
// Taking less is good for the target, hence the positive sign. The text replaces the usual one
// only for a change for good, since a timed one shows none here.
Work takesLess(EAttackType kind, Duration duration, std::optional<ECombatBubble> text) {
    return change(Taken, kind, +1, duration.turns, text);
}

Work raiseMaxHp(EAttrType type) {
    return onEach([=](Act& act) {
        // The amount is turned into a share of the target's base: 200 on a base of 1000 passes
        // 0.2. onEach is needed because the body reads act.target.
        act.target->addMaxHp(&act.hero, act.amount(type) / act.target->attr(MaxHp).base);
        act.battle.stage.text(*act.target, ECombatBubble::MaxHpUp, 0);
    });
}

Work addMp(double amount) {
    return [=](Act& act) {
        for (kxHero* target : act.aimed()) {
            target->addMp(amount);
            mpText(*target, amount);
        }
    };
}

Work gainMp(double amount) {
    return [=](Act& act) {
        act.hero.addMp(amount);
        mpText(act.hero, amount);
    };
}

Work stealMp(double most, double spared) {
    return [=](Act& act) {
        for (kxHero* target : act.aimed()) {
            // `spared` is a threshold, not a remainder: with most 50 and spared 1, a unit with 30
            // MP loses all 30.
            if (target->curMp <= spared) continue;
            double taken = std::min(target->curMp, most);
            target->addMp(-taken);
            mpText(*target, -taken);
            // The owner gains what was really taken, not `most`, with one text for each unit
            // robbed.
            gainMp(taken)(act);
        }
    };
}

void passControl(kxHero& from, kxHero& to) {
    // Each status is given afresh with `from` as the giver, and `from` keeps its own.
    for (EStatus status : CONTROL_STATUSES)
        if (from.is(status) && !to.isDie()) from.battle.buffs.give(from, to, status);
}

void makeSure(Act& act) {
    for (kxHero* target : act.aimed()) target->nextMustViolent = true;
}
void cleanse(Act& act) {
    for (kxHero* target : act.aimed()) act.battle.buffs.removeHeroAllDebuff(*target);
}
void stripShields(Act& act) {
    for (kxHero* target : act.aimed()) act.battle.buffs.clearHeroShield(*target);
}
void charge(Act& act) { act.hero.energy.add(); }
void clearGauge(Act& act) { act.hero.energy.count = 0; }
// Adds whatever blow the act holds now, so it belongs among a blow's riders; called twice for one
// blow, it counts it twice.
void tally(Act& act) { act.run->tallied += act.blow.damage; }

// ---- Choosing targets and combining ----

Work on(Aim aim, Work work) {
    return on([=](Act& act) { return selectTarget(act, aim); }, std::move(work));
}

Work on(Choice choice, Work work) {
    return Work(work.seen, [=](Act& act) {
        // The choice runs before the swap, so it still sees the old targets and the old focus.
        Units before = std::exchange(act.targets, choice(act));
        // Clears an outer focus, which would otherwise keep the work on that one unit in place of
        // the new list.
        kxHero* one = std::exchange(act.target, nullptr);
        work(act);
        act.targets = std::move(before);
        act.target = one;
    });
}

Work aim(Aim aim) {
    // Nothing is put back here, unlike in on(...).
    return [=](Act& act) { act.targets = selectTarget(act, aim); };
}

Work aimOrKeep(Aim aim) {
    return [=](Act& act) {
        if (Units chosen = selectTarget(act, aim); !chosen.empty()) act.targets = std::move(chosen);
    };
}

Work onEach(Work work) {
    return only([](const kxHero&) { return true; }, std::move(work));
}

Work onOthers(Work work) {
    return Work(work.seen, [=](Act& act) {
        for (kxHero* target : act.aimed())
            if (target != &act.hero) focusOn(act, target, work);
    });
}

Work only(std::function<bool(const kxHero&)> which, Work work) {
    return Work(work.seen, [=](Act& act) {
        for (kxHero* target : act.aimed())
            if (which(*target)) focusOn(act, target, work);
    });
}

Work oncePerTarget(Work work) {
    return Work(work.seen, [=](Act& act) {
        // The list belongs to the run, not to this work, so a unit served by one such work is
        // passed over by the others in the same run. The mark is set before the work runs, so the
        // work cannot reach the same unit again through itself.
        if (std::ranges::count(act.run->served, act.target)) return;
        act.run->served.push_back(act.target);
        work(act);
    });
}

Work withNumbersOf(SkillSlot slot, Work work) {
    return Work(work.seen, [=](Act& act) {
        kxBaseSkill* skill = act.hero.skill(slot);
        if (!skill) return;
        Act other(*skill, skill->spec, act.run);
        // Going through with(...) means that missiles launched by the work keep these numbers too.
        with({.ratio = other.ratio(), .addend = other.addend()}, work)(act);
    });
}

Work when(Test test, Work work) {
    return Work(work.seen, [=](Act& act) {
        if (test(act)) work(act);
    });
}

Work all(std::vector<Work> works) {
    // The group is seen as its highest-ranking part, so one blow among effects makes it a blow.
    // The list must not be empty, as there would be no maximum.
    return Work(std::ranges::max(works, {}, &Work::seen).seen, [=](Act& act) {
        for (const Work& work : works) work(act);
    });
}

// ---- Effects, texts and sounds ----

Work say(ECombatBubble text) {
    return [=](Act& act) {
        for (kxHero* target : act.aimed()) act.battle.stage.text(*target, text, 0);
    };
}
void sayName(Act& act) { act.battle.stage.skillName(act.skill); }
Work sound(std::string_view name) {
    // The view does not own its characters, so the name must outlive the work, as a literal does.
    // The same holds for the clip names in pose and before.
    return [=](Act& act) { act.battle.stage.sound(name); };
}
void riseEffect(Act& act) { act.battle.stage.effect({.role = EffectCue::Rise, .skill = &act.skill, .on = &act.hero}); }
void riseOnTargets(Act& act) { showOnTargets(act, EffectCue::Rise); }
void targetEffect(Act& act) { showWithBlow(act, {.role = EffectCue::Target, .skill = &act.skill}); }
Work ownEffect(EffectCue::Role role) {
    return [=](Act& act) { act.battle.stage.effect({.role = role, .skill = &act.skill, .on = &act.hero}); };
}
void cureEffect(Act& act) { effect(kCureEffect)(act); }
Work pose(std::string_view clip) {
    return [=](Act& act) { act.battle.stage.clip(act.hero, clip, ""); };
}
void hitEffect(Act& act) { showOnTargets(act, EffectCue::Hit); }
Work effect(int id) {
    return [=](Act& act) { showWithBlow(act, {.id = id}); };
}
Work bolt(double height, Work impact) {
    // The start and the goal are raised by the same height, so it cancels out of the flight time.
    // There must be a first target.
    auto overCell = [=](Act& act) { return act.targets.front()->getFixPosition() + Point(0, height); };
    // The effect goes before the impact because it is timed to the blows still to come.
    return from(Point(0, height), launchAt(overCell, all({areaEffect, std::move(impact)})));
}
void areaEffect(Act& act) {
    // Takes all the coming blows, where showWithBlow keeps only the first.
    std::vector<Time> coming = act.comingBlows();
    Units struck = act.aimed();
    if (struck.empty()) return;
    act.battle.stage.effect({.role = EffectCue::Attack, .skill = &act.skill, .over = struck, .blows = coming});
}

}  // namespace kx::kit
