#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"

#include <algorithm>

// A plan is a live event that the server schedules. The client knows nothing of a plan beyond its record.
namespace kx {

// The header of every plan.
struct OperatePlan {
    std::string UUID, Content;
    double StartTm = 0, EndTm = 0;  // server time; both 0: always
    std::string Title;
    EOpeartePlanType Type{};

    bool isHoliday() const { return Type == EOpeartePlanType::Holiday; }
    bool runsAt(double time) const { return (StartTm == 0 && EndTm == 0) || (time >= StartTm && time <= EndTm); }
};
RECORD(OperatePlan, UUID, Content, StartTm, EndTm, Title, Type)

// Whether an entry has been taken as often as its `LimitNum` allows. A limit of 0 means unlimited.
inline bool isUsedUp(const auto& entry) { return entry.LimitNum != 0 && entry.Count >= entry.LimitNum; }

// ---- Targets: recharge, consumption, login days and recruitment draws ----

struct PlanTarget {
    int Index = 0, Target = 0;
    ECommonState State{};  // not reached, claimable, claimed
    std::vector<Award> AwardList;
};
RECORD(PlanTarget, Index, Target, State, AwardList)

struct TargetPlan {
    OperatePlan BaseInfo;
    std::int64_t Count = 0;  // the running total, of the kinds that have one
    std::vector<PlanTarget> TargetList;
};
RECORD(TargetPlan, BaseInfo, Count, TargetList)

struct BarDrawPlan : TargetPlan {
    EBarType BarType{};  // the pool that counts
};
RECORD(BarDrawPlan, BaseInfo, Count, TargetList, BarType)

// ---- A pack for the day's activity points ----

enum class EPackState { Unclaimed, Claimed };
struct DailyActivePlan {
    static constexpr int kPointsNeeded = 100;
    OperatePlan BaseInfo;
    EPackState State{};
    std::vector<Award> AwardList;
};
RECORD(DailyActivePlan, BaseInfo, State, AwardList)

// ---- Effects that the server applies elsewhere ----

struct DoubleDrop {
    OperatePlan BaseInfo;
    EFuncType FuncType{};  // the mode that gives twice as much
};
RECORD(DoubleDrop, BaseInfo, FuncType)

struct ShopDiscount {
    OperatePlan BaseInfo;
};
RECORD(ShopDiscount, BaseInfo)

// ---- Goods ----

struct LimitTimeGood {
    int Index = 0, SalePrice = 0, ShowPrice = 0;  // in diamonds; before the sale
    int LimitNum = 0, Count = 0;
    Award AwardDetail;
};
RECORD(LimitTimeGood, Index, SalePrice, ShowPrice, LimitNum, Count, AwardDetail)
struct LimitTimeShop {
    OperatePlan BaseInfo;
    std::vector<LimitTimeGood> ItemList;
};
RECORD(LimitTimeShop, BaseInfo, ItemList)

struct DirectGiftGoods {
    int GoodsId = 0, Price = 0;
    int LimitNum = 0, BoughtCount = 0;  // 0: no limit
    std::vector<Award> AwardList;
};
RECORD(DirectGiftGoods, GoodsId, Price, LimitNum, BoughtCount, AwardList)
struct DirectGift {  // packs that are paid for in the store
    OperatePlan BaseInfo;
    std::vector<DirectGiftGoods> GoodsList;
};
RECORD(DirectGift, BaseInfo, GoodsList)

// ---- Things to collect and exchange ----

struct TokenOffer {
    int Index = 0, PropsNum = 0;  // tokens for one exchange
    int LimitNum = 0, Count = 0;
    std::vector<Award> AwardList;
};
RECORD(TokenOffer, Index, PropsNum, LimitNum, Count, AwardList)
struct PropsExchange {
    static constexpr int kBoxes = 3;
    OperatePlan BaseInfo;
    int PropsId = 0;         // the token, an item
    std::int64_t Count = 0;  // what the boxes measure
    std::vector<TokenOffer> ExchangeList;
    std::vector<PlanTarget> TargetList;

    std::int64_t tokensSpent() const {
        std::int64_t spent = 0;
        for (const TokenOffer& offer : ExchangeList) spent += std::int64_t(offer.PropsNum) * offer.Count;
        return spent;
    }
};
RECORD(PropsExchange, BaseInfo, PropsId, Count, ExchangeList, TargetList)

struct WordOffer {
    int Index = 0;
    std::vector<int> Props;  // items, one of each
    int LimitNum = 0, Count = 0;
    std::vector<Award> AwardList;
};
RECORD(WordOffer, Index, Props, LimitNum, Count, AwardList)
struct JiZiPlan {
    OperatePlan BaseInfo;
    std::vector<int> Props;  // all words of the event
    std::vector<WordOffer> ExchangeList;
};
RECORD(JiZiPlan, BaseInfo, Props, ExchangeList)

struct ScratchPrize {
    int Index = 0, Prize = 0;   // 0 is the special prize, 1 the first
    std::vector<int> CardList;  // the pictures that win it
    ECommonState State{};
    std::vector<Award> AwardList;
};
RECORD(ScratchPrize, Index, Prize, CardList, State, AwardList)
struct ScratchCard {
    static constexpr int kCards = 9, kFaceDown = 0;
    OperatePlan BaseInfo;
    int PropsId = 0;               // the ticket, one of the props
    std::vector<int> ScratchList;  // the picture of each card
    int ResetDiamond = 0, ResetMax = 0, ResetCount = 0;
    std::vector<ScratchPrize> TargetList;

