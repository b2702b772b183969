/*
 * Sends fingers into a running scene and checks who hears of them, in what order, and which taps
 * are held back as hasty. Listeners and buttons write a word for each event into `said`, and a
 * test compares the whole string, so a missing, extra or misplaced event fails alike. Some touches
 * go straight to the stage's touches, others through the driver, which also lets frames pass. Time
 * matters in both cases: a button that has just come up must be in sight for a while before a
 * finger counts on it.
 */
#include "platform/driver/driver.h"
#include "platform/text.h"
#include "platform/ui/button.h"
#include "platform/ui/fingers.h"
#include "platform/ui/modal_layer.h"
#include "platform/ui/table_view.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

// A finger number apart from the 1 and 2 used elsewhere. Touches with it follow each other here
// without any wait between them.
constexpr int kProgram = -1;

// A running scene whose nodes record their touches in `said`.
class TouchTest : public testing::Test {
protected:
    // The anchor is put into the lower left corner so that `area` says where the node lies in its
    // parent.
    template<class T = Node> T& put(const char* name, Node& parent, Rect area = {0, 0, 200, 200}) {
        T& node = parent.emplace<T>(Size{area.width, area.height});
        node.setName(name);
        node.setAnchor({0, 0});
        node.setPosition({area.x, area.y});
        return node;
    }
    // All listeners cover the same 200 by 200 by default, so a touch at (50, 50) lies on each of
    // them and only priority, order and swallowing decide. A beginning is noted by the bare name,
    // a move by "~", an end or cancellation by "!".
    Node& listener(const char* name, Node& parent, int priority = 0, bool swallows = true) {
        Node& node = put(name, parent);
        onTouch(
            node,
            [this, name](TouchPhase phase, const Touch&) {
                said += str(said.empty() ? "" : " ", name,
                            phase == TouchPhase::Began   ? ""
                            : phase == TouchPhase::Moved ? "~"
                                                         : "!");
                return true;
            },
            priority, swallows);
        return node;
    }
    // Returns who heard the beginning. The finger is then cancelled so that the next call starts
    // afresh, and what that adds to `said` is cleared there.
    std::string touch() {
        said.clear();
        touches.began(kProgram, {50, 50});
        std::string first = std::exchange(said, "");
        touches.cancelled(kProgram);
        return first;
    }
    void tell(Button& button) {
        // The order has to match the values of ButtonEvent, 0 to 6, since the index is cast to
        // one.
        constexpr const char* names[] = {"down", "move", "enter", "exit", "tap", "outside", "end"};
        for (int i = 0; i < 7; ++i)
            button.on(static_cast<ButtonEvent>(i),
                      [this, name = names[i]](Point) { said += str(said.empty() ? "" : " ", name); });
        beSeen();
    }
    void beSeen() { driver.run(1); }  // Otherwise the next tap would be a hasty one.

    std::string said;
    Ref<Node> scene = make<Node>();
    Driver driver{[this] { stage().replaceScene(scene); }};
    Touches& touches = stage().touches();
};

TEST_F(TouchTest, GoesByPriorityThenFrontToBackUntilSwallowed) {
    listener("map", *scene, 1'000'000);
    listener("low", *scene);
    Node& front = listener("front", *scene);
    EXPECT_EQ(touch(), "front");
    listener("urgent", *scene, -1'000'000, false);
    // A lower number is asked earlier. This listener does not swallow, so the touch goes on to the
    // front one, which does.
    EXPECT_EQ(touch(), "urgent front");
    // Among equal priorities the one added last is in front until its order puts it behind the
    // others.
    front.setOrder(-1);
    EXPECT_EQ(touch(), "urgent low");
}

// While a layer is open, a priority below that of the spark's does not help a listener outside: it
// is cut off. Only the layer's own nodes and those at kTouchAboveModal are asked.
TEST_F(TouchTest, AModalLayerCutsOffAllButBarsAndSpark) {
    listener("urgent", *scene, -1'000'000);
    listener("spark", *scene, kTouchAboveModal, false);
    auto layer = make<ModalLayer>();
    layer->doModel(*scene);
    EXPECT_EQ(touch(), "spark");  // an empty one blocks all
    auto window = make<Node>();
    layer->bindChild(window);
    EXPECT_EQ(touch(), "spark");
    listener("own", *window);
    EXPECT_EQ(touch(), "spark own");
    window->setVisible(false);
    EXPECT_EQ(touch(), "spark urgent");  // that of an invisible one blocks nothing
    window->setVisible(true);
    layer->exitModel();
    EXPECT_EQ(touch(), "spark urgent");
}

