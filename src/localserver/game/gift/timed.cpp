// Offers for a limited time: growth and achievement gifts, and the week's direct-purchase packs.
#include "gamecore/player/gift.h"
#include "gamecore/player/operate.h"
#include "localserver/game/pay.h"
#include "localserver/game/shop.h"
#include "localserver/game/task/kinds.h"
#include "localserver/serve.h"
#include "network/msg_gift.h"

namespace kx {
namespace {

// ---- Growth and achievement gifts: each is offered once, when the player gets that far ----

struct ActivatedGifts {
    static constexpr bool kServerOnly = true;
    std::vector<int> GoodsIds;
    // The growth gift activated last, which the GrowthGiftActive reply names. Other gifts leave it
    // unchanged.
    int LastGrowth = 0;
};
RECORD(ActivatedGifts, GoodsIds, LastGrowth)

void activateGifts(Role& role, GiftTrigger trigger, int reached) {
    for (const VipGoods& goods : kxVipShopTable) {
        // Takes each gift up to the level reached, not just the one that matches it, so a jump
        // from level 4 to 12 activates those of levels 5 and 10 together.
        if (goods.growthType != trigger || goods.growthLevel > reached ||
            std::ranges::count(role.read<ActivatedGifts>().GoodsIds, goods.goodsId))
            continue;
        // This list outlives the entry in GiftShop, which is removed on purchase. Without it, the
        // next level would offer a bought gift again.
        role.record<ActivatedGifts>().GoodsIds.push_back(goods.goodsId);
        role.record<VipShopInfo>().GiftShop.push_back(
            {goods.goodsId, goods.price, std::floor(world().now()) + kHour * goods.growthHour});
        bool growth = goods.is(EGiftGoodsType::Growth);
        if (growth) role.record<ActivatedGifts>().LastGrowth = goods.goodsId;
        role.sync(growth ? MSG_ID::GS_VipShop_GrowthGiftActive_Req : MSG_ID::GS_Pay_VipShopInfo_Req);
    }
}

// An expired gift stays in GiftShop, so its presence alone is not enough and the time is compared
// too.
bool offersGift(const Role& role, const VipGoods& goods) {
    const TimedGift* gift = findGoods(role.read<VipShopInfo>().GiftShop, goods.goodsId);
    return gift && gift->ExpireTm > world().now();
}

void deliverGift(Role& role, Holdings& holdings, const VipGoods& goods) {
    std::erase_if(role.record<VipShopInfo>().GiftShop,
                  [&](const TimedGift& gift) { return gift.GoodsId == goods.goodsId; });
    holdings.give(goods.awardList);
    role.did(Deed::GiftBuy);
}

const GoodsSeller kGifts("timedGifts", {offersGift, deliverGift});

// ---- Direct purchase ----

template<class Plans> auto* directGoods(Plans& plans, int goodsId) {
    // Only the first plan running now is searched. Null means either that no plan runs or that
    // this plan does not have the goods.
    auto plan = std::ranges::find_if(plans, [](const DirectGift& gift) { return gift.BaseInfo.runsAt(world().now()); });
    return plan == plans.end() ? nullptr : findGoods(plan->GoodsList, goodsId);
}

bool offersDirect(const Role& role, const VipGoods& goods) {
    const DirectGiftGoods* entry = directGoods(role.read<OperateInfo>().RechargeGiftList, goods.goodsId);
    // A LimitNum of 0 means no limit. With a limit of 2, purchases pass at counts 0 and 1.
    return entry && (entry->LimitNum == 0 || entry->BoughtCount < entry->LimitNum);
}

void deliverDirect(Role& role, Holdings& holdings, const VipGoods& goods) {
    DirectGiftGoods& entry = *directGoods(role.record<OperateInfo>().RechargeGiftList, goods.goodsId);
    ++entry.BoughtCount;
    // The award comes from the plan's entry, not from the goods table as with the timed gifts.
    holdings.give(entry.AwardList);
    role.did(Deed::GiftBuy);
    role.sync(MSG_ID::GS_Operate_Data_Req);
}

void explainDirect(const Role& role, const VipGoods& goods) {
    // Meant for goods that offersDirect has refused: if the running plan has them, the limit is
    // the only reason left.
    require(!directGoods(role.read<OperateInfo>().RechargeGiftList, goods.goodsId), kSoldOut);
}

const GoodsSeller kDirect("directGifts", {offersDirect, deliverDirect, explainDirect});

}  // namespace

ON_DEED(timedGifts) {
    if (deed == Deed::LevelUp) activateGifts(role, GiftTrigger::RoleLevel, role.level());
    if (deed == Deed::StoryWin) activateGifts(role, GiftTrigger::ChapterPassed, passedChapters(role));
}

SERVE(GS_VipShop_GrowthGiftActive_Req) {
    const Role& role = caller.player();
    return Reply()
        .add("GoodsId", role.read<ActivatedGifts>().LastGrowth)
        .add("GiftShop", role.read<VipShopInfo>().GiftShop);
}

}  // namespace kx
