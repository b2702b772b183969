/*
 * Shows a pay order with its picture, name and price, and posts it to the account server once the
 * player confirms. The window keeps its own copy of the order, so the report does not depend on
 * the caller's. Cancelling only hides the window.
 */
#include "gamelogic/pay/desktop_channel.h"

#include "gamecore/bubble.h"
#include "gamecore/game_state.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/account_post.h"
#include "network/login.h"
#include "network/net_url.h"
#include "platform/draw/label.h"
#include "platform/net/http.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// A body that cannot be parsed counts as a refusal, like a status other than 0. Success shows
// nothing here; the game server's own notice tells the player.
void reportPayment(const PayOrder& order) {
    std::string form = getPostData({{"order_id", order.OrderId}, {"verify", order.Verify}}, g_Login.appsecret);
    httpPost(str(kx_account_api, kDesktopPayPath), form, [](const HttpReply& reply) {
        // Only the reply may be lost: then the goods arrive all the same.
        if (!reply) return g_Bubble.bubbleInfo("请稍后查看是否到账");
        auto result = JsonDoc::parse(reply.body);
        if (!result || result->root()["status"].integer() != 0) g_Bubble.bubbleInfo("支付未完成，请稍后重试");
    });
}

// Shows an order, which the player confirms or cancels.
class kxDesktopPayWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/pay/desktop_pay",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};
    kxDesktopPayWnd() {
        get<Button>("cancel").onTap([this] { hide(); });
        get<Button>("confirm").onTap([this] {
            reportPayment(m_order);
            hide();
        });
    }

    void refresh(const PayOrder& order) {
        m_order = order;
        const VipGoods* goods = kxVipShopTable.getRecord(order.GoodsId);
        bool recharge = goods && goods->goodsType == VipGoods::kRecharge;
        // Goods without a table row and goods that are not a recharge get the gift box.
        setPicture(get<Sprite>("icon"), recharge ? "image/vip/" + goods->icon : "image/gift/gift_box.png");
        get<Label>("name").setText(kxVipShopTable.getGoodsName(order.GoodsId));
        get<Label>("price").setText(priceText(order.Price));
    }

private:
    PayOrder m_order;
};

}  // namespace

void showDesktopPayWnd(const PayOrder& order) {
    // An order that arrives in any other game state opens no window.
    if (g_GameStateMachine.getCurrStateId() == GameState_Main) open<kxDesktopPayWnd>(order);
}

}  // namespace kx
