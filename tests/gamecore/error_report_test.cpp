/*
 * Two functions throw through guarded, and the text that reaches the dialog and the log is checked
 * for its head, the message and the throwing function. Both faults are then repeated to show that
 * a known one is not reported again.
 */
#include "gamecore/error_report.h"
#include "platform/error.h"
#include "platform/log.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

// Must keep a stack frame of its own, because its name is looked for in the trace.
[[gnu::noinline]] void readTheMissingShop() { throw std::runtime_error("no shop 7"); }
void readTheMissingHero() { throw std::runtime_error("no hero 3"); }

TEST(ErrorReport, SaysWhatHappenedWhereAndToWhom) {
    std::string logged, shown;
    setErrorHandler(reportFatalError);
    setLogListener([&](LogLevel, std::string_view line) { logged += line; });
    g_ErrorDialog = [&](std::string_view report) {
        shown = report;
        throw 1;  // even a broken dialog does not end the game
    };
    EXPECT_FALSE(guarded(readTheMissingShop));
    std::string report = shown;
    EXPECT_FALSE(guarded(readTheMissingHero));
    shown.clear();
    EXPECT_FALSE(guarded(readTheMissingShop));
    EXPECT_FALSE(guarded(readTheMissingHero));
    // Also puts the first report back into shown, where the checks below read it.
    EXPECT_EQ(std::exchange(shown, report), "") << "faults of every frame are reported once";
    // The handlers refer to local variables and have to go before the test returns.
    setErrorHandler({});
    setLogListener({});
    g_ErrorDialog = {};

    EXPECT_TRUE(shown.starts_with(std::string(40, '-') + "\nPLAT: ")) << shown;
    EXPECT_NE(shown.find("\nUSERNAME: , Roleid: , ACCOUNT: \n"), shown.npos) << shown;
    EXPECT_NE(shown.find(": no shop 7\n\n"), shown.npos) << shown;
    // The first line of the trace is the function that threw.
    auto first = shown.find("\n\t");
    EXPECT_NE(shown.substr(first, shown.find('\n', first + 1) - first).find("readTheMissingShop"), shown.npos) << shown;
    EXPECT_NE(logged.find("no shop 7"), logged.npos);
}

}  // namespace
}  // namespace kx
