// A duel with any other player. It has no cost and no award.
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "localserver/game/unlock.h"
#include "network/msg_friends.h"

namespace kx {

// Serves a duel in three requests: a preview of the other team, the start and the result. Preview
// and start both build that team through opponent, which refuses a duel with oneself and an empty
// hero list. The start hands it to beginFight; the result goes to finishFight under the same
// function and player id, then counts as a deed.
static BattleTeam opponent(const Role& role, std::int64_t id) {
    require(id != role.id());
    BattleTeam team = ownTeam(world().role(id));
    require(!team.HeroList.empty());
    return team;
}

SERVE(GS_Friends_FightPreview_Req) {
    return Reply()
        .add("PlayerId", request.PlayerId)
        .add("EnemyTeam", opponent(playerOf(caller, EFuncType::Friends), request.PlayerId));
}

SERVE(GS_Friends_FightStart_Req) {
    Role& role = playerOf(caller, EFuncType::Friends);
    BattleInfo battle = beginFight(role, EFuncType::Friends, request.PlayerId, {opponent(role, request.PlayerId)});
    return Reply().add("PlayerId", request.PlayerId).add(battle);
}

SERVE(GS_Friends_FightResult_Req) {
    Role& role = caller.player();
    int stars = finishFight(role, EFuncType::Friends, request.PlayerId, request.BattleResult);
    role.did(Deed::FriendFight);
    return Reply().add(ResultInfo{stars});
}

}  // namespace kx
