#include "network/ws_msg_handler.h"

#include "gamecore/constants.h"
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
    leave();
    m_socket.onOpen = [this] { onOpen(); };
    m_socket.onMessage = [this](const std::string& text) { onMessage(text); };
    m_socket.onError = [](const std::string& what) { echoWarning("websocket error: ", what); };
    m_socket.onClose = [this] {
        echo("websocket: ", wsUrl, " is closed");
        dropRequests();
    };
}

// ---- The states ----

void kxWsMsgHandler::enter(Link next) {
    m_link = next;
    switch (next) {
        case Link::None:
            free();
            m_lostAnswers = false;
            m_circle.hide();
            break;
        case Link::Entering: connect(); break;
        case Link::Ready:
            heartReqEnd();
            m_lostAnswers = false;
            m_circle.hide();
            break;
        case Link::Renewing:
            m_reconnection.start();
            reconnect();
            break;
        case Link::Broken:
            free();
            m_circle.hide();
            g_NetworkWindows.showReconnect();
            break;
    }
}

bool kxWsMsgHandler::ready() {
    if (m_link != Link::Entering && m_link != Link::Renewing) return false;
    bool lost = m_lostAnswers;
    enter(Link::Ready);
    return lost;
}

void kxWsMsgHandler::giveUp() {
    if (m_link == Link::Ready || m_link == Link::Renewing) enter(Link::Broken);
    else free();
}

void kxWsMsgHandler::update() {
    updateLink();
    m_circle.updateSpinner();
}

void kxWsMsgHandler::updateLink() {
    // An answer that has not come may still be on its way, and what was asked for may have been done or not. On a new
    // connection the player's data is fetched again before the player can act on it.
    if (isOverdue()) {
        free();
        if (m_link == Link::Ready) m_circle.fail();
    }
    bool refused = isConnected() && g_PendingRequests.empty();  // the login or the data, if it has not come yet
    if (m_link == Link::Entering) {
        if (!refused && (isConnected() || m_socket.state() == WebSocket::Connecting)) return;
        if (!refused && m_circle.isShow()) m_circle.fail();  // The login was sent. Before that, nothing is shown.
        enter(Link::None);
    } else if (g_NetworkWindows.isLoading()) {
        // The loading screen asks for the player's data when it is full.
    } else if (m_link == Link::Renewing) {
        if (refused) free();
        if (!isConnected()) reconnect();
    } else if (m_link == Link::Ready) {
        keepAlive();
    }
}

// Whether the server has had its time to accept the connection, or to answer.
bool kxWsMsgHandler::isOverdue() const {
    double now = stage().now();
    if (m_socket.state() == WebSocket::Connecting) return now - m_connectingSince > NET_TIMEOUT;
    return isConnected() && g_PendingRequests.isOverdue(now);
}

void kxWsMsgHandler::keepAlive() {
    double now = stage().now();
    auto due = isConnected() ? m_heart.due(now) : Heartbeat::Reconnect;
    if (due == Heartbeat::Beat && !g_NetworkWindows.isInLessonFight()) {
        kx::send(HB_HeartBeat_Req{});
        m_heart.sent(now);
    } else if (due == Heartbeat::Reconnect) {
        enter(Link::Renewing);
    }
}

void kxWsMsgHandler::heartReqEnd() { m_heart.answered(stage().now()); }

void kxWsMsgHandler::reconnect() {
    switch (m_reconnection.step(stage().now())) {
        case Reconnection::Free:
            if (!isConnected()) m_circle.show();  // Missed heartbeats alone do not interrupt the player.
            free();
            break;
        case Reconnection::Connect: connect(); break;
        case Reconnection::GiveUp:
            m_circle.fail();
            enter(Link::Broken);
            break;
        case Reconnection::Nothing: break;
    }
}

// ---- The connection ----

void kxWsMsgHandler::connect() {
    echo("websocket: connecting to ", wsUrl);
    m_connectingSince = stage().now();
    m_socket.connect(wsUrl);
}

void kxWsMsgHandler::free() {
    m_socket.close();
    dropRequests();
}

// Before the player's data is up to date again, nothing is asked that builds on it.
static bool opensGame(MSG_ID id) {
    return id == MSG_ID::GL_Game_Login_Req || id == MSG_ID::GL_Game_Kick_Req || id == MSG_ID::RS_Role_Ready_Req ||
           id == MSG_ID::GS_Game_Data_Req;
}

void kxWsMsgHandler::dropRequests() {
    m_lostAnswers |= g_PendingRequests.holdsAny([](MSG_ID id) { return !isQuery(id) && !opensGame(id); });
    g_PendingRequests.clear();
}

void kxWsMsgHandler::onOpen() {
    echo("websocket: ", wsUrl, " is open");
    g_PendingRequests.clear();
    kx::send(g_Login.identified<GL_Game_Login_Req>());
}

bool kxWsMsgHandler::isWaiting() const {
    bool settled = m_link == Link::None || m_link == Link::Ready;
    return !settled || m_circle.isShow() || (isConnected() && !g_PendingRequests.empty());
}

void kxWsMsgHandler::onMessage(const std::string& frame) {
    auto answer = readAnswer(frame);
    bool opening = m_link == Link::Entering || m_link == Link::Renewing;  // the player waits for its last answer
    if (!opening && (!answer || answer->request)) m_circle.hide();
    if (answer) handleAnswer(*answer);
}

void kxWsMsgHandler::send(MSG_ID id, std::string_view record, Wish wish) {
    if (m_link == Link::Broken) return;
    if (m_link == Link::Renewing && !opensGame(id)) {
        if (wish != Wish::Poll) m_circle.show();  // The player has asked for something, and sees that he has to wait.
        return;
    }
    bool awaits = id != MSG_ID::HB_HeartBeat_Req;
    if (!awaits || g_PendingRequests.add({id, std::string(record), wish, stage().now()})) {
        std::string frame = packFrame(id, record, ++m_sequenceId, g_Login.appsecret);
        if (logging()) echo("websocket sendMsg: ", masked(frame));
        m_socket.send(std::move(frame));
    } else if (m_circle.isShow() || !g_PendingRequests.contains(id)) {
        return;  // The player sees already that he has to wait, or the answer is just being handled.
    }
    // Without a connection the request is lost, and the reconnection shows it.
    if (awaits && wish != Wish::Poll && isConnected()) m_circle.show();
}

}  // namespace kx
