// The two games of chance: the turntable and the lucky diamond.
#include "gamecore/tables/activity.h"
#include "localserver/game/activity/rules.h"
#include "localserver/world/deeds.h"
#include "network/msg_activity.h"

namespace kx {
namespace {

constexpr EErrorCode kNoRefreshLeft{31477};
constexpr std::size_t kWinnersKept = 10;

// The number of draws made is also the index of the next one in the rules.
struct LuckyDraws {
    static constexpr bool kServerOnly = true;
    std::size_t Made = 0;
};
RECORD(LuckyDraws, Made)

struct LuckyWinners {
    std::vector<LuckyWinner> RecordList;  // the latest first
};
RECORD(LuckyWinners, RecordList)

TurntableInfo& wheelOf(Role& role) {
    auto& wheel = role.record<ActivityInfo>().Turntable;
    require(wheel.has_value());
    return *wheel;
}

// Builds a new set of slots, which also forgets the earlier hits. A slot draws its prize among the
// table rows with its own index, by their weights; rows of other slots weigh 0 and cannot be
// picked.
void fill(TurntableInfo& wheel) {
    wheel.SlotList.clear();
    for (int index = 1; index <= std::ssize(activityRules().Turntable.SlotWeights); ++index) {
        const Turntable& prize =
            world().pick(kxTurntableTable, [=](const Turntable& row) { return row.index == index ? row.weight : 0; });
        wheel.SlotList.push_back({index, {prize.type, prize.id, prize.count}});
    }
}

// The first spin and the first refresh of a day are free.
void payToken(Holdings& holdings, int& cost) { holdings.pay(money(EMoneyType::Turntable, std::exchange(cost, 1))); }

// Gives null when the role has made all draws. The pointer leads into the rules, not into the
// role, so it outlives a change of Made.
const ActivityRules::LuckyDraw* nextDraw(const Role& role) {
    const auto& draws = activityRules().LuckyDraws;
    std::size_t made = role.read<LuckyDraws>().Made;
    return made < draws.size() ? &draws[made] : nullptr;
}

// Replaces what the client sees with the draw after the ones already made. The lowest income is
// left out of it, and after the last draw an empty offer is stored.
const LuckyDiamondInfo& offerDraw(Role& role) {
    const auto* draw = nextDraw(role);
    return role.record<ActivityInfo>().LuckyDiamond.emplace(
        draw ? LuckyDiamondInfo{draw->Diamond, draw->NeedVip, draw->MaxIncome} : LuckyDiamondInfo());
}

void addWinner(const Role& role, int diamonds) {
    auto& winners = world().record<LuckyWinners>().RecordList;
    winners.insert(winners.begin(), {role.info().RoleName, diamonds});
    if (winners.size() > kWinnersKept) winners.pop_back();
}

}  // namespace

// The wheel is built anew, so yesterday's counts, hits and raised costs end here.
EACH_DAY(turntable) {
    const auto& limits = activityRules().Turntable;
    fill(role.record<ActivityInfo>().Turntable.emplace(
        TurntableInfo{.RunMax = limits.RunMax, .RefreshMax = limits.RefreshMax}));
}

SERVE(GS_Activity_Turntable_Req) {
    Role& role = caller.player();
    TurntableInfo& wheel = wheelOf(role);
    require(wheel.hasSpins(), EErrorCode::DailyLimit);
    require(!wheel.isEmpty());
    Holdings holdings(role);
    payToken(holdings, wheel.RunCost);
    ++wheel.RunCount;

    // A copy, because slots already hit are set to 0 for this spin. With weights 50, 30 and 20 and
    // the first slot hit, the second comes up in 30 of 50 cases.
    std::vector<double> weights = activityRules().Turntable.SlotWeights;
    // Keeps weights and slots the same length when a stored wheel has another number of slots than
    // the rules. Added entries weigh 0.
    weights.resize(wheel.SlotList.size());
    for (std::size_t i = 0; i < weights.size(); ++i)
        if (wheel.SlotList[i].State) weights[i] = 0;
    TurntableSlot& hit = wheel.SlotList[world().weighted(weights)];
    hit.State = 1;
    holdings.give(hit.Award);
    role.did(Deed::TurntableSpin);
    return holdings.addTo(Reply().add("Turntable", wheel).add("Index", hit.Index));
}

SERVE(GS_Activity_TurntableRefresh_Req) {
    TurntableInfo& wheel = wheelOf(caller.player());
    require(wheel.hasSpins(), EErrorCode::DailyLimit);
    // A wheel with no prizes left may be refreshed without using up the limit, though the token is
    // still due. Otherwise a RefreshMax of 3 lets counts 0, 1 and 2 through.
    if (!wheel.isEmpty()) require(wheel.RefreshCount++ < wheel.RefreshMax, kNoRefreshLeft);
    Holdings holdings(caller.player());
    payToken(holdings, wheel.RefreshCost);
    fill(wheel);
    return holdings.addTo(Reply().add("Turntable", wheel));
}

ON_NEW_ROLE(luckyDiamond) { offerDraw(role); }

// Gives the winners' list its first entries, one for each role up to the number of draws. Each
// shows the middle of its draw's range: 100 to 200 gives 150.
ON_NEW_WORLD(luckyDiamond) {
    const auto& draws = activityRules().LuckyDraws;
    std::vector<Role*> roles = world().roles();
    for (std::size_t i = 0; i < std::min(roles.size(), draws.size()); ++i)
        addWinner(*roles[i], (draws[i].MinIncome + draws[i].MaxIncome) / 2);
}

SERVE(GS_Activity_LuckyDiamond_Req) {
    Role& role = caller.player();
    const auto& draw = existing(nextDraw(role), EErrorCode::DailyLimit);
    require(role.info().VipLevel >= draw.NeedVip, EErrorCode::ActivateLimit);
    Holdings holdings(role);
    // The stake is paid before the win is added, so the win cannot help to pay for it.
    holdings.pay(money(EMoneyType::Diamond, draw.Diamond));
    int won = world().random(draw.MinIncome, draw.MaxIncome);
    holdings.give(money(EMoneyType::Diamond, won));
    // Must come before offerDraw below, which uses this count to find the next draw.
    ++role.record<LuckyDraws>().Made;
    Reply reply = holdings.addTo(Reply()
                                     .add("HitDiamond", won)
                                     .add("LuckyDiamond", offerDraw(role))
                                     .add("RecordList", world().read<LuckyWinners>().RecordList));
    addWinner(role, won);  // not in this reply: the client shows its list while the reels still turn
    return reply;
}

SERVE(GS_Activity_LuckyDiamondRecord_Req) { return Reply().add("RecordList", world().read<LuckyWinners>().RecordList); }

}  // namespace kx
