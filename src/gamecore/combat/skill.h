#pragma once
#include "gamecore/combat/status.h"
#include "gamecore/combat/tables.h"

#include <any>
#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string_view>

// All skills of the game are rows read by one runner (skill_runner.cpp). A hero's file holds its five rows.
//
// A *run* lasts from the call that starts it to the last link of its chain. An *act* is one slot at work in
// it: the one that was called, one that follows up, or one whose steps are spliced into another's list.

namespace kx {

class Battle;
class kxHero;
class Timeline;
struct Act;
struct kxBaseSkill;

using Test = std::function<bool(Act&)>;
using Place = std::function<Point(Act&)>;
using Units = std::vector<kxHero*>;
using Choice = std::function<Units(Act&)>;

// Something that a skill does at one moment. It also says whether a blow falls or a missile leaves then, so that the
// figure's clip can meet it.
struct Work : std::function<void(Act&)> {
    enum Seen : std::uint8_t { NoBlow, Blow };

    using function::function;
    template<class Do>
    Work(Seen seen, Do what, int column = 0) : function(std::move(what)), seen(seen), column(column) {}
    Seen seen = NoBlow;
    int column = 0;  // of the only targets that it is for; one blow goes on from column to column
};

// A number in a row: a constant, or a function that is called at each use.
class Num {
public:
    Num(double value = 0) : m_value(value) {}
    template<class Ask>
        requires std::is_invocable_r_v<double, Ask, Act&>
    Num(Ask ask) : m_ask(std::move(ask)) {}
    double operator()(Act& act) const { return m_ask ? m_ask(act) : m_value; }

private:
    double m_value = 0;
    std::function<double(Act&)> m_ask;
};

// How targets are chosen: a side, a rule for the primary targets, and the area around each.
struct Aim {
    ESideType side = ESideType::Self;
    ETargetType type = ETargetType::Self;
    ESubTargetType area = ESubTargetType::All;
};

// The five skills of a unit, in the order of its kit's rows and of its skill ids.
enum SkillSlot { NormalAttack, BigSkill, SecondSkill, Passive1, Passive2 };

struct Slot {  // a slot, or a further form of one
    int slot, form = 0;
    Slot(SkillSlot slot, int form = 0) : slot(slot), form(form) {}
};

struct Offer {  // a slot that may take the run over
    Slot skill;
    Test when;
};

// How often a slot may act. Its forms share one count.
struct Limit {
    int battle = 0;          // times in the battle
    int round = 0;           // times in a round
    bool waveRound = false;  // once in a round; each wave numbers its rounds anew, and the last number used is barred
};

struct Clip {
    std::string_view name;  // empty: the slot's own
    bool thenIdle = false, none = false;
    bool unnamed = false;  // the skill's name is not shown
};

// How long the clip counts: its measured length, or a fixed one; the wait after the last beat is never shorter
// than `least`.
struct Length {
    Time time = 0;
    bool measured = true;
    Time least = 0.1;
    Length() = default;
    Length(Time fixed) : time(fixed), measured(false) {}
    Length(double fixed) : Length(Time(fixed)) {}
    Length(Time more, bool measured, Time least = 0.1) : time(more), measured(measured), least(least) {}
};

struct Walk {
    Time time = 0;       // 0: the unit stays where it is
    Place to = {};       // where it strikes from; unset: in front of its first target
    bool first = false;  // before the clip starts
};

// What a skill does at one moment of its clip.
struct Beat {
    Time at;  // since the cue, or End
    std::vector<Work> works;
    Beat(Time at, std::convertible_to<Work> auto... works) : at(at), works{Work(std::move(works))...} {}
};
inline constexpr Time End = Time::of(1 << 20);  // after the rest of the clip

// When a run with missiles ends. Only those really sent are awaited.
struct Release {
    Num landings = 1;
    bool listEnd = false;               // not before the thrower's own steps have ended
    Time after = FIGHT_RANGEWAIT_TIME;  // since the impact; riders, passives and follow-ups come then
};
inline constexpr int AllLandings = 1000;
inline constexpr Time Never = Time::of(-1);

// When a big skill's darkening lifts; `Later` leaves that to its follow-up, and `Throughout` never darkens.
enum class Light { AfterReturn, BeforeReturn, BeforeWork, OnLanding, Later, Throughout };

// What a passive adds to the strikes of its owner's other slots, while `when` holds for the unit struck. The passive's
// name is shown then, unless it has a trigger of its own.
struct Boost {
    Test when;
    bool adds = false;  // to the ratio; else it multiplies by 1 + its own
    Test sure;          // makes them sure criticals
    Num violent;        // ‰ on the critical roll
    std::vector<SkillSlot> slots{NormalAttack, BigSkill, SecondSkill};  // the slots that it boosts
    bool named = true;                                                  // false: its name never shows for a strike
};

// How a passive changes a hit on its owner: damage × (1 − cut) − points ÷ sections, at least 1. Its functions get
// an act whose target is the attacker and whose blow is the hit so far.
struct Guard {
    int order;  // its place among all guards and the steps of statuses (damage.cpp): lower ones act first
    Test when;
    std::optional<Num> cut, points;  // unset: the passive's own ratio and addend
    int chance = 1000;               // ‰, rolled after `when`
    Work then;                       // returns damage, stuns, burns or marks
    ECombatBubble says = ECombatBubble::JianMian;
};

// The row of one skill. docs/kits.md explains its main fields.
struct SkillSpec {
    Aim aim;
    std::function<Units(Act&)> choose;                           // a list of its own; unset: the aim decides
    EPassiveTriggerType trigger = EPassiveTriggerType::Unknown;  // Unknown: only through other slots
    Test when;                                                   // asked once for each call, before the limit
    Limit limit;
    std::vector<Offer> instead;  // slots that may take the run over at its start
    std::vector<Slot> before;    // spliced in front
    bool onRedo = false;         // the normal attack splices on a timed-tap repeat too
    Num delay;                   // seconds before the cue
    Clip clip;
    std::string_view sound;
    Length length;
    Walk walk;
    std::optional<Time> rise;  // its effect, since the cue; unset: at once, or on arrival
    std::vector<Beat> beats;
    std::function<int(Act&)> again;              // how often everything from cue to return happens
    std::function<void(Act&, Timeline&)> steps;  // own code in place of all from cue to return
    Work cleanUp;                                // runs however its steps stop
    std::optional<bool> home;                    // whether it takes the way home; unset: if it is not there
    std::vector<Slot> after;                     // spliced behind
    Release release;
    Light light = Light::AfterReturn;
    std::vector<Offer> then;  // follow-ups: the first that accepts goes on
    Num ratio = 1.0;
    std::optional<Num> addend;  // unset: the slot's flat value at its level
    Num scale = 1.0;            // on ratio and addend alike
    int sections = 1;
    double timeout = 9;  // seconds at x1, from the start of this link
    Test sure;           // sure criticals; unset: the owner's mark
    EPathType path = EPathType::Line;
    int breaksImmunity = 0;  // ‰
    int gauge = 0;           // size of the owner's counter
    std::optional<Boost> boost;
    std::optional<Num> criticalRisk;  // a factor on the chance that a hit on its owner is critical
    std::vector<Guard> guards;
    Work hears;                         // called for every hit of an ally, with that ally as target
    std::function<void(kxHero&)> born;  // called when its unit is created
    std::vector<SkillSpec> also;        // further forms: another trigger, or one that siblings name
};

// The five rows of a unit. Kits stand in files of their own and register themselves.
struct Kit {
    std::string_view name;
    int firstSkillId;
    std::vector<SkillSpec> slots;
    Kit(std::string_view name, int firstSkillId, std::vector<SkillSpec> slots);
};
const SkillSpec* findSkill(int skillId);
const std::vector<const Kit*>& allKits();

// ---- While a skill runs ----

// The outcome of one hit.
struct Blow {
    EDamageResult result = EDamageResult::Unhit;
    double damage = 0;
    bool killed = false, critical = false;
    bool first = false;  // told to guards: the attacking skill has done no damage yet
    int sections = 1;    // told to guards: the sections of the attacking skill
};

// What the kits remember, by the Kept that names it.
using Memory = std::map<const void*, std::any>;

// The state that all acts of one call of a skill share.
struct Run {
    kxBaseSkill& skill;  // the slot that was called; it is busy for the whole run
    EPassiveTriggerType trigger;
    bool redo, sure;
    bool busy = false;
    double begun = 0, timeout = 9;  // of the present link, by the battle's clock
    const Act* at = nullptr;        // the present link; null once the run was cut short
    Units hits;                     // the units hit, whose passives react at the end
    int blows = 0;                  // that did damage
    bool killed = false;
    double tallied = 0;  // the damage of the blows that `tally` was told of
    Units noted;         // by aimNoting()
    Units served;        // by oncePerTarget()
    Memory memory;

