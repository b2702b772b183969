/*
 * Turns the state of a battle into the result that is reported: a grade from the left side's point
 * of view and a row of figures for each unit. The grade, the best unit and the rows are all read
 * from the units now in the sides' lists, so this has to run before those lists are replaced.
 */
#include "gamecore/combat/battle.h"

namespace kx {
namespace {

constexpr double kMvpHealWeight = 1.2, kMvpTakenWeight = 1.5;  // damage dealt counts once

EBattleResult gradeOf(const Battle& battle) {
    using enum EBattleResult;
    const kxCombatPlayer &left = battle.left, &right = battle.right;
    ETrialType trial = battle.setup.trial;
    if (left.isAllDied() || trial > ETrialType::GoldFarming) return Fail;  // an unknown trial cannot be won
    if (trial == ETrialType::RoundLive) return Win1;
    bool countsWaves = trial == ETrialType::RoundKill || trial == ETrialType::NarrowMeet;
    if (countsWaves && !right.isLastSection()) return Fail;  // time or rounds have run out before the last wave
    // The percentages are whole numbers, so 50.4 against 49.6 is a tie at 50, and a tie fails.
    if (trial == ETrialType::NarrowMeet)
        return right.isAllDied() || left.getCurrHpPercent() > right.getCurrHpPercent() ? Win1 : Fail;
    if (!right.isAllDied() || battle.round.curRound > battle.round.maxRound) return Fail;
    // Only units of the present wave count: with five listed and four alive, one is dead and the
    // grade is Win2.
    auto dead = std::ssize(left.heros) - left.getLivedHeroCount();
    return dead == 0 ? Win3 : dead == 1 ? Win2 : Win1;
}

// 0 when nobody has scored.
std::int64_t mvpHeroId(const kxCombatPlayer& side) {
    double best = 0;
    std::int64_t mvp = 0;
    for (const kxHero* hero : side.heros) {
        // Dealing 1000, healing 500 and taking 200 scores 1000 + 600 + 300 = 1900. On equal scores
        // the unit earlier in the list keeps the place.
        double score = hero->damageStat + hero->cureStat * kMvpHealWeight + hero->behitStat * kMvpTakenWeight;
        if (hero->isHelper() || score <= best) continue;
        best = score;
        mvp = hero->entry.HeroId;
    }
    return mvp;
}

std::vector<std::array<double, 9>> statRows(const kxCombatPlayer& side) {
    std::vector<std::array<double, 9>> rows;
    std::int64_t mvp = mvpHeroId(side);
    for (const kxHero* hero : side.heros) {
        if (hero->isHelper()) continue;
        // The order of the columns is fixed by BattleResult.
        rows.push_back({double(hero->entry.HeroId), hero->damageStat, hero->cureStat, hero->behitStat,
                        double(hero->entry.HeroId == mvp), double(hero->killStat), double(hero->isDie()),
                        double(hero->getHpPercent()), double(hero->getMpPercent())});
    }
    return rows;
}

}  // namespace

void Battle::calcFightResult() {
    m_result = {.UUID = info.UUID,
                .BattleType = info.BattleType,
                .Round = round.accumRound,
                .RandomSeed = info.RandomSeed,
                .Result = gradeOf(*this),
                .Self = statRows(left),
                .Enemy = statRows(right)};
}

}  // namespace kx
