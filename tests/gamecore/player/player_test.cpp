/*
 * Checks the handlers that answer questions about the player: level, server time, seen marks,
 * locks, links, story progress, red points, heroes, layout and fragments. Tests replace single
 * records of the game data through level(), passed() or setGameData() and then ask the global
 * handlers, which work from that data. Time comes from the member now, which the stage reads as
 * its clock, and windows are observed through hooks in g_PlayerWindows. LayoutTest adds five
 * heroes and a saved layout on top of this.
 */
#include "gamecore/bubble.h"
#include "gamecore/config_keys.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/hero_growth.h"
#include "platform/stage.h"
#include "platform/sys/store.h"
#include "play.h"

namespace kx {
namespace {

// Puts the clock under the test's control and clears the global hooks and environment afterwards,
// so that nothing leaks into the next test.
class ModelTest : public PlayerTest {
protected:
    void SetUp() override {
        // Set before the player enters the game, so that any time read while entering is already
        // the test's own.
        stage().setClock([this] { return now; });
        PlayerTest::SetUp();
    }
    void TearDown() override {
        // The clock captures this fixture and must not outlive it.
        stage().setClock({});
        g_PlayerWindows = {};
        g_GameEnv = {};
        PlayerTest::TearDown();
    }
    // Replaces the whole record, so the name is lost, but RoleId stays 7 because the keys of the
    // seen marks begin with it.
    static void level(int level) { setGameData(held(RoleBaseInfo{.RoleId = 7, .Level = level})); }
    static void passed(int storyLevel) { setGameData(held(ForceInfo{.LevelId = storyLevel})); }

