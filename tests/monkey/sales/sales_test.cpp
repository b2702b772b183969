// Whatever is for sale can be used: buttons are pressed at various hours, and what they have bought is put to use.
// KX_SALES_PRESSES is how many each player presses at each of them, and KX_SALES_WAY repeats a single one.
#include "../../gamelogic/test_player.h"
#include "../careers.h"
#include "../lost/copy.h"
#include "../lost/search.h"
#include "../monkey.h"
#include "month_of_play/habits.h"
#include "network/msg_comm.h"
#include "platform/log.h"
#include "platform/net/inner_net.h"
#include "platform/sys/random.h"
#include "sale_trial.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace kx {
namespace {

// A time at which something ends or has not yet begun.
struct Moment {
    const char* name;
    int day;      // of the world, from 1
    // Fractions are minutes: 4.5 is half past four. An hour below 5 belongs to the night after the
    // given day, as await() counts it.
    double hour;  // of the clock
};
constexpr Moment kNight{"night", 3, 1}, kBeforeDawn{"before dawn", 3, 4.5}, kNoon{"noon", 5, 12},
    kAfterEvent{"after an event", 9, 12}, kRaceEnd{"the race's last hour", 28, 4.5},
    kSeasonsEnd{"the season's last hour", 52, 4.5};

class Sales : public testing::Test, InnerNet, protected TestPlayer {
protected:
    Sales() : TestPlayer(1.8e9, {.bots = 120}) {
        setLogging(false);
        ::setenv("PATH", "", 1);  // so that no link opens a browser
        // The dice are seeded alike for every test, so that a way printed by one run can be
        // repeated by another.
        setRandomSource([this](int low, int high) { return m_dice.between(low, high); });
    }
    // The source set above holds the address of this fixture and must not outlive it.
    ~Sales() override { setRandomSource({}); }

    // Makes a player of this career, moves the clock to the moment and lets him play, then checks
    // the goods twice: by asking the server directly, and by pressing buttons. The clock moves
    // before he plays, so that attempts and tasks are those of that day.
    void buyAs(const Career& career, const Moment& moment) {
        beginAnew();
        // Read while the session is still there, before end(): these two are all that the customer
        // needs to act without windows.
        Caller caller{.account = g_Login.session.guid, .server = world().role(g_Self.getPlayerId()).info().ServerId};
        end();
        pursue(career, caller, m_dice);
        await(moment);
        month::Player player(caller);
        month::playFriendsAndGuild(player);
        player.ask(GS_Game_Data_Req{});
        Customer(caller).useUpAttempts();
        if (career.vip) Customer(caller).reachSeasonsTop();
        replenish(career, caller);
        comeBack();
        knowAllFunctions();
        WindowWalker walker(*driver);
        walker.goBack();
        walker.settle();

        // Each call makes a new Customer in a copy of the process. Thus neither the spending nor
        // the buying changes the world in which the search begins.
        auto names = [&](auto work) { return namesFrom([&] { return (Customer(caller).*work)(); }); };
        std::set<std::string> useful = names(&Customer::useEverything);
        for (const std::string& name : names(&Customer::buyAllGoods))
            EXPECT_TRUE(useful.contains(name)) << moment.name << ": " << name << " is for sale, and of no use to him";
        // Each trial keeps references to walker and useful. Both are declared before search and so
        // outlive it.
        Search search(walker, [&](const Way&) { return std::make_unique<SaleTrial>(walker, caller, useful); });
        // A given way wins over a number of presses; without either there are 220. A number that
        // cannot be read counts as 0.
        const char *way = std::getenv("KX_SALES_WAY"), *presses = std::getenv("KX_SALES_PRESSES");
        if (way) search.retry(wayFrom(way));
        else search.run(presses ? std::atoi(presses) : 220, doorsToSales(walker));
        // The name goes into the printed command, since a way leads to the same place only with
        // the same career and moment.
        std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
        for (const Search::Finding& finding : search.findings())
            ADD_FAILURE() << moment.name << ": " << inWords(finding.way) << "\n    " << finding.fault
                          << "\n    To repeat: KX_SALES_WAY='" << asWay(finding.way)
                          << "' test_monkey --gtest_filter=Sales." << test;
        std::printf("%d presses, %d buttons that sent requests, %zu findings.\n", search.presses(), search.asking(),
                    search.findings().size());
    }

private:
    // The places with most of what has a price, where the search begins.
    static std::vector<Press> doorsToSales(const WindowWalker& walker) {
        constexpr std::string_view kDoors[] = {"bgz",         "pata",    "trial",  "world_boss", "forceelite",
                                               "legion_boss", "grade",   "shop_1", "shop_2",     "shop_4",
                                               "operate",     "holiday", "friend", "friendBoss", "overlord"};
        std::vector<Press> doors = walker.offers();
        // Keeps a door that stands alone or is the first of its name in a window: for "shop_1",
        // both "shop_1" and "city/shop_1#1" stay, while "city/shop_1#2" goes.
        std::erase_if(doors, [&](const Press& press) {
            return std::ranges::none_of(kDoors, [&](std::string_view door) {
                return press.control == door || press.control.ends_with(str('/', door, "#1"));
            });
        });
        return doors;
    }

