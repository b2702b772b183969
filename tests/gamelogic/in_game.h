#pragma once
#include "enter_game.h"
#include "platform/driver/driver.h"
#include "platform/log.h"

#include <gtest/gtest.h>

namespace kx {

// A test in the main game state, without a server. A warning in the log fails the test.
class InGame : public testing::Test {
protected:
    explicit InGame(Size screen = {1480, 720}) : driver(enterGame, screen) {
        setLogListener([this](LogLevel level, std::string_view line) {
            if (level != LogLevel::Info) complaints += str(line, "\n");
            // websocket sendMsg: {"cmd":"gs.hero.compose", ... \"Msg\":{\"TemplateId\":2002}}", ...
            constexpr std::string_view kMsg = R"(\"Msg\":)";
            if (auto at = line.find(kMsg); line.starts_with("websocket sendMsg") && at != line.npos) {
                std::string msg(line.substr(at + kMsg.size(), line.find("}\",", at) - at - kMsg.size()));
                std::erase(msg, '\\');
                constexpr std::string_view kCmd = R"("cmd":")";
                std::size_t cmd = line.find(kCmd) + kCmd.size();
                sent = str(line.substr(cmd, line.find('"', cmd) - cmd), ' ', msg);
            }
        });
        driver.run(1);
    }
    ~InGame() override {
        setLogListener({});
        game::exit();
        g_GlobalUtil = {};
    }
    void TearDown() override { EXPECT_EQ(complaints, ""); }  // no missing file, no layout error

    std::string complaints;
    std::string sent;  // the last request to the game server: gs.hero.compose {"TemplateId":2002}
    Driver driver;
};

}  // namespace kx