    double now = 50;
};

// Without any data the getters return empty values instead of failing. Head frame 0 counts as
// unlocked even then.
TEST_F(ModelTest, DefaultsBeforeTheSnapshot) {
    resetGameData();
    EXPECT_EQ(g_Self.getName(), "");
    EXPECT_EQ(g_Self.getLevel(), 0);
    EXPECT_TRUE(g_Self.isHeadFrameUnLocker(0));
    EXPECT_FALSE(g_Self.isHeadFrameUnLocker(1));
    EXPECT_EQ(g_Self.getMaxHeadFrame(), 0);
    EXPECT_EQ(kForceHandler.getCurForceLevelId(), 0);
    EXPECT_TRUE(kHeroHandler.getSortedHeros().empty());
}

// The window has to wait for the battle and also for the victory screen after it, so each of the
// two flags is tried alone before both are off.
TEST_F(ModelTest, TheLevelUpWindowWaitsForBattles) {
    int opened = 0;
    bool fighting = true, victory = true;
    g_PlayerWindows.checkShowLevelUpWnd = [&] { ++opened; };
    g_PlayerWindows.isFighting = [&] { return fighting; };
    g_PlayerWindows.isVictoryShown = [&] { return victory; };
    auto doc = JsonDoc::parse(R"({"Level":61})");
    g_Self.updateBaseInfo(doc->root());
    g_Self.update(0);
    fighting = false;
    g_Self.update(0);
    EXPECT_EQ(opened, 0);
    victory = false;
    g_Self.update(0);
    EXPECT_EQ(opened, 1);
    // The hook only counts and leaves the request standing, so it is withdrawn here by hand.
    g_Self.setNeedShowLevelUp(false);
    g_Self.update(0);
    EXPECT_EQ(opened, 1);
}

// Server time is ServTime plus what the local clock has advanced since the parts were started:
// 1000 + (52.5 - 50) = 1002.5. The time zone is given in hours and returned in seconds.
TEST_F(ModelTest, TheServersClock) {
    g_GameEnv = {.ServTime = 1000, .TimeZone = 8};
    startParts(GameState_Main);
    now = 52.5;
    EXPECT_EQ(kTimeHandler.getServerTime(), 1002.5);
    EXPECT_EQ(kTimeHandler.getTimeZoneDelt(), 28800);

    constexpr double kWednesday = 1741176000;  // 20:00 of 5 March 2025 on the server
    constexpr double kMonday = 1741554000;     // 05:00 of 10 March there, and still Sunday at Greenwich
    // The week ends with the refresh on Monday at the hour of the daily one: from Wednesday 20:00
    // that is 5 days, plus the 3 hours left until then. The arena column is the daily one less ten
    // hours, with a day added if that is negative: 3 gives 17, 20 gives 10 and 10 gives 0. The
    // Monday rows go wrong if the weekday is taken from Greenwich.
    struct {
        double refresh, hoursLeft;
        const char *day, *week, *arena;
    } cases[] = {{kWednesday, 3, "03:00:00", "5天03:00:00", "17:00:00"},
                 {kWednesday, 20, "20:00:00", "5天20:00:00", "10:00:00"},
                 {kWednesday, 8, "08:00:00", "5天08:00:00", "22:00:00"},
                 {kMonday - kDay, 10, "10:00:00", "1天10:00:00", "00:00:00"},
                 {kMonday, 10, "10:00:00", "10:00:00", "00:00:00"},
                 {kMonday + kDay, 10, "10:00:00", "6天10:00:00", "00:00:00"}};
    for (auto& c : cases) {
        setGameData(held(RoleCommonInfo{.NextRefresh = c.refresh}));
        // Goes back from the refresh, so hoursLeft is exactly the time that remains.
        kTimeHandler.setServerTime(c.refresh - c.hoursLeft * kHour);
        EXPECT_EQ(kTimeHandler.getRefreshLeftTime().text, c.day);
        EXPECT_EQ(kTimeHandler.getWeekRefreshLeftTime(), c.week);
        EXPECT_EQ(kTimeHandler.getArenaRefreshLeftTime(), c.arena);
    }
}

// A mark is due until see() is called, and its key keeps players and servers apart: 7 is the role,
// 3 the server and 41 the function. The key of gmFirstRed has no role in it; "ConsumSum123" is the
// kind, the id 12 and the server 3.
TEST_F(ModelTest, MarksAreDueUntilTheyAreSeen) {
    store().set(CONFIG_KEY_LAST_SERVERID, "3");
    constexpr double kMidnight = 1741190400;  // by the server's calendar
    g_GameEnv.TimeZone = 8;
    kTimeHandler.setServerTime(kMidnight - kDay);
    struct {
        SeenMark mark;
        const char* key;
        bool daily;
    } cases[] = {
        {kSetHandler.firstChargeWnd(), "7_firstChargeWnd_3", false},
        {kSetHandler.mainMenuNewTag(EFuncType::Arena), "7_MenuNewTag_3_41", false},
        {kSetHandler.mainBuildingNewTag(EBuildingType::Shop), "7_BuildingNewTag_3_4", false},
        {kSetHandler.newFunction(EFuncType::Arena), "7_3_newfun_41", false},
        {kSetHandler.gmFirstRed(EOperateType::ConsumSum, "12"), "gmFirstRed_ConsumSum123", false},
        {kSetHandler.forceMainFinger(), "7_forceMainFinger_3", true},
        {kSetHandler.legionParty(), "7_legionParty_3", true},
    };
    for (auto& c : cases) {
        EXPECT_EQ(c.mark.key, c.key);
        EXPECT_TRUE(c.mark.due()) << c.key;
        c.mark.see();
        EXPECT_FALSE(c.mark.due()) << c.key;
    }
    // A daily mark is renewed by the server's calendar and not after 24 hours. One second before
    // midnight it is still seen, at midnight it is due again, while firstChargeWnd stays seen for
    // good.
    kTimeHandler.setServerTime(kMidnight - 1);
    EXPECT_FALSE(kSetHandler.forceMainFinger().due());
    kTimeHandler.setServerTime(kMidnight);
    EXPECT_TRUE(kSetHandler.forceMainFinger().due());
    EXPECT_FALSE(kSetHandler.firstChargeWnd().due());
    EXPECT_FALSE(kSetHandler.gmFirstRed(EOperateType::LoginSum, "12").due()) << "a kind without a mark";

    store().set(CONFIG_KEY_SETTING_CHOUKA_NOTIFY, "");
    kSetHandler.setXilianNotifyState(false);
    // Starting the parts once more must not overwrite a choice that was made before.
    startParts(GameState_Main);
    EXPECT_FALSE(kSetHandler.getChoukaNotifyState());
    EXPECT_FALSE(kSetHandler.getXilianNotifyState()) << "the player's choice stays";
}

TEST_F(ModelTest, WhatIsLocked) {
    std::vector<int> tips;
    g_PlayerWindows.showLockTipWnd = [&](EFuncType function) { tips.push_back(static_cast<int>(function)); };
    auto visit = kxFunctionUnlockTable.getRecord(EFuncType::Visit);
    auto arena = kxFunctionUnlockTable.getRecord(EFuncType::Arena);
    // The cases below use the numbers of these two table rows, so a changed table stops the test
    // here instead of failing in a puzzling way.
    ASSERT_EQ(std::pair(visit->unlockType, visit->unlockVal), std::pair(EUnlockType::MainLevel, 3));
    ASSERT_EQ(std::pair(arena->unlockType, arena->unlockVal), std::pair(EUnlockType::RoleLevel, 14));

    // Arena depends on the role's level alone, 13 or 14. Visit needs chapter 3 to be passed, so
    // 3007 is too little and 3008 enough even at level 1. A function without a row, such as 999,
    // is not locked.
    struct {
        int level, passed;
        EFuncType function;
        bool locked;
    } cases[] = {{13, 0, EFuncType::Arena, true},    {14, 0, EFuncType::Arena, false},
                 {60, 3007, EFuncType::Visit, true}, {1, 3008, EFuncType::Visit, false},
                 {1, 0, EFuncType::Force, false},    {1, 0, EFuncType(999), false}};
    for (auto& c : cases) {
        level(c.level);
        passed(c.passed);
        EXPECT_EQ(kxFunHelper::isLockNoTip(c.function), c.locked)
            << int(c.function) << " at " << c.level << ", " << c.passed;
    }
    EXPECT_TRUE(tips.empty());

    level(1);
    // A building is locked through its function, so the tip names function 41, and the open Bar
    // adds none.
    EXPECT_TRUE(kxFunHelper::isBuildingLockAndTip(EBuildingType::Arena));
    EXPECT_FALSE(kxFunHelper::isBuildingLockAndTip(EBuildingType::Bar));
    EXPECT_EQ(tips, std::vector{41});

    std::string toast;
    g_Bubble.show = [&](const std::string& text, auto&&...) { toast = text; };
    EXPECT_TRUE(kxFunHelper::isLegionLockAndTip(ElegionFuncType::Rolling)) << "without a guild";
    EXPECT_EQ(toast, "军团4级开启【军团夺宝】");
    EXPECT_FALSE(kxFunHelper::isLegionLockAndTip(ElegionFuncType::Task));
    g_Bubble = {};
}

// Both keys of trial lead to the same action and the same lock. At level 1 they give two tips and
// only bar is entered; at level 60 all three are. Keys are case-sensitive, and those without a
// destination do nothing.
TEST_F(ModelTest, LockedLinksShowTheirTip) {
    std::string went, tips;
    Destination trial({"trial", "trial_3"}, [&] { went += "trial "; }), bar({"bar"}, [&] { went += "bar "; });
    g_PlayerWindows.showLockTipWnd = [&](EFuncType function) { tips += str(static_cast<int>(function), ' '); };
    for (int playerLevel : {1, 60}) {
        level(playerLevel);
        for (const char* key : {"trial", "trial_3", "bar", "Bar", "task_main", ""}) kxLinkHelper::execLink(key);
    }
    EXPECT_EQ(went, "bar trial trial bar ");
    EXPECT_EQ(tips, "27 27 ");
    // A destination may only be made for a known key, so a misspelt one fails when it is
    // constructed.
    EXPECT_THROW(Destination({"trail"}, [] {}), std::out_of_range);
}

// Ways that are open come first, in an order that does not depend on the order of adding, and the
// locked Shop2 moves to the end. GetWay_ForceAward was added too but is left out.
TEST_F(ModelTest, OpenSourcesComeFirst) {
    using enum EItemGetWayType;
    for (auto way : {GetWay_Turntable, GetWay_Idle, GetWay_Shop2, GetWay_ForceAward, GetWay_Bar})
        kxGetWayItemTable.addComonItem(-5, way, EResourceType::Item);
    level(14);  // the black market opens at 15
    std::vector<EItemGetWayType> order;
    for (const ItemWay& way : kxGetWayHandler::getWaysNoForce(-5)) order.push_back(way.wayType);
    EXPECT_EQ(order, (std::vector{GetWay_Bar, GetWay_Idle, GetWay_Turntable, GetWay_Shop2}));
}

// With nothing passed the first level is next, after the very last one the player stays there, and
// an unknown level such as 77 gives 0 for both level and chapter.
TEST_F(ModelTest, TheNextLevelFollowsTheLastOnePassed) {
    int chapters = kxForceTable.size(), last = g_DataConfig.getMaxForceLevelId(chapters);
    struct {
        int passed, next, chapter;
    } cases[] = {{0, 1001, 1}, {1001, 1002, 1}, {last, last, chapters}, {77, 0, 0}};
    for (auto& c : cases) {
        passed(c.passed);
        EXPECT_EQ(std::pair(kForceHandler.getCurForceLevelId(), kForceHandler.getCurForceId()),
                  std::pair(c.next, c.chapter))
            << c.passed;
    }
    passed(g_DataConfig.getMaxForceLevelId(1));
    EXPECT_EQ(kForceHandler.getCurForceLevelId(), 2001);
    EXPECT_TRUE(kForceHandler.isForcePass(1));
}

// The reason behind a red point may be costly, so it is asked about once a second and its answer
// kept in between. During a battle the old answer stays even though the reason has gone.
TEST_F(ModelTest, RedPointsUpdateOnceASecondExceptInBattles) {
    bool due = true, fighting = false;
    int asked = 0;
    RedPoint mail(ERedPointType::Mail, [&] { return ++asked, due; });
    g_PlayerWindows.isFighting = [&] { return fighting; };
    // Runs 30 frames with the clock and the passed time in step. It returns the state after them.
    auto second = [&] {
        for (int i = 0; i < 30; ++i) {
            now += 1 / 30.0;
            stage().frame();
            g_GameStateMachine.update();
            kRedPointHandler.update(1 / 30.0);
        }
        return kRedPointHandler.hasRedPoint(ERedPointType::Mail);
    };
    EXPECT_FALSE(kRedPointHandler.hasRedPoint(ERedPointType::Mail));
    // The result of the first second is ignored: only after two must the point be there, and
    // within those 60 frames the reason may be asked at most twice.
    second();
    EXPECT_TRUE(second());
    EXPECT_LE(asked, 2);
    due = false, fighting = true;
    EXPECT_TRUE(second());
    fighting = false;
    EXPECT_FALSE(second());
    EXPECT_FALSE(kRedPointHandler.hasRedPoint(ERedPointType::Rank)) << "nothing gives a reason";
}

// ---- Layout and heroes ----

HeldHero hero(int id, int fv, int level = 1, int awake = 0) {
    return {.HeroBaseInfo = {.HeroId = id + 10000, .TemplateId = id, .Level = level, .Awake = awake, .FV = fv}};
}

// The first slots of the layout hold fighters and the later ones partners, 0 being an empty slot.
// 2001 and 2016 fight and 1008 is a partner. Hero 77 stands in the layout but is not held, which
// the handlers have to cope with.
class LayoutTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        for (const HeldHero& h :
             {hero(2001, 50), hero(1008, 50, 9), hero(2016, 10), hero(2003, 20, 1, 1), hero(2005, 30)})
            kHeroHandler.change({held(h)});
        setGameData(held(BattleLayout{.Layout = {2001, 0, 77, 0, 2016, 0, 0, 0, 0, 0, 1008, 0}, .ZhanweiId = 4}));
        // Copies the saved layout into kFormation, which does the editing; without it the tests
        // would not start from these slots.
        kFormation.updateServerFormation();
    }
    static std::string ids(const std::vector<kxHeroHandler::Held>& heroes) {
        std::string text;
        for (auto& h : heroes) text += str(h->HeroBaseInfo.TemplateId, ' ');
        return text;
    }
};

