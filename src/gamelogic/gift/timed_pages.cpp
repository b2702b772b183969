// The two pages of gifts that are on offer for a limited time.
#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/game_state.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/gift/pages.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// A gift with its price. A note below its contents says how long or how often it can be bought.
class GiftCard : public Panel {
protected:
    GiftCard() : Panel("layout/gift/tb_gift") {}
    void show(int goodsId, int price, const std::vector<Award>& awards) {
        // Everything here depends on the goods alone. The note is left to the derived cards, which
        // each have their own rule for it.
        setPicture(get<Sprite>("background"), kxVipShopTable.getDirectCellIcon(goodsId));
        get<Label>("name").setText(kxVipShopTable.getGoodsName(goodsId));
        fillAwards(get("awards"), awards, {.name = false});
        m_buy.setTitle(priceText(price));
        // The id is captured by value, because the gift that it came from need not outlive this
        // call.
        m_buy.onTap([goodsId] { kxChannelUtil_Pay::onPay(goodsId); });
    }

    // These references are looked up after the base class has loaded the layout, as bases are
    // constructed before members.
    Button& m_buy = get<Button>("btnBuy");
    Label& m_note = get<Label>("note");
};

// An achievement gift with its countdown.
class kxGiftGrowthItem : public GiftCard {
public:
    kxGiftGrowthItem() {
        eachSecond(*this, [this] { refreshTime(); });
    }
    void refresh(const TimedGift& gift) {
        show(gift.GoodsId, gift.Price, kxVipShopTable.getGoodsAwardList(gift.GoodsId));
        m_expireTm = gift.ExpireTm;
        // Sets the note at once, so that the card does not show an old countdown until the next
        // second.
        refreshTime();
    }

private:
    void refreshTime() {
        // An expired card stays on the page with its button disabled until the list is filled
        // again.
        double left = m_expireTm - kTimeHandler.getServerTime();
        m_note.setText(left > 0 ? "限时销售:" + kxUtil::SprintfHHMMSSNo24(left) : "已过期");
        m_buy.setEnabled(left > 0);
    }

    // With 0, a card that has not been refreshed yet counts as expired and cannot be bought.
    double m_expireTm = 0;
};

// A direct-purchase pack with its limit.
class kxGiftDirectBuyItem : public GiftCard {
public:
    void refresh(const DirectGiftGoods& goods) {
        show(goods.GoodsId, goods.Price, goods.AwardList);
        // A LimitNum of 0 means no limit, and the note stays empty. With 1 of 3 bought it reads
        // "限购次数：1/3".
        m_note.setText(goods.LimitNum ? fillText("限购次数：%d/%d", goods.BoughtCount, goods.LimitNum) : "");
    }
};

// The gifts that the player's achievements have put on offer.
class kxGiftWnd_Growth : public LayoutPage {
public:
    explicit kxGiftWnd_Growth(Node& layer) : LayoutPage(layer, "layout/gift/gift_growth") {}
    void refresh() override {
        // The gift window reads this flag on each frame, so the tab's "new" mark goes out once the
        // page is refreshed.
        kGiftHandler.firstNewGrowth = false;
        // Takes only the gifts of type Achieve. Those of type Growth are shown by the pop-up
        // kxGiftGrowthMainWnd.
        m_gifts.fill(kVipHandler.getGrowthGiftList(EGiftGoodsType::Achieve),
                     [](kxGiftGrowthItem& card, const TimedGift& gift) { card.refresh(gift); });
    }

private:
    Grid<kxGiftGrowthItem> m_gifts{get("gifts"), {.empty = &get("empty")}};
};

// The packs of a live event. The whole window closes when the event ends.
class kxGiftWnd_DirectBuy : public LayoutPage {
public:
    kxGiftWnd_DirectBuy(Node& layer, kxBaseWnd& wnd) : LayoutPage(layer, "layout/gift/gift_directbuy"), m_wnd(wnd) {}

    void refresh() override {
        auto plan = kOperateHandler.getDirectGiftInfo();
        // Without an event the page keeps its old content and its "new" flag, and onFrame hides
        // the window at its next check.
        if (!plan) return;
        kGiftHandler.firstNewDirect = false;
        m_gifts.fill(plan->GoodsList,
                     [](kxGiftDirectBuyItem& card, const DirectGiftGoods& goods) { card.refresh(goods); });
        refreshTime();
    }

    void onFrame(double) override {
        // Called on each frame, but the event and its countdown need a look only once a second.
        if (!g_GameStateMachine.isOneSecondPassed()) return;
        if (kOperateHandler.getDirectGiftInfo()) refreshTime();
        else m_wnd.hide();
    }

private:
    void refreshTime() {
        double left = kOperateHandler.getDirectGiftLeftTime();
        // Less than a day is written as a clock time, and longer spans go through getExpireTime. A
        // negative rest takes the first branch too, but the next line drops that text and shows
        // nothing.
        std::string time = left < kDay ? kxUtil::SprintfHHMMSS(left) : kxUtil::getExpireTime(left);
        get<Label>("time").setText(left < 0 ? "" : "活动倒计时:" + time);
    }

    // Kept for onFrame, which hides the window, so the window must outlive its page.
    kxBaseWnd& m_wnd;
    Grid<kxGiftDirectBuyItem> m_gifts{get("gifts")};
};

}  // namespace

// This page has no use for the window. The parameter is there to fit the function pointer in
// GiftTabKind.
std::unique_ptr<TabPage> createGiftWnd_Growth(Node& layer, kxBaseWnd&) {
    return std::make_unique<kxGiftWnd_Growth>(layer);
}
std::unique_ptr<TabPage> createGiftWnd_DirectBuy(Node& layer, kxBaseWnd& wnd) {
    return std::make_unique<kxGiftWnd_DirectBuy>(layer, wnd);
}

}  // namespace kx
