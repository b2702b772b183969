#include "gamecore/combat/battle.h"
#include "platform/log.h"

#include <cmath>
#include <map>

namespace kx {

// ---- Kits ----

namespace {
struct Registry {
    std::vector<const Kit*> kits;
    std::map<int, const SkillSpec*> skills;
};
Registry& registry() {
    static Registry all;
    return all;
}
}  // namespace

Kit::Kit(std::string_view name, int firstSkillId, std::vector<SkillSpec> rows)
    : name(name), firstSkillId(firstSkillId), slots(std::move(rows)) {
    registry().kits.push_back(this);
    for (int slot = 0; const SkillSpec& spec : slots) registry().skills[firstSkillId + slot++] = &spec;
}

const SkillSpec* findSkill(int skillId) {
    auto found = registry().skills.find(skillId);
    return found == registry().skills.end() ? nullptr : found->second;
}

const std::vector<const Kit*>& allKits() { return registry().kits; }

// ---- Slots ----

bool kxBaseSkill::allows(const Limit& limit) {
    const kxCombatRound& rounds = hero.battle.round;
    if (limit.battle) return count++ < limit.battle;
    if (limit.round == 1) return std::exchange(round, rounds.curRound) != rounds.curRound;
    if (limit.round > 1) {
        if (std::exchange(round, rounds.accumRound) != rounds.accumRound) count = 0;
        return count++ < limit.round;
    }
    return true;
}

double kxBaseSkill::getDamageAbsBase() const {
    return (data.baseVar + data.growthVar * level) * std::floor(0.2 * level + 1.8) * 0.5;
}

// Also gives up a run that has passed its time limit.
bool kxBaseSkill::isActioning() const {
    if (!run || !run->busy) return false;
    Battle& battle = hero.battle;
    if (hero.paused || battle.timeoutClock - run->begun < run->timeout) return true;
    run->busy = false;
    ++battle.timeouts;
    echoWarning("skill timed out: ", skillId, hero.forceType == ForceType::Left ? " left" : " right");
    return false;
}

// ---- Acts ----

Act::Act(kxBaseSkill& skill, const SkillSpec& spec, std::shared_ptr<Run> run)
    : battle(skill.hero.battle), hero(skill.hero), skill(skill), spec(spec), run(std::move(run)) {}

bool Act::roll(double permille) { return battle.dice.permille(permille); }

int Act::sections() const { return own && own->sections ? own->sections : spec.sections; }
double Act::ratio() { return own && own->ratio ? (*own->ratio)(*this) : spec.ratio(*this) * spec.scale(*this); }
double Act::addend() {
    if (own && own->addend) return (*own->addend)(*this);
    return (spec.addend ? (*spec.addend)(*this) : skill.getDamageAbsBase()) * spec.scale(*this);
}
double Act::amount(EAttrType type) { return hero[type] * ratio() + addend(); }

}  // namespace kx