TEST_F(TouchTest, AClaimedFingerStaysUntilTouchesAreLocked) {
    Button& button = put<Button>("button", *scene);
    tell(button);
    touches.began(1, {50, 50});
    auto tip = make<ModalLayer>();
    // Opened while the finger is down: the button that claimed it still gets the move and the tap.
    tip->doModel(*scene);
    touches.moved(1, {60, 50});
    touches.ended(1, {60, 50});
    EXPECT_EQ(std::exchange(said, ""), "down move tap end");
    tip->exitModel();
    beSeen();

    touches.began(1, {50, 50});
    auto lock = std::make_unique<TouchLock>(60), another = std::make_unique<TouchLock>(60);
    // The locks have already ended the press, so lifting the finger brings no tap.
    touches.ended(1, {50, 50});
    lock.reset();
    touches.began(1, {50, 50});
    EXPECT_EQ(std::exchange(said, ""), "down end") << "each holder lifts only its own lock";
    another.reset();
    touches.began(1, {50, 50});
    touches.ended(1, {50, 50});
    EXPECT_EQ(std::exchange(said, ""), "down tap end");

    TouchLock forgotten(2);
    EXPECT_FALSE(touches.enabled());
    // A lock of 2 s runs out by itself, though its holder still exists.
    driver.run(2.1);
    EXPECT_TRUE(touches.enabled());
}

// Goes through a table of changes between two taps and checks after how many frames the second one
// counts. `old` lies in front of `other` at the same place, `far` beside them. What the first tap
// sets off is `then`; `before` prepares the scene.
TEST_F(TouchTest, ATapOnItsWayMissesWhatHasJustComeUpAndPaysNothingUnread) {
    Button &other = put<Button>("other", *scene), &old = put<Button>("old", *scene),
           &far = put<Button>("far", *scene, {500, 0, 200, 200});
    auto window = make<ModalLayer>();
    window->bindChild(make<Node>(Size{400, 400}));
    Button& inWindow = put<Button>("inWindow", *window->children()[0]);
    auto& price = scene->emplace<Label>("10");
    price.setPrice(true);

    // At 30 frames a second, 9 frames are 0.3 s to notice something new and 18 are 0.6 s to read
    // something dear.
    constexpr int kAtOnce = 0, kSeen = 9, kRead = 18;  // frames from one tap to the next
    struct Case {
        const char* what;
        std::function<void()> before, then;
        int meantAfter;
        // Five units beside the first tap, so by default both go to the same spot.
        Point next{55, 50};
    };
    const Case cases[] = {
        {"the same button", {}, [] {}, kAtOnce},
        {"it says something else", {}, [&] { old.setTitle("+2"); }, kAtOnce},
        {"it is redrawn", {}, [&] { old.setVisible(false), old.setVisible(true); }, kAtOnce},
        {"a window opens", {}, [&] { window->doModel(*scene); }, kSeen},
        {"a window closes", [&] { window->doModel(*scene); }, [&] { window->exitModel(); }, kSeen},
        {"another takes its place", [&] { other.setVisible(false); },
         [&] { old.setVisible(false), other.setVisible(true); }, kSeen},
        {"the same button, which is dear", [&] { old.setDear(true); }, [] {}, kRead},
        {"only the first was free", {}, [&] { old.setDear(true); }, kRead},
        {"a dear button was below", [&] { other.setDear(true); }, [&] { old.setVisible(false); }, kRead},
        {"a window with a dear button opens", [&] { inWindow.setDear(true); }, [&] { window->doModel(*scene); }, kRead},
        {"the finger goes to a dear button", [&] { far.setDear(true); }, [] {}, kAtOnce, {600, 50}},
        {"it goes there when something dear was paid",
         [&] { far.setDear(true); },
         [] { stage().hastyTaps().newPrice(); },
         kRead,
         {600, 50}},
        {"it goes there when the price has changed",
         [&] { far.setDear(true); },
         [&] { price.setText(price.text() + '0'); },
         kRead,
         {600, 50}},
    };
    for (const Case& one : cases)
        for (int frames : {3, 6, 9, 12, 15, 18}) {
            // Each round starts from the same scene: window closed, all buttons visible and free.
            window->exitModel();
            int taps = 0;
            for (Button* button : {&old, &other, &inWindow, &far}) {
                button->setVisible(true);
                button->setDear(false);
                // Setting the function again replaces that of the last round, whose `taps` no
                // longer exists.
                button->onTap([&] {
                    if (++taps == 1) one.then();
                });
            }
            if (one.before) one.before();
            driver.run(1);
            driver.tapAt({50, 50});
            // The taps themselves are reckoned as two of the frames, so 18 leaves 16 to run here.
            driver.frame(frames - 2);
            driver.tapAt(one.next);
            // With meantAfter 9, the rounds of 3 and 6 frames count one tap and those from 9 on
            // count two; with 18, only the last round counts two.
            EXPECT_EQ(taps, frames >= one.meantAfter ? 2 : 1) << one.what << ", after " << frames << " frames";
        }
}

