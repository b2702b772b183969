// The floor mode. Each day begins at the first stage of the player's floor; revealed roads stay revealed.
#include "gamecore/player/bgz.h"

#include "gamecore/tables/challenge.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fights.h"
#include "localserver/game/guards.h"
#include "localserver/game/unlock.h"
#include "network/msg_bgz.h"

namespace kx {
namespace {

constexpr int kFreeFights = 8;
// The guards can be challenged from 07:00 to midnight, as the rule text says. Counted from the day's turn.
constexpr int kOpens = 2 * kHour, kCloses = 19 * kHour;
constexpr EErrorCode kNotOpen = EErrorCode::CampaignNotOpen;
constexpr int kStageBox = 1, kFloorBox = 2;  // rows of the box table

struct BgzSecrets {
    static constexpr bool kServerOnly = true;
    std::array<int, kBgzStages> RightRoads{};  // of the present floor
    int TargetsTaken = 0;
};
RECORD(BgzSecrets, RightRoads, TargetsTaken)

// One number for each guard of all floors.
int guardId(int floor, int stage, int road) { return (floor * kBgzStages + stage) * kBgzRoads + road; }

BattleTeam guards(const BgzInfo& info, int road) {
    constexpr unsigned kApartFromTower = 100'000;
    constexpr int kTowerFloorsBefore = 8;  // since this mode opens later
    return guardTeam(kApartFromTower + static_cast<unsigned>(guardId(info.Level, info.MapStep, road)),
                     kTowerFloorsBefore + info.Level * kBgzStages + info.MapStep);
}

void beginStage(BgzInfo& info, int stage) {
    info.MapStep = stage;
    info.MapBox = ECommonState::NO;
    info.MapRoad.clear();
    for (int road = 1; road <= kBgzRoads; ++road)
        info.MapRoad.push_back({road, ECommonState::NO, {guards(info, road).RoleBaseInfo->HeadId}});
}

// After the last target the next one lies out of reach, and has no award.
void setTarget(Role& role) {
    auto& info = role.record<BgzInfo>();
    const BgzTarget* next = kxBgzTargetTable.getRecord(role.read<BgzSecrets>().TargetsTaken + 1);
    info.TargetAward = {info.Level, next ? next->target : info.Level + 1,
                        next ? next->awardList : std::vector<Award>()};
}

void beginFloor(Role& role, int floor) {
    auto& info = role.record<BgzInfo>();
    info.Level = floor;
    info.MapClue = {};
    for (int& road : role.record<BgzSecrets>().RightRoads) road = world().random(1, kBgzRoads);
    beginStage(info, 0);
    setTarget(role);
}

void reveal(Role& role, int stage) {
    auto i = static_cast<std::size_t>(stage);
    role.record<BgzInfo>().MapClue.at(i) = role.read<BgzSecrets>().RightRoads.at(i);
}

// Refuses unless the guard of this road can be challenged now.
const BgzInfo& requireChallenge(const Role& role, int road) {
    const auto& info = role.read<BgzInfo>();
    double timeOfDay = world().now() - World::startOfDay(world().day());
    require(kOpens <= timeOfDay && timeOfDay < kCloses, kNotOpen);
    require(info.isGuarded(road));
    requireAttempt(info);
    return info;
}

}  // namespace

ON_NEW_ROLE(bgz) { beginFloor(role, 0); }

EACH_DAY(bgz) {
    auto& info = role.record<BgzInfo>();
    renewAttempts(info, kFreeFights);
    info.ClueCount = 0;
    beginStage(info, 0);
    if (isUnlocked(role, EFuncType::Bgz)) info.DailyAward.AwardState = ECommonState::YES;
}

SERVE(GS_Bgz_Data_Req) { return Reply().add(playerOf(caller, EFuncType::Bgz).read<BgzInfo>()); }

SERVE(GS_Bgz_FightPreview_Req) {
    const BgzInfo& info = requireChallenge(playerOf(caller, EFuncType::Bgz), request.Road);
    return Reply().add("Road", request.Road).add("EnemyTeam", guards(info, request.Road));
}

SERVE(GS_Bgz_FightStart_Req) {
    Role& role = playerOf(caller, EFuncType::Bgz);
    const BgzInfo& info = requireChallenge(role, request.Road);
    BattleInfo battle =
        beginFight(role, EFuncType::Bgz, guardId(info.Level, info.MapStep, request.Road), {guards(info, request.Road)});
    return Reply().add("Level", info.Level).add("Step", info.MapStep).add("Road", request.Road).add(battle);
}

SERVE(GS_Bgz_FightResult_Req) {
    Role& role = caller.player();
    auto& info = role.record<BgzInfo>();
    require(info.isGuarded(request.Road), EErrorCode::BattleResultRepeat);
    // If a new day has reset the stage during the fight, the result is accepted but opens no road.
    bool sameStage = request.Level == info.Level && request.Step == info.MapStep;
    std::int64_t guard = sameStage ? guardId(info.Level, info.MapStep, request.Road) : runningFightTarget(role);
    int stars = finishFight(role, EFuncType::Bgz, guard, request.BattleResult);
    if (sameStage) useAttempt(info);
    if (sameStage && stars > 0) {
        info.MapRoad.at(static_cast<std::size_t>(request.Road) - 1).State = ECommonState::YES;
        if (role.read<BgzSecrets>().RightRoads.at(static_cast<std::size_t>(info.MapStep)) == request.Road) {
            reveal(role, info.MapStep);
            info.MapBox = ECommonState::YES;
        }
    }
    role.did(Deed::BgzFight);
    return Holdings(role).addTo(Reply().add(info).add(ResultInfo{stars}));
}

SERVE(GS_Bgz_PassAward_Req) {
    Role& role = caller.player();
    auto& info = role.record<BgzInfo>();
    require(info.hasBox(), EErrorCode::AwardConditionNotMet);
    bool last = info.MapStep + 1 == kBgzStages;
    Holdings holdings(role);
    holdings.give(existing(kxBgzBoxTable.getRecord(last ? kFloorBox : kStageBox)).awardList);
    if (last) beginFloor(role, info.Level + 1);
    else beginStage(info, info.MapStep + 1);
    role.did(Deed::BgzBox);
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Bgz_DailyAward_Req) {
    Role& role = caller.player();
    auto& info = role.record<BgzInfo>();
    require(info.hasDailyAward(), EErrorCode::CollectAward);
    info.DailyAward.AwardState = ECommonState::END;
    Holdings holdings(role);
    holdings.give(money(EMoneyType::Bgz, kBgzBaseTable->gain.at(info.Level)));
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Bgz_TargetAward_Req) {
    Role& role = caller.player();
    const auto& info = role.read<BgzInfo>();
    require(info.hasTargetAward(), EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    holdings.give(info.TargetAward.AwardList);
    ++role.record<BgzSecrets>().TargetsTaken;
    setTarget(role);
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Bgz_BuyCombat_Req) {
    Role& role = playerOf(caller, EFuncType::Bgz);
    auto& info = role.record<BgzInfo>();
    Holdings holdings = sellAttempts(role, info, request.Count, &Vip::bgzBuy, kBgzBaseTable->combat.buyCost);
    return holdings.addTo(Reply().add(info));
}

// A clue reveals the first stage that is not known yet.
SERVE(GS_Bgz_OpenClue_Req) {
    Role& role = playerOf(caller, EFuncType::Bgz);
    auto& info = role.record<BgzInfo>();
    require(info.ClueCount < existing(kxVipTable.getRecord(role.info().VipLevel)).bgzClue, EErrorCode::CollectLimit);
    auto unknown = std::ranges::find(info.MapClue, 0);
    require(unknown != info.MapClue.end());
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Gold, priceOfNext(kBgzBaseTable->clue.cost, info.ClueCount++)));
    reveal(role, static_cast<int>(unknown - info.MapClue.begin()));
    return holdings.addTo(Reply().add(info));
}

}  // namespace kx
