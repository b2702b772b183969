/*
 * Tests the city screen without a server: the fixture empties the store, starts the game, opens
 * the city and records bubble texts in toast. The tests change the player's data directly or
 * through g_Self.updateBaseInfo, let time run in the driver and then look for controls by name or
 * at the requests gathered in sent. Much of it concerns order: which window covers which, and when
 * a new level or function is announced. g_NewFunctions.playerKnown() stands for a restart of the
 * game.
 */
#include "../in_game.h"
#include "arrive.h"
#include "gamecore/bubble.h"
#include "gamecore/constants.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/local_settings.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/city/celebrations.h"
#include "gamelogic/city/main_scene.h"
#include "gamelogic/city/main_wnd.h"
#include "gamelogic/city/new_functions.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/smelt/openers.h"
#include "platform/sys/store.h"
#include "platform/ui/edit_box.h"

namespace kx {
namespace {

// What an earlier test has stored would be announced on arrival.
struct EmptyStore {
    EmptyStore() {
        // Iterates over a copy of the entries, because set() writes to the store inside the loop.
        for (const auto& [key, value] : Store::Entries(store().all())) store().set(key, "");
    }
};

// EmptyStore is the first base, so the store is emptied before InGame is constructed.
class CityTest : EmptyStore, public InGame {
protected:
    CityTest() {
        g_Bubble.show = [this](const std::string& text, auto&&...) { toast = text; };
        arriveInCity();
        driver.run(0.5);
    }
    // The bubble handler captures this and must not outlive the test.
    ~CityTest() override { g_Bubble = {}; }

