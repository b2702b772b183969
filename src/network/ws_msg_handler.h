#pragma once
#include "network/connection_watch.h"
#include "network/net_tip_connecting.h"
#include "network/pending_requests.h"
#include "platform/net/websocket.h"

namespace kx {

// How things stand with the game server. Whatever waits for the server asks for this state. Each one but None and Ready
// leads on by itself after a limited time, or asks the player.
enum class Link {
    None,      // no game is being played
    Entering,  // connecting and logging in
    Ready,     // requests reach the server
    Renewing,  // the connection was lost: connecting, logging in and fetching the player's data again
    Broken,    // that has failed, and the reconnect prompt is open
};

// The client of the game server: signs and sends the requests, hands the answers to their steps, and in the Main
// state keeps the connection alive. It never resends a request.
class kxWsMsgHandler {
public:
    void start();
    void free();  // drops the connection; a running game connects again

    Link link() const { return m_link; }
    bool isWaiting() const;  // for an answer or for the connection
    bool isConnected() const { return m_socket.state() == WebSocket::Open; }

    void wsConnect() { enter(Link::Entering); }
    // The player's data is up to date, or there is none yet. True if it may hold what lost answers brought.
    bool ready();
    void retry() { enter(Link::Renewing); }  // starts a new round of reconnection attempts
    void giveUp();                           // drops the connection and opens the reconnect prompt
    void leave() { enter(Link::None); }      // the game has ended

    // A request that still awaits its answer is not sent again. While no answer could come, it is dropped. Unless it is
    // a poll, the player sees in both cases that he has to wait.
    void send(MSG_ID, std::string_view record, Wish);
    void onMessage(const std::string& frame);  // An answer ends the waiting circle, a push does not.

    void update();
    void heartReqEnd();

    std::string wsUrl;

private:
    void enter(Link);  // does all that belongs to the state
    void updateLink();
    bool isOverdue() const;
    void keepAlive();
    void reconnect();
    void connect();
    void onOpen();
    void dropRequests();

    WebSocket m_socket;
    kxNetTipConnecting m_circle{"服务器连接失败."};
    int m_sequenceId = 1;
    Link m_link = Link::None;
    double m_connectingSince = 0;
    Heartbeat m_heart;
    Reconnection m_reconnection;
    bool m_lostAnswers = false;  // Of requests that may have changed something, since the data was last up to date.
};
inline kxWsMsgHandler g_WsMsgHandler;

}  // namespace kx
