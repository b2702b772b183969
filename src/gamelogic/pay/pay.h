#pragma once
#include <functional>
#include <string>

// Purchases for real money. The client orders from the game server and hands the order to the channel. It does not
// wait for the payment: once the order is paid the server sends a notice, the client requests the goods, and that
// answer posts Event_Update_VipShopInfo.
namespace kx {

struct PayOrder;

namespace kxChannelUtil_Pay {

void onPay(int goodsId);  // a row of kxVipShopTable; whether the player may buy it is the caller's to check
void onPayOrderInfoReqByChanelType(const PayOrder&);

// A store's SDK sets this hook. While it is empty, the desktop's channel takes the order.
inline std::function<void(const std::string& order, const std::string& extra)> payOrderInfoSend;

}  // namespace kxChannelUtil_Pay

std::string priceText(int yuan);  // ￥30

}  // namespace kx
