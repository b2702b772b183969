#include "gamecore/player/holdings.h"
#include "gamecore/player/mail.h"
#include "network/answer.h"

namespace kx {

static void forgetSelection(const Answer&) { kItemHandler.fastSellItemList.clear(); }

ANSWER(GS_Bag_ItemSale_Ack, forgetSelection, applyDelta)
ANSWER(GS_Bag_LimitItemSale_Ack)
ANSWER(GS_Bag_ItemCompose_Ack, applyDelta, post(Event_Bag_ItemCompose_Ack))
ANSWER(GS_Bag_RandBoxOpen_Ack, applyDelta, store<MailList>)
ANSWER(GS_Bag_SelectBoxOpen_Ack, applyDelta, post(Event_SelectBoxOpen_Ack))
ANSWER(GS_Bag_ComposeBoxOpen_Ack, applyDelta)

}  // namespace kx
