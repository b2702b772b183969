/*
 * Activates and raises the formations, then spends EMoneyType::Zhanhun on talents in table order.
 * Conditions of single rows are not checked here, so refusals are a normal part of the run.
 */
#include "gamecore/player/formation.h"
#include "gamecore/player/zhanhun.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/zhanhun.h"
#include "habits.h"
#include "network/msg_formation.h"

namespace kx::month {

void growFormations(Player& player) {
    if (!player.hasOpened(EFuncType::Formation)) return;
    std::vector<int> formations;
    for (const Formation& row : kxFormationCsvTable) {
        player.ask(GS_Formation_Activate_Req{row.id});
        formations.push_back(row.id);
    }
    // Grade is tried only when the level is refused; a formation stays in the turns while either
    // succeeds.
    inTurns(formations, [&](int id) {
        return player.ask(GS_Formation_LevelUpgrade_Req{id}) || player.ask(GS_Formation_GradeUpgrade_Req{id});
    });
    if (player.hasOpened(EFuncType::FormationSkill))
        player.repeat(GS_Formation_ActSkillLevel_Req{player.read<BattleLayout>().FormationId});
    for (const Zhanhun& talent : kxZhanhunTable) {
        // Checked before every row, so the loop ends as soon as the currency runs out.
        if (!player.hasOpened(EFuncType::Zhanhun) || player.held(EMoneyType::Zhanhun) == 0) break;
        player.ask(GS_Zhanhun_Active_Req{talent.id});
        player.repeat(GS_Zhanhun_Upgrade_Req{talent.id});
    }
}

}  // namespace kx::month
