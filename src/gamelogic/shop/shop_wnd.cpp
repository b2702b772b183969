/*
 * Runs the shop window: choosing a tab sets m_shop, and the goods, the keeper, the background and
 * the currencies are then drawn for that shop. requestIfDue() asks for data when the shop is due,
 * Event_Update_Shop makes refreshGoods() redraw the list, the refresh count and the countdown, and
 * the end of the countdown leads back to requestIfDue(). A paid refresh takes its own path through
 * onRefresh() and a question to the player. The link keys at the end of the code open the same
 * window with or without a certain shop.
 */
#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/tables/shop.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/time_label.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/shop/openers.h"
#include "gamelogic/shop/shop_item.h"
#include "network/msg_shop.h"

namespace kx {
namespace {

// The look of a shop.
struct ShopFront {
    std::string background;
    int keeper = 0;  // a hero id
    std::string talk;
    std::vector<EMoneyType> currencies;
};
RECORD(ShopFront, background, keeper, talk, currencies)
Table<ShopFront> kxShopFrontTable{{.file = "config/shop/shopFrontCsv", .key = position()}};

// The result is both the key of the tab and the name of its button in the layout, so a change here
// has to be made in the layout too.
std::string tabKey(EShopType shop) { return str("shop", static_cast<int>(shop)); }

// The five shops: a tab for each, its keeper, its goods and the time until the next ones.
class kxShopWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shop/shop",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .fillFirst = true,
                                  .name = "wndShop"};
    kxShopWnd();
    void refresh(std::optional<EShopType> shop) {
        if (shop) selectTab(tabKey(*shop));
    }

private:
    // All tabs share the window's one list.
    struct ShopTab : TabPage {
        ShopTab(kxShopWnd& wnd, EShopType shop) : wnd(wnd), shop(shop) {}
        void refresh() override { wnd.doSelectTab(shop); }
        kxShopWnd& wnd;
        EShopType shop;
    };

    void fetch() override { requestIfDue(); }
    // The record is dereferenced untested, so the table needs a row for each shop that can be
    // selected.
    const ShopFront& front() const { return *kxShopFrontTable.getRecord(m_shop); }
    void doSelectTab(EShopType);
    void requestIfDue();
    void refreshGoods();
    void onRefresh();
    void onKeeper();
    void setTalking(bool);

    kxMoneyPanel& m_money = createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
    Grid<kxShopItem> m_goods{get("goods"), {.perLine = 4, .step = {219, 282}, .empty = &get("empty")}};
    kxHeroAvatar& m_keeper = get<kxHeroAvatar>("keeper");
    Node& m_bubble = get("bubbleTalk");
    // A shop is due only after its refresh time, so the request waits one more second.
    kxTimeLabel m_countdown{get<Label>("time"), {.before = "刷新：", .onZero = [this] {
                                                     play(get("time"),
                                                          steps().wait(1).call([this] { requestIfDue(); }));
                                                 }}};
    EShopType m_shop = EShopType::Shop1;
    std::vector<int> m_shownGoods;  // their rows in the shop's table
    // True only while refreshGoods() fills the list, so a card that is drawn again later shows at
    // once.
    bool m_entering = false;
};

kxShopWnd::kxShopWnd() {
    get<Button>("btnRefresh").onTap([this] { onRefresh(); });
    get<Button>("btnKeeper").onTap([this] { onKeeper(); });
    registerEvent(*this, Event_Update_Shop, [this] { refreshGoods(); });

    std::vector<Tab> tabs;
    for (const ShopBase& base : kxShopBaseCsvTable) {
        EShopType shop = base.type;
        get<Button>(tabKey(shop)).setTitle(base.name);
        // The first shop skips the lock test, so one tab can be opened whatever else is locked.
        tabs.push_back(
            {.key = tabKey(shop),
             .page = [this, shop](Node&, Button&) { return std::make_unique<ShopTab>(*this, shop); },
             .bopen = [shop] { return shop == EShopType::Shop1 || !kxFunHelper::isLockAndTip(shopFunction(shop)); }});
    }
    initTab(std::move(tabs));
}

// m_shop is set first, because the request, the goods and front() all read it. Clearing
// m_shownGoods lets the goods of the new tab appear one after the other even if their rows equal
// those of the tab before. What is already held gets drawn at once, without waiting for the
// request; the update event redraws it later.
void kxShopWnd::doSelectTab(EShopType shop) {
    m_shop = shop;
    m_shownGoods.clear();
    if (isShow()) requestIfDue();
    refreshGoods();
    get<Label>("title").setText(spaced(kxShopBaseCsvTable.getRecord(shop)->name));
    setPicture(get<Sprite>("interior"), front().background);
    m_keeper.refresh(front().keeper);
    m_money.setMoneyTypeList(front().currencies);
    setTalking(false);
}

