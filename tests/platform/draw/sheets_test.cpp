/*
 * Watches when pictures are printed onto the sheets by counting the calls of their print function.
 * A frame is drawn by visiting a node into the list and handing the list to the sheets: settle()
 * waits until the prints are made, settleInTime() goes on without them. The sheets are shared by
 * all these tests, while the counters belong to one fixture.
 */
#include "platform/draw/sheets.h"
#include "platform/sprite.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace kx {
namespace {

// Counts how often a picture is printed while a sprite of it is shown at some sizes.
class SheetsTest : public testing::Test {
protected:
    Ref<Texture> counted(Size size) {
        return make<Texture>(size, [this](int width, int height) {
            ++drawn;
            last = width;
            return Image{width, height, std::vector<Color>(static_cast<std::size_t>(width * height))};
        });
    }
    void draw(Node& node) {
        list.begin({400, 400});
        node.visit(list, {list.ground()});
    }
    // Each call makes a new sprite, so a print that is found again belongs to the texture. More
    // frames stand for a picture that holds still at one size.
    void show(const Ref<Texture>& texture, double scale, int frames = 1) {
        auto sprite = make<Sprite>(texture);
        sprite->setPosition({200, 200});
        sprite->setScale(scale);
        for (int i = 0; i < frames; ++i) {
            draw(*sprite);
            sheets().settle(list);
        }
    }

    DrawList list;
    // Atomic because prints can run on another thread while the test goes on.
    std::atomic<int> drawn = 0, last = 0;
};

TEST_F(SheetsTest, AScalingPictureIsSeldomPrintedAgainAndAStillOneIsExact) {
    auto picture = counted({100, 100});
    for (int frame = 0; frame < 120; ++frame) show(picture, 1 + 0.03 * std::sin(frame / 10.0));
    EXPECT_LE(drawn, 2);
    show(picture, 0.84, 10);
    EXPECT_EQ(last, 84);
    int settled = drawn;
    show(picture, 0.84, 10);
    EXPECT_EQ(drawn, settled);
    for (int frame = 0; frame < 60; ++frame) show(picture, 0.84 * std::pow(1.04, frame));  // to eight times its size
    EXPECT_LE(drawn, settled + 7);
}

TEST_F(SheetsTest, APictureIsPrintedAgainAfterItsSheetWasDropped) {
    auto first = counted({300, 300});
    show(first, 1);
    // Twelve pictures of 2000 x 2000 are 48 million pixels, more than the 33,554,432 checked as
    // the budget further down, so the first picture's sheet has to go.
    for (int i = 0; i < 12; ++i) show(counted({2000, 2000}), 1);
    int before = drawn;
    show(first, 1);
    EXPECT_EQ(drawn, before + 1);
}

TEST_F(SheetsTest, APictureOutsideTheScreenIsNotPrinted) {
    auto sprite = make<Sprite>(counted({50, 50}));
    sprite->setPosition({500, 200});
    draw(*sprite);
    sheets().settle(list);
    EXPECT_EQ(drawn, 0);
}

TEST_F(SheetsTest, PrintsInUseDoNotKeepOldSheetsBeyondTheBudget) {
    auto scene = make<Node>();
    for (int round = 0; round < 60; ++round) {  // each fills a sheet, of which one small print stays in use
        scene->emplace<Sprite>(counted({8, 8})).setPosition({50, 50});
        draw(*scene);
        sheets().settle(list);
        // Nine prints of 330 x 330 are about 0.98 million pixels, so all 60 rounds together come
        // to some 59 million, well above the limit checked below.
        for (int i = 0; i < 9; ++i) {
            auto& passing = scene->emplace<Sprite>(counted({330, 330}));
            draw(*scene);
            sheets().settle(list);
            passing.remove();
        }
    }
    EXPECT_LE(sheets().pixelCount(), 32L << 20);
}

// A picture whose prints, from a given width on, are made only while the test allows it.
class SlowPrintsTest : public SheetsTest {
protected:
    SlowPrintsTest() { sprite->setPosition({200, 200}); }
    // Has to happen here, while the flags still exist: a print held back loops on them through the
    // captured fixture and would never end.
    ~SlowPrintsTest() override { finishPrints(); }

    bool isShown() {  // in a frame of the running game
        draw(*sprite);
        return !sheets().settleInTime(list).empty();
    }
    void finishPrints() {
        allowed = true;
        while (sheets().isPrinting()) std::this_thread::yield();
        isShown();
        allowed = false;
    }

    std::atomic<bool> allowed = false;
    std::atomic<int> slowFrom = 0;
    Ref<Sprite> sprite = make<Sprite>(make<Texture>(Size{100, 100}, [this](int width, int height) {
        while (!allowed && width >= slowFrom) std::this_thread::yield();
        ++drawn;
        return Image{width, height, std::vector<Color>(static_cast<std::size_t>(width * height))};
    }));
};

TEST_F(SlowPrintsTest, AFrameGoesOnWithoutThePrintOrWithOneOfAnotherSize) {
    EXPECT_FALSE(isShown());
    EXPECT_FALSE(isShown());
    EXPECT_EQ(sheets().missingArea(), 100 * 100);
    finishPrints();
    EXPECT_TRUE(isShown());
    EXPECT_EQ(drawn, 1);

    sprite->setScale(0.2);
    // The 100 wide print stands in for the 20 wide one, which is still held back.
    EXPECT_TRUE(isShown());
    EXPECT_TRUE(sheets().isPrinting());
}

TEST_F(SlowPrintsTest, APrintOrderedAheadIsMadeOnceAndAScreenshotWaitsForIt) {
    sprite->setVisible(false);
    isShown();
    sprite->setVisible(true);
    draw(*sprite);
    sheets().printAhead(list);
    EXPECT_TRUE(sheets().isPrinting());
    // settle() waits for the print, so it has to be allowed first or the test would hang.
    allowed = true;
    draw(*sprite);
    EXPECT_EQ(sheets().settle(list).size(), 1u);
    EXPECT_EQ(drawn, 1);
}

TEST_F(SlowPrintsTest, ALargerPictureThatWasOrderedAheadIsBlurredUntilItsPrintIsDone) {
    // At scale 2 the picture is 200 wide, so that print is held back while a narrower one goes
    // through and can be shown.
    slowFrom = 200;
    sprite->setVisible(false);
    isShown();
    sprite->setVisible(true);
    sprite->setScale(2);
    draw(*sprite);
    sheets().printAhead(list);
    bool shown = false;
    for (int frame = 0; frame < 100 && !shown; ++frame) shown = isShown();  // the first one, unless the machine is busy
    EXPECT_TRUE(shown);
    EXPECT_TRUE(sheets().isPrinting());
}

TEST_F(SheetsTest, AScreenshotPrintsAgainWhatOnlyTheGraphicsCardHolds) {
    auto picture = counted({50, 50});
    show(picture, 1);
    for (int i = 0; i < sheets().count(); ++i) sheets().sheet(i).takePatches();
    show(picture, 1);
    EXPECT_EQ(drawn, 2);
}

}  // namespace
}  // namespace kx
