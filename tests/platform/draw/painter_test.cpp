/*
 * Paints small scenes into memory and compares single pixels with colours worked out by hand. A
 * test hangs nodes under the fixture's root with add(), calls paint(), which records the tree into
 * the DrawList and turns that into the image, and then reads the image with at(). Positions and
 * at() count from the lower left corner, and pixels nothing was painted on stay clear.
 */
#include "platform/color_layer.h"
#include "platform/draw/batch.h"
#include "platform/draw/painter.h"
#include "platform/draw/pictures.h"
#include "platform/draw/slice.h"

#include <gtest/gtest.h>

namespace kx {

// Googletest finds this by the namespace of Color, so it has to stand in kx itself and not in the
// unnamed namespace below. The casts print the channels as numbers.
void PrintTo(Color c, std::ostream* out) { *out << int(c.r) << ',' << int(c.g) << ',' << int(c.b) << ',' << int(c.a); }

namespace {

constexpr Color kRed{255, 0, 0}, kGreen{0, 255, 0}, kBlue{0, 0, 255}, kWhite{}, kBlack{0, 0, 0}, kClear{0, 0, 0, 0};

// The pixels run row by row from the top, so the first colours end up highest on the screen. Their
// count has to be a multiple of the width.
Ref<Texture> bitmap(int width, std::vector<Color> pixels) {
    int height = static_cast<int>(pixels.size()) / width;
    return make<Texture>(Image{width, height, std::move(pixels)}, Size(width, height));
}

// Paints nodes onto black, 40 x 20.
class PainterTest : public testing::Test {
protected:
    template<class T, class... Args> T& add(Args&&... args) {
        auto& node = root->emplace<T>(std::forward<Args>(args)...);
        node.setAnchor({0, 0});
        return node;
    }
    void paint() {
        list.setExact(true);
        list.begin({40, 20});
        root->visit(list, {list.ground()});
        image = kx::paint(list);
    }
    // Image rows start at the top: at(10, 6) reads row 13, index 13 * 40 + 10 = 530.
    Color at(int x, int fromBelow) const { return image.pixels[static_cast<std::size_t>((19 - fromBelow) * 40 + x)]; }

