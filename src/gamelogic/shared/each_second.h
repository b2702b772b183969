#pragma once
#include "platform/node.h"

#include <functional>

namespace kx {

// Calls `call` at once, whenever the node enters the stage, and once a second while it is on stage. Use it for
// countdowns and for tests that are too costly for every frame.
void eachSecond(Node&, std::function<void()> call);

}  // namespace kx