TEST_F(TouchTest, SlowFramesDoNotPassForARestOfTheFinger) {
    Button& draw = put<Button>("draw", *scene);
    draw.setDear(true);
    int drawn = 0;
    draw.onTap([&] { ++drawn; });
    driver.run(1);
    auto tapAfter = [&](int slowFrames) {
        // The slow frames are given directly to the check for hasty taps, so no other part of the
        // stage sees them.
        for (int i = 0; i < slowFrames; ++i) stage().hastyTaps().frame(0.2);
        touches.began(1, {50, 50});
        touches.ended(1, {50, 50});
        return drawn;
    };
    EXPECT_EQ(tapAfter(0), 1);
    EXPECT_EQ(tapAfter(3), 1) << "the first tap may have come at the end of its frame, 0.4 s ago";
    // Four frames of 0.2 s leave 0.6 s even if the first is not counted, which is the time a dear
    // button asks for.
    EXPECT_EQ(tapAfter(4), 2);
}

TEST_F(TouchTest, ASlowFrameDoesNotCountAsTimeInSight) {
    Button &below = put<Button>("below", *scene), &above = put<Button>("above", *scene);
    above.setVisible(false);
    // Its second of waiting passes while the button is hidden, so that does not count as being
    // seen.
    tell(above);
    below.onTap([&] { above.setVisible(true); });
    driver.run(1);
    driver.tapAt({50, 50});
    // One slow frame and one ordinary one, each followed by a tap. Neither is enough for the new
    // button, which is not even told of a finger going down.
    for (double frame : {0.2, 1 / 30.}) {
        stage().hastyTaps().frame(frame);
        touches.began(1, {50, 50});
        touches.ended(1, {50, 50});
    }
    EXPECT_EQ(said, "");
}

TEST_F(TouchTest, WhoTapsOnThroughAnAnimationPaysNothingThatComesUpThen) {
    Button& again = put<Button>("again", *scene);
    again.setDear(true);
    again.setVisible(false);
    int paid = 0;
    again.onTap([&] { ++paid; });
    auto tapOn = [&] {
        for (int tap = 0; tap < 5; ++tap) {
            driver.tapAt({50, 50});
            // The same wait as the 18 frames in the table above, where a single second tap counts.
            // In an unbroken run of taps it does not.
            driver.frame(16);
        }
    };
    tapOn();
    again.setVisible(true);
    tapOn();
    EXPECT_EQ(paid, 0);
    // A second without any tap ends the run, and the next one pays.
    driver.run(1);
    driver.tapAt({50, 50});
    EXPECT_EQ(paid, 1);
}

TEST_F(TouchTest, AListIsDraggedByARowThatHasJustComeUp) {
    auto& list = put<kxTableViewHelper>("list", *scene, {0, 0, 400, 300});
    for (int i = 0; i < 5; ++i) list.add(make<Node>(Size{400, 200}));
    list.layout();
    beSeen();
    // Added after the list had been seen, so the button is in sight for only one frame when the
    // finger comes down. It stays unpressed, but the drag still has to reach the list.
    Button& button = put<Button>("button", *list.at(0));
    driver.frame();
    Point at = driver.place("button"), before = list.offset();
    touches.began(1, at);
    EXPECT_EQ(button.state(), ButtonState::Normal);
    touches.moved(1, at + Point{0, 60});
    driver.frame();
    EXPECT_NE(list.offset().y, before.y);
}

TEST_F(TouchTest, AButtonTellsWhetherTheFingerIsOnIt) {
    Button& button = put<Button>("button", *scene, {100, 100, 20, 200});  // reaches 64 across all the same
    tell(button);
    // The button is 20 wide around x = 110. A reach of 64 goes from 78 to 142, so 80 and 130 are
    // on it, 70 and 300 are not.
    touches.began(1, {80, 200});
    touches.began(2, {110, 200});  // a second finger changes nothing
    touches.ended(2, {110, 200});
    EXPECT_EQ(button.state(), ButtonState::Highlighted);
    touches.moved(1, {70, 200});
    touches.moved(1, {130, 200});
    touches.moved(1, {300, 200});
    touches.ended(1, {300, 200});
    EXPECT_EQ(std::exchange(said, ""), "down move exit move enter move exit outside end");

    button.setEnabled(false);
    touches.began(1, {110, 200});
    touches.ended(1, {110, 200});
    EXPECT_EQ(said, "");

    button.setEnabled(true);
    touches.began(1, {110, 200});
    // Removal ends the press at once: "end" without a tap, and lifting the finger adds nothing.
    button.remove();  // its window is hidden by somebody else
    touches.ended(1, {110, 200});
    EXPECT_EQ(said, "down end");
}

