/*
 * Shows the daily packs, which move from buying to claiming, along with a free award and a button
 * that buys all packs at once. The constructor sets what comes from the tables and stays the same,
 * while refresh reads the player's state and redraws the rows. A purchase goes through the pay
 * channel, and a claim is a request to the server.
 */
#include "gamecore/player/gift.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/gift/pages.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "network/msg_gift.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

// Three packs that can be bought once a day, singly or together, and one that is free.
class kxGiftWnd_DailyCard : public LayoutPage {
public:
    explicit kxGiftWnd_DailyCard(Node& layer) : LayoutPage(layer, "layout/gift/gift_dailycard") {
        fillAwards(kx::get(get("free"), "awards"), m_goods.freeAward, {.name = false});
        m_free.onClaim([] { send(GS_VipShop_DailyFreeAward_Req{}); });
        auto& bundle = get<Button>("btnDiscount");
        bundle.setTitle(priceText(kxVipShopTable.getGoodsPrice(m_goods.funcGoodsId)));
        bundle.onTap([this] { kxChannelUtil_Pay::onPay(m_goods.funcGoodsId); });
        int singly = 0;
        // Adds up the single prices for comparison with the bundle: packs at 6, 12 and 18 would
        // show 36.
        for (int id : m_goods.activeGoods) singly += kxVipShopTable.getGoodsPrice(id);
        get<Label>("singly").setText(str("单独购买前可三礼同购\n原价", priceText(singly)));
        eachSecond(m_panel, [this] { get<Label>("time").setText("刷新：" + kTimeHandler.getRefreshLeftTime().text); });
    }

    void refresh() override {
        m_free.refresh(claimOf(true, kGiftHandler.baseInfo().DailyFreeAward != 0));
        auto rows = m_panel.getAll("pack");
        // The layout and the table may differ in length, so the loop stops at the shorter one.
        for (std::size_t i = 0; i < std::min(rows.size(), m_goods.activeGoods.size()); ++i)
            refreshRow(*rows[i], m_goods.activeGoods[i],
                       findGoods(kGiftHandler.info()->DailyShop, m_goods.activeGoods[i]));
    }

private:
    static void refreshRow(Node& row, int id, const DailyPack* pack) {
        kx::get<Label>(row, "name").setText(kxVipShopTable.getGoodsName(id));
        kx::get<Label>(row, "desc").setText(pack && pack->claimable() ? "剩余领取一次" : "每日限购一次");
        fillAwards(kx::get(row, "awards"), kxVipShopTable.getGoodsAwardList(id), {.name = false});
        auto& buy = kx::get<Button>(row, "btnBuy");
        auto& claim = kx::get<ClaimButton>(row, "claim");
        // Without shop data neither button shows. With it exactly one does: BoughtCount 0 shows
        // the buy button, anything else the claim button.
        buy.setVisible(pack && pack->BoughtCount == 0);
        claim.setVisible(pack && pack->BoughtCount != 0);
        // Name, note and awards are already set, as they do not need the pack. Everything below
        // reads it.
        if (!pack) return;
        buy.setTitle(priceText(pack->Price));
        buy.onTap([id] { kxChannelUtil_Pay::onPay(id); });
        // GainCount decides whether a bought pack can still be claimed or has been taken.
        claim.refresh(claimOf(true, pack->GainCount != 0));
        claim.onClaim([id] { send(GS_VipShop_DailyGoodsAward_Req{.GoodsId = id}); });
    }

    // Declared as a reference into the table, so the handlers that capture the page can read it at
    // any later tap.
    const VipBase::DailyGoods& m_goods = kVipBaseTable->dailyGoods;
    ClaimButton& m_free = kx::get<ClaimButton>(get("free"), "claim");
};

}  // namespace

std::unique_ptr<TabPage> createGiftWnd_DailyCard(Node& layer, kxBaseWnd&) {
    return std::make_unique<kxGiftWnd_DailyCard>(layer);
}

}  // namespace kx
