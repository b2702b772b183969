/*
 * Remembers which requests should open a window, and passes each message to the HTTP or the
 * websocket handler according to its name.
 */
#include "network/request.h"

#include "network/http_msg_handler.h"
#include "network/ws_msg_handler.h"

#include <unordered_set>

namespace kx {

namespace {
std::unordered_set<MSG_ID> g_wishes;
}

void sendMessage(MSG_ID id, std::string_view record, Wish wish) {
    if (wish == Wish::Window) g_wishes.insert(id);
    if (wish == Wish::Data) g_wishes.erase(id);
    if (isForLoginServer(messageName(id))) g_HttpMsgHandler.packMsg(id, record);
    else g_WsMsgHandler.wsPackMsg(id, record);
}

// erase gives the number removed, so a second call gives false until a window is wished for again.
bool takeWish(MSG_ID request) { return g_wishes.erase(request); }
void forgetWishes() { g_wishes.clear(); }

}  // namespace kx
