#pragma once
#include "platform/node.h"

namespace kx {

// Texts that a player could not read: too large for their room, beyond the screen or a button, or over each other. One
// line for each.
std::string unreadableTexts(Node&);

}  // namespace kx
