#pragma once
#include "gamecore/combat/battle.h"

namespace kx {

// Calls a slot: by its unit's turn, at full MP, on a trigger, or again after a timed tap.
void execSkill(kxBaseSkill&, bool redo = false, int form = 0);
// The beats of a slot beside whatever list its owner runs.
void execBeside(kxBaseSkill&);
// Ends what the slot does at once, because a big skill cuts in.
void immediatelyEnd(kxBaseSkill&);
// The passives of the units that the run has hit, when it is over: being hit, or dying.
void answerHits(Run&);

// Another slot takes the run over in the middle of a beat; false when it declines.
bool handOver(Act&, Slot);

// Ends the darkening of a big skill, if this act holds it.
void lighten(Act&);

// Something of an act on its way: a missile. `impact` comes after the flight, `end` when the run hears of it.
void send(Act&, Time flight, Work impact, Work end = {});

// Builds the timed steps of one act. Times count from the last cue; what is late happens at once and shifts
// nothing behind it.
class Timeline {
public:
    explicit Timeline(std::shared_ptr<Act> act) : m_act(std::move(act)) {}

    Timeline& cue(Clip = {});               // the clip starts; an empty name is the slot's own
    Timeline& go(Time, const Place& = {});  // to where he strikes from
    Timeline& at(Time, Work);
    Timeline& now(Work);    // straight after the step before
    Timeline& until(Time);  // the rest of the clip counts from there
    Timeline& jump(Place);
    Timeline& wait(Time);
    Timeline& rest(Time least = 0.1);  // of the clip, after the last thing said
    Timeline& home(Time = FIGHT_RETREAT_TIME);
    Timeline& passive(Slot);  // its steps, if it acts now
    Time length() const;

private:
    friend class SkillRunner;
    void call(Work);

    std::shared_ptr<Act> m_act;
    Steps m_steps;
    Time m_at = 0, m_last = 0;  // since the cue: now, and the last thing's own time
};

}  // namespace kx
