/*
 * Plays the story map with simulated fingers, wheel turns and time, and checks what is shown,
 * where the figure stands and which requests leave the client. A test puts player data in place,
 * opens the map, acts on it, and reads the last request, the last toast or the map itself. No
 * server answers, so a test that needs an answer hands it in as JSON. An open window learns of
 * changed data through an event or by being opened again, so the data has to be set first. Time
 * moves only when frames are played.
 */
#include "gamecore/player/idle.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/visit.h"
#include "gamecore/tables/force.h"
#include "gamelogic/city/new_functions.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/map/force_map.h"
#include "in_story.h"
#include "network/msg_world_boss.h"

namespace kx::story {
namespace {

struct StoryMap : InStory {
    StoryMap() {
        for (const auto& [key, value] : Store::Entries(store().all())) store().set(key, "");  // no hint was seen today
    }
    void openMap() {
        // The 1.2 seconds are 36 frames at the 30 a second that pass() plays. Tests that need the
        // very first state call showForceWnd alone.
        showForceWnd();
        pass(1.2);
    }
    // Dereferenced without a check, so the window must have been opened before.
    static kxForceWnd& wnd() { return *found<kxForceWnd>(); }
    static kxForceMap& map() { return wnd().forceMap; }
    static const WorldMapPoint* point(int id) { return kxWorldMapTable.getRecord(id); }
    // An exact comparison: it is false during the whole walk and true only once the figure has
    // been put on the point.
    static bool standsOn(int id) { return map().heroAvatar.position() == point(id)->place(); }

