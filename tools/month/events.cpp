/*
 * Collects what the running events have to give, working from one snapshot of OperateInfo.
 * Finished targets are claimed first, then offers are exchanged, and the plans with requests of
 * their own come last. The snapshot is not refreshed, so a listed target that is completed by
 * these very requests waits for the next call.
 */
#include "gamecore/player/operate.h"
#include "habits.h"
#include "network/msg_operate.h"

namespace kx::month {

namespace {

// Fits any plan with a BaseInfo.UUID and a TargetList. The caller names the claim, and the kind of
// plan is deduced.
template<class Claim> void claimTargets(Player& player, const auto& plans) {
    for (const auto& plan : plans)
        for (const auto& target : plan.TargetList)
            if (target.State == ECommonState::YES) player.ask(Claim{plan.BaseInfo.UUID, target.Index});
}

// Each offer is repeated until refused before the next is tried, so earlier offers have first call
// on shared materials.
template<class Exchange> void exchangeAll(Player& player, const auto& plans) {
    for (const auto& plan : plans)
        for (const auto& offer : plan.ExchangeList) player.repeat(Exchange{plan.BaseInfo.UUID, offer.Index});
}

}  // namespace

void joinEvents(Player& player) {
    const auto events = player.read<OperateInfo>();
    claimTargets<GS_Operate_LoginSum_Req>(player, events.LoginSumList);
    claimTargets<GS_Operate_ConsumSum_Req>(player, events.ConsumSumList);
    claimTargets<GS_Operate_ConsumDailySum_Req>(player, events.ConsumDailySumList);
    claimTargets<GS_Operate_BarDraw_Req>(player, events.BarDrawList);
    claimTargets<GS_Operate_PropsExchangeTarget_Req>(player, events.PropsExchangeList);
    claimTargets<GS_Operate_ScratchCardTarget_Req>(player, events.ScratchCardList);
    exchangeAll<GS_Operate_PropsExchange_Req>(player, events.PropsExchangeList);
    exchangeAll<GS_Operate_JiZi_Req>(player, events.JiZiList);
    for (const DailyActivePlan& plan : events.DailyActiveList)
        player.ask(GS_Operate_DailyActive_Req{plan.BaseInfo.UUID});
    // Cards count from 1. A refused card does not stop the others from being tried.
    for (const ScratchCard& plan : events.ScratchCardList)
        for (int card = 1; card <= ScratchCard::kCards; ++card)
            player.ask(GS_Operate_ScratchCard_Req{plan.BaseInfo.UUID, card});
    for (const LimitTimeHero& plan : events.LimitTimeHeroList) {
        // Drawing goes on until refused, and only then is the score award requested. Only the
        // first entry of ScoreList is asked for, and the list must not be empty.
        player.repeat(GS_Operate_LimitTimeHeroDraw_Req{plan.BaseInfo.UUID});
        player.ask(GS_Operate_LimitTimeHeroScore_Req{plan.BaseInfo.UUID, plan.ScoreList.front().Index});
    }
}

}  // namespace kx::month
