#include "localserver/local_servers.h"

#include "gamecore/enums.h"
#include "localserver/game/task/kinds.h"
#include "platform/net/inner_net.h"
#include "platform/sys/crypto.h"
#include "platform/sys/files.h"
#include "platform/text.h"

namespace kx {

namespace {

// What a client keeps as long as it runs.
struct ServerAddresses {
    std::string Secret;                    // sealed
    int Account = 0, Login = 0, Game = 0;  // ports
    bool operator==(const ServerAddresses&) const = default;
};
RECORD(ServerAddresses, Secret, Account, Login, Game)

}  // namespace

// Copies of a process must not share a database file.
LocalServers::LocalServers(std::string folder, WorldOptions options)
    : m_settingsFile(folder + "/network.json"), m_world(InnerNet::get() ? ":memory:" : folder + "/world.db", options) {
    requireAllTaskKinds();
    ServerAddresses known = m_world.read<ServerAddresses>(), used = known;
    m_secret = unseal(known.Secret);
    if (m_secret.empty()) used.Secret = seal(m_secret = randomToken());
    for (auto [server, port] :
         {std::pair<Server*, int*>{&account, &used.Account}, {&login, &used.Login}, {&game, &used.Game}}) {
        server->start(*port);
        *port = server->port();
    }
    if (used != known) m_world.transact([&] { m_world.record<ServerAddresses>() = used; });
    writeFile(m_settingsFile,
              str("{\"environment\":\"loopback\",\"environments\":[{\"name\":\"loopback\",\"loginServer\":\"",
                  login.address(), "\",\"reportServer\":\"", account.address(),
                  "/client_report\",\"platform\":", int(EPlatformType::Development), "}],\"accountService\":\"",
                  account.address(), "\",\"privacyPage\":\"", account.address(), "/privacy.html\",\"helpPage\":\"",
                  account.address(), "/sdk/faq.html\",\"groupPage\":\"", account.address(),
                  "/group.html\",\"secret\":\"", m_secret, "\",\"smsCode\":\"", SMS_CODE, "\"}"));
}

}  // namespace kx
