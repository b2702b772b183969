/*
 * Binds each bag answer to its handling on arrival: applying changes, posting an event or storing
 * mail.
 */
#include "gamecore/player/mail.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_Bag_ItemSale_Ack, applyDelta)
ANSWER(GS_Bag_LimitItemSale_Ack)
ANSWER(GS_Bag_ItemCompose_Ack, applyDelta, post(Event_Bag_ItemCompose_Ack))
ANSWER(GS_Bag_RandBoxOpen_Ack, applyDelta, store<MailList>)
ANSWER(GS_Bag_ComposeBoxOpen_Ack, applyDelta)

}  // namespace kx
