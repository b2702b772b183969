#pragma once
#include "localserver/message_server.h"

#include <list>

namespace kx {

// Holds the WebSocket sessions of the players who are in the game, answers their requests and sends them notices.
class GameServer final : public MessageServer {
public:
    explicit GameServer(const std::string& secret);
    ~GameServer() override;
    void stop() override;

    void notify(MSG_ID, std::string_view record);  // to every player who is online

private:
    struct Session {
        std::shared_ptr<Peer> peer;
        Caller caller;
    };
    void onRequest(const WebRequest&, WebReply reply) override { reply({}); }
    void onPeer(std::shared_ptr<Peer>) override;
    void onMessage(Session&, const std::string& text);
    Session* online(std::int64_t guid, int server, const Session& but);

    void update();  // called every frame
    void sendNotices();
    void send(const Session&, std::string frame, bool isAnswer);

    std::list<Session> m_sessions;
    double m_lastSecond = 0;
};

}  // namespace kx
