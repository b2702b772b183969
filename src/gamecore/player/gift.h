#pragma once
#include "gamecore/enums.h"
#include "gamecore/event.h"
#include "gamecore/player/member.h"
#include "platform/record.h"

// The player's state of the paid offers. An ECommonState here is NO until it is bought, YES while its award can be
// claimed, and END once it is claimed.
namespace kx {

struct FirstRechargeState {
    int State = 0;             // 1 after the first recharge
    int TodayState = 0;        // 1 once today's award is claimed
    int Count = 0, Total = 0;  // days claimed; days in all
};
RECORD(FirstRechargeState, State, TodayState, Count, Total)

struct VipShopBase {
    FirstRechargeState FirstRecharge;
    ECommonState FirstTwoCard{}, DailyTwoCard{};  // the bonuses for holding both month cards
    int DailyFreeAward = 0;                       // 1 once today's free pack is claimed
};
RECORD(VipShopBase, FirstRecharge, FirstTwoCard, DailyTwoCard, DailyFreeAward)

struct MonthCard {
    int GoodsId = 0, Price = 0, BoughtCount = 0;
    ECommonState FirstAward{}, DailyAward{};
    double ExpireTm = 0;
};
RECORD(MonthCard, GoodsId, Price, BoughtCount, FirstAward, DailyAward, ExpireTm)

struct DiamondPack {
    int GoodsId = 0, Price = 0, BoughtCount = 0;
    int Diamond = 0, GiveDiamond = 0;  // the latter comes on top with the first purchase
};
RECORD(DiamondPack, GoodsId, Price, BoughtCount, Diamond, GiveDiamond)

struct NovicePack {
    int GoodsId = 0, BoughtCount = 0;
};
RECORD(NovicePack, GoodsId, BoughtCount)

struct DailyPack {
    int GoodsId = 0, Price = 0;
    int BoughtCount = 0, GainCount = 0;  // today

    bool claimable() const { return BoughtCount > 0 && GainCount == 0; }
};
RECORD(DailyPack, GoodsId, Price, BoughtCount, GainCount)

struct TimedGift {  // a growth or achievement gift that is on offer for some hours
    int GoodsId = 0, Price = 0;
    double ExpireTm = 0;
};
RECORD(TimedGift, GoodsId, Price, ExpireTm)

struct VipShopInfo {
    static constexpr GameEvent event = Event_Update_VipShopInfo;
    std::optional<VipShopBase> VipShopBaseInfo;
    std::vector<MonthCard> VipCard;
    std::vector<DiamondPack> CommonShop;
    std::vector<NovicePack> NoviceShop;
    std::vector<DailyPack> DailyShop;
    std::vector<TimedGift> GiftShop;
};
RECORD(VipShopInfo, VipShopBaseInfo, VipCard, CommonShop, NoviceShop, DailyShop, GiftShop)

// The entry with this id in a list of paid goods, or null.
template<class List> auto* findGoods(List& list, int goodsId) {
    auto found = std::ranges::find(list, goodsId, &List::value_type::GoodsId);
    return found == list.end() ? nullptr : &*found;
}

// Answers all questions about the offers of the gift window and the city.
class kxGiftHandler {
public:
    std::shared_ptr<const VipShopInfo> info() const;  // empty until the server has sent it
    VipShopBase baseInfo() const;                     // likewise
    FirstRechargeState getFirstRechargeData() const { return baseInfo().FirstRecharge; }
    std::optional<MonthCard> getVipCard(int goodsId) const;

    bool isFirstRecharge() const;      // it has been made
    bool isFirstRechargeOver() const;  // and all its awards are claimed
    bool isGuanYuNotBuy() const;       // the hero pack is still for sale
    bool isTwoCardBonusOpen() const;   // the first award for holding both month cards is still to be had
    bool isFirstCardOpen() const;      // that one, or a first award of a card

    bool hasFirstBuyGift() const;
    bool hasFirstCardGift() const;
    bool hasTwoCardGift() const;
    bool hasDailyCardGift() const;
    bool hasGrowthGiftNotify() const;  // an achievement gift is on offer
    bool hasGiftNotify() const;
    bool hasGiftNew() const;

    std::vector<EGiftTab> getGiftTabs() const;  // those that apply now, in their order

    // Offers that the player has not viewed since the login.
    bool firstNewGuanYu = true, firstNewGrowth = true, firstNewDirect = true;
};
inline Member<kxGiftHandler> kGiftHandler;

}  // namespace kx
