/*
 * Shows the goods that are bought with real money. The page turns the month cards into DiamondPack
 * entries, puts the diamond packs after them and fills one grid with both. Each cell then asks the
 * goods table whether its entry is a card, and shows either the card part or the diamond part.
 */
#include "gamecore/player/gift.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/vip/pages.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Any id but the quarter card's gets the month card's award, so this is meant for cards only. Only
// the first award counts, and an empty list gives 0.
std::int64_t dailyDiamonds(int cardId) {
    const auto& [month, quarter] = kVipBaseTable->vipCard;
    const std::vector<Award>& awards = (cardId == quarter.goodsId ? quarter : month).dailyAward;
    return awards.empty() ? 0 : awards.front().Count;
}

// A diamond pack or a month card.
class kxVipshopItem : public Panel {
public:
    kxVipshopItem() : Panel("layout/vip/tb_vipshop") {}

    void refresh(const DiamondPack& entry, bool pointedAt) {
        constexpr double kFingerSeconds = 8;
        const VipGoods* goods = kxVipShopTable.getRecord(entry.GoodsId);
        bool card = goods && goods->is(ERechargeGoodsType::VipCard), first = !card && entry.BoughtCount <= 0;
        // Every state but NO counts as active, so a card whose daily award is already claimed
        // keeps its tag.
        bool active =
            card && kGiftHandler.getVipCard(entry.GoodsId).value_or(MonthCard()).DailyAward != ECommonState::NO;
        setPicture(get<Sprite>("icon"), goods ? "image/vip/" + goods->icon : "");
        get<Label>("price").setText(priceText(entry.Price));
        // The handler keeps a copy of the id, because entry belongs to a list that is gone after
        // the page's refresh.
        get<Button>("btnBuy").onTap([id = entry.GoodsId] { kxChannelUtil_Pay::onPay(id); });

        get("card").setVisible(card);
        if (card) {
            get<Label>("cardName").setText(goods->goodsName);
            get<Label>("cardDesc").setText(str("立得", goods->diamond, "钻 每日", dailyDiamonds(entry.GoodsId), "钻"));
        }
        get("diamonds").setVisible(!card);
        get<Label>("diamond").setText(str(entry.Diamond));
        get<Label>("bonus").setText(str("送", entry.GiveDiamond));
        get("bonus").setVisible(first);
        get("tag").setVisible(first || active);
        // For goods that are neither first nor active this text is set too, but the tag is hidden.
        get<Label>("tagText").setText(first ? "双倍" : "已购");
        arrange(get("diamonds"));

        m_finger.setVisible(pointedAt);
        // Hides the finger again after the wait; each redraw starts the wait anew.
        play(m_finger, steps().wait(kFingerSeconds).hide());
    }

private:
    Node& m_finger = get("finger");
};

// The month cards and then the diamond packs. A finger points at the first card that was never bought.
class kxVipWnd_Buy : public LayoutPage {
public:
    explicit kxVipWnd_Buy(Node& layer) : LayoutPage(layer, "layout/vip/vip_buy") {}

    void refresh() override {
        auto info = kGiftHandler.info();
        std::vector<DiamondPack> goods;
        for (const MonthCard& card : info->VipCard) goods.push_back({card.GoodsId, card.Price, card.BoughtCount});
        // Searched before the diamond packs are added, so that only cards can be found. The
        // insertion may also invalidate the iterator, which is why the id is copied out first; -1
        // stands for no card.
        auto unbought = std::ranges::find_if(goods, [](const DiamondPack& card) { return card.BoughtCount <= 0; });
        int pointedAt = unbought == goods.end() ? -1 : unbought->GoodsId;
        goods.insert(goods.end(), info->CommonShop.begin(), info->CommonShop.end());
        m_goods.fill(goods, [pointedAt](kxVipshopItem& cell, const DiamondPack& entry) {
            cell.refresh(entry, entry.GoodsId == pointedAt);
        });
    }

private:
    Grid<kxVipshopItem> m_goods{get("goods"), {.perLine = 2, .step = {278, 234}, .empty = &get("empty")}};
};

}  // namespace

std::unique_ptr<TabPage> createVipWnd_Buy(Node& layer, Button&) { return std::make_unique<kxVipWnd_Buy>(layer); }

}  // namespace kx