    bool allTurned() const { return std::ranges::count(ScratchList, kFaceDown) == 0; }
};
RECORD(ScratchCard, BaseInfo, PropsId, ScratchList, ResetDiamond, ResetMax, ResetCount, TargetList)

// ---- Draws for one featured hero. Each earns score, which buys awards. ----

struct TimeHeroData {
    int HeroTid = 0, OnceCost = 0, OnceScore = 0;
    int LeftScore = 0, TotalScore = 0;
    double NextFreeTm = 0;  // server time
};
RECORD(TimeHeroData, HeroTid, OnceCost, OnceScore, LeftScore, TotalScore, NextFreeTm)
struct TimeHeroScore {
    int Index = 0, Score = 0;
    int LimitNum = 0, Count = 0;
    std::vector<Award> AwardList;
};
RECORD(TimeHeroScore, Index, Score, LimitNum, Count, AwardList)
struct LimitTimeHero {
    OperatePlan BaseInfo;
    TimeHeroData BaseData;
    std::vector<TimeHeroScore> ScoreList;
};
RECORD(LimitTimeHero, BaseInfo, BaseData, ScoreList)

// ---- Draws from a ring of prizes, for VIP players ----

inline constexpr int kFiveDraws = 5;
struct VipHeroData {
    int HeroTid = 0, OnceCost = 0, FiveCost = 0;
    int Lucky = 0, MaxLucky = 0;
    int Count = 0, LimitVip = 0;  // draws made; the lowest level that may draw

    int costOf(int draws) const { return draws == 1 ? OnceCost : FiveCost; }
};
RECORD(VipHeroData, HeroTid, OnceCost, FiveCost, Lucky, MaxLucky, Count, LimitVip)
struct RingPrize {
    int Index = 0, Rare = 0;  // the slot, from 1; 1 for a rare prize
    Award AwardDetail;
};
RECORD(RingPrize, Index, Rare, AwardDetail)
struct LimitVipHero {
    static constexpr int kSlots = 14, kBoxes = 5;
    OperatePlan BaseInfo;
    VipHeroData BaseData;
    std::vector<RingPrize> RandList;
    std::vector<PlanTarget> TargetList;
};
RECORD(LimitVipHero, BaseInfo, BaseData, RandList, TargetList)

// ---- All plans, kind by kind in the server's order ----

struct OperateInfo {
    static constexpr GameEvent event = Event_Update_Operate;
    std::vector<TargetPlan> RechargeDailyList, RechargeDailySingleList, RechargeDailySumList, RechargeSingleList,
        RechargeSumList, ConsumDailySumList, ConsumSumList, LoginSumList;
    std::vector<LimitTimeHero> LimitTimeHeroList;
    std::vector<LimitTimeShop> LimitTimeShopList;
    std::vector<LimitVipHero> LimitVipHeroList;
    std::vector<DailyActivePlan> DailyActiveList;
    std::vector<BarDrawPlan> BarDrawList;
    std::vector<DoubleDrop> DoubleDropList;
    std::vector<ShopDiscount> ShopDiscountList;
    std::vector<PropsExchange> PropsExchangeList;
    std::vector<ScratchCard> ScratchCardList;
    std::vector<JiZiPlan> JiZiList;
    std::vector<DirectGift> RechargeGiftList;  // shown by the gift window
};
RECORD(OperateInfo, RechargeDailyList, RechargeDailySingleList, RechargeDailySumList, RechargeSingleList,
       RechargeSumList, ConsumDailySumList, ConsumSumList, LoginSumList, LimitTimeHeroList, LimitTimeShopList,
       LimitVipHeroList, DailyActiveList, BarDrawList, DoubleDropList, ShopDiscountList, PropsExchangeList,
       ScratchCardList, JiZiList, RechargeGiftList)

template<class Plan> using PlanList = std::vector<Plan> OperateInfo::*;

// The entry of a plan's list that has this `Index`, or null.
auto* entryAt(auto& entries, int index) {
    auto found = std::ranges::find_if(entries, [&](const auto& entry) { return entry.Index == index; });
    return found == entries.end() ? nullptr : &*found;
}

}  // namespace kx
