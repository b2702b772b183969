// The floor mode. Its day turns at 07:00, as its rule text says, and begins at the first stage of the player's floor.
// Revealed roads stay revealed.
#include "gamecore/player/bgz.h"

#include "gamecore/tables/challenge.h"
#include "gamecore/tables/vip.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fights.h"
#include "localserver/game/guards.h"
#include "localserver/game/unclaimed.h"
#include "localserver/game/unlock.h"
#include "network/msg_bgz.h"

#include <cmath>

namespace kx {
namespace {

constexpr int kFreeFights = 8;
constexpr int kAfterNewDay = 2 * kHour;
constexpr EErrorCode kNotOpen{34401}, kAllRoadsKnown{34403};
constexpr int kStageBox = 1, kFloorBox = 2;  // rows of the box table

struct BgzSecrets {
    static constexpr bool kServerOnly = true;
    std::array<int, kBgzStages> RightRoads{};  // of the present floor
    int TargetsTaken = 0;
    int Day = 0;                    // of the last renewal
    std::optional<int> DewFloor{};  // the floor that this renewal found, by which the day's dew is reckoned
};
RECORD(BgzSecrets, RightRoads, TargetsTaken, Day, DewFloor)

int today() { return World::dayOf(world().now() - kAfterNewDay); }

// The guards can be challenged from 07:00, when the attempts are renewed, to midnight.
void requireOpen() {
    constexpr int kOpensAt = 7;
    double localTime = world().now() + world().environment().TimeZone * kHour;
    require(std::fmod(localTime, kDay) >= kOpensAt * kHour, kNotOpen);
}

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

// Leads to the next stage, or after the last one to the next floor.
const std::vector<Award>& openBox(Role& role) {
    auto& info = role.record<BgzInfo>();
    bool last = info.MapStep + 1 == kBgzStages;
    if (last) beginFloor(role, info.Level + 1);
    else beginStage(info, info.MapStep + 1);
    role.did(Deed::BgzBox);
    return existing(kxBgzBoxTable.getRecord(last ? kFloorBox : kStageBox)).awardList;
}

Award takeDailyAward(Role& role) {
    auto& info = role.record<BgzInfo>();
    info.DailyAward.AwardState = ECommonState::END;
    return money(EMoneyType::Bgz, kBgzBaseTable->gain.at(role.read<BgzSecrets>().DewFloor.value_or(info.Level)));
}

// Returns whether a new day has begun.
bool renew(Role& role) {
    if (role.read<BgzSecrets>().Day >= today()) return false;
    role.record<BgzSecrets>().Day = today();
    auto& info = role.record<BgzInfo>();
    std::vector<Award> unclaimed;
    if (info.hasDailyAward()) unclaimed.push_back(takeDailyAward(role));
    if (info.hasBox()) std::ranges::copy(openBox(role), std::back_inserter(unclaimed));
    mailUnclaimed(role, "镜花水月", unclaimed);
    renewAttempts(info, kFreeFights);
    info.ClueCount = 0;
    beginStage(info, 0);
    role.record<BgzSecrets>().DewFloor = info.Level;
    if (isUnlocked(role, EFuncType::Bgz)) info.DailyAward.AwardState = ECommonState::YES;
    return true;
}

// The role's record, as it stands today.
BgzInfo& floorsOf(Role& role) {
    renew(role);
    return role.record<BgzInfo>();
}

// Refuses unless the guard of this road can be challenged now.
const BgzInfo& requireChallenge(Role& role, int road) {
    const BgzInfo& info = floorsOf(role);
    requireOpen();
    require(info.isGuarded(road));
    requireAttempt(info);
    return info;
}

}  // namespace

ON_NEW_ROLE(bgz) { beginFloor(role, 0); }

EACH_SECOND(bgz) {
    if (renew(role)) role.sync(MSG_ID::GS_Game_Data_Req);
}

BEFORE_SNAPSHOT(bgz) { renew(role); }

SERVE(GS_Bgz_Data_Req) { return Reply().add(floorsOf(playerOf(caller, EFuncType::Bgz))); }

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
    BgzInfo& info = floorsOf(role);
    std::int64_t guard = runningFightTarget(role);
    int stars = finishFight(role, EFuncType::Bgz, guard, request.BattleResult);
    // If a new day has reset the stage during the fight, the result is accepted but opens no road.
    int road = static_cast<int>(guard) - guardId(info.Level, info.MapStep, 0);
    bool sameStage = info.isGuarded(road);
    if (sameStage) useAttempt(info);
    if (sameStage && stars > 0) {
        info.MapRoad.at(static_cast<std::size_t>(road) - 1).State = ECommonState::YES;
        if (role.read<BgzSecrets>().RightRoads.at(static_cast<std::size_t>(info.MapStep)) == road) {
            reveal(role, info.MapStep);
            info.MapBox = ECommonState::YES;
        } else if (std::ranges::count(info.MapRoad, ECommonState::NO, &BgzRoad::State) == 1) {
            reveal(role, info.MapStep);  // so that no clue is bought for it
        }
    }
    role.did(Deed::BgzFight);
    return Holdings(role).addTo(Reply().add(info).add(ResultInfo{stars}));
}

SERVE(GS_Bgz_PassAward_Req) {
    Role& role = caller.player();
    BgzInfo& info = floorsOf(role);
    require(info.hasBox(), EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    holdings.give(openBox(role));
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Bgz_DailyAward_Req) {
    Role& role = caller.player();
    BgzInfo& info = floorsOf(role);
    require(info.hasDailyAward(), EErrorCode::CollectAward);
    Holdings holdings(role);
    holdings.give(takeDailyAward(role));
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Bgz_TargetAward_Req) {
    Role& role = caller.player();
    const BgzInfo& info = floorsOf(role);
    require(info.hasTargetAward(), EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    holdings.give(info.TargetAward.AwardList);
    ++role.record<BgzSecrets>().TargetsTaken;
    setTarget(role);
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Bgz_BuyCombat_Req) {
    Role& role = playerOf(caller, EFuncType::Bgz);
    BgzInfo& info = floorsOf(role);
    requireOpen();
    Holdings holdings =
        sellAttempts(role, info, request.Count, info.more(role.info().VipLevel), kBgzBaseTable->combat.buyCost);
    return holdings.addTo(Reply().add(info));
}

// A clue reveals the first stage that is not known yet.
SERVE(GS_Bgz_OpenClue_Req) {
    Role& role = playerOf(caller, EFuncType::Bgz);
    BgzInfo& info = floorsOf(role);
    require(info.ClueCount < existing(kxVipTable.getRecord(role.info().VipLevel)).bgzClue, EErrorCode::DailyLimit);
    auto unknown = std::ranges::find(info.MapClue, 0);
    require(unknown != info.MapClue.end(), kAllRoadsKnown);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Gold, priceOfNext(kBgzBaseTable->clue.cost, info.ClueCount++)));
    reveal(role, static_cast<int>(unknown - info.MapClue.begin()));
    return holdings.addTo(Reply().add(info));
}

}  // namespace kx
