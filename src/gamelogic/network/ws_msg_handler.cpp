/*
 * Keeps the websocket to the game server going and carries messages over it. kPart ties start,
 * free and update to the game's own course; start sets the socket's callbacks, so it comes before
 * wsConnect. An opened socket sends the login at once, and an incoming frame ends the waiting
 * circle before it is read. update runs the heartbeat while there is a connection and the
 * reconnection while there is none.
 */
#include "network/ws_msg_handler.h"

#include "gamecore/game_part.h"
#include "network/answer.h"
#include "network/envelope.h"
#include "network/login.h"
#include "network/msg_login.h"
#include "network/network_windows.h"
#include "network/request.h"
#include "platform/log.h"
#include "platform/stage.h"

namespace kx {

namespace {
const GamePart kPart({.name = "g_WsMsgHandler",
                      .start = [] { g_WsMsgHandler.start(); },
                      .end = [] { g_WsMsgHandler.free(); },
                      .update = [](double) { g_WsMsgHandler.update(); }});
}

void kxWsMsgHandler::start() {
    m_circle.answered();
    m_socket.onOpen = [this] { onOpen(); };
    m_socket.onMessage = [this](const std::string& text) { onMessage(text); };
    m_socket.onError = [](const std::string& what) { echoWarning("websocket error: ", what); };
    m_socket.onClose = [this] {
        echo("websocket: ", wsUrl, " is closed");
        heartReqEnd();
    };
}

void kxWsMsgHandler::free() { m_socket.close(); }

void kxWsMsgHandler::wsConnect() {
    echo("websocket: connecting to ", wsUrl);
    m_socket.connect(wsUrl);
}

void kxWsMsgHandler::onOpen() {
    echo("websocket: ", wsUrl, " is open");
    heartReqEnd();
    m_circle.answered();
    send(g_Login.identified<GL_Game_Login_Req>());
}

void kxWsMsgHandler::onMessage(const std::string& frame) {
    m_circle.answered();
    receiveFrame(frame);
}

void kxWsMsgHandler::wsPackMsg(MSG_ID id, std::string_view msg) {
    // The number grows with each message packed here, heartbeats included, and is part of the
    // envelope.
    std::string frame = packFrame(id, msg, ++m_sequenceId, g_Login.appsecret);
    if (logging()) echo("websocket sendMsg: ", masked(frame));
    m_socket.send(std::move(frame));
    // A heartbeat shows no circle, since that would take the touches from the player while he is
    // doing something else.
    if (id != MSG_ID::HB_HeartBeat_Req) m_circle.show();
}

void kxWsMsgHandler::update() {
    m_circle.update();
    // Outside the main state nothing beats or reconnects here; the circle is updated before this
    // line, so its time-out still works.
    if (g_GameStateMachine.getCurrStateId() != GameState_Main || g_NetworkWindows.leavesConnectionAlone()) return;
    if (!isConnected()) return reconnect();
    double now = stage().now();
    switch (m_heart.due(now)) {
        case Heartbeat::Beat:
            send(HB_HeartBeat_Req{});
            m_heart.sent(now);
            break;
        case Heartbeat::Reconnect: reconnect(); break;
        case Heartbeat::Nothing: break;
    }
}

// Opening and closing count as an answer too, so a new connection does not inherit unanswered
// beats from the last.
void kxWsMsgHandler::heartReqEnd() { m_heart.answered(stage().now()); }

void kxWsMsgHandler::reconnect() {
    switch (m_reconnection.step(stage().now())) {
        case Reconnection::Free:
            if (!isConnected()) m_circle.show();  // Missed heartbeats alone do not interrupt the player.
            free();
            break;
        case Reconnection::Connect: wsConnect(); break;
        case Reconnection::GiveUp:
            // Unlike answered, hide also shows the failure toast.
            m_circle.hide();
            g_NetworkWindows.showReconnect();
            break;
        case Reconnection::Nothing: break;
    }
}

// Connects nothing itself: the next reconnect step begins again with the first attempt.
void kxWsMsgHandler::retry() { m_reconnection.start(); }

// Only a login resets the attempts. If an open socket did, a server that accepts and closes would be retried for ever.
void kxWsMsgHandler::loggedIn() {
    g_NetworkWindows.hideReconnect();
    m_reconnection.start();
}

// Closing alone would let update connect anew, so the reconnection is also put to rest, until
// retry or loggedIn starts it.
void kxWsMsgHandler::giveUp() {
    free();
    m_reconnection.giveUp();
    g_NetworkWindows.showReconnect();
}

}  // namespace kx
