#pragma once
#include "platform/node.h"

namespace kx {

// Lists the texts that a player could not read, one a line: too large for their box, beyond the screen or a button, or
// overlapping.
std::string unreadableTexts(Node&);

}  // namespace kx
