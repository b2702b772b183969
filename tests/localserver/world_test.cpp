/*
 * Tests the world as a whole: its calendar, transactions, storage, fights, names and bots. Time
 * moves either through advanceClock or by changing the fixture's now, and the request that follows
 * lets the server take notice. A restart in the middle of a test shows that a result comes from
 * the file and not from memory. The small record Counted, fed by a daily, a weekly and a deed
 * hook, tells how often these hooks have run.
 */
#include "gamecore/constants.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "in_world.h"
#include "localserver/game/mail.h"
#include "network/msg_comm.h"
#include "network/msg_fight.h"
#include "network/msg_mail.h"
#include "network/msg_shared.h"

#include <csignal>

#include <sys/resource.h>

namespace kx {
namespace {

struct Counted {
    // Keeps the record out of a role's snapshot, so tests have to read it directly.
    static constexpr bool kServerOnly = true;
    int Days = 0, Weeks = 0;
    std::int64_t Diamonds = 0;
};
RECORD(Counted, Days, Weeks, Diamonds)

EACH_DAY(test) { ++role.record<Counted>().Days; }
EACH_WEEK(test) { ++role.record<Counted>().Weeks; }
// Only diamonds spent are added up; other deeds and currencies leave the record as it is.
ON_DEED(test) {
    if (deed == Deed::SpendMoney && detail == static_cast<int>(EMoneyType::Diamond))
        role.record<Counted>().Diamonds += amount;
}

using WorldTest = InWorld;

TEST_F(WorldTest, TheDayTurnsAtFiveAndTheWeekOnMonday) {
    struct {
        double hours;
        int days, weeks;
    } const steps[] = {{0, 1, 1}, {12.9, 1, 1}, {0.2, 2, 1}, {47.8, 3, 1}, {0.2, 4, 2}, {24 * 30, 5, 3}};
    // The hours add up from row to row. After 12.9 hours it is still the first day, and 0.2 more
    // cross its end. The last row leaps 30 days, but days and weeks each rise by just one: the
    // hooks run once on return, not once for each day missed.
    for (auto [hours, days, weeks] : steps) {
        world().advanceClock(hours * kHour);
        restart();
        granted(HB_HeartBeat_Req{});
        EXPECT_EQ(role().read<Counted>().Days, days) << hours;
        EXPECT_EQ(role().read<Counted>().Weeks, weeks) << hours;
        double left = role().read<RoleCommonInfo>().NextRefresh - world().now();
        // The next refresh must lie ahead, at most one day away.
        EXPECT_TRUE(left > 0 && left <= 24 * kHour) << left;
    }
}

// Each of these starts has a wrong date, and a minute later the clock is right.
TEST_F(WorldTest, TheCalendarIsRightAgainAsSoonAsTheClockIs) {
    int begun = world().day();
    for (double wrong : {-6 * 365. * kDay, -14. * kHour, 14. * kHour, -kDay * 1., -3000. * kDay, 0.}) {
        // The second error cancels the first. With -14 hours, the first start is 14 hours early,
        // and the second and third have the right time again.
        for (double error : {wrong, -wrong, 0.}) {
            now += error;
            restart();
            granted(HB_HeartBeat_Req{});
            now += 60;
        }
        now += kDay;
        granted(HB_HeartBeat_Req{});
        EXPECT_EQ(world().day(), World::dayOf(now)) << wrong;
        // Counts one for the first day and one for each day since, so a start with a wrong date
        // may neither add a day nor swallow one.
        EXPECT_EQ(role().read<Counted>().Days, world().day() - begun + 1) << wrong;
    }
}

TEST_F(WorldTest, AfterAStartDaysAheadEvenAShortVisitBringsANewDay) {
    for (double passes : {5., -5., 1., 1.}) {
        int last = world().day();
        now += passes * kDay;
        restart();
        granted(HB_HeartBeat_Req{});
        // The calendar follows five days ahead but does not go back with the clock. The next
        // single day still moves it on by one, although the clock is then four days behind what it
        // showed at its furthest.
        EXPECT_EQ(world().day() - last, std::max(passes, 0.)) << passes;
        now += 20;
        granted(HB_HeartBeat_Req{});
    }
}

// A machine can start with a wrong date until a time service has set its clock.
TEST_F(WorldTest, ALeapOfManyDaysIsBelievedWhenTheClockIsRightOrOnTheNextDay) {
    struct {
        double clock;  // its day
        bool right;
        int day;  // the calendar's
    } const starts[] = {
        {40, false, 0},    {40.1, false, 0},  {0.1, true, 0},                        // a wrong start
        {1, true, 1},      {41, false, 1},    {41, true, 41},                        // a late correction
        {81, false, 41},   {81.9, false, 41}, {82.1, false, 82},                     // a lost time service
        {122, false, 122}, {123, true, 123},  {126, false, 126}, {166, false, 126},  // none, and one again
    };
    double begun = now;
    int first = world().day();
    // A leap of 40 days is not taken at once after a start with the right clock: 81 leaves the
    // calendar at 41. It is taken when the clock is right, as in the second row with 41, or when
    // the odd date still holds over a day later, as with 82.1. From there, where the calendar had
    // moved on without a right clock, 122 is taken at once. A short leap, from 123 to 126, needs
    // no right clock either.
    for (auto [clock, right, day] : starts) {
        // Each row counts from the beginning, not from the row before, so the clock can also go
        // back.
        now = begun + clock * kDay;
        clockIsRight = right;
        restart();
        granted(HB_HeartBeat_Req{});
        EXPECT_EQ(world().day() - first, day) << clock;
    }
}

TEST_F(WorldTest, ARefusalUndoesWhatWasDoneToEveryRoleAndSendsNothing) {
    Role& other = newPlayer("孟德").player();
    std::string mine = role().snapshot(), theirs = other.snapshot();
    // Empties the queue, so that the check at the end sees only what the refused work announced.
    world().takeNotices();
    auto work = [&] {
        Holdings(role()).pay(money(EMoneyType::Diamond, 10));
        sendMail(other, {.Title = "gift"});
        world().announce("gift");
        // More than the role owns, so this throws Refused. It stands last because the payment, the
        // mail and the announcement before it are what must be undone.
        Holdings(role()).pay(money(EMoneyType::Diamond, 1'000'000));
    };
    EXPECT_THROW(world().transact(work), Refused);
    EXPECT_EQ(role().snapshot(), mine);
    EXPECT_EQ(other.snapshot(), theirs);
    // Checked on its own, since the snapshots leave out server records and would not show a deed
    // that was still counted.
    EXPECT_EQ(role().read<Counted>().Diamonds, 0);
    EXPECT_TRUE(world().takeNotices().empty());
}

TEST_F(WorldTest, AMailReachesAnotherRoleAndOutlastsHisRequestsAndARestart) {
    Caller other = newPlayer("孟德");
    // Whatever the arrival of the new player announced is dropped, so the one notice left belongs
    // to the mail.
    world().takeNotices();
    world().transact([&] { sendMail(other.player(), {.Title = "gift"}); });
    auto notices = world().takeNotices();
    ASSERT_EQ(notices.size(), 1u);
    EXPECT_EQ(notices[0].role, other.player().id());
    granted(HB_HeartBeat_Req{}, other);
    restart();
    EXPECT_NE(granted(GS_Mail_GetList_Req{}, other).root().compact().find("gift"), std::string::npos);
}

TEST_F(WorldTest, SpendingIsADeedAndServerRecordsStayOutOfTheSnapshot) {
    std::int64_t before = held(EMoneyType::Diamond);
    granted(GS_Exchange_Money_Req{EMoneyType::Tili, 2});
    EXPECT_GT(role().read<Counted>().Diamonds, 0);
    // The deed hook must have counted exactly the diamonds that the exchange took.
    EXPECT_EQ(role().read<Counted>().Diamonds, before - held(EMoneyType::Diamond));
    EXPECT_EQ(role().snapshot().find("Counted"), std::string::npos);
}

TEST_F(WorldTest, AFightResultIsCheckedAndCountsOnce) {
    GS_Force_FightResult_Req result{.LevelId = 1001};
    // A result has to carry the UUID that the server gave out at the start of the fight.
    readJson(granted(GS_Force_FightStart_Req{1001}).root()["BattleInfo"]["UUID"], result.BattleResult.UUID);
    result.BattleResult.Result = EBattleResult{10};
    EXPECT_EQ(refusal(result), EErrorCode::BattleResultFailed);
    // The refused result has not used up the fight: the same UUID is accepted with a proper
    // result.
    result.BattleResult.Result = EBattleResult::Win3;
    std::string first = granted(result).root().compact();
    std::int64_t gold = held(EMoneyType::Gold);
    restart();
    // The repeated result gets the stored answer, word for word and even after a restart, but no
    // second award.
    EXPECT_EQ(granted(result).root().compact(), first);
    EXPECT_EQ(held(EMoneyType::Gold), gold);
}

TEST_F(WorldTest, AWriteThatFailsIsNotAcknowledgedAndUsesNothingUp) {
    GS_Game_ActCode_Req code{"招贤纳士"};
    rlimit usual{};
    ::getrlimit(RLIMIT_FSIZE, &usual);
    // A soft limit of zero bytes lets no file grow. The hard limit stays as it was, because a
    // process without privileges can't raise it again.
    rlimit full{0, usual.rlim_max};
    // Writing beyond the limit raises SIGXFSZ, which ends the process by default. Ignored, it
    // leaves the write to fail with an error.
    std::signal(SIGXFSZ, SIG_IGN);
    ::setrlimit(RLIMIT_FSIZE, &full);
    bool failed = false;
    try {
        granted(code);
    } catch (const StorageError&) {
        // Only noted here and checked once the limit is lifted, when files can be written again.
        failed = true;
    }
    ::setrlimit(RLIMIT_FSIZE, &usual);
    EXPECT_TRUE(failed);
    // No refusal means that the code was still unused after the failed write. After the restart it
    // is used, so this second attempt was stored.
    EXPECT_EQ(refusal(code), std::nullopt);
    restart();
    EXPECT_EQ(refusal(code), EErrorCode::CodeUsed);
}

// Returns the message of a StorageError, or an empty string if none is thrown. Other exceptions
// pass through and fail the test.
std::string errorOf(const std::function<void()>& work) {
    try {
        work();
    } catch (const StorageError& error) {
        return error.what();
    }
    return "";
}

TEST_F(WorldTest, ASecondServerIsTurnedAway) {
    // The braces matter: with parentheses the statement would declare a variable called file and
    // open nothing. The fixture's own world still has the file open.
    EXPECT_EQ(errorOf([&] { Database{file}; }), file + ": the game is already running on it");
}

TEST_F(WorldTest, ADamagedFileIsNamedAndLeftAsItIs) {
    // The world must let go of the file before it is read, cut or replaced.
    m_world.reset();
    std::string whole = *readFile(file);
    for (const std::string& damaged : {"no database" + whole, whole.substr(0, whole.size() / 2)}) {
        writeFile(file, damaged);
        EXPECT_TRUE(errorOf([&] { restart(); }).starts_with(file));
        // Compared inside EXPECT_TRUE, so that a failure does not print the whole database.
        EXPECT_TRUE(readFile(file) == damaged);
    }
}

TEST_F(WorldTest, ALostFileIsNotReplacedByANewWorldWhileItsLogIsThere) {
    std::string log = file + "-wal", beside = file + ".copy";
    std::filesystem::copy(log, beside);  // as after a crash: a clean end removes it
    m_world.reset();
    for (const char* lost : {"missing", "empty"}) {
        std::filesystem::remove(file);
        if (std::string_view(lost) == "empty") writeFile(file, "");
        // Each round starts from the same log, whatever the clean end or the round before has
        // left.
        std::filesystem::copy(beside, log, std::filesystem::copy_options::overwrite_existing);
        EXPECT_TRUE(errorOf([&] { restart(); }).starts_with(file)) << lost;
        EXPECT_EQ(readFile(log), readFile(beside)) << lost;
    }
}

TEST_F(WorldTest, ADamagedRecordIsNamedAndLeftAsItIs) {
    std::string owner = str("role/", role().id());
    m_world.reset();
    // The temporary database closes at the end of the statement, which it must before the restart
    // can open the file.
    Database(file).write({{owner, "MoneyList", "[{\"Id\":"}});
    restart();
    // The restart itself succeeds; the damage shows when a request needs this role's records.
    EXPECT_EQ(errorOf([&] { granted(RS_Role_Ready_Req{}); }),
              str(file, ": the record MoneyList of ", owner, " is damaged"));
    m_world.reset();
    EXPECT_EQ(Database(file).load(owner)["MoneyList"], "[{\"Id\":");
}

TEST_F(WorldTest, EquipmentIsChangedInPlaceAndSentOnce) {
    constexpr int kSword = 1020101, kHero = 2001;
    world().transact([&] {
        Holdings holdings(role());
        holdings.give({EResourceType::Equip, kSword, 2});
        HeldEquip sword = *role().read<EquipList>().front();
        HeldHero hero = holdings.hero(kHero);
        holdings.removeEquip(sword.EquipId);
        // The hero now wears the piece that has just left the bag.
        hero.EquipList = {{EEquipType{1}, std::make_shared<const HeldEquip>(sword)}};
        holdings.put(hero);
        sword.Level = 7;
        // This put has to find the piece on the hero and replace it there. Put back into the bag,
        // it would appear in the answer as a second update.
        holdings.put(sword);

        JsonDoc answer = *JsonDoc::parse(holdings.addTo(Reply()).json());
        JsonView change = answer.root()["DataChange"];
        // Two swords were given and one moved to the hero, so the bag reports one new piece and
        // one removed, each once in spite of the many steps.
        EXPECT_EQ(change["Equip"]["Update"].size(), 1u);
        EXPECT_EQ(change["Equip"]["Del"].compact(), toJson(std::vector{sword.EquipId}));
        EXPECT_EQ(heldHero(role(), kHero)->EquipList[0].Equip->Level, 7);
        EXPECT_EQ(change["RoleBaseInfo"]["FV"].integer(), role().info().FV);
    });
}

TEST_F(WorldTest, AShortageIsNamed) {
    for (const Money& currency : kxMoneyTable) {
        Award price = money(static_cast<EMoneyType>(currency.id), 1'000'000);
        auto refused = [&]() -> EErrorCode {
            try {
                world().transact([&] { Holdings(role()).pay(price); });
            } catch (const Refused& refusal) {
                return refusal.code;
            }
            // Reached only if the price could be paid; the empty code then fails the comparison of
            // texts.
            return {};
        };
        EXPECT_EQ(errorText(refused()), currency.name + "不足");
    }
}

TEST_F(WorldTest, CommandsReachTheLateGame) {
    commands::setLevel(role().id(), 42);
    commands::setChapter(role().id(), 10);
    EXPECT_EQ(role().level(), 42);
    EXPECT_EQ(refusal(GS_Force_FightStart_Req{10001}), std::nullopt);
}

TEST_F(WorldTest, ExperienceStopsWhereTheLastLevelIsFull) {
    commands::setLevel(role().id(), MAX_ROLE_LEVEL);
    give({money(EMoneyType::RoleExp, 1'000'000'000)});
    EXPECT_EQ(role().level(), MAX_ROLE_LEVEL);
    EXPECT_EQ(role().read<RoleCommonInfo>().RoleExp, kxPlayerUpgradeTable.getExpNeed(MAX_ROLE_LEVEL));
}

TEST_F(WorldTest, ARoleHasAnAcceptableNameAndAPortrait) {
    Caller newcomer{.account = 99, .server = 10001};
    for (std::string name : {std::string(), std::string(5'000'000, 'a'), std::string("a b"), std::string("é")}) {
        // A failure shows only the first nine bytes, as one of the names is five million long.
        EXPECT_EQ(refusal(RS_Role_Create_Req{1, 1, name}, newcomer), EErrorCode::BadName) << name.substr(0, 9);
        EXPECT_EQ(refusal(GS_Reset_RoleName_Req{name}), EErrorCode::BadName) << name.substr(0, 9);
    }
    // As many as their boxes take: seven Chinese characters for a new role, eight characters for a new name.
    EXPECT_EQ(refusal(RS_Role_Create_Req{1, 1, "一二三四五六七八"}, newcomer), EErrorCode::BadName);
    EXPECT_EQ(refusal(GS_Reset_RoleName_Req{"一二三四五六七八九"}), EErrorCode::BadName);
    EXPECT_FALSE(refusal(GS_Reset_RoleName_Req{"一二三四五六七八"}));
    EXPECT_EQ(refusal(GS_Reset_RoleName_Req{"一二三四五六七八"}), EErrorCode{31323}) << "is no new name";
    EXPECT_TRUE(refusal(RS_Role_Create_Req{1, 999'999, "翼德"}, newcomer));
}

TEST_F(WorldTest, BotsSpreadOverTheLevelsAndCanBeFought) {
    auto roles = world().roles();
    // Without the player's own role the list holds only bots, with the weakest expected in front
    // and the strongest at the back.
    std::erase(roles, &role());
    EXPECT_LT(roles.front()->level(), 10);
    EXPECT_EQ(roles.back()->level(), 100);
    EXPECT_GT(roles.back()->info().FV, 3 * roles.front()->info().FV);
    for (Role* bot : roles)
        EXPECT_GE(granted(GS_Formation_TipsInfo_Req{bot->id()}).root()["TipsInfo"]["HeroList"].size(), 3u);
}

TEST_F(WorldTest, StaminaComesBackEveryFiveMinutesUpToItsLimit) {
    auto after = [&](double minutes) {
        now += minutes * 60;
        return held(EMoneyType::Tili);
    };
    give({money(EMoneyType::Tili, 10)});
    EXPECT_EQ(after(60), 130) << "stamina above the limit is kept";
    // Leaves 100. Four minutes later nothing has come back, after eight minutes one point and
    // after ten two. Ten hours would bring 120 more, but it stops at 120.
    world().transact([&] { Holdings(role()).pay(money(EMoneyType::Tili, 30)); });
    EXPECT_EQ(after(4), 100) << "the time when it was full does not count";
    EXPECT_EQ(after(4), 101);
    EXPECT_EQ(after(2), 102);
    EXPECT_EQ(after(600), 120);
}

TEST(RegisteringTwice, StopsTheProgramAndNamesBothPlaces) {
    // In this style the child process runs the test program anew instead of going on from a bare
    // fork, which is unreliable when there are several threads.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_DEATH(ServeRow(MSG_ID::HB_HeartBeat_Req, nullptr), "registered twice: .*login.cpp.* and .*world_test.cpp");
    EXPECT_DEATH(claimRecordName("RoleBaseInfo", typeid(Counted)), "record RoleBaseInfo is registered twice");
}

}  // namespace
}  // namespace kx