// Heroes in use come first in the order of the layout, without the missing 77. getSortedHeros goes
// by FV alone and then by level, so 1008 at level 9 precedes 2001 with the same 50. getNoUseHeros
// puts awakening before FV, hence 2003 with 20 before 2005 with 30.
TEST_F(LayoutTest, HeroesInTheOrderOfTheWindows) {
    EXPECT_EQ(ids(kHeroHandler.getWorkHeros()), "2001 2016 1008 ") << "fighters before partners";
    EXPECT_EQ(ids(kHeroHandler.getHeroByCountry()), "2001 2016 1008 2005 2003 ");
    EXPECT_EQ(ids(kHeroHandler.getHeroByCountry(ECountryType::Wei)), "1008 ");
    EXPECT_EQ(ids(kHeroHandler.getHeroByCountry(ECountryType::Shu, EHeroType::VIT)), "2016 ");
    EXPECT_EQ(ids(kHeroHandler.getNoUseHeros()), "2003 2005 ") << "awakened, he ranks higher";
    EXPECT_EQ(ids(kHeroHandler.getSortedHeros()), "1008 2001 2005 2003 2016 ");
    EXPECT_EQ(kHeroHandler.getHeroByHeroId(12016)->HeroBaseInfo.TemplateId, 2016);
}