TEST_F(TouchTest, AButtonIsAlsoTappedOnTheNameBelowIt) {
    Button& button = put<Button>("button", *scene, {100, 100, 76, 76});
    tell(button);
    // The button starts at y = 100, so this point lies below it. Its middle is at 138, and a title
    // placed 53 lower is at 85.
    Point name{145, 85};
    auto tap = [&] {
        touches.began(kProgram, name);
        touches.ended(kProgram, name);
        return std::exchange(said, "");
    };
    EXPECT_EQ(tap(), "");
    button.setTitle("邮件");
    button.setTitlePlace({0, -53});
    EXPECT_EQ(tap(), "down tap end");
    button.setTitle("");
    EXPECT_EQ(tap(), "");
}

TEST_F(TouchTest, AButtonInAListLeavesTheFingerToTheListAndTapsWithinFiftyUnits) {
    auto& list = put<kxTableViewHelper>("list", *scene, {0, 0, 400, 300});
    // Would be asked before the button if only the number counted, yet the button in its row still
    // hears the finger.
    list.setTouchPriority(-1'000'000);  // that of a button elsewhere
    auto row = [&] { return make<Node>(Size{400, 200}); };
    for (int i = 0; i < 5; ++i) list.add(row());
    list.layout();
    tell(put<Button>("button", *list.at(0)));
    Point at = driver.place("button");
    // 49 units are still a tap. 51 are not, although the finger remains on the button, which is
    // 200 high and was touched in its middle.
    for (double way : {49.0, 51.0}) {
        touches.began(1, at);
        touches.moved(1, at + Point{0, way});
        touches.ended(1, at + Point{0, way});
    }
    EXPECT_EQ(said, "down move tap end down move exit outside end");
    // 300 - 1000 = -700 is the top, so the longer way has moved the list.
    EXPECT_GT(list.offset().y, 300 - 1000);

    list.setOffset({0, 0});  // the row has gone out of the list, though not off the screen
    said.clear();
    touches.began(1, driver.place("button"));
    EXPECT_EQ(said, "");
}

TEST_F(TouchTest, HoldingRepeatsEachFrameAfterAWhileUntilTheFingerLeaves) {
    Button& button = put<Button>("button", *scene);
    int steps = 0, ends = 0;
    button.setHold({.onHold = [&] { ++steps; }, .onEnd = [&] { ++ends; }});
    beSeen();
    touches.began(1, {50, 50});
    // 8 frames are 0.27 s, still too short. Repeating starts with the ninth, at 0.3 s, so frames 9
    // to 12 give four steps.
    driver.frame(8);
    EXPECT_EQ(steps, 0);
    driver.frame(4);  // 0.4 s
    EXPECT_EQ(steps, 4);
    touches.moved(1, {500, 50});
    driver.frame(5);
    EXPECT_EQ(steps, 4);
    EXPECT_EQ(ends, 1);
}

TEST_F(TouchTest, APressedButtonShrinksAndComesBackToTheScaleThatOthersGaveIt) {
    Button& button = put<Button>("button", *scene);
    beSeen();
    touches.began(1, {50, 50});
    driver.frame(4);
    EXPECT_FLOAT_EQ(button.scale().x, 0.94f);
    // The shrinking to 0.94 is a factor on the scale that was set: 2 * 0.94 = 1.88. Letting go
    // leads back to 2, not to the 1 from before the press.
    button.setScale(2);
    driver.frame();
    EXPECT_FLOAT_EQ(button.scale().x, 1.88f);
    touches.ended(1, {50, 50});
    driver.frame(6);
    EXPECT_EQ(button.scale().x, 2);
}

TEST_F(TouchTest, FingersMoveTogetherOnceAFrame) {
    Node& map = put("map", *scene);
    onFingers(map, [&](TouchPhase phase, std::span<const Touch> fingers) {
        said += str("bme"[static_cast<int>(phase)]);
        for (auto& finger : fingers) said += str(finger.id, '@', finger.at.x, ' ');
    });
    beSeen();
    touches.began(1, {10, 10});
    touches.began(2, {20, 10});
    // Ten moves within one frame arrive as a single call with the last places, 34 and 54.
    for (int i = 0; i < 5; ++i) touches.moved(1, {30.0 + i, 10}), touches.moved(2, {50.0 + i, 10});
    driver.frame();
    touches.ended(1, {34, 10});
    // Each beginning is told at once with all fingers down so far. At an end the lifted finger is
    // still listed, as the last one.
    EXPECT_EQ(said, "b1@10 b1@10 2@20 m1@34 2@54 e2@54 1@34 ");
}

}  // namespace
}  // namespace kx
