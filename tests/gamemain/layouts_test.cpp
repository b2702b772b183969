#include "gamemain/game.h"
#include "platform/driver/driver.h"
#include "platform/log.h"
#include "platform/sys/files.h"
#include "platform/ui/layout.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace kx {
namespace {

// What is misspelt in a layout, and every picture that it lacks, is a line in the log.
TEST(Layouts, AllLoadWithoutAComplaint) {
    std::string complaints;
    Driver driver([] { game::startUp(); });
    setLogListener([&](LogLevel level, std::string_view line) {
        if (level != LogLevel::Info) complaints += str(line, '\n');
    });
    std::filesystem::path assets = assetFolder();
    for (auto& entry : std::filesystem::recursive_directory_iterator(assets / "layout")) {
        auto path = std::filesystem::relative(entry.path(), assets).replace_extension();
        if (entry.path().extension() != ".xml" || path == "layout/styles") continue;
        EXPECT_TRUE(loadLayout(path.string())) << path;
    }
    setLogListener({});
    game::exit();
    EXPECT_EQ(complaints, "");
}

}  // namespace
}  // namespace kx
