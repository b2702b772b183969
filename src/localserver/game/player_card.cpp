/*
 * Answers a request for another player's card: the role's info, force level, guild name, state and
 * the heroes of its battle layout. That role is held const and only read.
 */
#include "gamecore/player/formation.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/player/story.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_shared.h"

#include <ranges>

namespace kx {

SERVE(GS_Formation_TipsInfo_Req) {
    caller.player();
    const Role& other = world().role(request.PlayerId);
    std::vector<HeroBaseInfo> heroes;
    // Cells past kFormationCells are not looked at, and an id that heldHero does not find is
    // skipped, so the list may be shorter than the layout.
    for (int id : other.read<BattleLayout>().Layout | std::views::take(kFormationCells))
        if (const HeldHero* hero = heldHero(other, id)) heroes.push_back(hero->HeroBaseInfo);
    RoleAuxInfo progress{.ForceLevel = other.read<ForceInfo>().LevelId};
    // With guild id 0 no legion record is read and LegionName keeps its default.
    if (std::int64_t guild = other.read<LegionInfo>().LegionId)
        progress.LegionName = world().recordsOf("legion", guild).read<LegionBaseInfo>().LegionName;
    return Reply().add("TipsInfo", Reply().add(other.info()).add(progress).add(other.state()).add("HeroList", heroes));
}

}  // namespace kx
