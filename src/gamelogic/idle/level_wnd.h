#pragma once

namespace kx {

// Opens the line-up for a level, and closes the level's window if that is open.
void openIdleLineUp(int level);

}  // namespace kx
