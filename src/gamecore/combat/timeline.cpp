#include "gamecore/combat/skill_runner.h"

namespace kx {

void Timeline::call(Work work) {
    m_steps.call([act = m_act, work = std::move(work)] {
        if (!act->hero.retired && !act->stopped) work(*act);
    });
}

Timeline& Timeline::cue(Clip clip) {
    m_at = m_last = 0;
    call([clip](Act& act) {
        constexpr std::string_view kSlots[] = {"skill0", "skill1", "skill2", "skill3", "skill4"};
        const kxBaseSkill& skill = act.skill;
        if (skill.skillSeqIndex >= SecondSkill && !clip.unnamed) act.battle.stage.skillName(skill);
        if (act.dark) act.battle.stage.lift(act.targets);
        if (!clip.none)
            act.battle.stage.clip(act.hero, clip.name.empty() ? kSlots[skill.skillSeqIndex] : clip.name,
                                  clip.thenIdle ? "idle" : "");
        if (!act.spec.sound.empty()) act.battle.stage.sound(act.spec.sound);
    });
    return *this;
}

Timeline& Timeline::go(Time time, const Place& to) {
    Act& act = *m_act;
    Point place = to ? to(act) : act.targets.front()->getBeattackPosition(act.hero, act.skill.skillSeqIndex);
    act.hero.destination = place;
    m_steps.moveTo(place, time.quanta);
    m_at = m_last = m_at + time;
    return *this;
}

Timeline& Timeline::until(Time time) {
    if (time > m_at) wait(time - m_at);
    m_last = time;
    return *this;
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

Timeline& Timeline::rest(Time least) { return wait(std::max(length() - m_last, least)); }

// The unit may be knocked back on its way, so its cell is looked up again on arrival.
Timeline& Timeline::home(Time time) {
    m_steps.moveTo(m_act->hero.getFixPosition(), time.quanta);
    call([](Act& act) { act.hero.setPosition(act.hero.getFixPosition()); });
    return *this;
}

Time Timeline::length() const {
    const SkillSpec& spec = m_act->spec;
    if (!spec.length.measured) return spec.length.time;
    int slot = m_act->skill.skillSeqIndex;
    if (spec.clip.name.size() == 6 && spec.clip.name.starts_with("skill")) slot = spec.clip.name[5] - '0';
    return m_act->hero.avatar.skills[static_cast<std::size_t>(slot)] + spec.length.time;
}

}  // namespace kx
