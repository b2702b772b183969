#include "gamecore/tables/data_config.h"
#include "localserver/local_servers.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/files.h"

#include <chrono>
#include <csignal>
#include <thread>

#include <sys/prctl.h>

using namespace kx;

static volatile std::sig_atomic_t g_ended = 0;

// kx_localserver [folder]: runs until it is ended, or until the program that started it is gone.
int main(int count, char** arguments) {
    std::signal(SIGINT, [](int) { g_ended = 1; });
    std::signal(SIGTERM, [](int) { g_ended = 1; });
    ::prctl(PR_SET_PDEATHSIG, SIGTERM);
    g_DataConfig.init();
    LocalServers servers(count > 1 ? arguments[1] : writableFolder() + "/localserver");
    echo("KX_NETWORK=", servers.settingsFile());
    echo("account service ", servers.account.address(), ", login server ", servers.login.address(), ", game server ",
         servers.game.address("ws"));
    std::fflush(stdout);
    while (!g_ended) {
        stage().frame();
        stage().endFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}