    bool sees(std::string_view control) { return driver.find(control); }
    template<class T> void hold(T record) { setGameData(std::make_shared<const T>(std::move(record))); }
    void reachLevel(int level) {
        auto role = *gameData<RoleBaseInfo>();
        role.Level = level;
        hold(role);
    }
    // Sets the starting level directly, then reports the higher one through updateBaseInfo, so
    // that the rise is measured from a known level whatever the player had before.
    void gainLevels(int from, int to) {
        reachLevel(from);
        auto role = *gameData<RoleBaseInfo>();
        role.Level = to;
        g_Self.updateBaseInfo(JsonDoc::parse(toJson(role))->root());
    }
    // Closes the pop-up that celebrates the new level.
    void rise(int from, int to) {
        gainLevels(from, to);
        driver.run(2);
        driver.tap("show_celebrate/touch");
        driver.run(1);
    }
    static std::vector<EFuncType> waiting() {
        std::vector<EFuncType> functions;
        for (const FunctionUnlock* function : g_NewFunctions.waiting()) functions.push_back(function->id);
        return functions;
    }
    std::string toast;
};

TEST_F(CityTest, BarsFoldBelowPopUpsAndComeBack) {
    ASSERT_TRUE(sees("hero") && sees("activity"));
    driver.tap("setting");
    driver.run(0.5);
    EXPECT_TRUE(sees("headLayer") && sees("layerMoney"));
    EXPECT_FALSE(sees("hero") || sees("activity"));
    // Opened on top of the settings, which alone had left the head and the money visible.
    checkShowNewFuncWnd(*kxFunctionUnlockTable.getRecord(EFuncType::Arena));
    driver.frame(2);
    EXPECT_FALSE(sees("headLayer") || sees("layerMoney")) << "the stronger window kind decides";
    hide<kxShowNewFuncwnd>();
    driver.tap("setting/close");
    driver.frame(2);
    EXPECT_TRUE(sees("hero") && sees("activity") && sees("headLayer"));
}

TEST_F(CityTest, ScrollsByFingerAndStopsAtItsEnds) {
    auto x = [&] { return g_MainScene->find("nearDoors")->screenPoint({}).x; };
    double before = x();
    driver.drag("Bar/touch", {-240, 0}, 0.5);
    EXPECT_FALSE(sees("locktip")) << "a drag that begins on a building opens nothing";
    // The near layer travels 3200 - 1480 = 1720 while the scene position covers 1920. A scroll of
    // 200 therefore moves it by about 179, and a tolerance of 30 is allowed.
    EXPECT_NEAR(before - x(), 200 * (3200 - 1480) / 1920., 30);
    for (double way : {-1200., 1200.}) {
        // Four drags of 600 make 2400, more than the whole way, so the layer must come to rest at
        // its end: -1720 to the left, 0 to the right.
        for (int i = 0; i < 4; ++i) driver.drag("main_scene", {way / 2, 0}, 0.1);
        driver.run(1);
        EXPECT_NEAR(x(), way < 0 ? 1480 - 3200 : 0, 1);
    }
}

TEST_F(CityTest, BuildingsTellWhatOpensThemAndLoseTheirNewMarkOnce) {
    auto fresh = [] { return kSetHandler.mainBuildingNewTag(EBuildingType::Shop).due(); };
    reachLevel(9);
    driver.run(1.1);
    driver.tap("Shop/touch");
    EXPECT_TRUE(sees("locktip"));
    // Tapping the building while it is locked does not use up its mark; the tap at level 10, which
    // opens the shop, does.
    EXPECT_TRUE(fresh());
    driver.run(1);
    driver.tapAt({20, 20});  // beside the panel, which it closes
    driver.frame();
    EXPECT_FALSE(sees("locktip"));
    EXPECT_EQ(toast, "");
    reachLevel(10);
    driver.run(1.1);
    EXPECT_TRUE(sees("Shop/new"));
    driver.tap("Shop/touch");
    EXPECT_TRUE(sees("shop/goods"));
    EXPECT_FALSE(sees("Shop/new") || fresh());
}

TEST_F(CityTest, BuildingTipsStartWhenAFullScreenWindowCloses) {
    kMoneyHandler.change({std::make_shared<const HeldMoney>(HeldMoney{EMoneyType::BarSoldier, 10})});
    showBagWnd();
    // The time spent under the bag must not use up the tip: it has to be visible 1.5 seconds after
    // the bag closes.
    driver.run(7);
    kxWndScene::current().shown().back()->onClose();
    driver.run(1.5);
    EXPECT_TRUE(sees("Bar/tip"));
}

TEST_F(CityTest, EveryLinkKeyOpensAWindowOrSendsARequest) {
    reachLevel(100);
    for (std::string_view key : kxLinkHelper::allKeys()) {
        // Whatever the previous key sent or left pending must not count for this one.
        sent.clear();
        g_PendingRequests.clear();
        kxLinkHelper::execLink(key);
        auto shown = g_MainScene->shown();
        // The main window is always among those shown and would make every key pass.
        std::erase(shown, found<kxMainWnd>());
        EXPECT_TRUE(!shown.empty() || !sent.empty()) << key;
        // Leaves the bare city for the next key.
        for (kxBaseWnd* wnd : shown) wnd->hide();
    }
}

// Two functions wait while a window is open; each is announced once, when the one before has been closed.
TEST_F(CityTest, NewFunctionsAreAnnouncedOneAfterTheOther) {
    showSettingWnd();
    rise(13, 14);
    rise(28, 29);
    // The open settings window holds both back, in the order in which they were unlocked.
    EXPECT_EQ(waiting(), (std::vector{EFuncType::Arena, EFuncType::Pata}));
    g_NewFunctions.playerKnown();  // the next start of the game
    // After a restart the list is built afresh and the order is a different one; the announcements
    // below follow it.
    EXPECT_EQ(waiting(), (std::vector{EFuncType::Pata, EFuncType::Arena}));
    driver.tap("setting/close");
    for (const char* name : {"过关斩将", "竞技场"}) {
        driver.run(2);
        ASSERT_TRUE(sees("show_newfunc/name")) << name;
        EXPECT_EQ(dynamic_cast<Label*>(driver.find("show_newfunc/name"))->text(), name);
        driver.tap("show_newfunc/touch");
        driver.run(1);
    }
    driver.run(1);
    EXPECT_FALSE(sees("show_newfunc"));
    // Once announced, a function does not come back at the next start.
    g_NewFunctions.playerKnown();
    EXPECT_TRUE(waiting().empty());
}

TEST_F(CityTest, WhatNeedNotWaitForTheCityIsAnnouncedAfterTheLevelUp) {
    showSettingWnd();
    rise(24, 25);
    // This one appears over the open settings, unlike those above that wait until the city is
    // free.
    EXPECT_TRUE(sees("setting/close") && sees("show_newfunc/name"));
    EXPECT_TRUE(waiting().empty());
}

TEST_F(CityTest, ANewLevelAndWhatItUnlocksWaitForWhatTheLastTapLeadsTo) {
    {
        // Holds the pop-ups back for as long as it lives. The settings open inside the block, so
        // the celebration that follows its end must come on top of them.
        TouchLock leadsOn(9);
        gainLevels(13, 14);
        driver.run(1);
        EXPECT_FALSE(sees("show_celebrate") || sees("show_newfunc"));
        showSettingWnd();
    }
    driver.run(2);
    EXPECT_EQ(kxWndScene::current().shown().back()->name(), "show_celebrate");
    driver.tap("show_celebrate/touch");
    driver.run(1);
    driver.tap("setting/close");
    driver.run(1);
    EXPECT_TRUE(sees("show_newfunc"));
}

TEST_F(CityTest, WhatALevelUnlocksIsAnnouncedEvenIfTheGameIsClosedBeforeTheLevelUpPopUp) {
    gainLevels(13, 14);
    // No frame has run since the level rose, so no pop-up was shown; the function must still be
    // found from the player's data.
    g_NewFunctions.playerKnown();  // the next start of the game
    EXPECT_EQ(waiting(), std::vector{EFuncType::Arena});
}

TEST_F(CityTest, ALeapOverALevelAnnouncesWhatBothUnlock) {
    showSettingWnd();
    // One jump from 15 to 18 passes several levels, and one celebration covers them; what each
    // level unlocks must still be listed.
    rise(15, 18);
    EXPECT_EQ(waiting(), (std::vector{EFuncType::TrialRoundKill, EFuncType::Formation}));
}

TEST_F(CityTest, NamesAreCheckedBeforeTheyAreSent) {
    struct Case {
        int changes;
        const char *name, *toast;
    };
    // With one change already made and no items, the name is refused for want of a card before its
    // text matters. With none made, the text decides: blanks count as empty, a space inside is
    // refused, and spaces around a good name are cut off before it is sent.
    for (auto [changes, name, refusal] :
         {Case{1, "", "改名卡不足"}, Case{0, "  ", "名称不能为空"},
          Case{0, "two words", "只能输入中文英文数字和下划线"}, Case{0, " 云长 ", ""}}) {
        hold(RoleCommonInfo{.RolenameChange = changes});
        hold(ItemList());
        showChangeNameWnd();
        driver.type("changename/input", name);
        toast = sent = "";
        driver.tap("changename/sure");
        EXPECT_EQ(toast, refusal);
        EXPECT_EQ(sent, *refusal ? "" : R"(gs.reset.rolename {"RoleName":"云长"})");
        // A refusal keeps the window open for another try, while a sent name closes it.
        EXPECT_EQ(sees("changename"), *refusal != 0);
        // Ends the wait for an answer that will not come, so that the next case can be tapped.
        g_WsMsgHandler.start();
    }
}

TEST_F(CityTest, WhenTheDataIsFetchedAnewOnlyQuestionsCloseAndWhatIsTypedStays) {
    showDecomposeList();
    showHeadWnd();
    showCodeWnd();
    showRuleWnd(RuleType_Pata);
    showChangeNameWnd();
    driver.type("changename/input", "半");
    // Taken before the message box opens, so the comparison below demands that the box is gone and
    // the other windows are still there in the same order.
    auto open = kxWndScene::current().shown();
    showMessageBoxWnd("?");
    sendEvent(Event_Update_GameData);
    EXPECT_EQ(kxWndScene::current().shown(), open);
    EXPECT_EQ(dynamic_cast<EditBox*>(driver.find("changename/input"))->text(), "半");
}

TEST_F(CityTest, WalkersComeStopAndShowTheirCard) {
    Node* walker = nullptr;
    driver.waitFor(
        "a walker who is clear of the buildings' name plates",
        [&] {
            walker = driver.find("walker");
            return walker && walker->position().x > -1900 && walker->position().y < 20;
        },
        200);
    // Scrolls the scene to suit where the walker stands: at x = -1000 the position becomes 1000 -
    // 2300 + 1000 = -300.
    found<kxMainWnd>()->city().rotateScene(1000 - 2300 - walker->position().x);
    driver.frame();
    // Worked out after the frame, because the scrolling has moved him on the screen.
    Point feet = walker->screenPoint({50, 2});
    driver.tapAt({feet.x, std::max(feet.y, 150.0f)});  // above the bars at the screen's foot
    Point place = walker->position();
    driver.waitFor("his card", [this] { return sent.starts_with(R"(gs.formation.tipsinfo {"PlayerId":9000)"); });
    // He must stand still from the tap until his card is requested.
    EXPECT_EQ(walker->position(), place);
}

}  // namespace
}  // namespace kx
