/*
 * Plays clips on a rig of one bone and reads the bone's place after given stretches of time. The
 * main clips move the bone in different directions, so the place tells which one is playing and
 * how far it has come. The later tests cover the pool, which reuses skeletons, and nodes hung on a
 * bone. These two change the shared skeleton source and stage, and reset them at the end.
 */
#include "platform/rig/skeletons.h"

#include "platform/stage.h"

#include <gtest/gtest.h>

using namespace kx;

namespace {

// One bone that goes a unit a tenth of a second, another way in each clip.
constexpr const char* twoWays = R"({"bones": [{"name": "root"}], "slots": [], "clips": {
    "idle": {"length": 1, "bones": {"root": {"move": [[0, 0, 0], [1, 0, -10]]}}},
    "run": {"length": 0.5, "bones": {"root": {"move": [[0, 0, 0], [0.5, 5, 0]]}}},
    "show": {"length": 1, "bones": {"root": {"move": [[0, -10, 0], [1, -10, 0]]}}},
    "skillx": "run"}})";

Ref<SkeletonData> data() {
    return make<SkeletonData>(std::make_shared<Rig>(JsonDoc::parse(twoWays)->root()), SkeletonData::Look{});
}

struct SkeletonTrack : testing::Test {
    Ref<Skeleton> skeleton = make<Skeleton>(data());
    Point root() { return *skeleton->bone("root"); }
};

}  // namespace

TEST_F(SkeletonTrack, PlaysOnceThenTheNextForGood) {
    skeleton->playThen("run", "idle");
    skeleton->advance(0.4);
    EXPECT_NEAR(root().x, 4, 1e-4);
    EXPECT_FALSE(skeleton->complete());
    // Run lasts 0.5 s, so of 0.7 s played 0.2 go to idle, and y is 2. It is positive although the
    // clip says -10, because the rig's y points down.
    skeleton->advance(0.3);  // what is left over belongs to the next clip
    EXPECT_NEAR(root().y, 2, 1e-4);
    skeleton->advance(1);
    EXPECT_NEAR(root().y, 2, 1e-4);
    EXPECT_TRUE(skeleton->complete());
}

// Neither name exists, so idle plays and repeats: 1.5 s is half a second into its second round.
TEST_F(SkeletonTrack, IdleReplacesAMissingClip) {
    skeleton->playThen("somersault", "bow");
    skeleton->advance(1.5);
    EXPECT_NEAR(root().y, 5, 1e-4);
}

TEST_F(SkeletonTrack, KeepsItsLastPoseWithoutAClip) {
    skeleton->play("skillx");
    skeleton->advance(9);
    EXPECT_TRUE(skeleton->complete());
    EXPECT_EQ(skeleton->play("somersault"), nullptr);
    skeleton->advance(1);
    EXPECT_NEAR(root().x, 5, 1e-4);
    EXPECT_FALSE(skeleton->complete());
}

TEST_F(SkeletonTrack, SpeedsOfClipAndSkeletonMultiply) {
    skeleton->play("idle", true, 2);
    skeleton->setTimeScale(1.5);
    skeleton->advance(0.1);
    EXPECT_NEAR(root().y, 3, 1e-4);
    EXPECT_EQ(skeleton->clipLength("run"), 0.5);
    EXPECT_EQ(skeleton->clipLength("somersault"), 0);
    EXPECT_NEAR(root().y, 3, 1e-4);  // asking changes nothing
}

TEST_F(SkeletonTrack, OnlyRunningBlendsIntoShowing) {
    skeleton->play("run", true);
    skeleton->advance(0.2);
    skeleton->play("show");
    EXPECT_NEAR(root().x, 2, 1e-3);
    skeleton->advance(0.1);
    // Run goes on while it fades: it has reached 3, show stays at -10, and halfway through the 0.2
    // s blend their mean is -3.5.
    EXPECT_NEAR(root().x, (3 - 10) / 2.0, 1e-3);
    skeleton->advance(0.1);
    EXPECT_NEAR(root().x, -10, 1e-3);
    skeleton->play("idle");
    EXPECT_NEAR(root().x, 0, 1e-3);
}

TEST(SkeletonPool, HandsOutOnlyWhatNobodyHolds) {
    int made = 0;
    // Counts how often the data is loaded, not how many skeletons are made. Both "guard" and
    // "guard.json" arrive here as "guard".
    setSkeletonSource([&](std::string_view path) { return path == "guard" ? ++made, data() : nullptr; });
    EXPECT_EQ(pooledSkeleton("nobody"), nullptr);
    auto first = pooledSkeleton("guard.json");
    auto second = pooledSkeleton("guard");
    EXPECT_NE(first, second);

    auto scene = make<Node>();
    scene->add(first);
    // A plain pointer, so that the test itself does not count as a holder; the scene keeps the
    // skeleton alive.
    Skeleton* shown = first.get();
    first->setOpacity(10);
    first->setScale(3);
    first = nullptr;
    EXPECT_NE(pooledSkeleton("guard").get(), shown);  // it has a parent
    second = nullptr;
    shown->detach();
    second = pooledSkeleton("guard");
    EXPECT_EQ(second.get(), shown);
    EXPECT_EQ(second->opacity(), 255);
    EXPECT_EQ(second->scale(), (Point{1, 1}));

    purgeSkeletons();
    EXPECT_NE(pooledSkeleton("guard"), second);
    EXPECT_EQ(made, 1);  // the second skeleton still uses the data
    second = nullptr;
    // Lets go of what was released, so that the purge finds the data unused.
    buryReleased();
    purgeSkeletons();
    pooledSkeleton("guard");
    EXPECT_EQ(made, 2);
    setSkeletonSource({});
}

TEST(SkeletonBones, CarryNodesAlong) {
    auto scene = make<Node>();
    auto skeleton = make<Skeleton>(data());
    skeleton->setPosition({100, 50});
    skeleton->setScale(2);
    scene->add(skeleton);
    auto hero = make<Node>();
    skeleton->hang(hero, "root");
    stage().replaceScene(scene);
    skeleton->play("run");
    double now = 0;
    stage().setClock([&] { return now; });
    stage().frame();
    now = 0.2;
    stage().frame();
    // The bone is at 2 after 0.2 s; doubled by the scale and moved by 100 this gives 104.
    EXPECT_NEAR(hero->screenPoint({}).x, 104, 1e-3);
    EXPECT_NEAR(hero->screenPoint({}).y, 50, 1e-3);
    stage().replaceScene(nullptr);
    stage().setClock({});
}
