/*
 * Takes a purchase from the tap to the channel: onPay requests an order, and takeOrder reads the
 * answer and passes it to the store's hook, or to the desktop window while no hook is set. Payment
 * is confirmed separately, by the success notice.
 */
#include "gamelogic/pay/pay.h"

#include "gamecore/player/gift.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/pay/desktop_channel.h"
#include "network/answer.h"
#include "network/channel.h"
#include "network/login.h"

namespace kx {

std::string priceText(int yuan) { return str("￥", yuan); }

void kxChannelUtil_Pay::onPay(int goodsId) { send(g_Login.identified(PS_Pay_CreateOrder_Req{.GoodsId = goodsId})); }

static std::string orderText(const PayOrder& order) {
    // Only this channel gets a text; a price of 30 gives "30;channel goods id;name;name;order
    // id;".
    if (g_Login.channel != PARTNER_CHANNEL) return "";
    std::string name = kxVipShopTable.getGoodsName(order.GoodsId);
    return str(order.Price, ';', kxVipChanenlGoodsTable.getChannelGoodsId(g_Login.ml_channel, order.GoodsId), ';', name,
               ';', name, ';', order.OrderId, ';');
}

void kxChannelUtil_Pay::onPayOrderInfoReqByChanelType(const PayOrder& order) {
    if (payOrderInfoSend) payOrderInfoSend(orderText(order), "");
    else showDesktopPayWnd(order);
}

static void takeOrder(const Answer& answer) {
    PayOrder order;
    readJson(answer.msg(), order);
    kxChannelUtil_Pay::onPayOrderInfoReqByChanelType(order);
}

ANSWER(PS_Pay_CreateOrder_Ack, takeOrder)
ANSWER(GS_Pay_SuccessOrder_Ack, say("充值成功"), store<VipShopInfo>, applyDelta)
ANSWER(GS_Pay_VipShopInfo_Ack, store<VipShopInfo>)

}  // namespace kx
