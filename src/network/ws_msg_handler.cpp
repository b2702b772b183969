#include "network/ws_msg_handler.h"

#include "gamecore/bubble.h"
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
}  // namespace

void kxWsMsgHandler::start() {
    m_circle.answered();
    g_PendingRequests.clear();
    m_socket.onOpen = [this] { onOpen(); };
    m_socket.onMessage = [this](const std::string& text) { onMessage(text); };
    m_socket.onError = [](const std::string& what) { echoWarning("websocket error: ", what); };
    m_socket.onClose = [this] {
        echo("websocket: ", wsUrl, " is closed");
        heartReqEnd();
        dropRequests();
    };
}

void kxWsMsgHandler::free() {
    m_socket.close();
    dropRequests();
}

void kxWsMsgHandler::dropRequests() {
    m_lostAnswers |= !g_PendingRequests.empty();
    g_PendingRequests.clear();
}

void kxWsMsgHandler::wsConnect() {
    echo("websocket: connecting to ", wsUrl);
    m_socket.connect(wsUrl);
}

bool kxWsMsgHandler::isWaiting() const {
    return m_renews || m_circle.isShow() || (isConnected() && !g_PendingRequests.empty());
}

void kxWsMsgHandler::onOpen() {
    echo("websocket: ", wsUrl, " is open");
    heartReqEnd();
    m_circle.answered();
    g_PendingRequests.clear();
    kx::send(g_Login.identified<GL_Game_Login_Req>());
}

void kxWsMsgHandler::onMessage(const std::string& frame) {
    auto answer = readAnswer(frame);
    if (!answer || answer->request) m_circle.answered();
    // An answer proves that the connection works. One to the login does not: a server that accepts and then falls
    // silent would be tried for ever.
    if (answer && answer->request && answer->id != MSG_ID::GL_Game_Login_Ack && answer->id != MSG_ID::ErrorCode_Ack) {
        m_reconnection.start();
        m_renews = false;
    }
    if (answer) handleAnswer(*answer);
}

void kxWsMsgHandler::send(MSG_ID id, std::string_view record, Wish wish) {
    bool awaits = id != MSG_ID::HB_HeartBeat_Req;
    if (awaits && !g_PendingRequests.add({id, std::string(record), wish, stage().now()})) return;
    std::string frame = packFrame(id, record, ++m_sequenceId, g_Login.appsecret);
    if (logging()) echo("websocket sendMsg: ", masked(frame));
    m_socket.send(std::move(frame));
    if (awaits && isConnected()) m_circle.show();  // Otherwise the request is lost, and the reconnection shows it.
}

// An answer that has not come may still be on its way, and what was asked for may have been done or not. On a new
// connection the player's data is fetched again before the player can act on it.
void kxWsMsgHandler::renewConnection() {
    free();
    m_circle.hide();
    m_renews = true;
}

void kxWsMsgHandler::update() {
    if (isConnected() && g_PendingRequests.isOverdue(stage().now())) renewConnection();
    m_circle.update();
    if (g_GameStateMachine.getCurrStateId() != GameState_Main) return;
    if (!m_renews && g_NetworkWindows.leavesConnectionAlone()) return;
    if (!isConnected()) return reconnect();
    double now = stage().now();
    switch (m_heart.due(now)) {
        case Heartbeat::Beat:
            kx::send(HB_HeartBeat_Req{});
            m_heart.sent(now);
            break;
        case Heartbeat::Reconnect: reconnect(); break;
        case Heartbeat::Nothing: break;
    }
}

void kxWsMsgHandler::heartReqEnd() { m_heart.answered(stage().now()); }

void kxWsMsgHandler::reconnect() {
    switch (m_reconnection.step(stage().now())) {
        case Reconnection::Free:
            if (!isConnected()) m_circle.show();  // Missed heartbeats alone do not interrupt the player.
            free();
            break;
        case Reconnection::Connect: wsConnect(); break;
        case Reconnection::GiveUp:
            m_circle.hide();
            m_renews = false;
            g_NetworkWindows.showReconnect();
            break;
        case Reconnection::Nothing: break;
    }
}

void kxWsMsgHandler::retry() { m_reconnection.start(); }

void kxWsMsgHandler::loggedIn() {
    g_NetworkWindows.hideReconnect();
    bool lostAnswers = std::exchange(m_lostAnswers, false);
    // The last visit may have ended because all attempts had failed.
    if (g_GameStateMachine.getCurrStateId() != GameState_Main) return m_reconnection.start();
    // Nothing else says whether a purchase was carried out whose answer is lost.
    if (lostAnswers) g_Bubble.bubbleInfo("网络已恢复，请核对物品后再操作");
}

void kxWsMsgHandler::giveUp() {
    free();
    m_reconnection.giveUp();
    if (g_GameStateMachine.getCurrStateId() == GameState_Main) g_NetworkWindows.showReconnect();
}

}  // namespace kx
