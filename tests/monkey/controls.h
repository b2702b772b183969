#pragma once
#include "platform/node.h"

#include <string>
#include <vector>

// What a finger finds on the screen, for programs that play without knowing the windows.
namespace kx {

// Takes touches now, and is neither hidden nor below something modal.
struct Control {
    Node* node = nullptr;
    std::string path;  // "/bag/list/icon"
    int row = 0;       // among those of this path
};
std::vector<Control> controls();

std::string pathOf(const Node&);
Point middleOf(const Node&);
// Scrolls a control of a list into view. A list may reuse the control for another row, so only its place is given.
Point reveal(const Node& control);

}  // namespace kx