    // Works on raw screen positions, unlike tap(), which looks for a control. Equal points make a
    // tap, points apart a drag.
    void touch(Point down, Point up) {
        stage().touches().began(1, down);
        pass(0.1);
        stage().touches().moved(1, up);
        stage().touches().ended(1, up);
        pass(0.3);
    }
    void pinch(double from, double to, int moves) {
        const Point middle{740, 300};
        for (int i = 0; i <= moves; ++i) {
            // The numbers are each finger's distance from the middle, so the gap between the
            // fingers is twice as large. From 300 to 100, it shrinks from 600 to 200.
            Point half{std::lerp(from, to, 1. * i / moves), 0};
            for (auto [finger, at] : {std::pair(1, middle - half), {2, middle + half}}) {
                // Both fingers go down in the first round and are never lifted. The caller has to
                // cancel the touches before it goes on.
                if (i == 0) stage().touches().began(finger, at);
                stage().touches().moved(finger, at);
            }
            driver.frame();
        }
    }
};

TEST_F(StoryMap, BelowLevelThreeOnlyTheChapterPanelShows) {
    const char* others[] = {"force/close", "btnPoint", "btnFirstPass", "menuCity"};
    setNewcomerState();
    openMap();
    for (const char* control : others) EXPECT_FALSE(driver.find(control)) << control;
    EXPECT_TRUE(driver.find("finger"));
    EXPECT_EQ(tap("btnMainTouch", 2), R"(gs.force.mapmove {"MapId":8029,"OpenList":[1]})");
    EXPECT_TRUE(standsOn(8029));
    EXPECT_EQ(map().zoom(), 0.5);
    EXPECT_EQ(text("force_story/lbName"), kxForceTable.getRecordName(1));

    setPlayerLevel(3);
    // The level alone changes only the data. The event makes the open window show the controls
    // that level three brings.
    sendEvent(Event_Update_BaseInfo);
    // The first tap on this button only leaves the chapter panel and brings the others back. The
    // second one closes the window.
    tap("force/close", 1);
    for (const char* control : others) EXPECT_TRUE(driver.find(control)) << control;
    EXPECT_FALSE(driver.find("finger")) << "he has found the way";
    tap("force/close");
    EXPECT_FALSE(wnd().isShow());
}

TEST_F(StoryMap, TheFingerPointsForEightSecondsAndLaterOnlyOnceADay) {
    struct {
        // Whether the finger shows at the first opening, and whether it shows again at the second.
        int passed, level;
        bool first, again;
    } cases[] = {{9001, 36, true, false}, {3005, 36, true, true}, {5001, 3, false, false}};
    for (auto [passed, level, first, again] : cases) {
        setState(passed);
        setPlayerLevel(level);
        openMap();
        // With the 1.2 seconds of openMap this is 7.2, just inside the eight seconds. The 2.2
        // below lead to 9.4, when the finger must be gone in all cases.
        pass(6);
        EXPECT_EQ(!!driver.find("finger"), first) << passed;
        pass(2.2);
        EXPECT_FALSE(driver.find("finger")) << passed;
        wnd().hide();
        openMap();
        EXPECT_EQ(!!driver.find("finger"), again) << passed;
        wnd().hide();
    }
}

TEST_F(StoryMap, TheFigureWalksJumpsOrRefuses) {
    setState(80007, {8001, {1}});
    openMap();
    kxForceMapAvatar& figure = map().heroAvatar;
    int arrivals = 0;
    auto count = [&] { ++arrivals; };

    // The way is about 340 units long. He has not arrived after 1.5 seconds but has after 1.7,
    // which allows a pace of some 200 to 227 units a second.
    ASSERT_TRUE(figure.moveToPoint(point(6010), count));  // 198 and 277 units
    EXPECT_TRUE(blocked());
    // A refused walk must not call back either: arrivals is still 1 when the first walk ends.
    EXPECT_FALSE(figure.moveToPoint(point(1001), count)) << "still on his way";
    pass(1.5);
    EXPECT_EQ(arrivals, 0);
    pass(0.2);
    EXPECT_TRUE(standsOn(6010) && arrivals == 1 && !blocked());

    // He already stands there, so nothing is blocked, yet the callback comes. With the walk before
    // and the jump after it, that makes three arrivals.
    ASSERT_TRUE(figure.moveToPoint(point(6010), count));
    EXPECT_FALSE(blocked());
    pass(0.1);
    ASSERT_TRUE(figure.moveToPoint(point(3002), count));
    // A jump puts him on the point at once, but input stays blocked for a moment longer.
    EXPECT_TRUE(standsOn(3002) && blocked()) << "too far to walk";
    pass(0.6);
    EXPECT_EQ(arrivals, 3);

    setState(1003);
    sent.clear();
    EXPECT_FALSE(figure.moveToPoint(point(1001), count)) << "the fog of a later chapter";
    EXPECT_EQ(sent, "");
}

TEST_F(StoryMap, AWalkEndsWithItsWindow) {
    openMap();
    bool arrived = false;
    ASSERT_TRUE(map().heroAvatar.moveToPoint(point(1001), [&] { arrived = true; }));
    pass(0.3);
    wnd().doSelectTab(EForceTab::Story);
    pass(0.2);
    // Closed in the middle of a walk. The block on input has to go with the window, or nothing
    // could be tapped any more. The callback must not come later, and he stands where he started.
    wnd().hide();
    EXPECT_FALSE(blocked());
    openMap();
    pass(3);
    EXPECT_FALSE(arrived);
    EXPECT_TRUE(standsOn(6010));
    EXPECT_NE(tap("btnMainTouch"), "") << "the tab is back in its place, and he can walk again";
}

TEST_F(StoryMap, FogLiftsAndPaysWhenTheServerHasOpenedIt) {
    setState(3001, {8001, {1}});
    openMap();
    EXPECT_EQ(tap("point1001"), "") << "under the fog";
    EXPECT_FALSE(driver.find("plate1001"));
    EXPECT_EQ(tap("btnMainTouch", 3), R"(gs.force.mapmove {"MapId":1001,"OpenList":[1,2]})");
    answer(MSG_ID::GS_Force_MapMove_Ack, R"({"ForceMap":{"MapId":1001,"FogList":[1,2,99]},
        "DataChange":{"Money":{"Update":[{"Id":2,"Count":7}]}}})");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), 7);
    // The diamonds count at once, but the fog takes time. The point still refuses touches after
    // 1.3 seconds and takes them after 1.6.
    pass(1.3);
    EXPECT_FALSE(map().isCanTouch(point(1001)->place()));
    pass(0.3);
    EXPECT_TRUE(map().isCanTouch(point(1001)->place()));
    EXPECT_TRUE(driver.find("plate1001"));
}

TEST_F(StoryMap, TheCityWhereTheStoryGoesOnIsClearOfTheBars) {
    setState(2001, {8029, {1, 2}});
    openMap();
    constexpr double kMarker = 170, kLowerEdgeOfBars = 640;  // above the city's point; on the screen
    std::string city = str("point", kxForceTable.getMapRecord(2)->id);
    // Heights grow upwards here. The marker reaches 170 above the point and has to end below 640,
    // so the city must lie lower than 470.
    EXPECT_LT(driver.place(city).y + kMarker, kLowerEdgeOfBars);

    // Away and back to where he began, because a walk moves the map and could leave the next city
    // under the bars.
    for (int id : {1001, 8029}) {
        ASSERT_TRUE(map().heroAvatar.moveToPoint(point(id)));
        pass(6);
    }
    EXPECT_LT(driver.place(city).y + kMarker, kLowerEdgeOfBars) << "after a walk";
}

TEST_F(StoryMap, ACityOffersItsChaptersAndItsVisit) {
    setState(4002);
    // With visit 1 the city's visit is still closed, so the button gives a toast and no request.
    // Visit 2 below opens it.
    have(VisitInfo{.VisitId = 1});
    openMap();
    Point city = driver.place("point6010");
    touch(city, city + Point{15, 0});
    EXPECT_FALSE(driver.find("force_maptip")) << "a drag is no tap";

    tap("point6010", 1);
    EXPECT_FALSE(driver.find("btnMainTouch"));
    EXPECT_EQ(text("lbMains"), kxForceTable.getRecordName(2));
    EXPECT_EQ(tap("btnVisit"), "");
    EXPECT_EQ(toast, "此城市寻访未开启");
    // A tap on an empty place closes the tip and brings the chapter panel back.
    touch({1000, 200}, {1000, 200});
    EXPECT_TRUE(driver.find("btnMainTouch") && !driver.find("force_maptip"));

    have(VisitInfo{.VisitId = 2});
    tap("point6010", 1);
    EXPECT_EQ(tap("btnVisit"), R"(gs.visit.data {"VisitId":2})");
    EXPECT_TRUE(driver.find("btnMainTouch"));
}

TEST_F(StoryMap, TheTipOfACityKeepsItsSizeAndLeavesWithItsTab) {
    openMap();
    tap("btnMainTouch", 4);
    tap("point1001", 1);
    // The distance on the screen between the city and an entry of its tip. Were the tip scaled
    // with the map, zooming would change it.
    auto reach = [this] { return std::sqrt(distSq(driver.place("nodeMains1"), driver.place("point1001"))); };
    double before = reach();
    stage().touches().wheel(driver.place("point1001"), 6);
    driver.frame();
    EXPECT_GT(map().zoom(), 0.75);
    EXPECT_NEAR(reach(), before, 1);

    tap("force/close", 1);
    EXPECT_TRUE(driver.find("btnMainTouch") && !driver.find("force_maptip"));
}

TEST_F(StoryMap, ATapOnTheCityTipDoesNotReachThePointUnderIt) {
    setState(36001, {8029, {1, 2}});
    openMap();
    tap("point8029", 1);
    Point slot = driver.place("nodeMains2/btnMains");
    // Puts another city right under the button. The slot is a screen position and has to be
    // converted into the map's own coordinates first.
    map().mapNodeMgr.nodelist.at(8003)->setPosition(map().content().ownPoint(slot));
    // An empty request shows that the tap did not start a walk to the city below. The title after
    // it shows that the button itself was hit.
    EXPECT_EQ(tap("nodeMains2/btnMains"), "");
    EXPECT_EQ(text("nodeTitle/lbName"), kxForceTable.getRecordName(36));
}

TEST_F(StoryMap, AFingerThatARequestCutsOffTapsNothing) {
    openMap();
    stage().touches().began(1, driver.place("point8029"));
    // Sent while the finger is down. The last request must still be this one after 0.3 seconds,
    // with no tap on the city following it.
    send(GS_WorldBoss_Data_Req{});
    pass(0.3);
    EXPECT_EQ(sent, "gs.worldboss.data {}");
}

TEST_F(StoryMap, NoTapReachesAPlaceThatLiesUnderAPanel) {
    setWorldBossState(600);
    openMap();
    std::pair<const char*, Point> panels[] = {
        {"menuBar", {0, 48}}, {"nextFunction", {}}, {"lbWorldBoss", {}}, {"lbChapter", {}}, {"firstPassTip", {}}};
    for (auto [panel, aside] : panels) {
        Point at = driver.place(panel) - aside;
        // Moves the map without a glide until the city lies exactly under the panel, so a tap that
        // fell through would hit it.
        map().gotoPosition(point(8029)->place(), 0, map().ownPoint(at));
        sent.clear();
        touch(at, at);
        EXPECT_EQ(sent, "") << panel;
        pass(1.5);
        map().reset();
    }
    // The first-pass tip is last in the list, so the window it opens does not lie over the other
    // panels when they are tried.
    EXPECT_TRUE(driver.find("force_target")) << "the tip asks to be tapped";
}

TEST_F(StoryMap, FingersAndWheelZoomByStepsAroundTheirPlace) {
    openMap();
    pass(0.5);  // until the tip on zooming has been seen
    // The map's place under a screen position. If it stays the same within one unit, the zoom was
    // centred there.
    auto under = [](Point screen) { return map().content().ownPoint(screen); };
    Point before = under({740, 300});
    pinch(300, 100, 21);
    EXPECT_NEAR(map().zoom(), 0.8, 1e-4) << "the first move only measures";
    EXPECT_LT(distSq(under({740, 300}), before), 1);
    stage().touches().cancelAll();
    EXPECT_FALSE(driver.find("force_maptip"));

    before = under({900, 200});
    stage().touches().wheel({900, 200}, 20);
    EXPECT_EQ(map().zoom(), 1);
    EXPECT_LT(distSq(under({900, 200}), before), 1);

    map().gotoPosition({0, FORCE_MAP_HEIGHT});
    // gotoPosition has just started a glide, and the wheel must not disturb it. The glide ends
    // with the map's upper edge at the upper edge of the 720 units of screen.
    stage().touches().wheel({900, 200}, -5);
    pass(0.6);
    EXPECT_EQ(map().zoom(), 1) << "not while it glides";
    EXPECT_EQ(map().offset(), Point(0, 720 - FORCE_MAP_HEIGHT)) << "never beyond its edges";
}

TEST_F(StoryMap, TheBossIsAskedForAndCountedDownTo) {
    setWorldBossState(30 * 3600);
    showForceWnd();
    EXPECT_EQ(sent, "gs.worldboss.data {}");
    // Thirty hours ahead stay thirty in the text and are not split into days. It is read before a
    // frame has passed, so no second is missing.
    EXPECT_EQ(text("lbWorldBoss"), "降临倒计时：30:00:00");
    pass(1.2);
    EXPECT_EQ(tap("btnWorldBoss"), "") << "nobody knows where he is";

    // He came a minute ago. His hour has a little less than 59 minutes left, hence a text that
    // begins with 00:5.
    setWorldBossState(-60);
    answer(MSG_ID::GS_WorldBoss_Data_Ack,
           str(R"({"WorldBossDetail":{"MapId":8176},"SelfRankData":{"Rank":0},"WorldBossInfo":)",
               toJson(*gameData<WorldBossInfo>()), '}'));
    pass(1.1);
    EXPECT_TRUE(text("lbWorldBoss").starts_with("结束倒计时：00:5"));
    EXPECT_TRUE(driver.find("point8176/sign") && !driver.find("point8106/sign"));
    EXPECT_EQ(tap("btnWorldBoss", 2), "gs.worldboss.data {}") << "he has walked to the lair";

    setWorldBossState(-3601);
    sent.clear();
    showForceWnd();
    EXPECT_EQ(text("lbWorldBoss"), "已结束");
    EXPECT_EQ(sent, "") << "the news are fresh";
}

TEST_F(StoryMap, TheIdleEntryShowsGainsAndIsNewUntilItsFirstWalk) {
    openMap();
    EXPECT_FALSE(driver.find("menuIdle") || driver.find("force_map_idle")) << "locked";
    setState(4002);
    struct {
        int level;
        double seconds;
        bool tip;
    } cases[] = {{1001, 3590, false}, {1001, 3600, true}, {0, 50000, false}};
    for (auto [level, seconds, tip] : cases) {
        // The gains are counted from a moment in the past. The tip comes between 3590 and 3600
        // seconds, and with level 0 it does not come however long the wait.
        have(IdleInfo{.LevelId = level, .GainInfo = {kTimeHandler.getServerTime() - seconds}});
        sendEvent(Event_Update_Idle);
        driver.frame();
        EXPECT_EQ(!!driver.find("idleTip"), tip) << level << ' ' << seconds;
    }
    tap("menuVisit");
    EXPECT_TRUE(kSetHandler.mainMenuNewTag(EFuncType::Visit).due()) << "he has no city to visit";
    tap("menuIdle", 3);
    EXPECT_TRUE(standsOn(9001));
    EXPECT_TRUE(driver.find("idleforce"));
    EXPECT_FALSE(kSetHandler.mainMenuNewTag(EFuncType::Idle).due());
}

TEST_F(StoryMap, TheListBeginsAtTheLastOpenChapterAndLocksTheNext) {
    setState(4008);
    setPlayerLevel(kxForceTable.getRoleLevel(5) - 1);
    // Marks the presentation of chapter 5 as seen, so that its window does not come up over the
    // map.
    kSetHandler.chapterShow(5).see();
    openMap();
    EXPECT_EQ(text("lbUnlock"), str("玩家", kxForceTable.getRoleLevel(5), "级解锁"));
    tap("btnMainTouch", 5);
    EXPECT_EQ(text("force_story/lbName"), kxForceTable.getRecordName(4));
    EXPECT_FALSE(driver.find("tb_force_story#7"));
    // Chapter 6 is listed but takes no tap. Chapter 5 can be walked to and opened, and only its
    // first fight is refused, with a toast that names the level.
    EXPECT_EQ(tap("tb_force_story#6/btnTouch"), "");
    tap("tb_force_story#5/btnTouch", 4);
    tap("btnEnter");
    EXPECT_EQ(tap("tb_force_level#1/btnFight"), "");
    EXPECT_EQ(toast, str("玩家", kxForceTable.getRoleLevel(5), "级解锁"));
}

TEST_F(StoryMap, AChapterCanBeChosenWhileTheFigureWalks) {
    setState(4002, {8029, {1, 2, 3}});
    openMap();
    tap("btnMainTouch", 1.5);
    // The choices below prove something only if he is still walking here.
    ASSERT_TRUE(map().heroAvatar.isMoveing());
    for (int chapter : {1, 2}) {
        tap(str("tb_force_story#", chapter, "/btnTouch"), 0.2);
        EXPECT_EQ(text("force_story/lbName"), kxForceTable.getRecordName(chapter));
    }
    tap("btnEnter");
    EXPECT_EQ(text("nodeTitle/lbName"), kxForceTable.getRecordName(2));
    pass(8);
    // The walk goes on to the city of the chapter chosen last, not to the one it was first meant
    // for.
    EXPECT_TRUE(standsOn(kxForceTable.getRecord(2)->bigMapId));
}

TEST_F(StoryMap, ANewChapterIsPresentedOnceAndThenWhatItOpens) {
    openMap();
    sendEvent(Event_BalanceOver_Win);
    EXPECT_FALSE(blocked()) << "nothing new";
    showForceLevelWnd(6);
    // The progress has to be set before the event, which looks for a new chapter in it. The same
    // event without progress has just shown nothing.
    setState(6008);
    sendEvent(Event_BalanceOver_Win);
    pass(1.2);
    EXPECT_TRUE(blocked() && !driver.find("force_level"));
    pass(0.5);
    EXPECT_EQ(text("show_newchapter/name"), kxForceTable.getRecordName(7));
    pass(6);
    EXPECT_TRUE(standsOn(kxForceTable.getRecord(7)->bigMapId) && driver.find("btnEnter"));

    // This progress opens two functions. They are presented one after the other, each waiting for
    // a tap, and a further opening of the map shows neither again.
    setState(3008);
    wnd().hide();
    openMap();
    for (const char* function : {"天下寻访", "魔将讨伐"}) {
        pass(4);
        EXPECT_EQ(text("show_newfunc/name"), function);
        tap("show_newfunc/touch", 1);
    }
    wnd().hide();
    openMap();
    EXPECT_FALSE(driver.find("show_newchapter") || driver.find("show_newfunc"));
}

}  // namespace
}  // namespace kx::story
