#pragma once
#include "platform/node.h"

#include <functional>

namespace kx {

// Calls at once, whenever the node comes on stage, and once a second while it is there: for what follows the clock or
// is too much to ask each frame.
void eachSecond(Node&, std::function<void()> call);

}  // namespace kx
