// Store payment: the order, the channel's report, the notice to the client, and the delivery that it then asks for.
#include "localserver/game/pay.h"

#include "gamecore/player/vip.h"
#include "localserver/serve.h"
#include "localserver/server.h"
#include "network/msg_pay.h"

namespace kx {
namespace {

constexpr int kYuan = 1;  // the currency of all prices

// An order stays here until it is delivered, and leaves in the same transaction.
struct OpenOrders {
    static constexpr bool kServerOnly = true;
    std::vector<PayOrder> Unpaid, Paid;
};
RECORD(OpenOrders, Unpaid, Paid)

auto& sellers() {  // a function, so that it exists before other files register
    static std::map<std::string_view, SellerRule> all;
    return all;
}

const SellerRule* sellerOf(const Role& role, const VipGoods& goods) {
    for (const auto& [feature, seller] : sellers())
        if (seller.offers(role, goods)) return &seller;
    return nullptr;
}

void requireOnSale(const Role& role, const VipGoods& goods) {
    if (sellerOf(role, goods)) return;
    for (const auto& [feature, seller] : sellers())
        if (seller.explain) seller.explain(role, goods);
    throw Refused{EErrorCode::NotOnSale};
}

// Goods that went off sale after they were ordered are refunded in diamonds.
void deliver(Role& role, Holdings& holdings, const PayOrder& order) {
    const VipGoods* goods = kxVipShopTable.getRecord(order.GoodsId);
    auto worth = static_cast<int>(order.Price * kVipExpPerYuan);
    const SellerRule* seller = goods ? sellerOf(role, *goods) : nullptr;
    holdings.give(money(EMoneyType::Diamond, seller ? goods->diamond : worth));
    if (seller) seller->deliver(role, holdings, *goods);
    holdings.give(money(EMoneyType::VipExp, goods ? goods->vipExp : worth));
    role.did(Deed::Recharge, order.Price);
}

}  // namespace

GoodsSeller::GoodsSeller(std::string_view feature, SellerRule rule, std::source_location place) {
    claimName("seller of paid goods", feature, place);
    sellers().emplace(feature, rule);
}

SERVE(PS_Pay_CreateOrder_Req) {
    constexpr std::size_t kMostUnpaid = 10;  // older ones count as cancelled
    Role& role = caller.player();
    const VipGoods& goods = existing(kxVipShopTable.getRecord(request.GoodsId), EErrorCode::NotOnSale);
    requireOnSale(role, goods);
    PayOrder order{.CCY = kYuan,
                   .GoodsId = goods.goodsId,
                   .Price = goods.price,
                   .OrderId = str(role.id(), '-', world().nextId("order")),
                   .Verify = randomToken(),
                   .OrderTm = std::floor(world().now())};
    auto& unpaid = role.record<OpenOrders>().Unpaid;
    if (unpaid.size() >= kMostUnpaid) unpaid.erase(unpaid.begin());
    unpaid.push_back(order);

    Reply reply;
    forEachField(&order, [&](const char* name, auto field) { reply.add(name, order.*field); });
    return reply;
}

bool confirmPayment(const std::string& orderId, const std::string& verify) {
    Role* role = world().findRole(std::strtoll(orderId.c_str(), nullptr, 10));
    if (!role) return false;
    auto& [unpaid, paid] = role->record<OpenOrders>();
    auto matches = [&](const PayOrder& order) { return order.OrderId == orderId && order.Verify == verify; };
    auto order = std::ranges::find_if(unpaid, matches);
    if (order == unpaid.end()) return std::ranges::any_of(paid, matches);
    paid.push_back(*order);
    unpaid.erase(order);
    role->sync(MSG_ID::GS_Pay_SuccessOrder_Req);
    return true;
}

// The game may have been closed before the notice came.
BEFORE_SNAPSHOT(pay) {
    if (!role.read<OpenOrders>().Paid.empty()) role.sync(MSG_ID::GS_Pay_SuccessOrder_Req);
}

SERVE(GS_Pay_SuccessOrder_Req) {
    Role& role = caller.player();
    Holdings holdings(role);
    for (const PayOrder& order : std::exchange(role.record<OpenOrders>().Paid, {})) deliver(role, holdings, order);
    return holdings.addTo(Reply().add(role.read<VipShopInfo>()));
}

SERVE(GS_Pay_VipShopInfo_Req) { return Reply().add(caller.player().read<VipShopInfo>()); }

}  // namespace kx