TEST_F(LayoutTest, TheLayoutIsSentWhenItHasChanged) {
    // The ids are read straight from the slots, 77 included, while the count covers only heroes
    // that are held. An empty slot does not make 0 a member.
    EXPECT_EQ(kFormation.getWorkingHeroId(), (std::vector{2001, 77, 2016})) << "one is no longer held";
    EXPECT_EQ(kFormation.getWorkingHeroCount(), 2);
    EXPECT_FALSE(kFormation.isInFormation(0));

    std::string sent;
    g_PlayerWindows.sendLayout = [&](int zhanwei, const std::array<int, 12>& slots) {
        sent += str(zhanwei, ':', toJson(slots), ' ');
    };
    kFormation.save();
    // Positions count from 1 to 12, so 13 changes nothing, and position 4 is the saved one.
    // Neither save has anything to send.
    kFormation.exchange(1, 13, 2001);
    kFormation.save(4);
    EXPECT_EQ(sent, "");
    kFormation.save(3);
    EXPECT_TRUE(std::exchange(sent, "").starts_with("3:")) << "another position alone is a change";
    // Swaps slots 0 and 10. The save after it sends position 4 again, so the 3 sent before has not
    // replaced the saved position.
    kFormation.exchange(1, 11, 2001);
    kFormation.save();
    kFormation.reset();
    kFormation.save(3);
    EXPECT_EQ(sent, "4:[1008,0,77,0,2016,0,0,0,0,0,2001,0] 3:[0,0,0,0,0,0,0,0,0,0,0,0] ");
}

