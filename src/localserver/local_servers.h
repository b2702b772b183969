#pragma once
#include "localserver/account_service.h"
#include "localserver/game_server.h"
#include "localserver/login_server.h"

namespace kx {

// The account service, the login server and the game server, on loopback ports. They do their work between the frames
// of the host process: kx_localserver, or a test that also runs the client. Servers that are started again with the
// same world are found where they were, so a running client goes on with them.
class LocalServers {
public:
    // The world is kept in the folder. Throws StorageError when its file is in use or damaged.
    explicit LocalServers(std::string folder, WorldOptions = {});

    // The file with the settings that a client needs to reach these servers. Pass it in $KX_NETWORK.
    const std::string& settingsFile() const { return m_settingsFile; }

private:
    std::string m_settingsFile, m_secret;
    World m_world;

public:
    AccountService account{m_secret};
    GameServer game{m_secret};
    LoginServer login{m_secret, game};
};

}  // namespace kx
