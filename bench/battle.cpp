// How fast battles are computed, with the game's own tables:
//     bench_battle                       nine against nine over twenty rounds: the time played and the time taken
//     bench_battle soak [battles] [seed] battles from random line-ups of every unit that has a kit, in every mode,
//                                        with taps at random; fails when an action has to be given up
#include "../tests/gamecore/combat/field.h"
#include "gamecore/tables/design_file.h"
#include "platform/log.h"
#include "platform/sys/crypto.h"
#include "processor_time.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>

using namespace kx;

namespace {

// Sets the time played in battles against the processor time the thread spends on computing them.
// Without arguments, main() lets one fixed line-up fight its equal again and again for about two
// seconds. With "soak", it hands over to soak(), which fills both sides through randomTeam() and
// anyone(), gives each battle its taps and runs it to the end. The choices of a soak come from a
// single Dice, so an added, dropped or moved draw changes the battles after it and with them the
// digest.
double now() { return processorTime() / 1000; }  // seconds

// The result refers into the list, so the list has to outlive it and must not be empty.
const auto& oneOf(const auto& list, Dice& dice) {
    return list[static_cast<std::size_t>(dice.below(static_cast<int>(list.size())))];
}

// The values are positional, and a braced list is evaluated from left to right, so the draws keep
// this order for a given seed.
Fighter anyone(Dice& dice, int cell) {
    int hero = templateOf(*oneOf(allKits(), dice));
    return {cell,
            hero,
            10 + dice.below(40),
            5000.0 + 100 * dice.draw(),
            500.0 + 10 * dice.draw(),
            200.0 + 5 * dice.draw(),
            double(dice.draw())};
}

BattleTeam randomTeam(Dice& dice) {
    std::vector<Fighter> fighters;
    // `few` is drawn once for the team, and each cell is then filled with a chance of 9 - few in
    // 9: 0 fills all nine cells, 8 fills one on average.
    for (int cell = 1, few = dice.below(9); cell <= 9; ++cell)
        if (dice.below(9) >= few) fighters.push_back(anyone(dice, cell));
    BattleTeam one = team(fighters, 100 * dice.draw());
    int god = 1 + dice.below(4);
    // Skill ids follow from the formation's id: god = 3 gives 301 as ActSkill and 302 to 309 as
    // PasSkill.
    one.Formation = BattleFormation{.FormationId = god, .Level = 1, .ActSkill = {god * 100 + 1, 5}};
    for (int passive = 2; passive <= 9; ++passive) one.Formation->PasSkill.push_back(god * 100 + passive);
    if (!dice.below(4)) one.BuffList.push_back({double(oneOf(allBuffs(), dice).id)});
    return one;
}

int soak(int battles, std::uint64_t seed) {
    CombatStage silent;
    Dice dice(seed);
    double played = 0, start = now();
    int timeouts = 0, wins = 0;
    std::string digest;  // of all results; refactoring the kits must not change it
    for (int i = 0; i < battles; ++i) {
        BattleInfo info{.RandomSeed = static_cast<std::uint32_t>(dice.draw() + i * 100), .MaxRound = 15};
        // The limit is drawn anew at each test and is 1 for one draw in three, otherwise 0. So a
        // side always gets a first team, gets a second in a third of the cases, and never a third.
        for (auto* side : {&info.Self, &info.Enemy})
            for (int wave = 0; wave <= dice.below(3) / 2; ++wave) side->push_back(randomTeam(dice));
        Battle battle(info, oneOf(battleModes(), dice), combatTables(), silent,
                      {.autoCombat = dice.below(2) == 0, .canRevive = true});
        // The taps are handed over before the battle runs. Their kind is drawn below Input::Auto,
        // so that value itself does not come up.
        for (int taps = dice.below(200); taps > 0; --taps)
            battle.input({static_cast<Input::Kind>(dice.below(Input::Auto)), 1.0 + dice.below(9), dice.below(100000)});
        BattleResult result = battle.runToEnd();
        // Each digest includes the one before it, so the last depends on every result and on their
        // order.
        digest = md5(digest + toJson(result));
        wins += result.Result != EBattleResult::Fail;
        played += battle.now.seconds();
        timeouts += battle.timeouts;
    }
    double took = now() - start;
    std::printf("%d battles, %d won: %.0f s of play in %.2f s, %.0f times as fast; %d actions given up\n", battles,
                wins, played, took, played / took, timeouts);
    std::printf("digest of the results: %s\n", digest.c_str());
    return timeouts ? EXIT_FAILURE : EXIT_SUCCESS;
}

}  // namespace

int main(int argc, char** argv) {
    setLogging(std::getenv("KX_LOG") != nullptr);
    loadTables();
    if (argc > 1 && !std::strcmp(argv[1], "soak"))
        return soak(argc > 2 ? std::atoi(argv[2]) : 10000, argc > 3 ? std::strtoull(argv[3], nullptr, 10) : 1);

    // Soldiers and heroes with enough HP to survive twenty rounds.
    std::vector<Fighter> fighters;
    int cell = 1;
    for (int hero : {111, 121, 141, 2001, 2002, 3001, 3008, 151, 161})
        fighters.push_back({.cell = cell++, .templateId = hero, .hp = 1e9});
    BattleInfo info{.RandomSeed = 7, .MaxRound = 20, .Self = {team(fighters)}, .Enemy = {team(fighters)}};
    CombatStage silent;
    double start = now(), played = 0;
    int runs = 0, rounds = 0;
    // Each run builds a new Battle from the same info and seed. The time is checked only between
    // battles, so the last one still runs to its end.
    while (now() - start < 2) {
        Battle battle(info, battleMode(COMBAT_TYPE_FORCE), combatTables(), silent,
                      {.autoCombat = true, .countDown = 1e6});
        battle.runToEnd();
        played += battle.now.seconds();
        rounds = battle.round.accumRound;
        ++runs;
    }
    double took = now() - start;
    // The time is per battle: 400 runs in 2 s print as 5 ms.
    std::printf("nine against nine, %d rounds: %.0f s of play in %.2f ms, %.0f times as fast\n", rounds, played / runs,
                took / runs * 1000, played / took);
}
