/*
 * Tests how the design of 1480 by 720 is fitted to the screen, which touches reach a scene behind
 * its borders, and how rich labels colour and wrap their text. The tests share the global stage
 * and g_Layout: they set a size, put a scene on the stage, and then send touches or read pixels
 * back. The fixture restores both globals after each test.
 */
#include "gamebase/layout.h"
#include "gamebase/rich_label.h"
#include "gamebase/scene.h"
#include "platform/draw/painter.h"
#include "platform/stage.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

class ScreenTest : public testing::Test {
protected:
    // The stage and the layout keep the size separately, so both have to be told.
    void show(Size size) {
        stage().setSize(size);
        g_Layout.measure(size);
    }
    // Runs after a failed test too, so the next one does not inherit a scene or an odd screen
    // size.
    void TearDown() override {
        stage().replaceScene(nullptr);
        stage().endFrame();
        show({1480, 720});
    }
};

TEST_F(ScreenTest, FitsTheDesignToEveryShape) {
    // Narrow screens scale by width: at 1280 by 960 the height of 720 becomes 622.7, and half of
    // the rest is the bar of 168.65. Wide ones scale by height: 1480 * 1.5 = 2220 leaves 60 on
    // each side of 2340. At 2055 by 1000 the design comes out 2055.56 wide, so its corner lies
    // 0.28 off the screen.
    const struct {
        Size screen;
        bool narrow, wide;
        double scale;
        Point corner;
        double bar;
    } cases[] = {
        {{1280, 960}, true, false, 1280 / 1480.0, {0, 168.65}, 168.65},
        {{1920, 1080}, true, false, 1920 / 1480.0, {0, 72.97}, 72.97},
        {{2340, 1080}, false, true, 1.5, {60, 0}, 0},
        {{2050, 1000}, true, false, 2050 / 1480.0, {0, 1.35}, 1.35},
        {{2055, 1000}, false, true, 1000 / 720.0, {-0.28, 0}, 0},
    };
    auto screen = make<Node>(Size(1480, 720));
    // Fitted once, before the loop, so each later measure has to move and scale the node by
    // itself.
    g_Layout.fit(*screen);
    for (auto& c : cases) {
        show(c.screen);  // as when the player changes the window's size
        EXPECT_EQ(g_Layout.isWHRatio4_3(), c.narrow) << c.screen.width;
        EXPECT_EQ(g_Layout.isWHRate2(), c.wide) << c.screen.width;
        EXPECT_NEAR(screen->scale().x, c.scale, 1e-5);
        EXPECT_NEAR(screen->position().x, c.corner.x, 0.01);
        EXPECT_NEAR(screen->position().y, c.corner.y, 0.01);
        EXPECT_NEAR(g_Layout.fullScreenWndOffsetY(), c.bar, 0.01);
        // The height that is reported leaves out both bars: 960 - 2 * 168.65 = 622.7.
        EXPECT_NEAR(kxUtil::getScreenSize().height, c.screen.height - 2 * c.bar, 0.02);
    }
}

TEST_F(ScreenTest, TheTheatreLetsATouchThroughOnlyForWhatTakesItAnywhere) {
    show({1280, 960});
    int taps = 0;
    struct Below : TouchTarget {
        explicit Below(int& taps) : taps(taps) {}
        // The count is at least 1 after the increment, so the result is true and the touch is
        // taken.
        bool began(const Touch&) override { return ++taps; }
        int& taps;
    };
    auto scene = make<kxScene>();
    scene->addUpDownBorder();
    scene->setTouch(std::make_unique<Below>(taps));
    stage().replaceScene(scene);
    // At this size the bars are 168.65 high, so the first two points lie in the bars and only the
    // third, in the middle, may count.
    for (Point at : {Point{640, 10}, Point{640, 950}, Point{640, 480}}) {
        stage().touches().began(-1, at);
        stage().touches().ended(-1, at);
    }
    EXPECT_EQ(taps, 1);
    auto tapBar = [] {
        stage().touches().began(-1, {640, 10});
        stage().touches().ended(-1, {640, 10});
    };
    scene->touch()->anywhere = true;
    tapBar();
    EXPECT_EQ(taps, 2);
    scene->touch()->anywhere = false;
    // The same point at y = 10 now belongs to the design, so the tap counts although anywhere is
    // off again.
    show({1480, 720});  // no bars any more
    tapBar();
    EXPECT_EQ(taps, 3);
}

TEST_F(ScreenTest, RichLabelsSetTheirRunsCharacterByCharacter) {
    // The picture is exactly as wide as the label: 12 cells of 20 make 240.
    stage().setSize({240, 60});
    auto scene = make<Node>();
    auto label = make<RichLabel>(Size(240, 60), 20, getLanguageFontName(), Color{0, 255, 0}, false);
    scene->add(label);
    stage().replaceScene(scene);
    // What lies in the cells of both lines, each as large as a Chinese character: red, green, or nothing.
    auto cells = [&](std::string_view text) {
        label->setRichString(text);
        Image image = screenshot();
        std::string seen;
        for (int line = 0; line < 2; ++line) {
            for (int cell = 0; cell < 12; ++cell) {
                // Counts the bright pixels among the 500 of a cell. Red is asked first, and more
                // than 15 are needed, so a few stray pixels at an edge do not make a character.
                int red = 0, green = 0;
                for (int y = line * 25; y < line * 25 + 25; ++y) {
                    for (int x = cell * 20; x < cell * 20 + 20; ++x) {
                        Color c = image.pixels[static_cast<std::size_t>(y * image.width + x)];
                        red += c.r > 128, green += c.g > 128;
                    }
                }
                seen += red > 15 ? 'R' : green > 15 ? 'G' : ' ';
            }
            // For a blank first line the search gives npos, and npos + 1 wraps to 0, which empties
            // the string. In the second line the trimming stops at the '|'.
            seen.erase(seen.find_last_not_of(' ') + 1);
            if (line == 0) seen += '|';
        }
        return seen;
    };
    EXPECT_EQ(cells("火火"), "GG|");
    EXPECT_EQ(cells("火[color=0xFF0000]火火[/color]火"), "GRRG|");
    EXPECT_EQ(cells("[color=0xFF0000]火[/color][color=0x00FF00]火[/color]"), "RG|");
    EXPECT_EQ(cells("·火"), " G|");  // one character, however many bytes it has
    // Twelve characters fill the first line, so the thirteenth wraps and keeps its own colour
    // there.
    EXPECT_EQ(cells("火火火火火火火火火火火火[color=0xFF0000]火"), "GGGGGGGGGGGG|R");
    EXPECT_EQ(cells("[color=0xFF0000]火[color=0x00FF00]火[/color]").find('G'), std::string::npos);  // runs do not nest
    // The character alone would give "G|", which has two letters; more than four show that the tag
    // was drawn as well.
    EXPECT_GT(cells("[/color]火").size(), 4u);  // a tag out of place is text
    EXPECT_EQ(cells(""), "|");
}

}  // namespace
}  // namespace kx
