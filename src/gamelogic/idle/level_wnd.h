#pragma once

namespace kx {

void openIdleLineUp(int level);  // in place of the level's window, if that is open

}  // namespace kx