    // Whoever has fallen does nothing more, except to answer his own death.
    bool mayGoOn() const;
};

// One slot of one unit: its row, its level, and what it remembers of the battle.
struct kxBaseSkill {
    kxHero& hero;
    const SkillSpec& spec;
    const SkillData& data;
    int skillId, skillSeqIndex, level;
    std::shared_ptr<Run> run;  // the run of its last call
    int uses = 0, round = 0;   // of its limits
    int turn = 0;              // the owner's turn in which it last made a once-a-turn roll
    int hitCount = 0;          // hits that did damage since it was last called; a follow-up does not reset it
    Memory memory;

    const SkillSpec& form(int form) const { return form ? spec.also[static_cast<std::size_t>(form) - 1] : spec; }
    bool isActioning() const { return run && run->busy; }
    double getDamageAbsBase() const;
    bool countUse(const Limit&);  // false if the limit is reached
};

// Values of a single blow that replace those of its row.
struct Own {
    std::optional<Num> ratio = {}, addend = {};
    int sections = 0;
    bool sure = false;
    int missile = 0;  // the effect that flies
};

// One slot at work in a run. Every condition and effect of a row is called with it.
struct Act : std::enable_shared_from_this<Act> {
    Act(kxBaseSkill&, const SkillSpec&, std::shared_ptr<Run>);

