/*
 * Tests finding, keeping and printing pictures against a temporary asset folder that holds one
 * drawing and a table of slice margins. The asset folder, the log listener, the picture source and
 * the kept pictures are shared by the whole process, so each test sets up its own and TearDown
 * clears them again.
 */
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/sys/files.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace kx {
namespace {

// An asset folder with one drawing: left half red, right half green, 8 x 4.
class PicturesTest : public testing::Test {
protected:
    void SetUp() override {
        setAssetFolder(testing::TempDir() + "pictures");
        writeFile(
            "image/frames/halves.svg",
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4"><rect width="4" height="4" fill="#ff0000"/><rect x="4" width="4" height="4" fill="#00FF00"/></svg>)");
        writeFile("image/frames/slices.csv", "file,left,top,right,bottom\nhalves,3,1,2,1\n");
        setLogListener([this](LogLevel, std::string_view line) { said += line, said += '\n'; });
    }
    void TearDown() override {
        setLogListener({});
        setPictureSource({});
        purgePictures();
        // This has to come before the usual folder is set again, or that one would be deleted.
        std::filesystem::remove_all(assetFolder());
        setAssetFolder(usual);
    }
    static Color pixel(const Texture& texture, int width, int height, int x) {
        return texture.image(width, height).pixels[static_cast<std::size_t>(x)];
    }

    std::string usual = assetFolder(), said;
};

TEST_F(PicturesTest, AreFoundWithOrWithoutPrefixAndEnding) {
    for (const char* path :
         {"frames/halves", "ui/frames/halves.png", "frames/halves.svg", "ui/image/frames/halves.png"}) {
        auto texture = picture(path);
        ASSERT_TRUE(texture) << path;
        EXPECT_EQ(texture->size(), (Size{8, 4})) << path;
        EXPECT_EQ(texture->margins().left, 3) << path;
        EXPECT_EQ(picture(path), texture) << path;
    }
}

TEST_F(PicturesTest, AMissingOneIsAskedOfTheSourceThenLogged) {
    EXPECT_FALSE(picture("ui/none.png"));
    EXPECT_NE(said.find("ui/none.png"), said.npos);
    auto made = make<Texture>(Image{1, 1, {Color{}}}, Size{1, 1});
    // The source gets the path without its ui/ prefix, while the log names it as it was asked for.
    setPictureSource([&](std::string_view path) { return path == "none.png" ? made : nullptr; });
    EXPECT_EQ(picture("ui/none.png"), made);
}

TEST_F(PicturesTest, APurgeFreesOnlyUnusedPictures) {
    auto held = picture("frames/halves");
    picture("frames/halves.svg");
    EXPECT_FALSE(unusedPicture("frames/halves"));
    // With and without the ending are two separate entries: the first is held by the test, this
    // one was dropped at once.
    EXPECT_TRUE(unusedPicture("ui/frames/halves.svg"));
    purgePictures();
    EXPECT_EQ(picture("frames/halves"), held);
    EXPECT_FALSE(unusedPicture("frames/halves.svg"));
}

// Were the swaps applied one after the other, the left half would go from red to green and on to
// blue.
TEST_F(PicturesTest, ColoursAreReplacedInOnePass) {
    const Recolour swap[] = {{Color::hex(0xff0000), Color::hex(0x00ff00)},
                             {Color::hex(0x00ff00), Color::hex(0x0000ff)}};
    auto texture = loadDrawing("image/frames/halves.svg", swap);
    EXPECT_EQ(pixel(*texture, 8, 4, 1), Color::hex(0x00ff00));
    EXPECT_EQ(pixel(*texture, 8, 4, 6), Color::hex(0x0000ff));
}

TEST_F(PicturesTest, LinesStaySharpAtAnySize) {
    auto texture = picture("frames/halves");
    for (int width : {80, 1600}) {  // at once, and in bands
        Image image = texture->image(width, width / 2);
        ASSERT_EQ(image.width, width);
        for (int y : {0, width / 4, width / 2 - 1}) {
            // The colours meet at width / 2, which is 40 for a width of 80. Columns 38 and 41
            // leave one pixel on either side for blending.
            EXPECT_EQ(image.pixels.at(static_cast<std::size_t>(y * width + width / 2 - 2)), Color::hex(0xff0000))
                << width << ' ' << y;
            EXPECT_EQ(image.pixels.at(static_cast<std::size_t>(y * width + width / 2 + 1)), Color::hex(0x00ff00))
                << width << ' ' << y;
        }
    }
}

}  // namespace
}  // namespace kx
