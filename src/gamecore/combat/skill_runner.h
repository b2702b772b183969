#pragma once
#include "gamecore/combat/battle.h"

namespace kx {

// Calls a slot: by its unit's turn, at full MP, on a trigger, or again after a timed tap.
void execSkill(kxBaseSkill&, bool redo = false, int form = 0);
// Runs the beats of a slot beside the steps that its owner is running.
void execBeside(kxBaseSkill&);
// Ends what the slot does at once, because a big skill cuts in.
void immediatelyEnd(kxBaseSkill&);
// Triggers the on-hit or on-death passives of the units that a finished run has hit.
void answerHits(Run&);

// Another slot takes the run over in the middle of a beat; false when it declines.
bool handOver(Act&, Slot);

// Chooses anew if all enemies that the act was for have fallen; false, and nothing changes, when nobody is left.
bool aimAgain(Act&);

// Ends the darkening of a big skill, if this act holds it.
void lighten(Act&);

// Sends a missile. `impact` runs after the flight, and `end` after the wait of the row's `release`.
void send(Act&, Time flight, Work impact, Work end = {});

// Builds the timed steps of one act. Times count from the last cue. A step whose time has passed runs at once and
// does not delay later ones.
class Timeline {
public:
    explicit Timeline(std::shared_ptr<Act> act) : m_act(std::move(act)) {}

    Timeline& cue(Clip = {});               // the clip starts; an empty name is the slot's own
    Timeline& pose(std::string_view clip);  // another clip replaces it, and the times count on
    Timeline& go(Time, const Place& = {});  // to the place from which the unit strikes
    Timeline& at(Time, Work);
    Timeline& now(Work);    // straight after the step before
    Timeline& until(Time);  // the rest of the clip counts from there
    Timeline& jump(Place);
    Timeline& wait(Time);
    Timeline& rest(Time least = 0.1);  // waits for the rest of the clip
    Timeline& home(Time = FIGHT_RETREAT_TIME);
    Timeline& passive(Slot);  // adds its steps, if its conditions hold
    Time length() const;

private:
    friend class SkillRunner;
    void call(Work);
    void waitFor(const Beat&);
    Units inColumn(int) const;  // the targets there

    std::shared_ptr<Act> m_act;
    Steps m_steps;
    Time m_at = 0, m_last = 0;                       // since the cue: the end of the steps so far; the last beat
    std::optional<Point> m_place;                    // where the unit has come up to strike
    Time m_posed = 0;                                // since the cue: the start of the clip that is shown
    std::shared_ptr<std::vector<ClipBlow>> m_blows;  // of that clip; complete when it starts
};

}  // namespace kx
