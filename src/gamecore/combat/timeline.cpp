/*
 * Turns the description of a skill into timed steps for its act. While the timeline is built, m_at
 * is the planned time, m_posed the start of the current clip, m_last the time from which rest
 * counts, and m_place where the fighter is planned to stand. The queued steps run later and look
 * at the act again, since targets and positions may have changed by then. cue comes first, as it
 * sets the clock to zero and creates the list of blows.
 */
#include "gamecore/combat/melee.h"
#include "gamecore/combat/skill_runner.h"

namespace kx {
namespace {

constexpr Time kStays = 1_f;  // after a blow, so that it is seen to land even at double speed

std::string_view slotClip(int slot) {
    constexpr std::string_view kClips[] = {"skill0", "skill1", "skill2", "skill3", "skill4"};
    return kClips[slot];
}
std::string_view clipOf(const Act& act) {
    return act.spec.clip.name.empty() ? slotClip(act.skill.skillSeqIndex) : act.spec.clip.name;
}

}  // namespace

void Timeline::call(Work work) {
    // Counted from the start of the current clip: after a pose at 1.2, work at 1.5 gets 0.3.
    Time now = m_at - m_posed;
    // The number of blows planned before this work, which is also the index of its own blow if it
    // adds one.
    std::size_t next = m_blows ? m_blows->size() : 0;
    if (work.seen && m_blows && (!work.column || !inColumn(work.column).empty()))
        m_blows->push_back({now, work.column && work.column > columnOf(foremost(m_act->targets).cell)});
    m_steps.call([act = m_act, work = std::move(work), blows = m_blows, next, now] {
        // Checked when the step runs, so work still queued does nothing once the unit has retired
        // or the act is over.
        if (act->hero.retired || act->through || !act->run->mayGoOn()) return;
        act->progress = {blows, next, now};
        work(*act);
    });
}

Timeline& Timeline::cue(Clip clip) {
    m_at = m_last = m_posed = 0;
    // Shared, not copied: the step that starts the clip is queued before the blows are known, and
    // reads the list only when it runs.
    m_blows = std::make_shared<std::vector<ClipBlow>>();
    call([clip, blows = m_blows](Act& act) {
        const kxBaseSkill& skill = act.skill;
        if (skill.skillSeqIndex >= SecondSkill && !clip.unnamed) act.battle.stage.skillName(skill);
        if (act.dark) act.battle.stage.lift(act.targets);
        if (!clip.none)
            act.battle.stage.clip(act.hero, clip.name.empty() ? slotClip(skill.skillSeqIndex) : clip.name,
                                  clip.thenIdle ? "idle" : "", *blows);
        if (!act.spec.sound.empty()) act.battle.stage.sound(act.spec.sound);
    });
    return *this;
}

// Starts another clip without resetting m_at, with a blow list of its own. The text behind the
// view must live until the step runs.
Timeline& Timeline::pose(std::string_view clip) {
    m_posed = m_at;
    m_blows = std::make_shared<std::vector<ClipBlow>>();
    call([clip, blows = m_blows](Act& act) { act.battle.stage.clip(act.hero, clip, "", *blows); });
    return *this;
}

Timeline& Timeline::go(Time time, const Place& to) {
    auto place = [to](Act& act) { return to ? to(act) : strikingPlace(act.hero, clipOf(act), foremost(act.targets)); };
    // This first reading serves the planning of later steps; the place is worked out anew when the
    // unit sets off.
    m_place = m_act->hero.destination = place(*m_act);
    // The targets may be others by the time he goes.
    call([place, time](Act& act) {
        act.hero.destination = place(act);
        act.battle.runner().add(act.hero, steps().moveTo(*act.hero.destination, time.quanta));
    });
    // The move runs as separate steps in the runner, so this timeline has to wait for the same
    // time itself.
    m_steps.wait(time.quanta);
    m_at = m_last = m_at + time;
    return *this;
}

Timeline& Timeline::until(Time time) {
    if (time > m_at) wait(time - m_at);
    // Set even when no wait is needed, as after waitFor, which brings m_at up to the beat but
    // leaves m_last alone.
    m_last = time;
    return *this;
}

Units Timeline::inColumn(int column) const {
    Units there;
    std::ranges::copy_if(m_act->targets, std::back_inserter(there),
                         [=](const kxHero* target) { return columnOf(target->cell) == column; });
    return there;
}

// A blow that goes on from column to column carries a fighter along, who then passes beside the line.
void Timeline::waitFor(const Beat& beat) {
    if (beat.at <= m_at) return;
    int column = 0;
    for (const Work& work : beat.works) column = std::max(column, work.column);
    Units there = inColumn(column);
    // Only a fighter who has a planned place and a weapon reach moves on, and only to a column
    // with targets other than that of the foremost one.
    if (!m_place || m_act->hero.avatar.reach.empty() || there.empty() ||
        column == columnOf(foremost(m_act->targets).cell)) {
        wait(beat.at - m_at);
        return;
    }
    const kxHero& next = foremost(there);
    m_place = Point(strikingPlace(m_act->hero, clipOf(*m_act), next).x, next.standing().y + kBeside.y);
    // The stay is taken out of the gap, so the move still ends exactly at the beat; a gap no
    // longer than kStays leaves no time for moving.
    wait(std::min(kStays, beat.at - m_at));
    m_steps.moveTo(*m_place, (beat.at - m_at).quanta);
    m_at = beat.at;
}

Timeline& Timeline::at(Time time, Work work) {
    until(time);
    call(std::move(work));
    return *this;
}

Timeline& Timeline::now(Work work) {
    call(std::move(work));
    return *this;
}

Timeline& Timeline::jump(Place to) {
    call([to = std::move(to)](Act& act) {
        Point place = to(act);
        act.hero.destination = place;
        act.hero.setPosition(place);
    });
    return *this;
}

Timeline& Timeline::wait(Time time) {
    m_steps.wait(time.quanta);
    m_at = m_at + time;
    return *this;
}

// A rider does not stop after his blow.
Timeline& Timeline::rest(Time least) {
    // Counted from m_last, not m_at: with a length of 1.9 and a least of 0.3, a last beat at 1.2
    // leaves 0.7, one at 1.8 leaves 0.3.
    Time time = std::max(length() - m_last, least);
    if (!m_place || !m_act->hero.avatar.rides) return wait(time);
    m_steps.moveTo(towardsEnemy(m_act->hero.forceType, *m_place + kBeside, 2 * kColumnGap), time.quanta);
    m_at = m_at + time;
    return *this;
}

// The unit may be knocked back on its way, so its cell is looked up again on arrival.
Timeline& Timeline::home(Time time) {
    m_steps.moveTo(m_act->hero.getFixPosition(), time.quanta);
    call([](Act& act) { act.hero.setPosition(act.hero.getFixPosition()); });
    return *this;
}

Time Timeline::length() const {
    const SkillSpec& spec = m_act->spec;
    // Unmeasured, the time is the whole length; measured, it is added to the clip's. A skill in
    // slot 3 that borrows "skill1" takes 2.5 from the default avatar instead of 0.9.
    if (!spec.length.measured) return spec.length.time;
    int slot = m_act->skill.skillSeqIndex;
    for (int other = NormalAttack; other <= Passive2; ++other)
        if (spec.clip.name == slotClip(other)) slot = other;  // it borrows the clip of that slot
    return m_act->hero.avatar.skills[static_cast<std::size_t>(slot)] + spec.length.time;
}

}  // namespace kx