    Battle& battle;
    kxHero& hero;
    kxBaseSkill& skill;
    const SkillSpec& spec;
    std::shared_ptr<Run> run;
    Units targets;
    kxHero* target = nullptr;  // set while something is done to this one alone
    Blow blow;                 // the last one struck
    std::shared_ptr<const Own> own;
    double taken = 0;  // what a guard has taken off the hit
    int next = 0;      // the target that `next` takes
    Memory memory;
    Point from;           // an offset to where its missiles start
    bool killed = false;  // by some blow of this act

    // While a timed work is done: the blows of its clip, the first of them still to come, and the time in the clip.
    struct Progress {
        std::shared_ptr<const std::vector<ClipBlow>> blows;
        std::size_t next = 0;
        Time now = 0;
    } progress;
    // How soon they fall. What is not timed, such as a missile's impact, is a blow of its own.
    std::vector<Time> comingBlows() const;

    int sent = 0, landed = 0;  // missiles
    bool through = false, released = false, dark = false;

    Units aimed() const;  // without enemies who have fallen
    // The normal attack that a timed tap repeats; its follow-ups are ordinary acts.
    bool isRepeat() const { return run->redo && skill.skillSeqIndex == NormalAttack; }
    bool roll(double permille);
    int sections() const;
    double ratio(), addend();  // evaluated at each call
    double amount(EAttrType);  // owner's value × ratio + addend
};

// Something that a kit remembers under a name of its own, at first 0, false or empty:
//
//     static const Kept<bool> parried{ForBattle};
//     static void noteParry(Act& act) { parried(act) = true; }
enum Span { ForAct, ForRun, ForSlot /* and the battle */, ForBattle };
Memory& memoryOf(Act&, Span);

template<class T> class Kept {
public:
    explicit Kept(Span span) : m_span(span) {}
    Kept(const Kept&) = delete;
    T& operator()(Act& act) const {
        std::any& place = memoryOf(act, m_span)[this];
        if (!place.has_value()) place = T{};
        return *std::any_cast<T>(&place);
    }
    T take(Act& act) const { return std::exchange((*this)(act), T{}); }  // forgets it

private:
    Span m_span;
};

}  // namespace kx
