/*
 * Registers the skill rows of all kits under their ids, counts how often a slot has acted, and
 * works out the targets and numbers of a running act. Kits enter the registry as they are
 * constructed, and findSkill() reads it later. An act's own values take precedence over those of
 * its row.
 */
#include "gamecore/combat/battle.h"
#include "gamecore/tables/hero_skills.h"

#include <map>

namespace kx {

// ---- Kits ----

namespace {
struct Registry {
    std::vector<const Kit*> kits;
    std::map<int, const SkillSpec*> skills;
};
Registry& registry() {
    // Created at first use, so kits that are static objects of other files can register in
    // whatever order they are initialized.
    static Registry all;
    return all;
}
}  // namespace

Kit::Kit(std::string_view name, int firstSkillId, std::vector<SkillSpec> rows)
    : name(name), firstSkillId(firstSkillId), slots(std::move(rows)) {
    // The registry keeps the addresses of the kit and its rows, so a kit must stay in place and
    // its `slots` unchanged.
    registry().kits.push_back(this);
    for (int slot = 0; const SkillSpec& spec : slots) registry().skills[firstSkillId + slot++] = &spec;
}

const SkillSpec* findSkill(int skillId) {
    auto found = registry().skills.find(skillId);
    return found == registry().skills.end() ? nullptr : found->second;
}

const std::vector<const Kit*>& allKits() { return registry().kits; }

// ---- Slots ----

bool kxBaseSkill::countUse(const Limit& limit) {
    const kxCombatRound& rounds = hero.battle.round;
    // A limit of 2 accepts the calls that find `uses` at 0 and 1. The first limit set decides
    // alone; those below are then not looked at.
    if (limit.battle) return uses++ < limit.battle;
    if (limit.waveRound) return std::exchange(round, rounds.curRound) != rounds.curRound;
    if (!limit.round) return true;
    if (std::exchange(round, rounds.accumRound) != rounds.accumRound) uses = 0;
    return uses++ < limit.round;
}

double kxBaseSkill::getDamageAbsBase() const { return skillValue(data.baseVar, data.growthVar, level); }

// ---- Acts ----

bool Run::mayGoOn() const { return !skill.hero.isDie() || trigger == EPassiveTriggerType::DeathAttack; }

Act::Act(kxBaseSkill& skill, const SkillSpec& spec, std::shared_ptr<Run> run)
    : battle(skill.hero.battle), hero(skill.hero), skill(skill), spec(spec), run(std::move(run)) {}

Units Act::aimed() const {
    // Fallen units of the owner's own side stay in the list.
    Units all = target ? Units{target} : targets;
    std::erase_if(all, [&](const kxHero* unit) { return unit->hasFallen() && unit->forceType != hero.forceType; });
    return all;
}

bool Act::roll(double permille) { return battle.dice.permille(permille); }

int Act::sections() const { return own && own->sections ? own->sections : spec.sections; }
// A ratio of the act's own is taken as it is, while the row's is scaled: 1.5 with a scale of 2
// gives 3.
double Act::ratio() { return own && own->ratio ? (*own->ratio)(*this) : spec.ratio(*this) * spec.scale(*this); }
double Act::addend() {
    if (own && own->addend) return (*own->addend)(*this);
    return (spec.addend ? (*spec.addend)(*this) : skill.getDamageAbsBase()) * spec.scale(*this);
}
// A value of 1000 at ratio 1.5 with an addend of 200 gives 1700.
double Act::amount(EAttrType type) { return hero[type] * ratio() + addend(); }

std::vector<Time> Act::comingBlows() const {
    if (!progress.blows) return {0};
    std::vector<Time> coming;
    // Blows at 0.5, 0.9 and 1.3 s, with the second one next and the clip at 0.6 s, give 0.3 and
    // 0.7.
    for (std::size_t i = progress.next; i < progress.blows->size(); ++i)
        coming.push_back((*progress.blows)[i].at - progress.now);
    return coming;
}

Memory& memoryOf(Act& act, Span span) {
    switch (span) {
        case ForAct: return act.memory;
        case ForRun: return act.run->memory;
        case ForSlot: return act.skill.memory;
        case ForBattle: break;
    }
    // Battle-long memory belongs to the unit, so units made for a new wave start with none.
    return act.hero.memory;
}

}  // namespace kx
