// What the player does with the things in his bag: sells them, opens boxes, and composes items.
#include "localserver/game/bag.h"

#include "gamecore/player/mail.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_bag.h"

namespace kx {

namespace {

// Each handler names the type it serves, so a box of another type is refused and cannot be opened
// under the wrong rules for price or choice.
const Item& boxOf(int id, EItemType type) {
    const Item& box = existing(kxItemTable.getRecord(id));
    require(box.type == type, EErrorCode::InvalidParameter);
    return box;
}

// An element of a box is an award, or the id of a pool of which one row is drawn.
Award drawn(const std::vector<int>& element) {
    // Three numbers are read as type, id and count. A shorter element such as {5} leads to one
    // weighted row of pool 5, and an empty one makes at() throw.
    if (element.size() >= 3) return {static_cast<EResourceType>(element[0]), element[1], element[2]};
    const RandBoxContent& row = world().pick(kxRandBoxTable.getRecords(element.at(0)), &RandBoxContent::weight);
    return {row.type, row.id, row.count};
}

// The boxes are paid for before anything is drawn. With 3 boxes, 10 pieces each and two elements
// in the box, 30 pieces go and six awards come, since every element is drawn anew for each box.
Reply openBoxes(Role& role, const Item& box, int count, std::int64_t piecesEach) {
    Holdings holdings(role);
    holdings.pay({EResourceType::Item, box.id, count * piecesEach});
    for (int i = 0; i < count; ++i)
        for (const auto& element : box.box) holdings.give(drawn(element));
    return holdings.addTo(Reply());
}

}  // namespace

// The record holds pointers to const props, so a changed stack is a new object in the old one's
// place. A stack that already lasts until then or longer is left alone.
void keepProps(Role& role, int id, double until) {
    for (auto& held : role.record<PropsList>())
        if (held->Id == id && held->ExpireTm < until)
            held = std::make_shared<const HeldProps>(HeldProps{held->Id, held->Count, until});
}

// Adding props to a stack restarts the expiry time of the whole stack.
ON_GIVE(props) {
    (void)holdings;
    const Props* row = award.Type == EResourceType::Props ? kxPropsTable.getRecord(award.Id) : nullptr;
    // The table counts in days, and rows with zero or less leave the expiry as it is.
    if (row && row->expire > 0) keepProps(role, award.Id, world().now() + row->expire * kDay);
}

SERVE(GS_Bag_ItemSale_Req) {
    Holdings holdings(caller.player());
    for (auto [type, id, count] : request.SaleList) {
        Award goods{static_cast<EResourceType>(type), static_cast<int>(id), count};
        require(count > 0, EErrorCode::InvalidParameter);
        require(goods.Type == EResourceType::Item || goods.Type == EResourceType::Props, EErrorCode::BagSaleLimit);
        // The price comes from the tables, not from the request. At a price of 50, a count of 3
        // brings 150 gold.
        int price = describe(goods.Type, goods.Id).sellPrice;
        require(price > 0, EErrorCode::BagSaleLimit);
        holdings.pay(goods);
        holdings.give(money(EMoneyType::Gold, price * count));
    }
    return holdings.addTo(Reply());
}

SERVE(GS_Bag_ItemCompose_Req) {
    const Item& item = existing(kxItemTable.getRecord(request.TemplateId));
    // Without the test for an empty recipe, an item that cannot be composed would be given for
    // nothing.
    require(request.Count > 0 && !item.itemCompose.empty(), EErrorCode::InvalidParameter);
    Holdings holdings(caller.player());
    for (auto [id, count] : item.itemCompose)
        holdings.pay({EResourceType::Item, id, std::int64_t{count} * request.Count});
    holdings.give({EResourceType::Item, item.id, request.Count});
    return holdings.addTo(Reply());
}

SERVE(GS_Bag_RandBoxOpen_Req) {
    require(request.Count > 0 && request.Count <= kMostBoxesAtOnce, EErrorCode::InvalidParameter);
    Role& role = caller.player();
    Reply reply = openBoxes(role, boxOf(request.TemplateId, EItemType::RandBox), request.Count, 1);
    return reply.add(role.read<MailList>());
}

SERVE(GS_Bag_ComposeBoxOpen_Req) {
    const Item& box = boxOf(request.TemplateId, EItemType::ComposeBox);
    // The price of one opening is boxCost pieces of the box item itself, so a cost of zero would
    // make it free.
    require(request.Count > 0 && box.boxCost > 0, EErrorCode::InvalidParameter);
    return openBoxes(caller.player(), box, request.Count, box.boxCost);
}

SERVE(GS_Bag_SelectBoxOpen_Req) {
    const Item& box = boxOf(request.TemplateId, EItemType::SelectBox);
    Holdings holdings(caller.player());
    int opened = 0;
    for (auto [place, count] : request.OpenList) {
        // Places count from 1. The count is compared with what remains of the limit, so the
        // entries together cannot exceed it and the sum cannot overflow.
        require(place >= 1 && place <= std::ssize(box.box) && count >= 0 && count <= kMostBoxesAtOnce - opened,
                EErrorCode::InvalidParameter);
        opened += count;
        holdings.pay({EResourceType::Item, box.id, count});
        for (int i = 0; i < count; ++i) holdings.give(drawn(box.box[static_cast<std::size_t>(place) - 1]));
    }
    // Entries with a count of zero pass the loop, so a request that opens nothing is refused here.
    require(opened > 0, EErrorCode::InvalidParameter);
    return holdings.addTo(Reply());
}

}  // namespace kx
