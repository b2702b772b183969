/*
 * Sends requests over HTTP and brings their replies back to the game. Replies of the login server
 * go the same way as received frames, while posted forms hand the text to their own handler. Each
 * waiting request remembers the generation in which it was sent; ending the wait raises the
 * number, so replies to older requests are ignored.
 */
#include "network/http_msg_handler.h"

#include "gamecore/bubble.h"
#include "gamecore/game_part.h"
#include "network/answer.h"
#include "network/login.h"
#include "network/net_url.h"
#include "platform/log.h"
#include "platform/net/http.h"

namespace kx {

static const GamePart kPart({.name = "g_HttpMsgHandler",
                             .end = [] { g_HttpMsgHandler.free(); },
                             .update = [](double) { g_HttpMsgHandler.update(); }});

void kxHttpMsgHandler::update() {
    // If the circle was showing before its update and is gone after it, its time has run out.
    bool waited = m_circle.isShow();
    m_circle.update();
    // What the player was told has failed does not come true while he does something else.
    if (waited && !m_circle.isShow()) free();
}

void kxHttpMsgHandler::free() {
    m_circle.hide();
    ++m_generation;
}

bool kxHttpMsgHandler::accepts(const HttpReply& reply, int generation) {
    // This check comes before the circle is touched: a reply from generation 0 that arrives in
    // generation 1 must not hide the circle of a newer request.
    if (generation != m_generation) return false;
    bool waited = m_circle.isShow();
    m_circle.hide();
    if (reply) return true;
    echoWarning("http: ", reply.status ? str("status ", reply.status) : reply.body);
    if (waited) g_Bubble.bubbleInfo("服务器连接失败，稍后重试");  // else the circle's time-out has said so
    return false;
}

void kxHttpMsgHandler::packMsg(MSG_ID id, std::string_view msg) {
    if (g_apiServer_url.empty()) return echoWarning("no address of the login server");
    // The query is appended directly, so the address must already end where its first field can
    // follow. The counter is raised before use, so the first number sent is 2.
    std::string address = g_apiServer_url + packQuery(id, msg, ++m_sequenceId, g_Login.appsecret);
    if (logging()) echo("http get: ", masked(address));
    m_circle.show();
    httpGet(address, [this, generation = m_generation](const HttpReply& reply) {
        if (accepts(reply, generation)) receiveFrame(reply.body);
    });
}

void kxHttpMsgHandler::sendPostMsg(const std::string& address, const std::string& form,
                                   std::function<void(const std::string&)> onReply) {
    if (logging()) echo("http post: ", address, ' ', masked(form));
    if (!onReply) return httpPost(address, form, [](const HttpReply&) {});
    m_circle.show();
    httpPost(address, form, [this, generation = m_generation, onReply = std::move(onReply)](const HttpReply& reply) {
        if (!accepts(reply, generation)) return;
        if (logging()) echo("http post reply: ", masked(reply.body));
        onReply(reply.body);
    });
}

}  // namespace kx
