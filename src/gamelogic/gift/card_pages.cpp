// The two pages of the month cards. Each has three columns: the two cards, and the bonus for holding both.
#include "gamebase/fill_text.h"
#include "gamecore/player/gift.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/gift/pages.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/vip/openers.h"
#include "network/msg_gift.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

using enum ECommonState;

// Pairs each column's node name with its card terms, so both pages loop over the same two columns.
// The pointers lead into the table and own nothing.
std::array<std::pair<const char*, const VipBase::Card*>, 2> cardColumns() {
    return {{{"month", &kVipBaseTable->vipCard.month}, {"quarter", &kVipBaseTable->vipCard.quarter}}};
}

// A column shows a buy button before the purchase, then a claim button, and a stamp after the claim.
void refreshColumn(Node& column, ECommonState state, const std::string& buyTitle, std::function<void()> buy,
                   std::function<void()> claim) {
    // NO means not yet earned or bought, YES ready to claim, END claimed. An empty buy function
    // marks a column that cannot be bought from here.
    auto& button = get<Button>(column, "btnGet");
    get(column, "taken").setVisible(state == END);
    button.setVisible(state != END);
    button.setEnabled(state != NO || buy);
    // Only a column in state NO without a buy function is "ahead": it shows "未达成" in place of the
    // button. With a buy function the same state gives a gold button with buyTitle.
    bool ahead = state == NO && !buy;
    showInstead(button, "", ahead ? "未达成" : "");
    if (!ahead) {
        button.setTitle(state == NO ? buyTitle : "领取");
        setLook(button, state == NO ? ButtonLook::Gold : ButtonLook::Red);
    }
    // This must stay below the tests of buy, because moving a function out leaves it in an
    // unspecified state. In the "ahead" case the claim handler is attached, but the button is
    // disabled.
    button.onTap(state == NO && buy ? std::move(buy) : std::move(claim));
    setDot(button, state == YES);
}

// What each card gives once.
class kxGiftWnd_FirstCard : public LayoutPage {
public:
    kxGiftWnd_FirstCard(Node& layer, kxBaseWnd& wnd) : LayoutPage(layer, "layout/gift/gift_firstcard"), m_wnd(wnd) {
        // The free get has to be written as kx::get here, because the page's own member get hides
        // it.
        for (auto [name, terms] : cardColumns()) fillAwards(kx::get(get(name), "awards"), terms->firstAward);
        fillAwards(kx::get(get("both"), "awards"), kVipBaseTable->twoCard.firstAward, {.light = true});
    }

    void refresh() override {
        // A card the player does not hold counts as a default MonthCard. Buying is not done on
        // this page: the button leads to the recharge window instead.
        for (auto [name, terms] : cardColumns())
            refreshColumn(
                get(name), kGiftHandler.getVipCard(terms->goodsId).value_or(MonthCard()).FirstAward, "前往购买",
                [this] { leaveForRecharge(m_wnd); },
                [id = terms->goodsId] { send(GS_VipShop_CardFirstAward_Req{.GoodsId = id}); });
        // The bonus for both cards has no buy function, so before it is earned the column shows
        // "未达成" and the title given here is not used.
        refreshColumn(get("both"), kGiftHandler.baseInfo().FirstTwoCard, "领取", {},
                      [] { send(GS_VipShop_TwoCardFirstAward_Req{}); });
    }

private:
    // Needed only to leave for the recharge window. The page does not own the window, which has to
    // outlive it.
    kxBaseWnd& m_wnd;
};

// What each card gives every day. The cards can be bought here.
class kxGiftWnd_TwoCard : public LayoutPage {
public:
    explicit kxGiftWnd_TwoCard(Node& layer) : LayoutPage(layer, "layout/gift/gift_twocard") {
        for (auto [name, terms] : cardColumns()) {
            fillAwards(kx::get(get(name), "awards"), terms->dailyAward, {.name = false});
            // A card without a shop record simply keeps the note from the layout.
            if (const VipGoods* goods = kxVipShopTable.getRecord(terms->goodsId))
                kx::get<Label>(get(name), "note").setText(str("立得", goods->diamond, "钻 每日可领"));
        }
        fillAwards(kx::get(get("both"), "awards"), kVipBaseTable->twoCard.dailyAward, {.name = false});
    }

    void refresh() override {
        // Gets one entry per card. The minimum below needs at least one, as taking it from an
        // empty range is undefined.
        std::vector<double> daysLeft;
        for (auto [name, terms] : cardColumns()) {
            int id = terms->goodsId;
            MonthCard card = kGiftHandler.getVipCard(id).value_or(MonthCard{id, kxVipShopTable.getGoodsPrice(id)});
            // A started day counts in full: 1.2 days left show as 2. An expired card gives a
            // negative number, which is raised to 0.
            daysLeft.push_back(std::max(0.0, std::ceil((card.ExpireTm - kTimeHandler.getServerTime()) / kDay)));
            kx::get<Label>(get(name), "days")
                .setText(card.DailyAward == NO ? fillText("总计奖励：%d天", terms->cardDays)
                                               : fillText("剩余天数：%d天", daysLeft.back()));
            refreshColumn(
                get(name), card.DailyAward, priceText(card.Price), [id] { kxChannelUtil_Pay::onPay(id); },
                [id] { send(GS_VipShop_CardDailyAward_Req{.GoodsId = id}); });
        }
        // The bonus needs both cards, so the one that ends first decides: 12 and 40 days left show
        // as 12.
        kx::get<Label>(get("both"), "days").setText(fillText("剩余天数：%d天", std::ranges::min(daysLeft)));
        // Unlike on the other page this column has a buy function, so in state NO it shows a
        // working button that opens the VIP window.
        refreshColumn(
            get("both"), kGiftHandler.baseInfo().DailyTwoCard, "购买", [] { showVipWnd(); },
            [] { send(GS_VipShop_TwoCardDailyAward_Req{}); });
    }
};

}  // namespace

std::unique_ptr<TabPage> createGiftWnd_FirstCard(Node& layer, kxBaseWnd& wnd) {
    return std::make_unique<kxGiftWnd_FirstCard>(layer, wnd);
}
// The window is not needed here. The parameter only keeps the signature the same as that of the
// other page.
std::unique_ptr<TabPage> createGiftWnd_TwoCard(Node& layer, kxBaseWnd&) {
    return std::make_unique<kxGiftWnd_TwoCard>(layer);
}

}  // namespace kx
