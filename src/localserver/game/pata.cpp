// The tower: a guard on each floor and a chest on every fifth. Fame accrues by the hour, faster on higher floors.
#include "gamecore/player/pata.h"

#include "gamecore/tables/challenge.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fights.h"
#include "localserver/game/friends/friends.h"
#include "localserver/game/guards.h"
#include "localserver/game/unlock.h"
#include "network/msg_pata.h"

#include <cmath>

namespace kx {
namespace {

// Takes a role up a tower, one floor at a time, and counts the fame that accrues meanwhile.
// Preview and start go through `floorToFight`; a won fight raises Level and sets Pass, and a
// forward request clears Pass so that the next guard can be fought. Chest floors are passed by
// claiming the chest instead of by a fight. Handlers that show or change the role's own progress
// read the record through `tower`, which first brings the fame up to date, and `state` adds the
// next guard to the answer.
constexpr int kFreeFights = 5;

struct PataClock {
    static constexpr bool kServerOnly = true;
    double Since = 0;  // fame has been counted up to this time
};
RECORD(PataClock, Since)

// Returns the record with the fame accrued so far. Call it before and after a change of floor, which changes the rate.
PataInfo& tower(Role& role) {
    auto& info = role.record<PataInfo>();
    double& since = role.record<PataClock>().Since;
    info.GainRate = kPataBaseTable->gain.at(info.Level);
    info.GainMax = info.GainRate * kPataBaseTable->gain.maxHour.value_or(1);
    int room = info.GainMax - info.GainCount;
    double earned = std::floor((world().now() - since) * info.GainRate / kHour);
    // When full, the clock moves to now, so time spent at the maximum earns nothing later. A rate
    // of 0 also ends here, with no room left, and does not reach the division below.
    if (earned >= room) {
        info.GainCount = info.GainMax;
        since = world().now();
    } else if (earned > 0) {
        info.GainCount += static_cast<int>(earned);
        // Advances by the time that the whole points took, and the rest counts later. At 10 an
        // hour, 15 minutes earn 2.5, floored to 2; the clock moves 12 minutes and 3 remain.
        since += earned * kHour / info.GainRate;
    }
    return info;
}

BattleTeam guards(int floor) { return guardTeam(static_cast<unsigned>(floor), floor - 1); }

NpcInfo nextGuard(const PataInfo& info) {
    if (kxPataPassAwardTable.isBoxLayer(info.nextFloor())) return {.RoleName = "过关宝箱"};
    BattleRole leader = *guards(info.nextFloor()).RoleBaseInfo;
    return {leader.HeadId, leader.RoleName, leader.FV};
}

Reply state(Role& role) {
    const PataInfo& info = tower(role);
    return Reply().add(info).add(nextGuard(info));
}

int floorToFight(Role& role) {
    const PataInfo& info = tower(role);
    // Pass stays set from a victory until the player moves on, and blocks a further fight until
    // then.
    require(info.Pass == ECommonState::NO && !kxPataPassAwardTable.isBoxLayer(info.nextFloor()));
    requireAttempt(info);
    return info.nextFloor();
}

}  // namespace

// Left at 0, the clock would make the first count cover all time since then and fill the store at
// once.
ON_NEW_ROLE(pata) { role.record<PataClock>().Since = world().now(); }

ON_NEW_BOT(pata) {
    constexpr int kLeastLag = 10, kMostLag = 22;  // by which a bot's floor is below its level
    if (isUnlocked(role, EFuncType::Pata))
        role.record<PataInfo>().Level = role.level() - world().random(kLeastLag, kMostLag);
}

EACH_DAY(pata) { renewAttempts(role.record<PataInfo>(), kFreeFights); }

// The city's shortcut and the tutorial open the tower without a request, so the snapshot names the guard too.
BEFORE_SNAPSHOT(pata) { role.record<NpcInfo>() = nextGuard(tower(role)); }

SERVE(GS_Pata_Data_Req) { return state(playerOf(caller, EFuncType::Pata)); }

SERVE(GS_Pata_PlayerList_Req) {
    std::vector<IdlePlayerEntry> players;
    for (const Role* role : world().roles())
        if (isUnlocked(*role, EFuncType::Pata)) players.push_back({role->info(), role->read<PataInfo>().nextFloor()});
    // Friends come first, and both groups keep the order of the world's list.
    std::ranges::stable_partition(players, [&asker = caller.player()](const IdlePlayerEntry& entry) {
        return areFriends(asker, entry.RoleBaseInfo.RoleId);
    });
    return Reply().add("PlayerList", players);
}

SERVE(GS_Pata_FightPreview_Req) {
    int floor = floorToFight(playerOf(caller, EFuncType::Pata));
    return Reply().add("Level", floor).add("EnemyTeam", guards(floor));
}

SERVE(GS_Pata_FightStart_Req) {
    Role& role = playerOf(caller, EFuncType::Pata);
    int floor = floorToFight(role);
    return Reply().add("Level", floor).add(beginFight(role, EFuncType::Pata, floor, {guards(floor)}));
}

SERVE(GS_Pata_FightResult_Req) {
    Role& role = caller.player();
    int stars = finishFight(role, EFuncType::Pata, request.Level, request.BattleResult);
    // Counts the fame at the old floor's rate before Level changes; `state` below then applies the
    // new rate.
    PataInfo& info = tower(role);
    // A lost fight uses an attempt too.
    useAttempt(info);
    Holdings holdings(role);
    if (stars > 0) {
        info.Level = request.Level;
        info.Pass = ECommonState::YES;
        holdings.give(existing(kxPataPassAwardTable.getRecord(info.Level)).awardList);
    }
    role.did(Deed::PataFight);
    return holdings.addTo(state(role).add(ResultInfo{stars}));
}

SERVE(GS_Pata_Forward_Req) {
    Role& role = playerOf(caller, EFuncType::Pata);
    tower(role).Pass = ECommonState::NO;
    return state(role);
}

SERVE(GS_Pata_AwardLevel_Req) {
    Role& role = playerOf(caller, EFuncType::Pata);
    PataInfo& info = tower(role);
    require(kxPataPassAwardTable.isBoxLayer(info.nextFloor()), EErrorCode::AwardConditionNotMet);
    ++info.Level;
    // Pass may still be set from the guard below, since a chest can be claimed without moving on
    // first. Left set, it would block the next fight.
    info.Pass = ECommonState::NO;
    Holdings holdings(role);
    holdings.give(existing(kxPataPassAwardTable.getRecord(info.Level)).awardBox);
    return holdings.addTo(state(role));
}

SERVE(GS_Pata_BuyCombat_Req) {
    Role& role = playerOf(caller, EFuncType::Pata);
    PataInfo& info = tower(role);
    Holdings holdings =
        sellAttempts(role, info, request.Count, info.more(role.info().VipLevel), kPataBaseTable->combat.buyCost);
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Pata_GetGain_Req) {
    Role& role = playerOf(caller, EFuncType::Pata);
    PataInfo& info = tower(role);
    require(info.GainCount > 0, EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    // The clock is left alone, so time towards the next point is not lost.
    holdings.give(money(EMoneyType::Pata, std::exchange(info.GainCount, 0)));
    return holdings.addTo(Reply().add(info));
}

}  // namespace kx
