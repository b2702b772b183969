/*
 * Logs a second player in over its own WebSocket, so that a test can let him act while the driver
 * plays the first client. The constructor creates an account in the local server's world,
 * connects, logs in and creates a role. After that ask() sends one request at a time, and what
 * arrives is gathered by message id for hasHeard().
 */
#pragma once
#include "localserver/accounts.h"
#include "localserver/world/world.h"
#include "network/envelope.h"
#include "network/login.h"
#include "network/msg_login.h"
#include "network/ws_msg_handler.h"
#include "platform/driver/driver.h"
#include "platform/net/websocket.h"
#include "platform/sys/crypto.h"

#include <map>

namespace kx {

// Another real player, on a separate connection to the game server that the driven client is connected to.
class SecondAccount {
public:
    SecondAccount(Driver& driver, const std::string& name) : m_driver(driver) {
        const std::string ticket = "second ticket";
        Account account;
        world().transact([&] {
            account = accounts::create();
            account.ticket = seal(ticket);
            accounts::save(account);
        });
        // Set before connect(), so that no frame is missed. The handler captures this, so the
        // object must not be moved or copied.
        m_socket.onMessage = [this](const std::string& text) {
            Message message;
            if (readFrame(text, g_Login.appsecret, message) == Refusal::None)
                heard[message.id] += message.msg().compact();
        };
        m_socket.connect(g_WsMsgHandler.wsUrl);
        driver.waitFor("the second connection", [this] { return m_socket.state() == WebSocket::Open; });
        ask(GL_Game_Login_Req{.ServerId = g_Login.session.lastServerId, .Guid = account.id, .Ticket = ticket});
        ask(RS_Role_Create_Req{.AvatarId = 1, .HeadId = 2002, .RoleName = name});
        id = world().findRole(account.id, g_Login.session.lastServerId)->id();
    }

    // Returns once the request is granted and the client has had time to hear of it.
    template<Request T> void ask(const T& request) {
        // An answer's id is its request's id plus one.
        auto ack = static_cast<MSG_ID>(static_cast<int>(messageId(&request)) + 1);
        // Drops the previous answer of this kind, which would otherwise end the wait below at
        // once.
        heard.erase(ack);
        m_socket.send(packFrame(messageId(&request), toJson(request), ++m_sequence, g_Login.appsecret));
        m_driver.waitFor(recordName<T>(), [&] { return heard.contains(ack); });
        m_driver.run(1.5);
    }
    // Looking up an id that was not heard adds an empty entry; ask() erases the entry of its
    // answer before sending, so this cannot pass for one.
    bool hasHeard(MSG_ID message, std::string_view text) { return heard[message].find(text) != std::string::npos; }

    std::int64_t id = 0;

private:
    Driver& m_driver;
    WebSocket m_socket;
    std::map<MSG_ID, std::string> heard;
    int m_sequence = 0;
};

}  // namespace kx
