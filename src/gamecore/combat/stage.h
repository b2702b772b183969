#pragma once
#include "gamecore/combat/hero.h"

namespace kx {

class kxCombatLegend;

inline constexpr int kCureEffect = 2001;  // the effect that all heals share

// Asks the stage for an effect, on a unit or at a point of the field.
struct EffectCue {
    enum Role { Rise, Target, Hit, Attack, Fly, Fixed } role = Fixed;  // a column of the skill's row, or an id
    const kxBaseSkill* skill = nullptr;
    int id = 0;                        // with Rise: added to the row's effect id
    const kxHero* on = nullptr;        // null: at a point of the field
    ForceType side = ForceType::Left;  // its facing, if it has neither a skill nor a unit
    Point at = {};
    // Over all of these units, in place of one unit or a point.
    std::span<kxHero* const> over = {};
    // How soon the skill strikes: the effect is to land with these blows. None: it just plays.
    std::span<const Time> blows = {};
    Time delay = 0;
    // An effect at a point may stay there, such as a stone on a cell, until the same cue tells it to leave.
    enum Span { Once, Stays, Leaves } span = Once;
};

// Asks the stage for a missile.
struct Flight {
    const kxBaseSkill& skill;
    const kxHero* target;  // null: thrown at a point
    Point from, to;
    Time time;
    double degrees;    // of the throw; 0 flies straight
    int effectId = 0;  // 0: that of the skill's row
};

// Events of a battle that the screen reacts to.
enum class Moment {
    RunIn,
    Ready /* for the talk, then the start banner */,
    Round,
    NextWave,
    Died,
    Revived,
    RingShown /* over the target */,
    RingGraded /* for the attacker */,
    RingHidden,
    BallRose /* from a dead unit */,
    BallTaken,
    Revival /* is offered */,
    Finish
};

// Shows what the rules compute, and never influences them. The base class does nothing, which gives a battle without
// a screen.
struct CombatStage {
    virtual ~CombatStage() = default;
    virtual void clip(const kxHero&, std::string_view /*clip*/, std::string_view /*then, looped*/,
                      std::span<const ClipBlow> = {}) {}
    virtual void behit(const kxHero&, const kxBaseSkill*) {}  // the unit flinches
    virtual void damaged(const kxHero&, const kxBaseSkill&) {}
    virtual void hp(const kxHero&, const HpChange& /*as shown*/) {}
    virtual void text(const kxHero&, ECombatBubble, Time /*delay*/) {}
    virtual void skillName(const kxBaseSkill&) {}
    virtual void effect(const EffectCue&) {}
    virtual void missile(const Flight&) {}
    virtual void dark(const kxHero* /*by; null: light again*/, const kxBaseSkill* /*its screen art*/) {}
    virtual void lift(const Units&) {}  // above the darkness
    virtual void legend(const kxCombatLegend&, bool /*its big skill begins or is over*/) {}
    virtual void sound(std::string_view) {}  // in audio/sound/
    virtual void moment(Moment, const kxHero*) {}
};

}  // namespace kx
