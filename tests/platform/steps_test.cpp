/*
 * Plays lists of steps on a node and checks in which frame each takes effect. The clock moves only
 * when frame() adds to it, and the letters that say() appends show which calls ran and in what
 * order. The stage is shared, so TearDown takes the scene and the clock, which refers to the
 * fixture, off it again.
 */
#include "platform/error.h"
#include "platform/stage.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

constexpr double kFrame = 1.0 / 30;

// A node on a running scene whose clock the test steps; `said` collects what its calls note.
class StepsTest : public testing::Test {
protected:
    void SetUp() override {
        stage().setClock([this] { return time; });
        stage().replaceScene(scene);
        scene->add(node);
        frame(0);
    }
    void TearDown() override {
        stage().replaceScene(nullptr);
        stage().endFrame();
        stage().setClock({});
    }
    void frame(double dt = kFrame) {
        time += dt;
        stage().frame();
        stage().endFrame();
    }
    auto say(char c) {
        return [this, c] { said += c; };
    }
    // Gives up after 1000 frames, so a step that never comes fails the test and does not hang it.
    int framesUntil(char c) {
        int frames = 0;
        while (said.find(c) == said.npos && frames < 1000) frame(), ++frames;
        return frames;
    }

    double time = 1000;
    Ref<Node> scene = make<Node>(), node = make<Node>();
    std::string said;
};

TEST_F(StepsTest, StartsWithTheNextPassAndEndsOnTheExactFrame) {
    play(*node, steps().call(say('a')).moveTo({10, 0}, 7 * kFrame).call(say('b')).call(say('c')));
    EXPECT_EQ(said, "");
    // The first pass runs the instant steps and only starts the move, so seven more frames make up
    // its 7 * kFrame.
    frame();
    EXPECT_EQ(said, "a");
    EXPECT_EQ(node->position(), Point{});
    EXPECT_EQ(framesUntil('b'), 7);
    EXPECT_EQ(said, "abc");
    EXPECT_EQ(node->position(), (Point{10, 0}));
}

TEST_F(StepsTest, AfterTheMachineHasSleptAllGoesOnFromWhereItWas) {
    play(*node, steps().wait(0.4).call(say('x')));
    frame();
    // The hour counts for less than the 0.4 s wait but for at least half of it, as 0.2 s more are
    // enough to end it.
    frame(3600);
    EXPECT_EQ(said, "");
    frame(0.2);
    EXPECT_EQ(said, "x");
}

TEST_F(StepsTest, LeftOverTimeFlowsIntoTheNextStep) {
    play(*node, steps().repeat(32, steps().wait(0.05)).call(say('x')));
    frame();
    // 0.05 s is one and a half frames. Were each wait rounded up to two, the 32 would take 64
    // frames instead of 48.
    EXPECT_EQ(framesUntil('x'), 48);  // 1.6 s
}

TEST_F(StepsTest, AListThatReplacesItselfStillRunsItsInstantSteps) {
    play(*node,
         steps().forever(
             steps().call([&] { play(*node, steps().wait(0).call(say('n'))); }).call(say('i')).wait(0).call(say('!'))));
    frame();
    // The list goes on after being replaced, but only up to wait(0), so the "!" never comes.
    EXPECT_EQ(said, "i");
    for (int i = 0; i < 5; ++i) frame();
    EXPECT_EQ(said, "in");
}

TEST_F(StepsTest, PausedListsWaitButNewOnesRun) {
    play(*node, steps().call([&] { node->pause(); }).call(say('a')));
    frame();
    alongside(*node, steps().call(say('b')));
    frame();
    // The call to pause() also holds back the instant step right behind it.
    EXPECT_EQ(said, "b");
    node->resume();
    frame();
    EXPECT_EQ(said, "ba");
}

TEST_F(StepsTest, DetachedNodesStandStillAfterTheirInstantSteps) {
    play(*node, steps().call([&] { node->detach(); }).call(say('a')).wait(0).call(say('b')));
    frame();
    frame(5);
    EXPECT_EQ(said, "a");
    scene->add(node);
    frame();
    EXPECT_EQ(said, "ab");
}

TEST_F(StepsTest, EndHandlersAreCalledOnceHoweverAListEnds) {
    struct Case {
        const char* how;
        std::function<void()> end;
    } cases[] = {
        {"finished", [&] { frame(2); }},
        {"replaced", [&] { play(*node, steps().wait(1)); }},
        {"removed", [&] { node->remove(); }},
        {"destroyed",
         [&] {
             node->remove();
             node = make<Node>();
             scene->add(node);
             stage().endFrame();
         }},
    };
    for (auto& c : cases) {
        said.clear();
        // The case before may have left the node without a parent, and its list would not run.
        if (!node->parent()) scene->add(node);
        play(*node, steps().wait(0.2).atEnd(say('e')));
        frame();
        c.end();
        frame(2);
        EXPECT_EQ(said, "e") << c.how;
    }
}

TEST_F(StepsTest, TogetherEndsWithItsLastPart) {
    play(*node, steps().together({steps().wait(0.2).call(say('a')), steps().wait(0.1).call(say('b'))}).call(say('c')));
    EXPECT_EQ(running(*node), 1);
    frame();
    EXPECT_EQ(framesUntil('c'), 6);
    EXPECT_EQ(said, "bac");
    EXPECT_EQ(running(*node), 0);
}

TEST_F(StepsTest, ACallThatThrowsIsReportedAndTheListGoesOn) {
    std::string reported;
    setErrorHandler([&](std::string_view text) { reported += text; });
    play(*node, steps().call([] { throw std::runtime_error("broken"); }).call(say('a')));
    frame();
    setErrorHandler({});
    EXPECT_EQ(reported, "broken");
    EXPECT_EQ(said, "a");
}

}  // namespace
}  // namespace kx
