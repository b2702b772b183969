/*
 * Works out which paid offers apply, which awards wait to be claimed and which tabs the gift
 * window shows, from the shop record, the growth gifts and the direct offer. The checks build on
 * each other: the claim checks feed hasGiftNotify(), and the state checks choose the tabs. Without
 * a shop record the defaults apply, so some checks also test that the base information has
 * arrived.
 */
#include "gamecore/player/gift.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/vip.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/vip.h"

namespace kx {

std::shared_ptr<const VipShopInfo> kxGiftHandler::info() const { return gameDataOrEmpty<VipShopInfo>(); }

VipShopBase kxGiftHandler::baseInfo() const { return info()->VipShopBaseInfo.value_or(VipShopBase()); }

std::optional<MonthCard> kxGiftHandler::getVipCard(int goodsId) const {
    // Keeps the record alive while `card` points into its list; the result is a copy.
    auto shop = info();
    const MonthCard* card = findGoods(shop->VipCard, goodsId);
    return card ? std::optional(*card) : std::nullopt;
}

bool kxGiftHandler::isFirstRecharge() const { return getFirstRechargeData().State == 1; }

bool kxGiftHandler::isFirstRechargeOver() const {
    FirstRechargeState first = getFirstRechargeData();
    // Before the data arrives both counts are 0, and 0 >= 0 would read as finished, so State is
    // tested as well.
    return first.State != 0 && first.Count >= first.Total;
}

bool kxGiftHandler::isGuanYuNotBuy() const {
    auto shop = info();
    const NovicePack* pack = findGoods(shop->NoviceShop, kxVipShopTable.getGuanYuGoodId());
    return !g_VIPCheck && pack && pack->BoughtCount < 1;
}

bool kxGiftHandler::isTwoCardBonusOpen() const {
    return info()->VipShopBaseInfo && baseInfo().FirstTwoCard != ECommonState::END;
}

bool kxGiftHandler::isFirstCardOpen() const { return isTwoCardBonusOpen() || hasFirstCardGift(); }

bool kxGiftHandler::hasFirstBuyGift() const { return isFirstRecharge() && getFirstRechargeData().TodayState == 0; }

bool kxGiftHandler::hasFirstCardGift() const {
    return baseInfo().FirstTwoCard == ECommonState::YES ||
           std::ranges::count(info()->VipCard, ECommonState::YES, &MonthCard::FirstAward);
}

bool kxGiftHandler::hasTwoCardGift() const {
    return baseInfo().DailyTwoCard == ECommonState::YES ||
           std::ranges::count(info()->VipCard, ECommonState::YES, &MonthCard::DailyAward);
}

bool kxGiftHandler::hasDailyCardGift() const {
    auto shop = info();
    if (g_VIPCheck || shop->DailyShop.empty()) return false;
    // DailyFreeAward is also 0 by default, so the free pack counts as unclaimed only when the base
    // information is present.
    return (shop->VipShopBaseInfo && shop->VipShopBaseInfo->DailyFreeAward == 0) ||
           std::ranges::any_of(shop->DailyShop, &DailyPack::claimable);
}

bool kxGiftHandler::hasGrowthGiftNotify() const {
    return !kVipHandler.getGrowthGiftList(EGiftGoodsType::Achieve).empty();
}

bool kxGiftHandler::hasGiftNotify() const {
    return hasFirstBuyGift() || hasFirstCardGift() || hasTwoCardGift() || hasDailyCardGift() || hasGrowthGiftNotify();
}

bool kxGiftHandler::hasGiftNew() const {
    // A flag alone marks nothing: its offer must apply at the same time, and the GuanYu pack also
    // needs the first recharge.
    return (firstNewGuanYu && isFirstRecharge() && isGuanYuNotBuy()) || (firstNewGrowth && hasGrowthGiftNotify()) ||
           (firstNewDirect && kOperateHandler.getDirectGiftInfo());
}

std::vector<EGiftTab> kxGiftHandler::getGiftTabs() const {
    std::vector<EGiftTab> tabs;
    // These two tabs exclude each other: the GuanYu pack can appear only once the first-recharge
    // awards are used up, for example with Count 3 of Total 3.
    if (!isFirstRechargeOver()) tabs.push_back(EGiftTab::FirstBuy);
    else if (isGuanYuNotBuy()) tabs.push_back(EGiftTab::GuanYu);
    if (isFirstCardOpen()) tabs.push_back(EGiftTab::FirstCard);
    tabs.push_back(EGiftTab::TwoCard);
    if (!g_VIPCheck) tabs.push_back(EGiftTab::DailyCard);
    if (hasGrowthGiftNotify()) tabs.push_back(EGiftTab::Growth);
    if (kOperateHandler.getDirectGiftInfo()) tabs.push_back(EGiftTab::DirectBuy);
    return tabs;
}

}  // namespace kx