// The point shows when a hero without a place could take one that is open. It therefore needs
// both: a free place for a fighter or an unlocked partner, and a held hero outside the layout.
TEST_F(LayoutTest, PartnersAndTheRedPoint) {
    struct {
        int level, partner;
        bool open;
    } cases[] = {{31, 1, false}, {32, 1, true}, {43, 2, false}, {44, 2, true}, {1, 4, true}};
    for (auto& c : cases) {
        level(c.level);
        EXPECT_EQ(kFormation.parterEnableByPos(c.partner), c.open) << c.partner << " at " << c.level;
    }
    EXPECT_TRUE(kFormation.hasRedPoint()) << "three could still fight";
    kFormation.slots = {2001, 1008, 2016, 2003, 2005};
    EXPECT_FALSE(kFormation.hasRedPoint()) << "no partner may come yet";
    level(60);
    EXPECT_FALSE(kFormation.hasRedPoint()) << "nobody is left";
    kHeroHandler.change({held(hero(2017, 1))});
    EXPECT_TRUE(kFormation.hasRedPoint());
}

TEST_F(LayoutTest, FragmentsOfMissingHeroes) {
    auto frags = [](std::initializer_list<HeldCount> counts) {
        for (auto& count : counts) kHeroFragHandler.change({held(count)});
    };
    // The shares are 30 of 80, 20 of 40 and 5 of 10. The two halves come before the 37.5 percent,
    // although 30 is the largest count.
    int a = 2002, s = 2010, common = 2018;  // composed of 80, 40 and 10 fragments
    frags({{a, 30}, {s, 20}, {common, 5}, {2001, 999}});
    std::vector<HeldCount> list = kHeroFragHandler.getSortedHeroFragsByType();
    ASSERT_GT(list.size(), 3u);
    EXPECT_EQ((std::vector{list[0].Id, list[1].Id, list[2].Id}), (std::vector{s, common, a}));
    EXPECT_EQ(list[3].Count, 0) << "shown beforehand";
    EXPECT_EQ(std::ranges::count(list, 2001, &HeldCount::Id), 0) << "held already";
    EXPECT_FALSE(kHeroFragHandler.hasRedPoint());

    frags({{common, 10}});
    EXPECT_TRUE(kHeroFragHandler.hasRedPoint());
    // Now only hero 2002 can be composed, so the point depends on his price alone, and one hero
    // soul too few puts it out.
    frags({{common, 0}, {a, 80}});
    EXPECT_TRUE(kHeroFragHandler.hasRedPoint());
    hold(EMoneyType::HeroSoul, 1599);
    EXPECT_FALSE(kHeroFragHandler.hasRedPoint()) << "composing takes 1600 hero souls as well";
    EXPECT_EQ(kHeroFragHandler.getHeroComposeNeeds(a), 80);
    // For a hero who is already held, the need is that of a star upgrade.
    EXPECT_EQ(kHeroFragHandler.getHeroComposeNeeds(2001), kxHeroStarUpgradeTable.getHeroStarNeed(0, 0).frag);

    // Composing may be possible without being worth a red point: the blue piece is not, and the
    // purple one is only until such a piece is held.
    int blue = 1030202, purple = 1040201;
    EXPECT_TRUE(kEquipFragHandler.equipFragCanCompose(blue, 20).can);
    EXPECT_FALSE(kEquipFragHandler.equipFragCanCompose(blue, 20).worth);
    EXPECT_TRUE(kEquipFragHandler.equipFragCanCompose(purple, 50).worth);
    kEquipHandler.change({held(HeldEquip{.EquipId = "x", .TemplateId = purple})});
    EXPECT_FALSE(kEquipFragHandler.equipFragCanCompose(purple, 50).worth);
    EXPECT_FALSE(kEquipFragHandler.equipFragCanCompose(1, 50).can) << "no such piece";
}

}  // namespace
}  // namespace kx
