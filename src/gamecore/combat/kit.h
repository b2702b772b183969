#pragma once
#include "gamecore/combat/damage.h"
#include "gamecore/combat/skill_runner.h"
#include "gamecore/combat/target.h"

// The words that kits are written with. What works on units works on the act's targets, or on the one just
// struck where it stands inside strike(...) or launch(...).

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
Units lastAttacker(Act&);      // who hit him last, while alive
Units himself(Act&);           // where the aim is asked only at the blow
Units aimAndMe(Act&);          // whom the aim chooses, and himself
Units aimSpendingGauge(Act&);  // whom the aim chooses; a follow-up empties his counter for it
Units livingAllies(Act&);      // without the draws that an aim makes
Units livingFoes(Act&);
Units otherAllies(Act&);  // the living ones, without the owner
Choice aimNoting(Test);   // whom the aim chooses; the run notes those of whom it holds now
Choice ifAwake(Aim);      // in place of the row's aim
inline constexpr Clip thenIdle{{}, true}, noClip{{}, false, true};
inline constexpr double atOnce = 0;  // with noClip: no list, the beats work at once
inline Length measured(double more) { return {more, true}; }
inline Length restAtLeast(double least) { return {0, true, least}; }
Place foeCell(int cell, double before);  // so far before a cell of the enemy
Place ownCell(int cell, double before);
Place foeFront(double before);  // before the front cell of the first target's line
double deathClip(Act&);         // a delay: what is left of his fall
inline Walk dash() { return {FIGHT_CHARGE_TIME, {}, true}; }

// ---- Conditions ----
Test weak(int percent);  // he has at most so much HP
Test targetBelow(int percent);
Test targetIs(EHeroType);
Test targetIs(EStatus);
Test hitBy(EAttackType);  // by whom he was hit last
Test roll(int permille);
Test turnRoll(int permille);  // one roll a turn, for its first hit alone
Test has(SkillSlot);
Test both(Test, Test);
Test no(Test);
bool killed(Act&);     // something, in the whole run
bool killedNow(Act&);  // something, in this act
bool tallied(Act&);    // some damage, in the run's sum
bool gaugeFull(Act&);
bool isRedo(Act&);
std::function<bool(const kxHero&)> of(ECountryType);  // for only(...)
Test under(EStatus);                                  // he himself
Test calledAs(SkillSlot);                             // the one that began the run
bool firstTime(Act&);                                 // that this slot asks; uses up its note
int foesMore(Act&);                                   // living enemies less living allies
inline bool outnumbered(Act& act) { return foesMore(act) > 0; }
bool awake(Act&);
bool followsUp(Act&);  // the run was called for another slot
bool isNoted(Act&);    // the target, by the run

// ---- Numbers ----
Num timesIf(Test, double factor);  // else 1
double sharedOut(Act&);            // one target's part of the whole
double burningFoes(Act&);
int foesAlive(Act&);
int alliesAlive(Act&);           // the owner included
double talliedDamage(Act&);      // what `tally` has summed in this run
double flatOf(Act&, SkillSlot);  // the flat value of another slot; 0 if it is not learned
double flat(Act&);               // the slot's flat value at its level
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
Work launchEach(Riders);  // a missile at each; the riders come when the run hears of it
template<class... R> Work strike(R... riders) { return strikeEach(Riders{Rider(std::move(riders))...}); }
template<class... R> Work launch(R... riders) { return launchEach(Riders{Rider(std::move(riders))...}); }
Work with(Own, Work);               // by numbers of its own
Work from(Point beside, Work);      // missiles that start elsewhere than usual
Work inColumn(int column, Work);    // on the targets of one column
Work next(Work);                    // on the next target of the list
Work launchAt(Place, Work impact);  // a missile from his feet to a point, which does what `impact` says

// ---- Help and harm: amounts are the owner's value × ratio + addend ----
Work heal(EAttrType, int numbers = 1);
Work healBy(Num amount);   // with no effect of its own
Work drink(double share);  // heals him by so much of the blow
void evenOut(Act&);        // his HP and the target's
Work give(EStatus, int permille = 1000);
Work shield(EStatus, EAttrType);  // one of points

// The damage that the targets deal or take changes by the row's ratio and addend.
inline constexpr EAttackType AnyDamage = Both;
struct Duration {
    int turns;
};
inline constexpr Duration forGood{0};
constexpr Duration turns(int count) { return {count}; }
Work dealsMore(EAttackType, Duration);
Work dealsLess(EAttackType, Duration);
Work takesLess(EAttackType, Duration);

Work raiseMaxHp(EAttrType);  // for good; heals by the rise
Work addMp(double);
Work gainMp(double);                           // he himself
Work stealMp(double most, double spared = 1);  // nothing from one who has no more than `spared`
inline Work takeMp(double most) { return stealMp(most, 0); }
void makeSure(Act&);                         // the hits of their next skill are criticals
void passControl(kxHero& from, kxHero& to);  // every control state, anew, as a gift of the one who has it
void cleanse(Act&);
void stripShields(Act&);
void charge(Act&);  // his counter, by one
void clearGauge(Act&);
void tally(Act&);  // of the last blow, into the run's sum

// ---- Choosing targets and combining ----
Work on(Aim, Work);   // chooses anew, for this alone
Work aim(Aim);        // chooses anew
Work aimOrKeep(Aim);  // unless nobody is left
Work on(Choice, Work);
Work onEach(Work);    // on the targets, one at a time
Work onOthers(Work);  // on the targets but himself
Work only(std::function<bool(const kxHero&)>, Work);
Work oncePerTarget(Work);             // in a run, however often the target is struck
Work withNumbersOf(SkillSlot, Work);  // by the ratio and addend of another slot, if it is learned
Work when(Test, Work);
Work all(std::vector<Work>);

// ---- To see and hear ----
Work say(ECombatBubble);
void sayName(Act&);  // of his skill
Work sound(std::string_view);
void riseEffect(Act&);     // comes by itself unless he has steps of his own
void riseOnTargets(Act&);  // the same, on them
void targetEffect(Act&);
void hitEffect(Act&);  // comes by itself with blows and heals
Work effect(int id);
void cellEffect(Act&);                  // the target effect, on the cell of the first target
Work bolt(double height, Work impact);  // a missile at that cell, where the effect bursts
void cureEffect(Act&);                  // the one that all heals share
Work ownEffect(EffectCue::Role);        // any of his skill's, on himself
Work pose(std::string_view clip);       // a part of a staged skill, without its name
Work areaEffect(ESideType);             // over the middle cell of a side

}  // namespace kx::kit