    static void await(const Moment& moment) {
        constexpr double kDayTurnsAt = 5;
        // Hours since the day's turn at 5. Noon gives 12 - 5 = 7; half past four gives 4.5 - 5 +
        // 24 = 23.5, the last half hour of the same day.
        double hours = moment.hour - kDayTurnsAt + (moment.hour < kDayTurnsAt ? 24 : 0);
        double time = World::startOfDay(world().firstDay() + moment.day - 1) + hours * kHour;
        // The clock takes a difference, so the time that the career has already used is accounted
        // for.
        world().advanceClock(time - world().now());
    }

    // What the customer does happens in a copy of the process.
    static std::set<std::string> namesFrom(const std::function<std::set<std::string>()>& work) {
        auto copy = Copy::of([&] {
            std::set<std::string> names = work();
            return toJson(std::vector(names.begin(), names.end()));
        });
        auto names = fromJson<std::vector<std::string>>(copy->report());
        // An empty set instead would look like a player who has no use for anything, and blame all
        // goods.
        if (!names) throw std::runtime_error("the customer has failed: " + copy->fault());
        return {names->begin(), names->end()};
    }

    // Shared by the game's draws and by pursue(): one more draw in either shifts all those that
    // follow.
    MonkeyDice m_dice{1};
};

// Only those with vip are taken to the season's top in buyAs().
constexpr Career kNewcomer{.level = 30, .chapter = 4, .wealth = 20'000},
    kPatron{.level = 60, .chapter = 8, .wealth = 300'000, .vip = true, .guild = Career::Guild::Member},
    kVeteran{.level = 95, .chapter = 15, .wealth = 20'000'000, .vip = true, .guild = Career::Guild::Leader};

TEST_F(Sales, ToANewcomerAtNoon) { buyAs(kNewcomer, kNoon); }
// This test and the next share career and day, at 20 and at 23.5 hours after its turn.
TEST_F(Sales, ToAPatronAtNight) { buyAs(kPatron, kNight); }
TEST_F(Sales, ToAPatronBeforeDawn) { buyAs(kPatron, kBeforeDawn); }
TEST_F(Sales, ToANewcomerAfterAnEvent) { buyAs(kNewcomer, kAfterEvent); }
TEST_F(Sales, ToAVeteranAtTheEndOfTheRace) { buyAs(kVeteran, kRaceEnd); }
TEST_F(Sales, ToAPatronAtTheSeasonsEnd) { buyAs(kPatron, kSeasonsEnd); }

}  // namespace
}  // namespace kx
