#pragma once
#include "platform/geometry.h"

#include <string>

namespace kx {

struct HostOptions {
    std::string title;
    Size size{1480, 720};  // in pixels
};

// Opens a window and runs the stage in it until the player closes it: input, frame, drawing, destruction,
// at the stage's frame interval. False, with a line in plain words, when there is no display.
bool runInWindow(const HostOptions&);
void closeWindow();  // after this frame

}  // namespace kx
