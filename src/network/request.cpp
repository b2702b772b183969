/*
 * Routes a message by its name to one of two handlers; the wish reaches only the websocket one.
 */
#include "network/request.h"

#include "network/http_msg_handler.h"
#include "network/ws_msg_handler.h"

namespace kx {

void sendMessage(MSG_ID id, std::string_view record, Wish wish) {
    if (isForLoginServer(messageName(id))) g_HttpMsgHandler.packMsg(id, record);
    else g_WsMsgHandler.send(id, record, wish);
}

}  // namespace kx
