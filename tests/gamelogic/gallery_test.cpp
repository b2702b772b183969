#include "gallery.h"

#include "gamecore/backdrop.h"
#include "gamebase/layout.h"
#include "gamelogic/shared/wnd_scene.h"
#include "in_game.h"
#include "network/net_tip_connecting.h"
#include "text_check.h"

#include <filesystem>

namespace kx {
namespace {

struct Screen {
    const char* folder;
    Size size;
};

class Gallery : public InGame, public testing::WithParamInterface<Screen> {
protected:
    Gallery() : InGame(GetParam().size) {}
};

// Opens every window of the game and leaves its picture in build/gallery. While one is being made, KX_EXHIBIT shows only
// those whose names begin so.
TEST_P(Gallery, ShowsEveryWindow) {
    std::string folder = str(KX_GALLERY, "/", GetParam().folder);
    std::filesystem::create_directories(folder);
    std::set<const WndType*> shown;
    const char* only = std::getenv("KX_EXHIBIT");
    for (const Exhibit& exhibit : exhibits()) {
        if (only && !exhibit.name.starts_with(only)) continue;
        auto scene = make<kxWndScene>();
        auto ground = make<Backdrop>(6001);
        g_Layout.fit(*ground);
        scene->add(ground);
        scene->addUpDownBorder();
        stage().replaceScene(scene);
        kxNetTipConnecting::spinner(false);
        if (driver.find("error_dialog")) driver.tap("exitBtn");
        while (driver.find("bubble") || driver.find("broadcast")) driver.frame();  // that the one before left
        exhibit.open();
        driver.run(exhibit.seconds);
        Node& front = scene->shown().empty() ? static_cast<Node&>(*scene) : *scene->shown().back();
        EXPECT_EQ(unreadableTexts(front), "") << exhibit.name;
        driver.save(str(folder, "/", exhibit.name, ".png"));
        for (const WndType* type : WndType::all())
            if (scene->found(*type)) shown.insert(type);
    }
    for (const WndType* type : WndType::all())
        EXPECT_TRUE(only || shown.contains(type) || !type->name.starts_with("kx")) << type->name << " needs a line in the gallery";
}

INSTANTIATE_TEST_SUITE_P(Screens, Gallery, testing::Values(Screen{"1480x720", {1480, 720}}, Screen{"1280x960", {1280, 960}}, Screen{"2340x1080", {2340, 1080}}),
                         [](auto& info) { return std::string("On") + info.param.folder; });

}  // namespace
}  // namespace kx
