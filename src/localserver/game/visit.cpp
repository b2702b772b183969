// The visits. Each third of a city's exploration reveals one of its opponents, and each one beaten is a star.
#include "gamecore/player/visit.h"

#include "gamecore/tables/challenge.h"
#include "localserver/game/fights.h"
#include "localserver/game/guards.h"
#include "localserver/game/unlock.h"
#include "network/msg_visit.h"

namespace kx {
namespace {

// Found grows in the order of revelation, and its size tells dueOpponent which opponent comes
// next. Moving on to another city empties both fields.
struct VisitProgress {  // in the furthest city
    static constexpr bool kServerOnly = true;
    int Explored = 0;
    std::vector<VisitOpponent> Found;
};
RECORD(VisitProgress, Explored, Found)

// Advances from a finished city once the story has opened the next one. Returns whether it did.
bool moveOn(Role& role) {
    const auto& tour = role.read<VisitInfo>();
    const VisitCity* next = kxVisitTable.getRecord(tour.VisitId + 1);
    // Full stars alone are not enough: the city table must have a next row, and the story stage
    // that this row names must be passed. Otherwise nothing changes, so this can be called at any
    // time.
    if (tour.Star < kVisitStars || !next || !isPassed(role.read<ForceInfo>(), next->mainId)) return false;
    // Both records change together, because detailOf joins the star count of one with the
    // exploration of the other.
    role.record<VisitInfo>() = {next->id, 0};
    role.record<VisitProgress>() = {};
    return true;
}

// A city behind the furthest one has no progress of its own any more, so it is told as finished,
// with full stars and full exploration. A city ahead is refused.
VisitDetail detailOf(const Role& role, int cityId) {
    const auto& tour = role.read<VisitInfo>();
    const VisitCity& city = existing(kxVisitTable.getRecord(cityId));
    require(cityId <= tour.VisitId);
    if (cityId < tour.VisitId) return {cityId, kVisitStars, city.passNum, city.passNum};
    const auto& progress = role.read<VisitProgress>();
    return {cityId, tour.Star, progress.Explored, city.passNum, progress.Found};
}

// The opponent whom the next spin reveals, or null while the exploration is not far enough. The last one comes before
// the last point, since nobody goes on exploring after it.
const VisitNpc* dueOpponent(const VisitDetail& city) {
    int found = static_cast<int>(city.opponents().size());
    // Counts the point that the next spin would bring. With 3 stars and a VisitMax of 30, the
    // first opponent is due at 9 points (10 * 3 = 30 * 1), the second at 19 and the third at 29.
    if ((city.VisitTotal + 1) * kVisitStars < city.VisitMax * (found + 1)) return nullptr;
    // The counter only falls on rows of this city, so with 2 found the third such row in table
    // order is returned.
    for (const VisitNpc& npc : kxVisitNpcTable)
        if (npc.vid == city.VisitId && found-- == 0) return &npc;
    return nullptr;
}

// Refuses an opponent who is not revealed yet, belongs to another city than the furthest, or is
// already beaten. The last rule keeps one opponent from bringing two stars. The reference points
// into Found and ends when moveOn resets the progress.
VisitOpponent& unbeaten(Role& role, int cityId, int npcId) {
    auto& found = role.record<VisitProgress>().Found;
    auto opponent = std::ranges::find(found, npcId, &VisitOpponent::NpcId);
    require(cityId == role.read<VisitInfo>().VisitId && opponent != found.end() &&
            opponent->Result == EBattleResult::Fail);
    return *opponent;
}

const VisitNpc& rowOf(const VisitOpponent& opponent) { return existing(kxVisitNpcTable.getRecord(opponent.NpcId)); }

}  // namespace

ON_NEW_ROLE(visit) {
    auto& tour = role.record<VisitInfo>();
    // The first city is 1; a role that is already further keeps its place.
    tour.VisitId = std::max(tour.VisitId, 1);
}

BEFORE_SNAPSHOT(visit) { moveOn(role); }

EACH_SECOND(visit) {
    // The story can open the next city without any request of the visits, so this is checked by
    // time as well.
    if (moveOn(role)) role.sync(MSG_ID::GS_Game_Data_Req);
}

SERVE(GS_Visit_Data_Req) {
    const Role& role = caller.player();
    return Reply().add(role.read<VisitInfo>()).add(detailOf(role, request.VisitId));
}

SERVE(GS_Visit_Start_Req) {
    Role& role = playerOf(caller, EFuncType::Visit);
    // A copy of the state before the spin, by which the opponent is chosen. The reply asks
    // detailOf again to tell the new state.
    VisitDetail city = detailOf(role, request.VisitId);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Visit, 1));

    const VisitNpc* opponent = dueOpponent(city);
    const auto& wheel = existing(kxVisitOrderTable.getRecord(city.VisitId), EErrorCode::ConfigAbnormal).s;
    // Slots of award 0 stand for an opponent: they are the only candidates when one is due, and
    // are left out otherwise. The slot must stay a reference into the wheel, since its index is
    // computed from its address.
    const int& slot = world().pick(wheel, [&](int award) { return (award == 0) == (opponent != nullptr); });
    // Revealing an opponent brings no point, so the next spin has the same exploration but one
    // more found.
    if (opponent) {
        role.record<VisitProgress>().Found.push_back({opponent->id});
    } else {
        int set = kxVisitTable.getRecord(city.VisitId)->setId;
        holdings.give(existing(kxVisitAwardTable.getRecord(set, slot), EErrorCode::ConfigAbnormal).award);
        // A city behind is told as full, and Explored belongs to the furthest city, so without
        // this condition a spin there would advance the wrong one.
        if (!city.isExplored()) ++role.record<VisitProgress>().Explored;
    }
    role.did(Deed::VisitDraw);
    int index = static_cast<int>(&slot - wheel.data()) + 1;
    return holdings.addTo(Reply().add(role.read<VisitInfo>()).add(detailOf(role, city.VisitId)).add("Index", index));
}

SERVE(GS_Visit_FightPreview_Req) {
    const VisitNpc& npc = rowOf(unbeaten(caller.player(), request.VisitId, request.NpcId));
    return Reply().add("VisitId", npc.vid).add("NpcId", npc.id).add("EnemyTeam", guardTeam(npc));
}

SERVE(GS_Visit_FightStart_Req) {
    Role& role = caller.player();
    const VisitNpc& npc = rowOf(unbeaten(role, request.VisitId, request.NpcId));
    return Reply()
        .add("VisitId", npc.vid)
        .add("NpcId", npc.id)
        .add(beginFight(role, EFuncType::Visit, npc.id, {guardTeam(npc)}));
}

SERVE(GS_Visit_FightResult_Req) {
    Role& role = caller.player();
    int stars = finishFight(role, EFuncType::Visit, request.NpcId, request.BattleResult);
    VisitOpponent& opponent = unbeaten(role, request.VisitId, request.NpcId);
    Holdings holdings(role);
    // A lost fight leaves the opponent unbeaten, to be fought again.
    if (stars > 0) {
        opponent.Result = request.BattleResult.Result;
        holdings.give(rowOf(opponent).awardList);
        // One star for the opponent, however many the fight itself earned.
        ++role.record<VisitInfo>().Star;
        // Must come after the last use of opponent, because it may replace the list that holds
        // him.
        moveOn(role);
    }
    role.did(Deed::VisitFight);
    return holdings.addTo(Reply().add(role.read<VisitInfo>()).add(ResultInfo{stars}));
}

}  // namespace kx
