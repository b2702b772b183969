// How fast battles are computed:
//     bench_battle                one battle of nine against nine over twenty rounds, against the time it plays
//     bench_battle soak 10000     so many battles from random line-ups of every unit with a kit
#include "../tests/gamecore/combat/field.h"
#include "platform/log.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>

using namespace kx;

namespace {

double now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

std::vector<Fighter> lineUp(Dice& dice, int count, double hp) {
    std::vector<Fighter> fighters;
    for (int cell = 1; cell <= 9; ++cell) {
        if (dice.below(9) >= count) continue;
        const Kit& kit = *allKits()[static_cast<std::size_t>(dice.below(static_cast<int>(allKits().size())))];
        fighters.push_back({cell, templateOf(kit), 10 + dice.below(40), hp * (0.5 + dice.draw() / 100.0), 500.0 + 10 * dice.draw(),
                            200.0 + 5 * dice.draw(), double(dice.draw())});
    }
    return fighters;
}

int soak(const CombatTables& tables, int battles, std::uint64_t seed) {
    Stage silent;
    Dice dice(seed);
    double played = 0, start = now();
    int timeouts = 0, wins = 0;
    for (int i = 0; i < battles; ++i) {
        BattleInfo info{.RandomSeed = static_cast<std::uint32_t>(seed + static_cast<unsigned>(i)), .MaxRound = 15};
        for (auto* side : {&info.Self, &info.Enemy})
            for (int wave = 0; wave <= dice.below(3) / 2; ++wave) {
                BattleTeam one = team(lineUp(dice, 1 + dice.below(9), 10000), 100.0 * dice.draw());
                one.Formation = BattleFormation{.FormationId = 1 + dice.below(4), .Level = 1, .ActSkill = {101, 5}, .PasSkill = {102, 103, 104, 105, 106, 107, 108, 109}};
                one.Formation->ActSkill.SkillId = one.Formation->FormationId * 100 + 1;
                if (dice.below(4) == 0) one.BuffList.push_back({double(allBuffs()[static_cast<std::size_t>(dice.below(static_cast<int>(allBuffs().size())))].id)});
                side->push_back(std::move(one));
            }
        const BattleMode& mode = battleModes()[static_cast<std::size_t>(dice.below(static_cast<int>(battleModes().size())))];
        BattleSetup setup{.autoCombat = dice.below(2) == 0};
        Battle battle(info, mode, tables, silent, setup);
        wins += battle.runToEnd().Result != EBattleResult::Fail;
        played += battle.now.seconds();
        timeouts += battle.timeouts;
    }
    double took = now() - start;
    std::printf("%d battles, %d won: %.0f s of play in %.2f s, %.0f times as fast; %d actions timed out\n", battles, wins, played, took, played / took, timeouts);
    return 0;
}

}  // namespace

int main(int argc, char** argv) {
    setLogging(std::getenv("KX_LOG") != nullptr);
    CombatTables tables = plainTables();
    if (argc > 1 && !std::strcmp(argv[1], "soak"))
        return soak(tables, argc > 2 ? std::atoi(argv[2]) : 10000, argc > 3 ? std::strtoull(argv[3], nullptr, 10) : 1);

    // Nobody dies, so that all twenty rounds are played.
    Dice dice(7);
    BattleInfo info{.RandomSeed = 7, .MaxRound = 20};
    info.Self = {team(lineUp(dice, 9, 1e8))};
    info.Enemy = {team(lineUp(dice, 9, 1e8))};
    Stage silent;
    double start = now(), played = 0;
    int runs = 0, rounds = 0;
    while (now() - start < 2) {
        Battle battle(info, battleMode(COMBAT_TYPE_FORCE), tables, silent, {.countDown = 1e6});
        battle.runToEnd();
        played += battle.now.seconds();
        rounds = battle.round.accumRound;
        ++runs;
    }
    double took = now() - start;
    std::printf("nine against nine, %d rounds: %.0f s of play in %.2f ms, %.0f times as fast\n", rounds, played / runs, took / runs * 1000, played / took);
}
