/*
 * Taps and waits through a Driver on small scenes. The scene is changed step by step between taps,
 * so that each complaint has one cause at a time. A complaint also names a picture file, which is
 * checked and deleted on the way.
 */
#include "platform/driver/driver.h"

#include "platform/ui/button.h"
#include "platform/ui/modal_layer.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace kx {
namespace {

TEST(Driver, SaysWhyAControlCannotBeTappedAndLeavesAPicture) {
    auto scene = make<Node>();
    auto window = make<Node>(Size{400, 300});
    auto button = make<Button>(Size{100, 60});
    Driver driver([&] { stage().replaceScene(scene); });
    int taps = 0;
    window->setName("shop");
    button->setName("buy");
    button->setPosition({200, 150});
    button->onTap([&] { ++taps; });
    auto complaint = [&](const char* control) {
        try {
            driver.tap(control);
            return std::string();
        } catch (const DriverError& error) {
            std::string what = error.what();
            std::size_t picture = what.find("; the screen: ");
            // 14 is the length of "; the screen: ", so the rest is the file's path. remove()
            // returns true only if the file was there.
            EXPECT_TRUE(std::filesystem::remove(what.substr(picture + 14))) << what;
            return what.substr(0, picture);
        }
    };
    EXPECT_EQ(complaint("buy"), "no \"buy\" can be seen");
    scene->add(window);
    window->add(button);
    EXPECT_EQ(complaint("shop/buy"), "");
    EXPECT_EQ(complaint("bag/buy"), "no \"bag/buy\" can be seen");
    button->setEnabled(false);
    EXPECT_EQ(complaint("buy"), "\"buy\" is disabled");
    button->setEnabled(true);
    auto tip = make<Button>(Size{400, 300});
    tip->setName("tip");
    tip->setPosition({200, 150});
    scene->add(tip);
    EXPECT_EQ(complaint("buy"), "\"buy\" is covered by \"tip\"");
    tip->remove();
    make<ModalLayer>()->doModel(*scene);
    EXPECT_EQ(complaint("buy"), "\"buy\" is out of reach: touches are off, or something modal lies above it");
    // Only the tap on "shop/buy" went through; the refused ones must not reach the button.
    EXPECT_EQ(taps, 1);
}

TEST(Driver, WaitsInTheClientsOwnTime) {
    Driver driver([] { stage().replaceScene(make<Node>()); });
    double start = stage().now();
    driver.waitFor("a second", [&] { return stage().now() >= start + 1; });
    // The wait ends with a frame at or past the mark, so it may run over slightly.
    EXPECT_NEAR(stage().now(), start + 1, 0.04);
    EXPECT_THROW(driver.waitFor("nothing", [] { return false; }, 0.5), DriverError);
}

}  // namespace
}  // namespace kx
