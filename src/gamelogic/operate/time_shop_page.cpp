/*
 * Shows the limited-time shop as a grid of cards and opens the purchase window for the offer that
 * is tapped. On a refresh the page copies the plan's goods, drops those the player cannot use and
 * gives the rest to the grid. A card keeps its own copy of the offer and the plan's UUID, so a tap
 * needs nothing more from the page.
 */
#include "gamecore/player/standing.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/exchange.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shop/shop_item.h"

namespace kx {
namespace {

// The card of one offer in the limited-time shop.
struct kxOperateTimeShopItem : Panel {
    kxOperateTimeShopItem() : Panel("layout/operate/tb_operate_shop") {}

    // The discount badge marks exactly half price: a SalePrice of 50 with a ShowPrice of 100 shows
    // it, a ShowPrice of 99 does not. A price of 0 is excluded because twice 0 would match a
    // ShowPrice of 0. The doubling is done in 64 bits so that it cannot overflow an int.
    void refresh(const LimitTimeGood& good, const std::string& uuid) {
        bool soldOut = isUsedUp(good);
        bindGoods(*this, {.SlotGoods = good.AwardDetail,
                          .MoneyType = EMoneyType::Diamond,
                          .SalePrice = good.SalePrice,
                          .SaleState = soldOut ? ECommonState::YES : ECommonState::NO});
        get("goods").setGrey(soldOut);
        get("nodePrice").setVisible(!soldOut);
        get("spriteSaleOut").setVisible(soldOut);
        get("spriteDiscount").setVisible(good.SalePrice > 0 && good.ShowPrice == std::int64_t(2) * good.SalePrice);
        get("nodeLimit").setVisible(good.LimitNum != 0);
        // With LimitNum 5 and Count 2 this reads 3/5. A LimitNum of 0 means no limit; the text is
        // still set, but its node is hidden.
        get<Label>("lbLimitNum").setText(timesLeft(good));
        // Captures copies of the offer, the UUID and soldOut, since the references end with this
        // call. The tap therefore judges the state as of the last refresh.
        get<Button>("btnTouch").onTap([=] {
            if (!refuse(soldOut, "该商品已售罄"))
                open<kxItemBatchWnd>(EBatchType::E_TimeShop, std::nullopt, good, uuid);
        });
    }
};

// The limited-time shop, which sells goods for diamonds.
class kxOperateWnd_TimeShop : public PlanPageOf<LimitTimeShop> {
public:
    kxOperateWnd_TimeShop(Node& layer, const PlanTab& tab)
        : PlanPageOf(layer, "layout/operate/operate_timeshop", tab, &OperateInfo::LimitTimeShopList) {}

private:
    void show(const LimitTimeShop& plan) override {
        // The list is copied because the plan is const here and filtering must not alter it.
        std::vector<LimitTimeGood> goods = plan.ItemList;
        // The player's standing is read once, when the filter is made, so the offers are judged
        // against the same state.
        std::erase_if(goods,
                      [player = ownStanding()](const LimitTimeGood& good) { return !player.canUse(good.AwardDetail); });
        m_goods.fill(goods,
                     [this](kxOperateTimeShopItem& card, const LimitTimeGood& good) { card.refresh(good, uuid()); });
    }

    Grid<kxOperateTimeShopItem> m_goods{get("layerContent"), {.perLine = 4, .empty = &get("empty")}};
};

}  // namespace

std::unique_ptr<PlanPage> createOperateWnd_TimeShop(Node& layer, const PlanTab& tab) {
    return std::make_unique<kxOperateWnd_TimeShop>(layer, tab);
}

}  // namespace kx
