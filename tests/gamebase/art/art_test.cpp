/*
 * Checks that the art which tables and code refer to can really be loaded and drawn. Each test
 * installs the art before it asks for a picture. One scans the design tables for paths and
 * resolves them as sounds, pictures or skeletons; the others draw the busts of the figures and
 * look up pictures under several names.
 */
#include "gamebase/art/art.h"
#include "gamebase/art/figures.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"
#include "platform/sys/files.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

using namespace kx;

// A row may name any picture, as long as assets/image/paths.csv says what it shows.
TEST(Art, DesignTablesNameOnlyWhatExists) {
    installArt();
    std::set<std::string> paths;
    // The ui/ in front and the extension are both optional, as paths are also written without
    // them.
    const std::regex named(R"(\b(ui/)?(image|animation|effect|scene|audio)/[A-Za-z0-9_/@]+(\.[a-z0-9]+)?)");
    for (auto& entry : std::filesystem::recursive_directory_iterator(filePath("config"))) {
        if (entry.path().extension() != ".csv" && entry.path().extension() != ".json") continue;
        std::stringstream content;
        content << std::ifstream(entry.path()).rdbuf();
        std::string text = content.str();
        for (std::sregex_iterator at(text.begin(), text.end(), named), end; at != end; ++at) paths.insert(at->str());
    }
    // A scan that finds nothing would otherwise pass, since the loop below would have no path to
    // check.
    EXPECT_GT(paths.size(), 500u);
    for (const std::string& path : paths) {
        // A path without an extension is a picture if an .svg of that name exists; what is neither
        // picture nor sound must be a skeleton.
        bool isPicture =
            path.ends_with(".png") || path.ends_with(".jpg") || path.ends_with(".svg") || fileExists(path + ".svg");
        EXPECT_TRUE(path.ends_with(".mp3") ? fileExists(path)
                    : isPicture            ? picture(path) != nullptr
                                           : skeletonData(path) != nullptr)
            << path;
    }
}

TEST(Art, EverybodyHasABustOfHisOwnThatFillsItsFrame) {
    installArt();
    constexpr int kSide = 32;
    std::vector<std::vector<Color>> seen;
    for (const Figure& figure : figures()) {
        Image bust = picture("icon/hero/" + figure.id)->image(kSide, kSide);
        // Index 32 * 31 + 16 = 1008 is the middle of the bottom row, where the bust has to be
        // opaque.
        EXPECT_EQ(bust.pixels[kSide * (kSide - 1) + kSide / 2].a, 255) << figure.id;
        EXPECT_LT(bust.pixels.back().a, 128) << figure.id << " shows beyond his round corner";
        // Compares the pixels with those of the figures before, so two that share a drawing fail
        // here.
        EXPECT_EQ(std::ranges::count(seen, bust.pixels), 0) << figure.id;
        seen.push_back(bust.pixels);
    }
}

TEST(Art, PicturesComeFromPieces) {
    installArt();
    EXPECT_EQ(picture("image/common/notifytag.png"), picture("frames/red_dot"));
    EXPECT_EQ(picture("ui/image/icon/hero/2002.png")->size(), (Size{128, 128}));
    EXPECT_EQ(picture("image/icon/herohandbook/2002.png")->size(), (Size{240, 336}));
    EXPECT_EQ(picture("image/common/money_bg3.png")->margins().left, 22);
    EXPECT_EQ(picture("image/icon/hero/999999.png"), nullptr);
    EXPECT_EQ(picture("image/nowhere.png"), nullptr);
}
