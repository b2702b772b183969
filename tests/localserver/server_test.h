/*
 * Runs a whole client inside a test: the constructor empties the data folder, starts the servers,
 * points the client to them and enters the login state. Frames are run by hand, so a test sends
 * something and then calls until(), which runs frames until the effect shows. Client callbacks
 * only count or collect into members that these waits compare. The usual path is register_(),
 * signIn(), enter() and the creation of a role, which enterWithRole() takes in one call.
 */
#pragma once
#include "../strict_log.h"
#include "gamecore/bubble.h"
#include "gamecore/game_part.h"
#include "gamecore/game_state.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/data_config.h"
#include "localserver/local_servers.h"
#include "network/account_post.h"
#include "network/channel.h"
#include "network/global_util.h"
#include "network/login.h"
#include "network/msg_login.h"
#include "network/network_windows.h"
#include "network/ws_msg_handler.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/files.h"
#include "platform/sys/store.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

namespace kx {

// A game state reduced to its parts: it starts, updates and ends those registered under its id and
// opens no window.
struct PlainState : kxGameState {
    GameState id;
    explicit PlainState(GameState id) : id(id) {}
    void onEnter() override { startParts(id); }
    void onUpdate(double frameTime) override { updateParts(id, frameTime); }
    void onExit() override { endParts(id); }
};

// Runs the client's network layer and model against the local server through real sockets, without windows.
struct ServerTest : testing::Test, StrictLog {
    std::string folder = writableFolder() + "/servers";
    std::optional<LocalServers> servers;
    // Simulated time in seconds, which the stage reads through the clock set in the constructor.
    // frames() moves it on.
    double now = 1.8e9;
    std::vector<std::string> toasts;
    // Counts how often each callback has run. They are not set back by startClient(), so a wait
    // for a further call must compare with an earlier count, as answers() does.
    int notices = 0, ready = 0, prompts = 0;

    ServerTest() {
        setLogging(false);
        std::filesystem::remove_all(writableFolder());
        // Walks over a copy, because set() changes the store during the loop.
        for (const auto& [key, value] : std::map(store().all())) store().set(key, "");
        stage().setClock([this] { return now; });
        g_DataConfig.init();
        // The servers must exist before their settings file can be named, and the variable must be
        // set before startClient() below lets the client look for its servers. The folder lies
        // inside the one removed above, so each test begins with an empty world.
        servers.emplace(folder, WorldOptions{.bots = 20});
        ::setenv("KX_NETWORK", servers->settingsFile().c_str(), 1);
        stage().setFrameHook([] {
            g_GameStateMachine.update();
            updateParts(GameState_Invalid, stage().frameTime());
        });
        // Both states have to be registered before startClient() switches to the login state.
        for (GameState state : {GameState_Login, GameState_Main})
            g_GameStateMachine.RegisterState(state, std::make_unique<PlainState>(state));
        g_Bubble.show = [this](const std::string& text, auto&&...) { toasts.push_back(text); };
        g_NetworkWindows.showServerNotice = [this] { ++notices; };
        g_NetworkWindows.onRoleReady = [this] { ++ready; };
        g_NetworkWindows.showReconnect = [this] { ++prompts; };
        startClient();
    }
    ~ServerTest() override {
        // The callbacks and the clock capture this, so they are taken away while the members still
        // exist. The two frames run after the hook is gone but before the clock is, since they
        // still read the time from it.
        g_WsMsgHandler.free();
        g_NetworkWindows = {};
        g_Bubble = {};
        stage().setFrameHook({});
        frames(2);
        stage().setClock({});
        setLogging(true);
    }

    // Resets the client's in-memory state, as a restart of the process would.
    void startClient() {
        // The connection is closed first, so that no message reaches the globals while they are
        // replaced. The servers and their data stay untouched, so a player can sign in again
        // afterwards.
        g_WsMsgHandler.free();
        g_GlobalUtil = {};
        g_Login = {};
        resetGameData();
        startParts(GameState_Invalid);
        g_GameStateMachine.setStateImmediate(GameState_Login);
    }

    void frames(int count) {
        for (int i = 0; i < count; ++i) {
            // A frame is 1/30 of a simulated second but sleeps only 50 microseconds, which gives
            // the server and the sockets real time to work. Five simulated seconds are about 150
            // frames, or at least 7.5 milliseconds of sleep.
            now += 1.0 / 30;
            stage().frame();
            stage().endFrame();
            std::this_thread::sleep_for(std::chrono::microseconds(50));
        }
    }
    // Part frames are dropped: 0.05 seconds give 1.5 and therefore run one frame.
    void seconds(double time) { frames(int(time * 30)); }
    template<class Test> bool until(Test test, double time = 5) {
        // The limit is simulated time. The condition is tested before each frame and once more at
        // the end, so an effect of the last frame still counts and a time of 0 tests once.
        for (double end = now + time; now < end; frames(1))
            if (test()) return true;
        return test();
    }

    bool register_(const std::string& name, const std::string& password) {
        post(registerPost, {{"account", name}, {"password", password}, {"account_type", "1"}});
        return until([] { return !g_GlobalUtil.getUserId().empty(); });
    }
    // Registers a generated account under the name that the service has given it.
    bool registerVisitor(const std::string& password) {
        post(visitorPost);
        if (!until([] { return g_Login.session.visitor_use.has_value(); })) return false;
        auto offer = *g_Login.session.visitor_use;
        post(visitorRegPost, {{"userid", offer.userid}, {"account", offer.fast_name}, {"password", password}});
        return until([] { return !g_GlobalUtil.getUserId().empty(); });
    }
    // Succeeds as soon as any server notice has been counted; after an earlier sign-in in the same
    // test it therefore returns true at once.
    bool signIn() {
        g_GlobalUtil.setLoginState(true);
        kxChannelUtil_Login::onLoginReqByChanelType();
        return until([&] { return notices > 0; });
    }
    void enter() { send(g_Login.identified<US_User_Ready_Req>()); }
    bool inGame() { return g_GameStateMachine.getCurrStateId() == GameState_Main && g_WsMsgHandler.isConnected(); }
    // Each step waits for the one before, as it needs its result: the user id, the notice, then
    // the connection in the main state. The account name is fixed, so call this once per test.
    bool enterWithRole(const std::string& name) {
        if (!register_("lord", "secret1") || !signIn()) return false;
        enter();
        if (!until([&] { return inGame(); })) return false;
        send(RS_Role_Create_Req{.AvatarId = 1, .HeadId = 1, .RoleName = name});
        return until([&] { return roleName() == name; });
    }
    // Gives an empty name until the role's data has arrived, so that it can be polled in until().
    std::string roleName() {
        auto role = gameData<RoleBaseInfo>();
        return role ? role->RoleName : "";
    }
    // Requests the snapshot and returns whether it arrived.
    bool answers() {
        // Taken before sending, so that only an answer to come can satisfy the wait.
        int before = ready;
        send(RS_Role_Ready_Req{});
        return until([&] { return ready > before; }, 2);
    }
};

}  // namespace kx
