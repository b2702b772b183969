/*
 * Builds records of the paid offers and stores them in the client's game data, so that tests and
 * exhibits can show a window without a server. untouched() is the base, regular() changes a copy
 * of it, and callers may adjust the result before they pass it to setState().
 */
#pragma once
#include "gamecore/player/game_data.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/role_info.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/vip.h"

// The records of the paid offers, as a server would have sent them.
namespace kx::offerState {

template<class T> void setState(T record) { setGameData(std::make_shared<const T>(std::move(record))); }

// The level must exist in kxVipTable, since its record is used unchecked, and a RoleBaseInfo must
// already be stored. Experience is put halfway to the next level: with 100 for this level and 300
// for the next it is 200 of 300. The top level has no next record and gets its own value twice, a
// full bar.
inline void setVipState(int level, VipActivityInfo info) {
    RoleBaseInfo role = *gameData<RoleBaseInfo>();
    role.VipLevel = level;
    setState(role);
    const Vip *own = kxVipTable.getRecord(level), *next = kxVipTable.getRecord(level + 1);
    setState(next ? VipExpInfo{(own->exp + next->exp) / 2, next->exp} : VipExpInfo{own->exp, own->exp});
    setState(std::move(info));
}

// A player who has bought nothing.
inline VipShopInfo untouched() {
    VipShopInfo info;
    info.VipShopBaseInfo = VipShopBase{.FirstRecharge = {.Total = 3}};
    info.VipCard = {{12030, 30}, {12060, 60}};
    for (int price : {6, 30, 98, 198, 328, 648})
        info.CommonShop.push_back({11000 + price, price, 0, 10 * price, 10 * price});
    info.NoviceShop = {{22001}};
    info.DailyShop = {{21001, 6}, {21002, 12}, {21003, 30}};
    return info;
}

// A player with the month card, all timed gifts on offer, and this many first-recharge days claimed.
inline VipShopInfo regular(int firstDays) {
    double now = kTimeHandler.getServerTime();
    VipShopInfo info = untouched();
    info.VipShopBaseInfo->FirstRecharge = {.State = 1, .Count = firstDays, .Total = 3};
    info.VipCard[0] = {12030, 30, 1, ECommonState::END, ECommonState::YES, now + 29.2 * 86400};
    info.CommonShop[0].BoughtCount = 1;
    info.DailyShop = {{21001, 6, 1, 1}, {21002, 12, 1, 0}, {21003, 30}};
    // Goods without growthHour are no timed gifts. Each hour counts 3000 seconds, so a gift with
    // growthHour 2 has 6000 seconds left, less than its full two hours.
    for (const VipGoods& goods : kxVipShopTable)
        if (goods.growthHour) info.GiftShop.push_back({goods.goodsId, goods.price, now + 3000.0 * goods.growthHour});
    return info;
}

// An endTm of 0 makes an event without an end. Only goods that refer to themselves are listed, and
// those priced below 10 carry a 3 where the others carry a 0.
inline void setDirectGifts(double endTm) {
    DirectGift plan{{"direct", "", 0, endTm}, {}};
    for (const VipGoods& goods : kxVipShopTable)
        if (goods.referId == goods.goodsId)
            plan.GoodsList.push_back({goods.goodsId, goods.price, goods.price < 10 ? 3 : 0, 1, goods.awardList});
    OperateInfo info;
    info.RechargeGiftList = {plan};
    setState(info);
}

}  // namespace kx::offerState
