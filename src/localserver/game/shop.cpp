// The five shops: a set of goods for some hours, one purchase of each, and paid refreshes.
#include "localserver/game/shop.h"

#include "gamecore/player/shop.h"

#include "gamecore/tables/shop.h"
#include "localserver/game/operate/effects.h"
#include "localserver/game/unlock.h"
#include "network/msg_shop.h"

namespace kx {
namespace {

constexpr EErrorCode kGoodsChanged{31475}, kNoRefreshLeft{31477};

// A player's shops with their current goods and refresh counts. shopOf adds a shop when it is
// first asked for.
struct ShopStock {
    static constexpr bool kServerOnly = true;
    std::vector<ShopDetail> Shops;
};
RECORD(ShopStock, Shops)

const ShopBase& baseOf(EShopType type) { return existing(kxShopBaseCsvTable.getRecord(type)); }

Role& customerOf(Caller& caller, EShopType type) { return playerOf(caller, shopFunction(baseOf(type).type)); }

// One of each grid. Where the customer can use nothing of a grid yet, there is something more of another one.
std::vector<ShopSlot> drawGoods(const Role& role, const ShopBase& base) {
    using Candidates = std::vector<const ShopGoods*>;
    std::map<int, Candidates> grids;
    Standing customer = standingOf(role);
    for (const ShopGoods& goods : shopGoodsTable(base.type)) {
        // The grid's entry is made before the goods are tested, so a grid with nothing usable
        // still exists with an empty list and is counted as missing below.
        Candidates& grid = grids[goods.grid];
        if (role.level() >= goods.inLvl && role.level() <= goods.outLvl && role.info().VipLevel >= goods.vip &&
            customer.canUse(Award{goods.type, goods.id, goods.count}))
            grid.push_back(&goods);
    }

    std::vector<ShopSlot> slots;
    Candidates others;
    std::size_t missing = 0;
    // Draws one item by weight and removes it from the candidates, so the same goods cannot be
    // drawn twice. Both prices start equal; only SalePrice is lowered later.
    auto offer = [&](Candidates& candidates) {
        const ShopGoods* goods = world().pick(candidates, &ShopGoods::weight);
        std::erase(candidates, goods);
        slots.push_back(
            {goods->index, {goods->type, goods->id, goods->count}, goods->moneyType, goods->price, goods->price});
    };
    for (auto& [grid, candidates] : grids) {
        if (candidates.empty()) ++missing;
        else offer(candidates);
        // Runs after the draw, so only what was left over in the grid becomes a candidate for the
        // extra slots.
        others.insert(others.end(), candidates.begin(), candidates.end());
    }
    // With six grids of which two are empty, two extra goods are drawn from the leftovers of the
    // other four. If the leftovers run out, the shop has fewer slots.
    for (; missing > 0 && !others.empty(); --missing) offer(others);
    if (base.half && !slots.empty()) {
        ShopSlot& bargain = slots[static_cast<std::size_t>(world().random(0, static_cast<int>(slots.size()) - 1))];
        // Half the price, rounded up: 25 becomes 13, and a price of 1 stays 1.
        bargain.SalePrice = (bargain.Price + 1) / 2;
    }
    // The discount comes after the halving, so the bargain gets both. Price keeps the full amount.
    for (ShopSlot& slot : slots) slot.SalePrice = discounted(base.type, slot.SalePrice);
    return slots;
}

// Periods count from the start of the day, so the client also refetches the shop when its paid refreshes are reset.
double nextRestock(const ShopBase& base) {
    double start = World::startOfDay(world().day()), period = kHour * base.refreshHour;
    // With a period of 8 hours, 10 hours into the day gives floor(10 / 8) + 1 = 2 periods, so hour
    // 16. With 5 hours, hour 21 would give 25, which is capped at the end of the day.
    return start + std::min<double>(kDay, period * (std::floor((world().now() - start) / period) + 1));
}

void countRefreshes(ShopDetail& shop, int today) {
    const ShopBase& base = baseOf(shop.ShopType);
    shop.ReflushNum = today;
    shop.ReflushMax = base.refreshMax;
    // The cost of the next refresh. Past the end of the list the last cost stays: with costs 50
    // and 100, the first refresh costs 50 and all later ones 100.
    shop.ReflushCost = base.cost.at(std::min(static_cast<std::size_t>(today), base.cost.size() - 1));
}

// Refuses a shop that does not exist. One that was never visited is empty and due.
ShopDetail& shopOf(Role& role, EShopType type) {
    // The returned reference points into this vector. Adding another shop may move the elements,
    // so do not keep it across a call for a different type.
    auto& shops = role.record<ShopStock>().Shops;
    auto known = std::ranges::find(shops, type, &ShopDetail::ShopType);
    if (known != shops.end()) return *known;
    ShopDetail shop;
    shop.ShopType = type;
    countRefreshes(shop, 0);
    return shops.emplace_back(shop);
}

bool isDue(const ShopDetail& shop) { return world().now() >= shop.NextTm; }

// Replaces all goods, sold ones included, and sets the next due time. The refresh count is left to
// the caller, since only paid refreshes raise it.
void restock(const Role& role, ShopDetail& shop) {
    shop.SlotList = drawGoods(role, baseOf(shop.ShopType));
    shop.NextTm = nextRestock(baseOf(shop.ShopType));
}

}  // namespace

EACH_DAY(shop) {
    // Resets only the count and cost of paid refreshes. The goods change when the shop is next
    // fetched and found due.
    for (ShopDetail& shop : role.record<ShopStock>().Shops) countRefreshes(shop, 0);
}

SERVE(GS_Shop_Data_Req) {
    ShopDetail& shop = shopOf(caller.player(), request.ShopType);
    if (isDue(shop)) restock(caller.player(), shop);
    return Reply().add(shop);
}

SERVE(GS_Shop_Buy_Req) {
    Role& role = customerOf(caller, request.ShopType);
    ShopDetail& shop = shopOf(role, request.ShopType);
    auto slot = std::ranges::find(shop.SlotList, request.ShopIndex, &ShopSlot::ShopIndex);
    // Once the goods are due, the old ones can no longer be bought, even if the client still shows
    // them. It has to fetch the shop first, which restocks it.
    require(!isDue(shop) && slot != shop.SlotList.end(), kGoodsChanged);
    require(!slot->soldOut(), kSoldOut);
    slot->SaleState = ECommonState::YES;
    // The price comes from the stored slot, not from the request, so the client only chooses the
    // index.
    Holdings holdings(role);
    holdings.buy({money(slot->MoneyType, slot->SalePrice)}, {slot->SlotGoods});
    role.did(Deed::ShopBuy, 1, static_cast<int>(shop.ShopType));
    return holdings.addTo(Reply().add(shop));
}

SERVE(GS_Shop_Reflush_Req) {
    Role& role = customerOf(caller, request.ShopType);
    ShopDetail& shop = shopOf(role, request.ShopType);
    // A due shop would be restocked for free on the next fetch, so no diamonds are taken for it.
    require(!isDue(shop), kGoodsChanged);
    require(shop.ReflushNum < shop.ReflushMax, kNoRefreshLeft);
    Holdings holdings(role);
    // Must come before countRefreshes, which replaces ReflushCost with the cost of the following
    // refresh.
    holdings.pay(money(EMoneyType::Diamond, shop.ReflushCost));
    countRefreshes(shop, shop.ReflushNum + 1);
    restock(role, shop);
    role.did(Deed::ShopRefresh);
    return holdings.addTo(Reply().add(shop));
}

}  // namespace kx
