#pragma once
#include "gamecore/player/self_role.h"
#include "gamecore/tables/data_config.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamemain/game.h"
#include "localserver/commands.h"
#include "localserver/local_servers.h"
#include "network/global_util.h"
#include "network/login.h"
#include "network/network_windows.h"
#include "platform/driver/driver.h"
#include "platform/sys/files.h"
#include "platform/sys/store.h"
#include "tutorial.h"

#include <filesystem>

namespace kx {

// Drives the whole client like a player, against the local servers through real sockets. The constructor empties the
// writable folder.
struct TestPlayer {
    explicit TestPlayer(double beginning = 1.8e9 /* a Friday, 16:00 server time */, WorldOptions options = {})
        : time(beginning) {
        std::filesystem::remove_all(writableFolder());
        for (const auto& [key, value] : Store::Entries(store().all())) store().set(key, "");
        stage().setClock([this] { return time; });
        g_DataConfig.init();
        servers.emplace(folder, options);
        ::setenv("KX_NETWORK", servers->settingsFile().c_str(), 1);
    }
    ~TestPlayer() {
        end();
        stage().setClock({});
        ::unsetenv("KX_NETWORK");
    }

    void start() {
        end();
        driver.emplace([] { game::startUp(GameState_Login); }, screen);
        driver->run(1);
    }
    void end() {
        if (!driver) return;
        game::exit();
        time = stage().now();
        driver.reset();
        stage().setClock([this] { return time; });
        g_GlobalUtil = {};
        g_Login = {};
        g_NetworkWindows = {};
    }

    // Registers the generated account that a new player is offered.
    void registerAsVisitor() {
        driver->waitFor("register/register");
        driver->type("register/password", "secret1");
        driver->tap("register/register");
        driver->waitFor("registered/enterGame");
        driver->tap("registered/enterGame");
    }
    void closeNotices() {
        driver->waitFor("servernotice/close");
        driver->tap("servernotice/close");
    }
    void enter() {
        driver->waitFor("enter");
        driver->tap("enter");
        driver->waitFor("the game", [] { return g_GameStateMachine.getCurrStateId() == GameState_Main; });
    }
    void nameRole() {
        driver->waitFor("role_create/create");
        driver->type("role_create/name", "玄德");
        driver->tap("role_create/create");
        driver->tap("messagebox/confirm");
        driver->waitFor("role_create/success");
        driver->run(2);
        driver->tap("success/enter");
    }
    void createRole() {
        nameRole();
        arrive();
    }
    bool inCity() { return !g_Self.getName().empty() && !driver->find("loading") && !driver->find("role_create"); }
    void arrive() {
        driver->waitFor("the city", [this] { return inCity(); });
        // A new player starts on the story map, which has no close button below level 3.
        driver->run(1);
        if (kxBaseWnd* map = kxWndScene::current().found("wndForce")) map->hide();
        driver->frame();
    }

    // From the start of the program into the game, with a new account that has no role yet.
    void enterAsNewcomer() {
        start();
        registerAsVisitor();
        closeNotices();
        driver->tap("consent");
        enter();
    }
    // From the start of the program into the city: with a new account, or with the last one.
    void beginAnew() {
        enterAsNewcomer();
        createRole();
    }
    void comeBack() {
        start();
        closeNotices();
        enter();
        arrive();
    }

    Size screen{1480, 720};
    double time;  // the clock between client runs
    std::string folder = writableFolder() + "/servers";
    std::optional<LocalServers> servers;
    std::optional<Driver> driver;
};

}  // namespace kx
