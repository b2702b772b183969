#include "gamecore/player/arena.h"
#include "gamecore/tables/arena.h"
#include "localserver/game/formation.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_arena.h"

namespace kx {

EACH_DAY(arena) { role.record<ArenaInfo>().CombatCount = 0; }

SERVE(GS_Arena_FightPreview_Req) {
    caller.player();
    return Reply()
        .add("EnemyTeam", ownTeam(world().role(request.PlayerId)))
        .add("PlayerId", request.PlayerId)
        .add("Rank", request.Rank);
}

// A victory without the fight.
SERVE(GS_Arena_SaoDang_Req) {
    auto& arena = caller.player().record<ArenaInfo>();
    require(arena.CombatCount < arena.DailyCount, EErrorCode::CombatNumLimit);
    ++arena.CombatCount;
    Holdings holdings(caller.player());
    holdings.give(kArenaBaseTable->winAwardList);
    caller.player().did(Deed::ArenaFight);
    return holdings.tell(Reply().add(arena));
}

}  // namespace kx
