#pragma once
#include "network/connection_watch.h"
#include "network/net_tip_connecting.h"
#include "network/pending_requests.h"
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
    bool isWaiting() const;  // for an answer or, in the game, for the connection to come back
    bool isConnected() const { return m_socket.state() == WebSocket::Open; }
    // Does nothing while the same request awaits its answer.
    void send(MSG_ID, std::string_view record, Wish);
    void onMessage(const std::string& frame);  // An answer ends the waiting circle, a push does not.

    void update();
    void heartReqEnd();
    void retry();  // Starts a new round of reconnection attempts.
    void loggedIn();
    void giveUp();  // Closes the connection and opens the reconnect prompt.

    std::string wsUrl;

private:
    void onOpen();
    void reconnect();
    void renewConnection();
    void dropRequests();

    WebSocket m_socket;
    kxNetTipConnecting m_circle{"服务器连接失败."};
    int m_sequenceId = 1;
    Heartbeat m_heart;
    Reconnection m_reconnection;
    bool m_renews = false;       // The connection was given up, and the player's data is not known afresh yet.
    bool m_lostAnswers = false;  // The last connection ended while requests awaited their answers.
};
inline kxWsMsgHandler g_WsMsgHandler;

}  // namespace kx