    Ref<Node> root = make<Node>();
    DrawList list;
    Image image;
};

TEST_F(PainterTest, APictureOnWholePixelsIsCopied) {
    add<Sprite>(bitmap(2, {kRed, kGreen, kBlue, kWhite})).setPosition({10, 5});
    paint();
    EXPECT_EQ(at(10, 6), kRed);
    EXPECT_EQ(at(11, 6), kGreen);
    EXPECT_EQ(at(10, 5), kBlue);
    EXPECT_EQ(at(11, 5), kWhite);
    EXPECT_EQ(at(12, 5), kClear);
    EXPECT_EQ(at(10, 4), kClear);
}

TEST_F(PainterTest, Blending) {
    add<ColorLayer>(Size{40, 20}, Color{100, 0, 0});
    struct Case {
        Blend blend;
        double opacity;
        Color tint, expected;
        bool grey = false;
    };
    // Over a red of 100, a green of 200 at opacity 127.5 gives 50 and 100, half of each. Add keeps
    // the whole 100 and adds half of the 200.
    const Case cases[] = {
        {Blend::Over, 255, kWhite, {0, 200, 0}},          {Blend::Over, 127.5, kWhite, {50, 100, 0}},
        {Blend::Over, 255, {255, 128, 255}, {0, 100, 0}}, {Blend::Add, 255, kWhite, {100, 200, 0}},
        {Blend::Add, 127.5, kWhite, {100, 100, 0}},       {Blend::Over, 255, kWhite, {117, 117, 117}, true},
    };
    int x = 0;
    for (const Case& c : cases) {
        auto& sprite = add<Sprite>(bitmap(1, {Color{0, 200, 0}}));
        sprite.setSize({5, 5});
        sprite.setPosition(Point(x++ * 5, 0));
        sprite.setBlend(c.blend);
        sprite.setOpacity(c.opacity);
        sprite.setTint(c.tint);
        sprite.setGrey(c.grey);
    }
    paint();
    x = 0;
    for (const Case& c : cases) {
        Color seen = at(x++ * 5 + 2, 2);
        EXPECT_TRUE(std::abs(seen.r - c.expected.r) <= 1 && std::abs(seen.g - c.expected.g) <= 1 &&
                    std::abs(seen.b - c.expected.b) <= 1)
            << "case " << x << ": " << testing::PrintToString(seen);
    }
}

TEST_F(PainterTest, ASliceStretchesBetweenItsCorners) {
    std::vector<Color> pixels;  // nine fields of 3 x 3
    for (int i = 0; i < 81; ++i) {
        // Counts in how many directions the pixel lies in the middle third: pixel 0 gives 0, a
        // corner; pixel 4 gives 1, an edge; pixel 40 gives 2, the centre.
        int middles = (i / 27 == 1) + (i % 9 / 3 == 1);
        pixels.push_back(middles == 0 ? kRed : middles == 1 ? kGreen : kBlue);
    }
    auto frame = bitmap(9, pixels);
    frame->setMargins({3, 3, 3, 3});
    add<Slice>(frame, Size{20, 10});
    paint();
    for (int x : {0, 19})
        for (int y : {0, 9}) EXPECT_EQ(at(x, y), kRed) << x << ' ' << y;
    EXPECT_EQ(at(10, 0), kGreen);
    EXPECT_EQ(at(10, 9), kGreen);
    EXPECT_EQ(at(10, 5), kBlue);
}

TEST_F(PainterTest, AClipAffectsOnlyItsOwnSubtree) {
    struct Clipped : Node {
        void drawChildren(DrawList& list, const Look& look) override {
            // The clip is measured from the node's own place, so at (10, 10) it lets through 10 to
            // 14 in both directions. Without popClip the green layer painted later at (0, 0) would
            // be cut away too.
            list.pushClip(look.place, {0, 0, 5, 5});
            Node::drawChildren(list, look);
            list.popClip();
        }
    };
    auto& clipped = add<Clipped>();
    clipped.setPosition({10, 10});
    clipped.emplace<ColorLayer>(Size{40, 40}, kRed).setPosition({-10, -10});
    add<ColorLayer>(Size{1, 1}, kGreen);
    paint();
    EXPECT_EQ(at(10, 10), kRed);
    EXPECT_EQ(at(14, 14), kRed);
    EXPECT_EQ(at(9, 10), kClear);
    EXPECT_EQ(at(14, 15), kClear);
    EXPECT_EQ(at(0, 0), kGreen);
}

TEST_F(PainterTest, AHoleShowsWhatLiesBehind) {
    add<ColorLayer>(Size{40, 20}, kRed);
    add<ColorLayer>(Size{40, 20}, kBlack).setHole({4, 10}, 8);  // reaches beyond the layer's edge
    paint();
    int seen = 0;
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 40; ++x) {
            double distance = std::hypot(x + 0.5 - 4, y + 0.5 - 10);
            if (std::abs(distance - 8) > 1) seen += at(x, y) != (distance < 8 ? kRed : kBlack);
        }
    EXPECT_EQ(seen, 0) << "pixels on the wrong side of the edge";
}

TEST_F(PainterTest, ABatchPaintsByDepth) {
    auto& batch = add<Batch>(bitmap(1, {kRed}));
    batch.add({.position = {5, 5}, .scale = {8, 8}, .depth = 2});
    // Covers x from 4 to 12 and overlaps the red square, which covers 1 to 9. Added later but of
    // lesser depth, it shows only where the red ends.
    batch.add({.position = {8, 5}, .scale = {8, 8}, .depth = 1, .own = bitmap(1, {kGreen})});
    batch.add({.position = {5, 5}, .scale = {8, 8}, .depth = 3, .visible = false, .own = bitmap(1, {kBlue})});
    paint();
    EXPECT_EQ(at(5, 5), kRed);
    EXPECT_EQ(at(10, 5), kGreen);
}

}  // namespace
}  // namespace kx
