#pragma once
#include "platform/geometry.h"

#include <string>

namespace kx {

struct HostOptions {
    static constexpr Size smallest{320, 200};
    std::string title;
    std::string name, icon;  // how the desktop knows the program, in ASCII, and a picture for it
    Size size{1480, 720};
};

// Opens a window and runs the stage in it until it is closed: input, frame, drawing and destruction, at
// the stage's frame interval. False, after a line in plain words, when there is no screen to open it on.
bool runInWindow(const HostOptions&);
void closeWindow();  // after this frame

}  // namespace kx
