#include "localserver/game_server.h"

#include "platform/log.h"

#include <algorithm>

namespace kx {

void GameServer::stop() {
    for (Session& session : m_sessions) session.peer->onMessage = {}, session.peer->onClose = {};
    m_sessions.clear();
    StandIn::stop();
}

void GameServer::notify(MSG_ID id, std::string_view record) {
    for (Session& session : m_sessions) session.peer->send(pack(id, record));
}

void GameServer::onPeer(std::shared_ptr<Peer> peer) {
    auto session = m_sessions.insert(m_sessions.end(), {std::move(peer), {.accounts = m_accounts}});
    session->caller.isOnline = [this, session](auto guid, int server) { return online(guid, server, *session); };
    session->caller.kick = [this, session](auto guid, int server) {
        Session* other = online(guid, server, *session);
        if (!other) return;
        other->peer->send(pack(MSG_ID::GL_Game_Kick_Ntf, Reply().add("Ret", 0).json()));
        other->caller.leave();
        other->peer->close();
    };
    session->peer->onMessage = [this, session](const std::string& text) { onMessage(*session, text); };
    session->peer->onClose = [this, session] { m_sessions.erase(session); };
}

void GameServer::onMessage(Session& session, const std::string& text) {
    Message message;
    if (readFrame(text, m_secret, message) != Refusal::None) return echoWarning("a request that is not signed");
    std::weak_ptr<Peer> peer = session.peer;
    deliver(
        answer(message, session.caller),
        [peer](std::string frame) {
            if (auto open = peer.lock()) open->send(std::move(frame));
        },
        [peer] {
            if (auto open = peer.lock()) open->close();
        });
}

GameServer::Session* GameServer::online(std::int64_t guid, int server, const Session& but) {
    auto found = std::ranges::find_if(m_sessions, [&](const Session& session) {
        const Caller& caller = session.caller;
        return &session != &but && caller.account && caller.account->id == guid && caller.server == server;
    });
    return found == m_sessions.end() ? nullptr : &*found;
}

}  // namespace kx
