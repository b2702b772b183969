#pragma once
#include "network/message_id.h"
#include "network/net_tip_connecting.h"

#include <functional>

namespace kx {

struct HttpReply;

// The client of the login server, the account service and the report endpoint. It never retries: a failure shows a
// toast, and the player repeats the action.
class kxHttpMsgHandler {
public:
    void packMsg(MSG_ID id, std::string_view msg);  // to the login server
    // Posts a form. Without `onReply` the reply is ignored and no waiting circle shows.
    void sendPostMsg(const std::string& address, const std::string& form,
                     std::function<void(const std::string& text)> onReply = {});
    void update();
    void free();  // Ends the waiting; replies that are still on their way will be ignored.

private:
    bool accepts(const HttpReply&, int generation);  // Ends the waiting. False if there is no reply to handle.

    kxNetTipConnecting m_circle{"服务器连接失败"};
    int m_sequenceId = 1;
    int m_generation = 0;
};
inline kxHttpMsgHandler g_HttpMsgHandler;

}  // namespace kx
