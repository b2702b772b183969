#pragma once
#include "localserver/account_service.h"
#include "localserver/game_server.h"
#include "localserver/login_server.h"

namespace kx {

// The account service, the login server and the game server, on free ports of the loopback address. They work
// between the frames of whoever runs them: their own program, or a test that plays the client in the same one.
class LocalServers {
public:
    // The world is kept in the folder. Throws StorageError when its file is in use or damaged.
    explicit LocalServers(std::string folder, WorldOptions = {});

    // For $KX_NETWORK: the client's settings to reach them.
    const std::string& settingsFile() const { return m_settingsFile; }

private:
    std::string m_settingsFile, m_secret = randomToken();
    World m_world;

public:
    AccountService account{m_secret};
    GameServer game{m_secret};
    LoginServer login{m_secret, game};
};

}  // namespace kx