void kxShopWnd::requestIfDue() {
    if (kShopHandler.needRefreshShop(m_shop)) send(GS_Shop_Data_Req{.ShopType = m_shop});
}

void kxShopWnd::refreshGoods() {
    // Each slot is paired with its position in the list, from which the delay of its card is
    // worked out.
    std::vector<std::pair<int, ShopSlot>> slots;
    std::vector<int> goods;
    for (const ShopSlot& slot : kShopHandler.getShopListByType(m_shop)) {
        slots.emplace_back(static_cast<int>(slots.size()), slot);
        goods.push_back(slot.ShopIndex);
    }
    // New goods appear one after the other, but not again after a purchase.
    m_entering = std::exchange(m_shownGoods, goods) != goods;
    m_goods.fill(slots, [this, shop = m_shop](kxShopItem& card, const auto& entry) {
        // The first card has a delay of 0 and shows at once; the fourth waits 3 * 0.05 = 0.15
        // seconds.
        constexpr double kCascadeSeconds = 0.05;
        card.refresh(entry.second, shop);
        if (m_entering) card.appearAfter(entry.first * kCascadeSeconds);
    });
    m_entering = false;

    auto shop = kShopHandler.getShopData(m_shop);
    // Without a ReflushMax the refreshes are unlimited and the label stays empty. With a maximum
    // of 5 and 2 refreshes used it reads (3/5). The maximum is widened to 64 bits before the
    // subtraction.
    bool limited = shop && shop->ReflushMax;
    get<Label>("refreshesLeft")
        .setText(limited ? str('(', std::int64_t(*shop->ReflushMax) - shop->ReflushNum, '/', *shop->ReflushMax, ')')
                         : "");
    get<Label>("refreshCost").setText(shop ? str(shop->ReflushCost) : "");
    m_countdown.start(kShopHandler.getNextRefreshTime(m_shop));
}

void kxShopWnd::onRefresh() {
    auto shop = kShopHandler.getShopData(m_shop);
    if (!shop || refuse(shop->ReflushMax && *shop->ReflushMax <= shop->ReflushNum, "今日刷新次数已用完")) return;
    // The shop, the cost and the next refresh time are captured by value, so the answer applies to
    // the shop that was asked about even if m_shop has changed since.
    ask(*this, fillText("今日已刷新%d次,本次刷新需要%d钻石", shop->ReflushNum, shop->ReflushCost),
        [type = m_shop, cost = shop->ReflushCost, next = shop->NextTm] {
            // New goods may have come for free meanwhile.
            auto now = kShopHandler.getShopData(type);
            // A different NextTm means that the question was about goods that are no longer there,
            // so no paid refresh is sent. The diamonds are tested last, so that no shortage is
            // reported for a refresh that is void anyway.
            if (refuse(!now || now->NextTm != next || kShopHandler.needRefreshShop(type), "商品已经刷新，请重新选购") ||
                shortOfDiamonds(cost, Shortage::Go))
                return;
            send(GS_Shop_Reflush_Req{.ShopType = type});
        });
}

void kxShopWnd::onKeeper() {
    constexpr double kTalkSeconds = 2;
    m_keeper.playAnimationOnce("show", "idle");
    playHeroVoice(front().keeper);
    get<Label>("talk").setText(front().talk);
    setTalking(true);
    // Has to come after setTalking(true), which stops the steps on the bubble. The other way round
    // this timer would be lost, and the bubble would stay open with the keeper's button disabled.
    play(m_bubble, steps().wait(kTalkSeconds).call([this] { setTalking(false); }));
}

void kxShopWnd::setTalking(bool talking) {
    // Drops a hide that is still pending. Otherwise the timer of a bubble closed by a tab change
    // could cut the next keeper's talk short.
    stopSteps(m_bubble);
    m_bubble.setVisible(talking);
    get<Button>("btnKeeper").setEnabled(!talking);
}

// Passes no shop, so refresh() leaves the tab selection alone.
const Destination kShop({"shop"}, [] { showShopWnd(); });
const Destination kShop1({"shop_1"}, [] { showShopWnd(EShopType::Shop1); });
const Destination kShop2({"shop_2"}, [] { showShopWnd(EShopType::Shop2); });
const Destination kShop3({"shop_3"}, [] { showShopWnd(EShopType::Shop3); });
const Destination kShop4({"shop_4"}, [] { showShopWnd(EShopType::Shop4); });
const Destination kShop5({"shop_5"}, [] { showShopWnd(EShopType::Shop5); });

}  // namespace

void showShopWnd(std::optional<EShopType> shop) { open<kxShopWnd>(shop); }

}  // namespace kx
