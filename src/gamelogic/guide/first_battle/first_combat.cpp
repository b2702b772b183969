/*
 * Gives the battle fixed answers in place of its usual choice of attacker, target and damage.
 * nextAttacker walks through a table of turns and leaves the chosen skill for slot to read. Big
 * skills are not in the table; the guide's script prompts them while the second round is kept
 * open. The holds set here are what that script waits for, so both must change together.
 */
#include "gamelogic/guide/first_battle/first_combat.h"

namespace kx {
namespace {
using enum kxFirstCombat::Unit;

// The first two turns make up round one, the other four belong to round two.
constexpr struct ScriptedTurn {
    kxFirstCombat::Unit unit;
    SkillSlot slot = NormalAttack;
} kTurns[] = {{Shuijing}, {Boss}, {Shuijing}, {Yuji}, {Zuoci}, {Boss, SecondSkill}};

bool is(const kxHero& hero, kxFirstCombat::Unit unit) { return hero.entry.TemplateId == unit; }

BattleTeam team(int fightValue, std::initializer_list<std::pair<int, kxFirstCombat::Unit>> cells) {
    constexpr int kShuGod = 2, kGodSkill = 102;
    BattleTeam team{.RoleBaseInfo = BattleRole{},
                    .Formation = BattleFormation{.FormationId = kShuGod, .Level = 2, .ActSkill = {kGodSkill, 1}}};
    team.RoleBaseInfo->FV = fightValue;
    for (auto [cell, unit] : cells) team.HeroList.push_back({.Index = cell, .TemplateId = unit, .QualityLevel = 1});
    return team;
}

}  // namespace

BattleInfo kxFirstCombat::battleInfo() {
    return {.BattleType = static_cast<int>(EFuncType::Idle),
            .RandomSeed = 1234587,
            .MaxRound = 20,
            .Self = {team(0, {{2, Shuijing}, {4, Zuoci}, {6, Yuji}})},
            .Enemy = {team(10, {{5, Boss}})}};
}

// The unit must be on its side, as the result of the search is used unchecked; battleInfo places
// all four.
kxHero& kxFirstCombat::unit(Battle& battle, Unit which) {
    const Units& side = which == Boss ? battle.right.heros : battle.left.heros;
    return **std::ranges::find_if(side, [which](const kxHero* hero) { return is(*hero, which); });
}

kxHero* kxFirstCombat::nextAttacker(Battle& battle, kxHero*) {
    // Cleared first, so that no skill of an earlier turn is left once the table is used up.
    m_slot.reset();
    if (m_turns == std::size(kTurns)) return nullptr;
    const ScriptedTurn& turn = kTurns[m_turns++];
    m_slot = turn.slot;
    return &unit(battle, turn.unit);
}

// A unit that gets a turn after the scripted ones has no skill, so it does nothing.
std::optional<int> kxFirstCombat::slot(const kxHero&) { return m_slot ? static_cast<int>(*m_slot) : -1; }

Units kxFirstCombat::targets(Battle& battle, const kxHero& hero, const kxBaseSkill& skill) {
    bool big = skill.skillSeqIndex == BigSkill;
    // Must come before the general rule for the Boss: in round one only Shuijing is on the stage,
    // so he alone may be hit.
    if (is(hero, Boss) && battle.round.curRound == 1) return {&unit(battle, Shuijing)};
    if (is(hero, Boss) || (big && is(hero, Shuijing))) return battle.left.living();
    // Yuji's big skill is aimed at himself; every other remaining case strikes the Boss.
    return {&unit(battle, big && is(hero, Yuji) ? Yuji : Boss)};
}

double kxFirstCombat::damage(Battle& battle, const kxHero& attacker, const kxBaseSkill& skill) {
    // The Boss deals 80,000 in round one and 999,999 from then on, whatever skill he uses.
    if (is(attacker, Boss)) return battle.round.curRound == 1 ? 80'000 : 999'999;
    return skill.skillSeqIndex == BigSkill ? 99'999 : 20'000;
}

bool kxFirstCombat::roundIsOver(Battle& battle, const kxHero* attacker) {
    // Round one ends with the Boss's turn, the second in the table. Round two stays open after the
    // sixth turn, which leaves time for the big skills, until the Boss's own is over.
    if (battle.round.curRound == 1) return attacker && is(*attacker, Boss);
    return battle.round.curRound == 2 && m_twoRoundEnd;
}

void kxFirstCombat::newRound(Battle& battle, int round) {
    if (round > 1) battle.hold();
}

void kxFirstCombat::skillOver(Battle& battle, const kxBaseSkill& skill) {
    // No hold here, because the round ends and newRound holds instead. Otherwise second and big
    // skills hold, and so does Zuoci's normal attack, the last before the Boss's turn.
    if (is(skill.hero, Boss) && skill.skillSeqIndex == BigSkill) m_twoRoundEnd = true;
    else if (skill.skillSeqIndex != NormalAttack || is(skill.hero, Zuoci)) battle.hold();
}

}  // namespace kx
