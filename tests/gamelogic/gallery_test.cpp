/*
 * Takes a picture of each registered exhibit on three screen sizes and checks the front window for
 * unreadable text. The parameterised test has one case per pair of feature folder and screen, and
 * both of its loops go through show(), which puts up a fresh scene, opens the window and lets it
 * run before anything is examined. The second test opens the same exhibits, notes which window
 * types could be found meanwhile, and asks for an exhibit for those left over.
 */
#include "gallery.h"

#include "gamebase/layout.h"
#include "gamecore/backdrop.h"
#include "gamelogic/shared/wnd_scene.h"
#include "in_game.h"
#include "network/net_tip_connecting.h"
#include "text_check.h"

#include <filesystem>
#include <set>

namespace kx {
namespace {

struct Screen {
    const char* folder;
    Size size;
};
constexpr Screen kScreens[] = {{"1480x720", {1480, 720}}, {"1280x960", {1280, 960}}, {"1280x720", {1280, 720}}};

// On a scene of its own, without what the exhibit before left behind.
kxWndScene& show(const Exhibit& exhibit, Driver& driver) {
    auto scene = make<kxWndScene>();
    auto ground = make<Node>(Size(kxLayout::DESIGN_WIDTH, kxLayout::DESIGN_HEIGHT));
    ground->emplace<Backdrop>(6001);
    g_Layout.fit(*ground);
    scene->add(ground);
    scene->addUpDownBorder();
    stage().replaceScene(scene);
    kxNetTipConnecting::spinner(false);
    if (driver.find("error_dialog")) driver.tap("exitBtn");
    while (driver.find("bubble") || driver.find("broadcast")) driver.frame();
    // The window opens only after the scene has been replaced and leftovers are gone, so it lands
    // on the new scene and nothing old covers it.
    exhibit.open();
    driver.run(exhibit.seconds);
    return *scene;
}

std::set<std::string> features() {
    std::set<std::string> all;
    for (const Exhibit& exhibit : exhibits()) all.insert(exhibit.feature);
    return all;
}

class Gallery : public InGame, public testing::WithParamInterface<std::tuple<std::string, Screen>> {
protected:
    // GoogleTest sets the parameter before it constructs the fixture, so GetParam() can already
    // choose the screen size here.
    Gallery() : InGame(std::get<Screen>(GetParam()).size) {}
};

// Opens every window of a feature and leaves its picture in build/gallery/<screen>/. KX_EXHIBIT shows only those whose
// names begin so.
TEST_P(Gallery, Shows) {
    const auto& [feature, screen] = GetParam();
    std::string folder = str(KX_GALLERY, "/", screen.folder);
    std::filesystem::create_directories(folder);
    const char* only = std::getenv("KX_EXHIBIT");
    for (const Exhibit& exhibit : exhibits()) {
        if (exhibit.feature != feature || (only && !exhibit.name.starts_with(only))) continue;
        kxWndScene& scene = show(exhibit, driver);
        // With no window shown, back() would have no element to return, so the scene itself is
        // checked.
        Node& front = scene.shown().empty() ? static_cast<Node&>(scene) : *scene.shown().back();
        EXPECT_EQ(unreadableTexts(front), "") << exhibit.name;
        driver.save(str(folder, "/", exhibit.name, ".png"));
    }
}

// GoogleTest evaluates the generators in InitGoogleTest, when the file-scope exhibits of the other
// test files exist. A case is named like gift_1480x720.
INSTANTIATE_TEST_SUITE_P(, Gallery, testing::Combine(testing::ValuesIn(features()), testing::ValuesIn(kScreens)),
                         [](auto& info) {
                             return str(std::get<std::string>(info.param), '_', std::get<Screen>(info.param).folder);
                         });

using GalleryCoverage = InGame;

TEST_F(GalleryCoverage, EveryWindowHasAnExhibit) {
    std::set<const WndType*> shown;
    for (const Exhibit& exhibit : exhibits()) {
        kxWndScene& scene = show(exhibit, driver);
        for (const WndType* type : WndType::all())
            if (scene.found(*type)) shown.insert(type);
    }
    for (const WndType* type : WndType::all())
        EXPECT_TRUE(shown.contains(type) || !type->name.starts_with("kx"))
            << type->name << " needs a line in the gallery";
}

}  // namespace
}  // namespace kx
