#pragma once
#include "enter_game.h"
#include "platform/driver/driver.h"
#include "platform/log.h"

#include <gtest/gtest.h>

namespace kx {

// A test in the game proper.
class InGame : public testing::Test {
protected:
    explicit InGame(Size screen = {1480, 720}) : driver(enterGame, screen) {
        setLogListener([this](LogLevel level, std::string_view line) {
            if (level != LogLevel::Info) complaints += str(line, "\n");
        });
        driver.run(1);
    }
    ~InGame() override {
        setLogListener({});
        game::exit();
        g_GlobalUtil = {};
        g_NetworkWindows = {};
    }
    void TearDown() override { EXPECT_EQ(complaints, ""); }  // nothing is missing, no layout has a mistake

    std::string complaints;
    Driver driver;
};

}  // namespace kx
