#pragma once
#include "network/connection_watch.h"
#include "network/message_id.h"
#include "network/net_tip_connecting.h"
#include "platform/net/websocket.h"

namespace kx {

// The client of the game server: signs and sends the requests, hands the answers to their steps, and in the Main
// state keeps the connection alive. It never resends a request.
class kxWsMsgHandler {
public:
    void start();
    void free();  // drops the connection

    // Opens a new connection and logs in to the game on it.
    void wsConnect();
    bool isConnected() const { return m_socket.state() == WebSocket::Open; }
    void wsPackMsg(MSG_ID id, std::string_view msg);
    void onMessage(const std::string& frame);  // Any frame ends the waiting circle.

    void update();
    void heartReqEnd();
    void retry();  // Starts a new round of reconnection attempts.
    void loggedIn();
    void giveUp();  // Closes the connection and opens the reconnect prompt.

    std::string wsUrl;

private:
    void onOpen();
    void reconnect();

    WebSocket m_socket;
    kxNetTipConnecting m_circle{"服务器连接失败."};
    int m_sequenceId = 1;
    Heartbeat m_heart;
    Reconnection m_reconnection;
};
inline kxWsMsgHandler g_WsMsgHandler;

}  // namespace kx
