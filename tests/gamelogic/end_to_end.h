#pragma once
#include "../localserver/device.h"
#include "../strict_log.h"
#include "platform/text.h"
#include "test_player.h"

#include <gtest/gtest.h>

namespace kx {

// Plays the whole client by touches against the local server. A warning in the log fails the test.
class EndToEnd : public testing::Test, protected StrictLog, protected TestPlayer {
protected:
    // Taps once the screen is still and the server has answered. Dismisses the announcements of functions that test
    // commands have unlocked.
    void tapLater(std::string_view control) {
        do {
            driver->waitFor(control, [&] {
                if (driver->find("show_newfunc")) driver->tapAt({100, 100});
                return driver->find(control) != nullptr;
            });
            driver->run(1.2);
        } while (!driver->find(control));
        driver->waitFor("the answers", [this] { return !driver->find("waiting"); });
        driver->tap(control);
    }

    void picture(const std::string& name) {
        std::string folder = str(KX_GALLERY, "/played");
        std::filesystem::create_directories(folder);
        driver->run(0.5);
        driver->save(str(folder, "/", name, ".png"));
    }
};

}  // namespace kx
