/*
 * Tests how windows are opened, stacked, hidden and reused, and how touch blocking, scenes,
 * message boxes and toasts behave over them. The tests open small windows declared here or sample
 * windows, let time pass through the driver, and then look at the window scene, the touch switch
 * and a few counters. Animations and timeouts advance with the driver, so the durations between
 * two checks are part of what is tested. Several tests keep a reference to a window after hiding
 * it and rely on a later opening to give back the same object.
 */
#include "../in_game.h"
#include "gamecore/bubble.h"
#include "gamecore/constants.h"
#include "gamelogic/shared/input_block.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/staging.h"
#include "samples.h"

namespace kx {
namespace {

class WindowTest : public InGame {};

struct Plain : kxBaseWnd {
    static constexpr WndDesc desc{.layout = "layout/shared/messagebox", .kind = EWinType::Pop_OnlyDark};
    void refresh() { ++refreshed; }
    void onShow() override { ++shownTimes; }
    void onHide() override { ++hiddenTimes; }
    // The counters tell an opening from a show: after two openings without a hide between them
    // refreshed is 2, but shownTimes is still 1.
    int refreshed = 0, shownTimes = 0, hiddenTimes = 0;
};
struct Above : Plain {
    // Hides the desc inherited from Plain, so the two windows differ in kind while sharing the
    // callbacks and counters.
    static constexpr WndDesc desc{.layout = "layout/shared/messagebox", .kind = EWinType::Pop_HideAll};
};

TEST_F(WindowTest, ShownIsNotVisible) {
    auto& scene = kxWndScene::current();
    auto& below = open<Plain>();
    auto& above = open<Above>();
    EXPECT_EQ(scene.strongestKind(), EWinType::Pop_HideAll);
    above.setPrevWnd(&below);
    // isShow() stays true for a window that lies under a Pop_HideAll one; isVisible() is what
    // turns false.
    EXPECT_TRUE(below.isShow());
    EXPECT_FALSE(scene.isVisible(below));
    above.hide();
    EXPECT_TRUE(scene.isVisible(below));
    EXPECT_EQ(scene.strongestKind(), EWinType::Pop_OnlyDark);
    EXPECT_EQ(&open<Plain>(), &below);
    EXPECT_EQ(below.shownTimes, 1);  // neither its return nor a second opening is a show
    EXPECT_EQ(below.refreshed, 2);
    below.hide();
    // With one show and two onHide calls, an onHide handler has to bear running more than once.
    below.hide();
    EXPECT_EQ(below.hiddenTimes, 2);
    EXPECT_TRUE(scene.shown().empty());
}

TEST_F(WindowTest, AFullScreenWindowBlocksTouchesWhileItEnters) {
    auto& wnd = open<SampleTaskWnd>();
    EXPECT_FALSE(kxWndScene::current().isCovered());
    // Touches are off from the moment of opening, while isCovered() turns true only once the
    // window has finished entering.
    EXPECT_FALSE(stage().touches().enabled());
    driver.run(1);
    EXPECT_TRUE(stage().touches().enabled());
    EXPECT_TRUE(kxWndScene::current().isCovered());
    EXPECT_EQ(wnd.position(), Point());
    driver.tap("close");
    EXPECT_FALSE(stage().touches().enabled());
    driver.run(0.7);
    EXPECT_FALSE(wnd.isShow());
    EXPECT_TRUE(stage().touches().enabled());

    open<SampleTaskWnd>();
    driver.frame(2);
    // Uses the reference from the first opening, so the second one must have reused the object. No
    // time passes before the check: hiding has to give touches back at once, not when the
    // animation would have ended.
    wnd.hide();  // closed in the middle of the animation
    EXPECT_TRUE(stage().touches().enabled());
}

TEST_F(WindowTest, TheNextWindowCoversThePreviousOneBeforeThatIsHidden) {
    auto& below = open<SampleRosterWnd>();
    driver.run(1);
    open<SampleTaskWnd>().setPrevWnd(&below);
    EXPECT_TRUE(below.visible());
    driver.run(1);
    EXPECT_FALSE(below.visible());
    driver.tap("close");
    // The window below is back as soon as close is tapped, so nothing blank shows while the upper
    // one leaves.
    EXPECT_TRUE(below.visible());
}

TEST_F(WindowTest, ATabThatMayNotOpenChangesNothing) {
    auto& wnd = open<SampleTaskWnd>();
    driver.run(1);
    driver.tap("week");
    EXPECT_TRUE(wnd.control("week") && static_cast<Button*>(wnd.control("week"))->selected());
    // The refused tab must not take the selection, so "week" stays selected and "growth" does not
    // become so.
    driver.tap("growth");
    EXPECT_TRUE(static_cast<Button*>(wnd.control("week"))->selected());
    EXPECT_FALSE(static_cast<Button*>(wnd.control("growth"))->selected());
}

// The server's events come and go; the window is made anew when one took the place of another.
struct EventWnd : kxBaseWnd {
    static constexpr WndDesc desc{.layout = "layout/shared/messagebox"};
    static std::vector<std::string> tabKeys() { return s_events; }
    inline static std::vector<std::string> s_events;
    inline static int s_made = 0;
    EventWnd() { ++s_made; }
};

TEST_F(WindowTest, NewEventsMakeANewWindow) {
    // Both statics outlive a single test, so they are set before the first opening.
    EventWnd::s_made = 0;
    EventWnd::s_events = {"recharge", "login"};
    open<EventWnd>();
    open<EventWnd>().hide();
    EXPECT_EQ(EventWnd::s_made, 1);
    // The number of keys stays 2 and one key differs, so comparing the counts would not be enough
    // to notice the change.
    EventWnd::s_events = {"recharge", "dragon boats"};
    open<EventWnd>();
    EXPECT_EQ(EventWnd::s_made, 2);
}

TEST_F(WindowTest, ASceneEndsOnceHoweverItStops) {
    auto& wnd = open<Plain>();
    int ended = 0;
    auto start = [&] { playScene(*wnd.control("text"), steps().wait(1), [&] { ++ended; }); };
    auto isBlocked = kxModelWnd::isBlocking;
    start();
    EXPECT_TRUE(isBlocked());
    driver.run(0.5);
    // Starting at 0.5 of a 1 second scene ends the first one early, and its callback runs then:
    // ended is 1 before the second scene has finished.
    start();  // a second answer came
    EXPECT_EQ(ended, 1);
    driver.run(0.5);
    wnd.hide();
    EXPECT_EQ(ended, 2);
    EXPECT_FALSE(isBlocked());
    start();  // nobody sees it
    EXPECT_EQ(ended, 3);
    EXPECT_FALSE(isBlocked());
    // Longer than a whole scene, to show that no callback of a scene that was cut short comes late
    // and counts twice.
    driver.run(2);
    EXPECT_EQ(ended, 3);
}

TEST_F(WindowTest, WhatBlocksTouchesGivesWayWhenItTakesTooLong) {
    // Held in an optional so that the test can end the block at a chosen moment, after it has
    // already timed out.
    std::optional<InputBlock> forgotten(std::in_place, 1);
    driver.run(1);
    EXPECT_TRUE(kxModelWnd::isBlocking());
    open<Plain>();  // The player closes first what lies over it.
    // Ten seconds under an open window do not lift the block, yet three are enough once the window
    // is hidden.
    driver.run(10);
    EXPECT_TRUE(kxModelWnd::isBlocking());
    hide<Plain>();
    driver.run(3);
    EXPECT_FALSE(kxModelWnd::isBlocking());
    EXPECT_EQ(std::exchange(complaints, ""), "touches were blocked for too long\n");
    InputBlock next(1);
    // This block was already lifted by the timeout, so its destruction must not release the one
    // taken since.
    forgotten.reset();
    EXPECT_TRUE(kxModelWnd::isBlocking()) << "the next one is not its concern";
}

TEST_F(WindowTest, AQuestionAskedFromAnAnswerStays) {
    std::string answers;
    // The text is captured by copy, since the parameter is gone once note returns; answers is
    // captured by reference to collect the results.
    auto note = [&](std::string what) { return [&answers, what] { answers += what; }; };
    showMessageBoxWnd("first", [&] {
        // The second box opens while the first is still handling its confirm, so closing the first
        // must not take the second with it.
        answers += "1";
        showMessageBoxWnd("second", note("2"), "好的");
    });
    driver.tap("confirm");
    EXPECT_EQ(static_cast<Label*>(driver.find("text"))->text(), "second");
    driver.tap("close");  // answers nothing
    EXPECT_EQ(answers, "1");
    EXPECT_FALSE(driver.find("text"));

    showMessageNewBoxWnd("which", "", note("yes"), "", note("no"));
    driver.tap("btnLeftRed");
    showMessageNewBoxWnd("again");
    // This box was given no callbacks. If one of the former box were still held, its "yes" would
    // be added to the answers.
    driver.tap("btnRightYellow");
    EXPECT_EQ(answers, "1no");
}

TEST_F(WindowTest, AToastHonoursOnlyShortDelays) {
    // Asks for the opacity as well as the label, since a toast that is still waiting or fading may
    // already exist.
    auto isSeen = [&] { return driver.find("lbContent") && driver.find("layerInfo")->opacity() > 100; };
    g_Bubble.bubbleInfo("soon", 1.5);
    driver.run(1.4);
    EXPECT_FALSE(isSeen());
    driver.run(0.4);
    EXPECT_TRUE(isSeen());
    g_Bubble.bubbleInfo("at once", 3);  // a delay this long is ignored
    driver.run(0.3);
    EXPECT_TRUE(isSeen());
    // By now 2.1 seconds have passed since the second toast, and it has to be gone.
    driver.run(1.8);
    EXPECT_FALSE(driver.find("lbContent"));
}

}  // namespace
}  // namespace kx
