/*
 * Runs the connections of the players over one shared world. Each connection becomes a session in
 * a list, and its callbacks lead back to that session: a signed frame is answered on behalf of the
 * session's caller, and the notices that this work left in the world follow at once. Between
 * requests, the frame update does the work of each second for those who have a role and sends the
 * notices that no request caused. The callbacks hold iterators into the list, so they must be
 * cleared before the list is.
 */
#include "localserver/game_server.h"

#include "platform/log.h"
#include "platform/stage.h"

#include <algorithm>

namespace kx {

static GameServer* g_running = nullptr;

GameServer::GameServer(const std::string& secret) : MessageServer(secret) {
    // The static makes this happen once per process, however many servers are constructed. The
    // callback goes through g_running, so it does nothing while no server exists.
    [[maybe_unused]] static const bool updated = (stage().addArrivals([] {
        if (g_running) g_running->update();
    }),
                                                  true);
    g_running = this;
    world().isOnline = [this](std::int64_t id) {
        return std::ranges::any_of(m_sessions, [id](const Session& session) {
            Role* role = session.caller.role();
            return role && role->id() == id;
        });
    };
}

GameServer::~GameServer() {
    // From here on the frame callback no longer reaches this object, which is about to end.
    g_running = nullptr;
    stop();
}

void GameServer::stop() {
    // A peer is shared and may outlive its session. Its callbacks hold an iterator that the next
    // line invalidates, so they go first.
    for (Session& session : m_sessions) session.peer->onMessage = {}, session.peer->onClose = {};
    m_sessions.clear();
    Server::stop();
}

void GameServer::notify(MSG_ID id, std::string_view record) {
    for (Session& session : m_sessions) session.peer->send(pack(id, record));
}

void GameServer::onPeer(std::shared_ptr<Peer> peer) {
    // A list keeps this iterator valid while other sessions come and go, which the callbacks below
    // depend on.
    auto session = m_sessions.insert(m_sessions.end(), {std::move(peer), {}});
    session->caller.online = [this, session](auto guid, int server) -> const Caller* {
        Session* other = online(guid, server, *session);
        return other ? &other->caller : nullptr;
    };
    session->caller.kick = [this, session](auto guid, int server) {
        Session* other = online(guid, server, *session);
        if (!other) return;
        other->peer->send(pack(MSG_ID::GL_Game_Kick_Ntf, Reply().add("Ret", 0).json()));
        // Without an account the session is no longer found as online, even if its closing is
        // reported later. The message is sent before the connection is closed.
        other->caller.account = 0;
        other->peer->close();
    };
    session->peer->onMessage = [this, session](const std::string& text) { onMessage(*session, text); };
    session->peer->onClose = [this, session] { m_sessions.erase(session); };
}

void GameServer::onMessage(Session& session, const std::string& text) {
    Message message;
    if (readFrame(text, m_secret, message) != Refusal::None) return echoWarning("a request that is not signed");
    send(session, answer(message, session.caller), true);
    sendNotices();
}

void GameServer::update() {
    if (stage().now() - m_lastSecond >= 1) {
        // Set to the present and not advanced by one, so a long pause leads to one run and not to
        // a series of them.
        m_lastSecond = stage().now();
        for (const Session& session : m_sessions) {
            // Caught for each session, so that trouble with one player does not keep the others
            // from their second.
            try {
                world().transact([&] {
                    Role* role = session.caller.role();
                    if (!role) return;
                    if (role->catchUp()) role->sync(MSG_ID::GS_Game_Data_Req);
                    SecondHook::run(*role);
                });
            } catch (const Refused& refused) {
                echoError("the work of a second was refused with ", static_cast<int>(refused.code));
            } catch (const std::exception& error) {
                echoError(error.what());
            }
        }
    }
    sendNotices();
}

void GameServer::sendNotices() {
    for (const World::Notice& notice : world().takeNotices())
        for (const Session& session : m_sessions) {
            // A session has no role until its player has entered the game, and gets no notices
            // until then. One meant for a role without a session is dropped.
            Role* role = session.caller.role();
            if (role && (notice.role == World::kEverybody || notice.role == role->id()))
                send(session, pack(notice.id, notice.json), false);
        }
}

// Notices are delayed like answers, so that none overtakes an answer. An open connection loses none.
void GameServer::send(const Session& session, std::string frame, bool isAnswer) {
    // Delivery may be delayed, and the peer may be gone by then. The weak pointer neither keeps it
    // alive nor writes to a dead one.
    std::weak_ptr<Peer> peer = session.peer;
    auto write = [peer](std::string text) {
        if (auto open = peer.lock()) open->send(std::move(text));
    };
    auto close = [peer] {
        if (auto open = peer.lock()) open->close();
    };
    if (!isAnswer && (trouble.closing || trouble.silent)) return write(std::move(frame));
    deliver(std::move(frame), write, close);
}

GameServer::Session* GameServer::online(std::int64_t guid, int server, const Session& but) {
    auto found = std::ranges::find_if(m_sessions, [&](const Session& session) {
        const Caller& caller = session.caller;
        // The asking session is excluded by its address, so a player never finds or kicks himself.
        return &session != &but && caller.account == guid && caller.server == server;
    });
    return found == m_sessions.end() ? nullptr : &*found;
}

}  // namespace kx
