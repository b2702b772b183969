#pragma once
#include "gamecore/combat/damage.h"
#include "gamecore/combat/melee.h"
#include "gamecore/combat/skill_runner.h"
#include "gamecore/combat/target.h"

// The conditions and effects that kits are written with. An effect works on the act's targets; inside strike(...) or
// launch(...) it works on the unit just struck. "The owner" is the unit whose skill it is.

namespace kx::kit {

using enum EStatus;
using enum ETargetType;
using enum ESubTargetType;
using enum EPassiveTriggerType;
using enum EPathType;
using enum ECountryType;
using enum EHeroType;
using enum EAttackType;
inline constexpr EAttrType MaxHp = EAttrType::HP, PhysicAttack = EAttrType::PhysicAttack,
                           MagicAttack = EAttrType::MagicAttack;

// ---- Aims and clips ----
inline constexpr Aim me{};
constexpr Aim foes(ETargetType type, ESubTargetType area = All) { return {ESideType::Enemy, type, area}; }
constexpr Aim allies(ETargetType type, ESubTargetType area = All) { return {ESideType::Self, type, area}; }
Units lastAttacker(Act&);      // the unit that last hit the owner, if it lives
Units himself(Act&);           // the owner; for rows that aim only when they strike
Units aimAndMe(Act&);          // the aim's targets and the owner
Units aimSpendingGauge(Act&);  // the aim's targets; as a follow-up it empties the owner's counter
Units livingAllies(Act&);      // without the draws that an aim makes
Units livingFoes(Act&);
Units otherAllies(Act&);  // the living ones, without the owner
Choice aimNoting(Test);   // the aim's targets; the run notes those that pass the test now
Choice ifAwake(Aim);      // replaces the row's aim if the owner is awakened
inline constexpr Clip thenIdle{{}, true}, noClip{{}, false, true};
inline constexpr double atOnce = 0;  // with noClip: no list, the beats work at once
inline Length measured(double more) { return {more, true}; }
inline Length restAtLeast(double least) { return {0, true, least}; }
Place foeCell(int cell, double before);  // so far before a cell of the enemy
Place before(std::string_view clip);     // the foremost target, to strike it with the blow of this clip
double deathClip(Act&);                  // a delay: what is left of the owner's death clip
inline Walk dash() { return {FIGHT_CHARGE_TIME, {}, true}; }

// ---- Conditions ----
Test hpBelow(int percent);  // of the owner
Test hpAtMost(int percent);
Test targetHpBelow(int percent);
Test targetIs(EHeroType);
Test targetIs(EStatus);
Test hitBy(EAttackType);  // the attack type of the owner's last attacker
Test roll(int permille);
Test turnRoll(int permille);  // one roll a turn, for its first hit alone
Test has(SkillSlot);
Test both(Test, Test);
Test no(Test);
bool killed(Act&);     // a unit, in the whole run
bool killedNow(Act&);  // a unit, in this act
bool tallied(Act&);    // `tally` has counted some damage
bool gaugeFull(Act&);
bool isRedo(Act&);
std::function<bool(const kxHero&)> of(ECountryType);  // for only(...)
Test under(EStatus);                                  // the owner has the status
Test calledAs(SkillSlot);                             // the run began with this slot
bool markFirstCall(Act&);                             // true at the slot's first call only
int foesMore(Act&);                                   // living enemies less living allies
inline bool outnumbered(Act& act) { return foesMore(act) > 0; }
bool awake(Act&);
bool followsUp(Act&);  // the run was called for another slot
bool isNoted(Act&);    // the run has noted the target

// ---- Numbers ----
Num timesIf(Test, double factor);  // else 1
double sharedOut(Act&);            // one target's part of the whole
double burningFoes(Act&);
int foesAlive(Act&);
int alliesAlive(Act&);            // the owner included
double talliedDamage(Act&);       // what `tally` has summed in this run
double flatOf(Act&, SkillSlot);   // the flat value of another slot; 0 if it is not learned
double ratioOf(Act&, SkillSlot);  // the same for its ratio
double flat(Act&);                // the slot's flat value at its level
Num either(Test, Num then, Num otherwise);
int foesUnder(Act&, EStatus);  // how many living ones

// ---- Blows ----
struct Rider {
    Work work;
    bool always = false;  // also without damage
    template<class F>
        requires std::is_invocable_v<F, Act&>
    Rider(F work) : work(std::move(work)) {}
    Rider(Work work, bool always) : work(std::move(work)), always(always) {}
};
inline Rider always(Work work) { return {std::move(work), true}; }
using Riders = std::vector<Rider>;

Blow strikeOne(Act&, kxHero&, const Riders&);
Work strikeEach(Riders);  // each target
Work launchEach(Riders);  // a missile at each; the riders run a moment after the impact
template<class... R> Work strike(R... riders) { return strikeEach(Riders{Rider(std::move(riders))...}); }
template<class... R> Work launch(R... riders) { return launchEach(Riders{Rider(std::move(riders))...}); }
void throwBack(Act&, double damage);  // from a guard: at the unit that strikes its owner
Work with(Own, Work);                 // with values that replace the row's
Work from(Point beside, Work);        // missiles that start elsewhere than usual
Work inColumn(int column, Work);      // on the targets of one column
Work next(Work);                      // on the next target of the list
Work launchAt(Place, Work impact);    // a missile from the owner's feet to a point

// ---- Help and harm: amounts are the owner's value × ratio + addend ----
Work heal(EAttrType, int numbers = 1);
Work healBy(Num amount);   // with no effect of its own
Work drink(double share);  // heals the owner by a share of the blow
void evenOut(Act&);        // the owner's HP and the target's
Work give(EStatus, int permille = 1000);
Work shield(EStatus, EAttrType);  // a shield of points

// The damage that the targets deal or take changes by the row's ratio and addend.
inline constexpr EAttackType AnyDamage = Both;
struct Duration {
    int turns;
};
inline constexpr Duration forGood{0};
constexpr Duration turns(int count) { return {count}; }
Work dealsMore(EAttackType, Duration);
Work dealsLess(EAttackType, Duration);
Work takesLess(EAttackType, Duration, std::optional<ECombatBubble> text = {});  // in place of the usual one

Work raiseMaxHp(EAttrType);  // for good; heals by the rise
Work addMp(double);
Work gainMp(double);                           // for the owner
Work stealMp(double most, double spared = 1);  // nothing from one who has no more than `spared`
inline Work takeMp(double most) { return stealMp(most, 0); }
void makeSure(Act&);                         // the hits of their next skill are criticals
void passControl(kxHero& from, kxHero& to);  // gives `to` every control status that `from` has
void cleanse(Act&);
void stripShields(Act&);
void charge(Act&);  // adds one to the owner's counter
void clearGauge(Act&);
void tally(Act&);  // counts the damage of the last blow

// ---- Choosing targets and combining ----
Work on(Aim, Work);   // chooses other targets for this work only
Work aim(Aim);        // chooses new targets for the rest of the act
Work aimOrKeep(Aim);  // the same, but keeps the old ones if it finds none
Work on(Choice, Work);
Work onEach(Work);    // on the targets, one at a time
Work onOthers(Work);  // on the targets except the owner
Work only(std::function<bool(const kxHero&)>, Work);
Work oncePerTarget(Work);             // in a run, however often the target is struck
Work withNumbersOf(SkillSlot, Work);  // by the ratio and addend of another slot, if it is learned
Work when(Test, Work);
Work all(std::vector<Work>);

// ---- Effects, texts and sounds ----
Work say(ECombatBubble);
void sayName(Act&);  // of the skill
Work sound(std::string_view);
void riseEffect(Act&);     // shown by itself unless the row has `steps`
void riseOnTargets(Act&);  // the same effect on the targets
void targetEffect(Act&);   // lands with the next blow
void hitEffect(Act&);      // shown by itself with blows and heals
Work effect(int id);
void areaEffect(Act&);                  // over all targets, or on each; it lands with the blows that follow
Work bolt(double height, Work impact);  // a missile at the first target, where that effect bursts
void cureEffect(Act&);                  // the one that all heals share
Work ownEffect(EffectCue::Role);        // any effect of the skill, on the owner
Work pose(std::string_view clip);       // plays a clip without showing the skill's name

}  // namespace kx::kit
