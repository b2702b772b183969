/*
 * Fights in the arena and in the ranked race for as long as the results allow, then uses up or
 * collects what remains. The result of each fight steers the loops, and they differ in whether a
 * defeat ends them.
 */
#include "gamecore/player/arena.h"
#include "gamecore/player/grade_race.h"
#include "habits.h"
#include "network/msg_arena.h"
#include "network/msg_grade_race.h"

namespace kx::month {

namespace {

// Challenges the best-placed opponent with a lower fight value. After a defeat, or without such an opponent, sweeps.
void playArena(Player& player) {
    for (;;) {
        // Asks again after each victory, since the player's own rank may have changed.
        auto offered = player.askFor<std::vector<ArenaPlayer>>("PlayerList", GS_Arena_CombatList_Req{});
        // Takes the first match, so the best-placed one comes out only if the list is ordered by
        // rank. At rank 50 with a fight value of 1000, an opponent at rank 40 with 1200 is passed
        // over for one at 45 with 900.
        auto weaker = std::ranges::find_if(offered, [&](const ArenaPlayer& other) {
            return other.Rank < player.read<ArenaInfo>().Rank && other.RoleBaseInfo.FV < player.role().info().FV;
        });
        if (weaker == offered.end()) break;
        std::int64_t id = weaker->RoleBaseInfo.RoleId;
        if (player.fight("arena", COMBAT_TYPE_ARENA, GS_Arena_FightStart_Req{id, weaker->Rank},
                         GS_Arena_FightResult_Req{id, weaker->Rank}) != Won)
            break;
    }
    player.repeat(GS_Arena_SaoDang_Req{});
}

void playGradeRace(Player& player) {
    player.ask(GS_GradeRace_Data_Req{});
    // Stops at the first fight that is not won, be it lost or refused.
    while (player.fight("ranked race", COMBAT_TYPE_GRADERACERANDOM, GS_GradeRace_RandomFightStart_Req{},
                        GS_GradeRace_RandomFightResult_Req{}) == Won) {
    }
    // Goes on after a defeat, and ends only when a fight is refused.
    while (player.fight("ranked race", COMBAT_TYPE_GRADERACEUPGRADE, GS_GradeRace_UpgradeFightStart_Req{},
                        GS_GradeRace_UpgradeFightResult_Req{}) != Refused) {
    }
    player.ask(GS_GradeRace_UpgradeConfirm_Req{});
    player.repeat(GS_GradeRace_HistoryAward_Req{});
    player.repeat(GS_GradeRace_TargetAward_Req{});
}

}  // namespace

void playContests(Player& player) {
    if (player.hasOpened(EFuncType::Arena)) playArena(player);
    if (player.hasOpened(EFuncType::CrossGradeRace)) playGradeRace(player);
}

}  // namespace kx::month
