#include "localserver/local_servers.h"

#include "gamecore/enums.h"
#include "localserver/game/task/kinds.h"
#include "platform/net/inner_net.h"
#include "platform/sys/files.h"
#include "platform/text.h"

namespace kx {

// Copies of a process must not share a database file.
LocalServers::LocalServers(std::string folder, WorldOptions options)
    : m_settingsFile(folder + "/network.json"), m_world(InnerNet::get() ? ":memory:" : folder + "/world.db", options) {
    requireAllTaskKinds();
    for (Server* server : std::initializer_list<Server*>{&account, &game, &login}) server->start();
    writeFile(m_settingsFile,
              str("{\"environment\":\"loopback\",\"environments\":[{\"name\":\"loopback\",\"loginServer\":\"",
                  login.address(), "\",\"reportServer\":\"", account.address(),
                  "/client_report\",\"platform\":", int(EPlatformType::Development), "}],\"accountService\":\"",
                  account.address(), "\",\"privacyPage\":\"", account.address(), "/privacy.html\",\"helpPage\":\"",
                  account.address(), "/sdk/faq.html\",\"groupPage\":\"", account.address(),
                  "/group.html\",\"secret\":\"", m_secret, "\",\"smsCode\":\"", SMS_CODE, "\"}"));
}

}  // namespace kx
