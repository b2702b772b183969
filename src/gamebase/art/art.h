#pragma once

namespace kx {

// From now on the pictures and skeletons at the game's paths come from the pieces in assets/. A file that
// lies at a path goes first.
void installArt();

}  // namespace kx
