#pragma once
#include "../localserver/device.h"
#include "platform/text.h"
#include "traveller.h"

#include <gtest/gtest.h>

namespace kx {

// A traveller's way as a test, which leaves pictures in the gallery.
class Road : public testing::Test, protected Traveller {
protected:
    void picture(const std::string& name) {
        std::string folder = str(KX_GALLERY, "/road");
        std::filesystem::create_directories(folder);
        driver->run(0.5);
        driver->save(str(folder, "/", name, ".png"));
    }
};

}  // namespace kx
