/*
 * Shows the pages of the operate plans in the gallery, along with their unusual states. Many
 * entries go through page, which hands out items and shows one kind from the samples, while bare
 * cuts a plan down to its header. The others change a copy of everyKind() before it is shown, or
 * open a further window once the page is there.
 */
#include "../gallery.h"
#include "gamelogic/city/openers.h"
#include "samples.h"

namespace kx {
namespace {
using namespace plans;
using Kind = EPlanKind;

std::function<void()> page(Kind kind) {
    return [kind] {
        // One word is missing and another has an amount of two digits, so that both cases are in
        // the picture.
        haveItems({{kToken, 15}, {kFirstWord, 3}, {kFirstWord + 1, 1}, {kFirstWord + 2, 0}, {kFirstWord + 3, 12}});
        show(kind);
    };
}

// A plan of which the server has sent nothing but the header.
template<class Plan> std::function<void()> bare(Kind kind, PlanList<Plan> list) {
    // The pointer to a member picks the list, so that one function serves plans of different
    // types. The sample list must have at least one plan, whose header is borrowed.
    return [=] {
        OperateInfo info = everyKind();
        Plan empty;
        empty.BaseInfo = (info.*list)[0].BaseInfo;
        // Tells the plan from the sample that lent it the header.
        empty.BaseInfo.UUID = "bare";
        info.*list = {empty};
        show(kind, info);
    };
}

// The page comes first, so that the award window opens above it.
void showResult(std::initializer_list<int> slots) {
    show(Kind::LimitVipHero);
    showVipHeroAwardWnd({"限时夺宝", prizesAt(slots)});
}

const Exhibit kExhibits[] = {
    {"operate_recharge_daily", page(Kind::RechargeDaily)},
    {"operate_recharge_daily_single", page(Kind::RechargeDailySingle)},
    {"operate_recharge_daily_sum", page(Kind::RechargeDailySum)},
    {"operate_recharge_single", page(Kind::RechargeSingle)},
    {"operate_recharge_sum", page(Kind::RechargeSum)},
    {"operate_consum_daily", page(Kind::ConsumDailySum)},
    {"operate_consum", page(Kind::ConsumSum)},
    {"operate_time_hero", page(Kind::LimitTimeHero)},
    {"operate_time_shop", page(Kind::LimitTimeShop)},
    {"operate_login", page(Kind::LoginSum)},
    {"operate_active", page(Kind::DailyActive)},
    {"operate_draws", page(Kind::BarDraw)},
    {"operate_double", page(Kind::DoubleDrop)},
    {"operate_discount", page(Kind::ShopDiscount)},
    {"operate_exchange", page(Kind::PropsExchange)},
    {"operate_scratch", page(Kind::ScratchCard)},
    {"operate_words", page(Kind::JiZi)},
    {"operate_ring", page(Kind::LimitVipHero)},
    {"operate_ring_lvbu",
     [] {
         OperateInfo info = everyKind();
         // Changes only this copy, so that the other pictures keep the hero of the sample.
         info.LimitVipHeroList[0].BaseData.HeroTid = 4001;
         show(Kind::LimitVipHero, info);
     }},
    {"operate_ring_box",
     [] {
         show(Kind::LimitVipHero);
         showVipHeroBoxWnd("限时夺宝", 3);
     }},
    {"operate_ring_one", [] { showResult({1}); }},
    {"operate_ring_five", [] { showResult({2, 3, 1, 4, 5}); }},
    {"operate_empty_targets", bare(Kind::RechargeSum, &OperateInfo::RechargeSumList)},
    {"operate_empty_ring", bare(Kind::LimitVipHero, &OperateInfo::LimitVipHeroList)},
    {"operate_empty_exchange", bare(Kind::PropsExchange, &OperateInfo::PropsExchangeList)},
    {"operate_empty_scratch", bare(Kind::ScratchCard, &OperateInfo::ScratchCardList)},
    {"operate_city",
     [] {
         OperateInfo info = everyKind();
         info.DoubleDropList.push_back({{}, EFuncType::TrialRoundKill});
         info.JiZiList[0].BaseInfo.Type = EOpeartePlanType::Holiday;
         // The plans are in place before the city opens and are set once more when it is there.
         story::have(info);
         showMain();
         setState(info);
     }},
    {"operate_ring_running",
     [] {
         show(Kind::LimitVipHero);
         // Needs the page that show has just opened.
         draw(prizesAt({2, 4, 7, 6, 5}));
     },
     3.2},
};

}  // namespace
}  // namespace kx
