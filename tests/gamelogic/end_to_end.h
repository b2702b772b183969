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
    void picture(const std::string& name) {
        std::string folder = str(KX_GALLERY, "/played");
        std::filesystem::create_directories(folder);
        driver->run(0.5);
        driver->save(str(folder, "/", name, ".png"));
    }
};

}  // namespace kx
