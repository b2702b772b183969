#include "platform/draw/sheets.h"
#include "platform/sprite.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace kx {
namespace {

// Counts how often a picture is really drawn while a sprite of it is shown at some sizes.
class SheetsTest : public testing::Test {
protected:
    Ref<Texture> counted(Size size) {
        return make<Texture>(size, [this](int width, int height) {
            ++drawn;
            last = width;
            return Image{width, height, std::vector<Color>(static_cast<std::size_t>(width * height))};
        });
    }
    void show(const Ref<Texture>& texture, double scale, int frames = 1) {
        auto sprite = make<Sprite>(texture);
        sprite->setPosition({200, 200});
        sprite->setScale(scale);
        for (int i = 0; i < frames; ++i) {
            list.begin({400, 400});
            sprite->visit(list, {list.ground()});
            sheets().settle(list);
        }
    }

    DrawList list;
    std::atomic<int> drawn = 0, last = 0;
};

TEST_F(SheetsTest, WhatGrowsAndShrinksIsSeldomDrawnAnewAndWhatStandsStillIsExact) {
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

TEST_F(SheetsTest, APictureWhoseSheetWasNeededComesBack) {
    auto first = counted({300, 300});
    show(first, 1);
    for (int i = 0; i < 12; ++i) show(counted({2000, 2000}), 1);
    int before = drawn;
    show(first, 1);
    EXPECT_EQ(drawn, before + 1);
}

TEST_F(SheetsTest, WhatNobodySeesIsNotDrawn) {
    auto sprite = make<Sprite>(counted({50, 50}));
    sprite->setPosition({500, 200});
    list.begin({400, 400});
    sprite->visit(list, {list.ground()});
    sheets().settle(list);
    EXPECT_EQ(drawn, 0);
}

TEST(Sheets, PrintsThatMissAFrameAreMadeInTheNextOnes) {
    constexpr int kPictures = 400;
    static std::atomic<int> made;
    made = 0;
    auto scene = make<Node>();
    for (int i = 0; i < kPictures; ++i) {
        auto slow = make<Texture>(Size{8, 8}, [](int width, int height) {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            ++made;
            return Image{width, height, std::vector<Color>(static_cast<std::size_t>(width * height))};
        });
        scene->emplace<Sprite>(slow).setPosition({50, 50});
    }
    auto frame = [&] {
        DrawList list;
        list.begin({100, 100});
        scene->visit(list, {list.ground()});
        sheets().settleInTime(list);
    };
    frame();
    EXPECT_LT(made, kPictures);
    for (int i = 0; i < kPictures; ++i) frame();
    EXPECT_EQ(made, kPictures);
}

}  // namespace
}  // namespace kx
