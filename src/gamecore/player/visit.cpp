/*
 * Lists the opponents of a city on the tour and decides whether the player can go on visiting.
 */
#include "gamecore/player/visit.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/challenge.h"

namespace kx {

std::vector<VisitOpponent> VisitDetail::opponents() const {
    // A finished city ignores NpcList and is rebuilt from the table, each opponent marked Win3.
    if (Star < kVisitStars) return NpcList;
    std::vector<VisitOpponent> all;
    for (const VisitNpc& npc : kxVisitNpcTable)
        if (npc.vid == VisitId) all.push_back({npc.id, EBattleResult::Win3});
    return all;
}

bool kxVisitHandler::hasRedPoint() const {
    auto info = gameData<VisitInfo>();
    if (!info || kxFunHelper::isLockNoTip(EFuncType::Visit)) return false;
    if (kMoneyHandler.count(EMoneyType::Visit) <= 0) return false;
    // A finished city sends the player to the next one: 3 stars in city 4 test city 5, while 2
    // stars test city 4 again.
    const VisitCity* city = kxVisitTable.getRecord(info->Star >= kVisitStars ? info->VisitId + 1 : info->VisitId);
    return !city || kForceHandler.isForcePass(city->mainId);
}

}  // namespace kx
