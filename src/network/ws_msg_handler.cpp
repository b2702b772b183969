#include "network/ws_msg_handler.h"

#include "gamecore/bubble.h"
#include "gamecore/game_part.h"
#include "network/answer.h"
#include "network/envelope.h"
#include "network/login.h"
#include "network/msg_comm.h"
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
    leave();
    m_socket.onOpen = [this] { onOpen(); };
    m_socket.onMessage = [this](const std::string& text) { onMessage(text); };
    m_socket.onError = [](const std::string& what) { echoWarning("websocket error: ", what); };
    m_socket.onClose = [this] {
        echo("websocket: ", wsUrl, " is closed");
        heartReqEnd();
        dropRequests();
    };
}

void kxWsMsgHandler::leave() {
    m_link = Link::None;
    m_lostAnswers = false;
    m_circle.answered();
    g_PendingRequests.clear();
}

void kxWsMsgHandler::free() {
    m_socket.close();
    dropRequests();
}

void kxWsMsgHandler::dropRequests() {
    auto mayChangeHoldings = [](MSG_ID id) { return messageName(id).starts_with("GS_") && !isSyncable(id); };
    m_lostAnswers |= m_link == Link::Ready && g_PendingRequests.holdsAny(mayChangeHoldings);
    g_PendingRequests.clear();
}

void kxWsMsgHandler::wsConnect() {
    if (m_link != Link::Renewing) m_link = Link::Entering;
    echo("websocket: connecting to ", wsUrl);
    m_socket.connect(wsUrl);
    if (m_link == Link::Entering || m_circle.isShow()) m_circle.show();
}

bool kxWsMsgHandler::isWaiting() const {
    bool playing = m_link == Link::None || m_link == Link::Ready;
    return !playing || m_circle.isShow() || (isConnected() && !g_PendingRequests.empty());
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
    if (answer) handleAnswer(*answer);
}

// Before the player's data is up to date again, nothing is asked that builds on it.
static bool opensGame(MSG_ID id) {
    return id == MSG_ID::GL_Game_Login_Req || id == MSG_ID::GL_Game_Kick_Req || id == MSG_ID::RS_Role_Ready_Req ||
           id == MSG_ID::GS_Game_Data_Req;
}

void kxWsMsgHandler::send(MSG_ID id, std::string_view record, Wish wish) {
    if (m_link == Link::Broken || (m_link == Link::Renewing && !opensGame(id))) return;
    bool awaits = id != MSG_ID::HB_HeartBeat_Req;
    if (awaits && !g_PendingRequests.add({id, std::string(record), wish, stage().now()})) return;
    std::string frame = packFrame(id, record, ++m_sequenceId, g_Login.appsecret);
    if (logging()) echo("websocket sendMsg: ", masked(frame));
    m_socket.send(std::move(frame));
    // Without a connection the request is lost, and the reconnection shows it.
    if (awaits && wish != Wish::Poll && isConnected()) m_circle.show();
}

void kxWsMsgHandler::update() {
    updateLink();
    m_circle.update();
}

void kxWsMsgHandler::updateLink() {
    // An answer that has not come may still be on its way, and what was asked for may have been done or not. On a new
    // connection the player's data is fetched again before the player can act on it.
    if (isConnected() && g_PendingRequests.isOverdue(stage().now())) {
        free();
        m_circle.hide();
    }
    bool answered = isConnected() && g_PendingRequests.empty();
    if (m_link == Link::Entering) {
        // The login was refused, or there is no server.
        if (m_circle.isShow() && m_socket.state() != WebSocket::Closed) return;
        if (m_circle.isShow()) m_circle.hide();
        free();
        m_link = Link::None;
    } else if (g_NetworkWindows.isLoading()) {
        // The loading screen asks for the player's data when it is full.
    } else if (m_link == Link::Renewing) {
        if (answered) free();  // The login or the data was refused, so this attempt has failed.
        if (!isConnected()) reconnect();
    } else if (m_link == Link::Ready) {
        keepAlive();
    }
}

void kxWsMsgHandler::keepAlive() {
    double now = stage().now();
    auto due = isConnected() ? m_heart.due(now) : Heartbeat::Reconnect;
    if (due == Heartbeat::Beat && !g_NetworkWindows.isInLessonFight()) {
        kx::send(HB_HeartBeat_Req{});
        m_heart.sent(now);
    } else if (due == Heartbeat::Reconnect) {
        m_link = Link::Renewing;
        reconnect();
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
            giveUp();
            break;
        case Reconnection::Nothing: break;
    }
}

bool kxWsMsgHandler::ready() {
    if (m_link == Link::None) return false;
    m_reconnection.start();
    bool renewed = std::exchange(m_link, Link::Ready) == Link::Renewing;
    bool lost = std::exchange(m_lostAnswers, false) && renewed;
    // Nothing else says whether a purchase was carried out whose answer is lost.
    if (lost) g_Bubble.bubbleInfo("网络已恢复，请核对物品后再操作");
    return lost;
}

void kxWsMsgHandler::retry() {
    m_link = Link::Renewing;
    m_reconnection.start();
}

void kxWsMsgHandler::giveUp() {
    free();
    if (m_link == Link::None || m_link == Link::Entering) return;
    m_circle.answered();
    m_link = Link::Broken;
    g_NetworkWindows.showReconnect();
}

}  // namespace kx
