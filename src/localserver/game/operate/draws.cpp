// The plans of chance: scratch cards, and the ring of prizes.
#include "localserver/game/drawn.h"
#include "localserver/game/operate/calendar.h"
#include "localserver/game/operate/plans.h"
#include "localserver/serve.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

constexpr EErrorCode kVipTooLow{31481}, kNoCardTurned{34801}, kNoTicketLeft{34803};

// An index into the offers of the plan's row, by their weights.
std::size_t drawOffer(const OperatePlan& plan, bool onlyRare = false) {
    std::vector<double> weights;
    // With onlyRare, a common prize gets weight 0 but stays in the list, so the index still fits
    // the offers. Weights of 50, 30 and a rare 20 become 0, 0 and 20, which leaves index 2.
    for (const CalendarEntry& offer : calendarPlanOf(plan).offerEntries())
        weights.push_back(offer.rare || !onlyRare ? offer.weight : 0);
    return world().weighted(weights);
}

Reply payForCards(Role& role, const Award& cost) {
    Holdings holdings(role);
    holdings.pay(cost);
    return holdings.addTo(plansOf(role, &OperateInfo::ScratchCardList));
}

// Each draw adds luck. Full luck guarantees a rare prize, and a rare prize resets the luck.
Award drawPrize(LimitVipHero& plan) {
    VipHeroData& data = plan.BaseData;
    ++data.Count;
    // With MaxLucky 10 and Lucky 9, this draw raises Lucky to 10 and is made among the rare
    // prizes. The test for a rare prize on the ring keeps the weights from all being 0.
    bool sure = ++data.Lucky >= data.MaxLucky && std::ranges::any_of(plan.RandList, &RingPrize::Rare);
    // Slots count from 1 in the order of the offers. The ring was copied when the plan began,
    // while the weights come from the calendar as it is now, so the slot is looked up and not
    // taken for granted.
    int slot = static_cast<int>(drawOffer(plan.BaseInfo, sure)) + 1;
    const RingPrize& prize = existing(entryAt(plan.RandList, slot), EErrorCode::ConfigAbnormal);
    if (prize.Rare) data.Lucky = 0;
    return prize.AwardDetail;
}

}  // namespace

SERVE(GS_Operate_ScratchCard_Req) {
    Role& role = caller.player();
    ScratchCard& plan = runningPlan(role, &OperateInfo::ScratchCardList, request.UUID);
    // The index comes from the client and counts from 1, so it is checked before it is used on the
    // list.
    require(request.Index >= 1 && request.Index <= std::ssize(plan.ScratchList));
    int& card = plan.ScratchList[static_cast<std::size_t>(request.Index - 1)];
    require(card == ScratchCard::kFaceDown);
    card = static_cast<int>(drawOffer(plan.BaseInfo)) + 1;
    // Counts are compared because a prize may name a picture more than once. A CardList of 2, 2, 5
    // needs two cards with picture 2 and one with picture 5, wherever they lie.
    reachTargets(plan, [&](const ScratchPrize& prize) {
        return std::ranges::all_of(prize.CardList, [&](int picture) {
            return std::ranges::count(plan.ScratchList, picture) >= std::ranges::count(prize.CardList, picture);
        });
    });
    return payForCards(role, {EResourceType::Props, plan.PropsId, 1});
}

SERVE(GS_Operate_ScratchCardTarget_Req) { return claimTarget(caller.player(), &OperateInfo::ScratchCardList, request); }

SERVE(GS_Operate_ScratchCardReset_Req) {
    Role& role = caller.player();
    ScratchCard& plan = runningPlan(role, &OperateInfo::ScratchCardList, request.UUID);
    require(std::ranges::count(plan.ScratchList, ScratchCard::kFaceDown) < ScratchCard::kCards, kNoCardTurned);
    // The reset itself costs diamonds and no ticket, but one must be held, since turning a card of
    // the new sheet takes one.
    require(Holdings(role).count(EResourceType::Props, plan.PropsId) > 0, kNoTicketLeft);
    // Resetting a sheet with all cards turned does not count against ResetMax. This has to be
    // decided before the cards are turned down again.
    if (!plan.allTurned()) require(++plan.ResetCount <= plan.ResetMax, EErrorCode::ResetLimit);
    std::ranges::fill(plan.ScratchList, ScratchCard::kFaceDown);
    // Prizes that were reached but not claimed are mailed here, and all of them can be won again
    // on the new sheet.
    reopenTargets(role, plan);
    return payForCards(role, money(EMoneyType::Diamond, plan.ResetDiamond));
}

SERVE(GS_Operate_LimitVipHeroDraw_Req) {
    Role& role = caller.player();
    LimitVipHero& plan = runningPlan(role, &OperateInfo::LimitVipHeroList, request.UUID);
    require(request.Count == 1 || request.Count == kFiveDraws, EErrorCode::InvalidParameter);
    require(role.info().VipLevel >= plan.BaseData.LimitVip, kVipTooLow);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::LimitVipHero, plan.BaseData.costOf(request.Count)));
    std::vector<Award> prizes;
    // The draws follow one another, so luck carries over within a set. If it fills up at the third
    // of five draws, that prize is rare and the fourth draw starts again from 0.
    for (int i = 0; i < request.Count; ++i) prizes.push_back(drawPrize(plan));
    holdings.give(prizes);
    // drawPrize has already raised Count, so the boxes are checked once, against the total after
    // the last draw.
    reachTargetsUpTo(plan, plan.BaseData.Count);
    return drawReply(holdings, plansOf(role, &OperateInfo::LimitVipHeroList), prizes);
}

SERVE(GS_Operate_LimitVipHeroAward_Req) {
    return claimTarget(caller.player(), &OperateInfo::LimitVipHeroList, request);
}

}  // namespace kx
