// Every button is pressed with its answer lost. KX_LOST_PRESSES is how many each player presses, and KX_LOST_WAY
// repeats a single one.
#include "../../gamelogic/test_player.h"
#include "../careers.h"
#include "../monkey.h"
#include "platform/log.h"
#include "platform/net/inner_net.h"
#include "platform/sys/random.h"
#include "search.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace kx {
namespace {

// Lets the search loose on the game of one player.
class LostAnswers : public testing::Test, InnerNet, protected TestPlayer {
protected:
    // Chance comes from dice with a fixed seed, so that a way found in one run can be repeated in
    // another.
    LostAnswers() : TestPlayer(1.8e9, {.bots = 120}) {
        setLogging(false);
        screen = {1480, 720};
        ::setenv("PATH", "", 1);  // so that no link opens a browser
        setRandomSource([this](int low, int high) { return m_dice.between(low, high); });
    }
    // The source holds `this`, so it must be gone before the dice are.
    ~LostAnswers() override { setRandomSource({}); }

    // The role is made in a first session, gets its career between `end` and `comeBack`, and is
    // then entered anew. The caller is put together before `end`, while the session's data is
    // still at hand.
    void searchAs(const Career& career) {
        beginAnew();
        Caller caller{.account = g_Login.session.guid, .server = world().role(g_Self.getPlayerId()).info().ServerId};
        end();
        pursue(career, caller, m_dice);
        comeBack();
        knowAllFunctions();
        WindowWalker walker(*driver);
        // Every copy starts from the state reached here, and each way is followed from it.
        walker.goBack();
        walker.settle();

        Search search(walker, *servers);
        setLogging(std::getenv("KX_LOST_LOG"));
        const char *way = std::getenv("KX_LOST_WAY"), *presses = std::getenv("KX_LOST_PRESSES");
        // A given way is tried alone; otherwise the search makes up to 250 presses unless told
        // another number.
        if (way) search.retry(wayFrom(way));
        else search.run(presses ? std::atoi(presses) : 250);
        std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
        // After `run` these are only the findings that showed a fault again when repeated.
        for (const Search::Finding& finding : search.findings())
            ADD_FAILURE() << inWords(finding.way) << "\n    " << finding.fault << "\n    To repeat: KX_LOST_WAY='"
                          << asWay(finding.way) << "' test_monkey --gtest_filter=LostAnswers." << test;
        std::printf("%d presses, %d buttons that sent requests, %zu findings.\n", search.presses(), search.asking(),
                    search.findings().size());
    }

private:
    // Also drawn from by `pursue`, so changing the draws there changes those of the search.
    MonkeyDice m_dice{1};
};

using enum Career::Guild;

TEST_F(LostAnswers, OfABeginner) { searchAs({.level = 30, .chapter = 4, .wealth = 20'000}); }
TEST_F(LostAnswers, OfAGuildMember) { searchAs({.level = 60, .chapter = 8, .wealth = 300'000, .guild = Member}); }
TEST_F(LostAnswers, OfARichLeader) {
    searchAs({.level = 95, .chapter = 15, .wealth = 20'000'000, .vip = true, .guild = Leader});
}

}  // namespace
}  // namespace kx
