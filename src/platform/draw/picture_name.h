#pragma once
#include <string_view>

namespace kx {

class Texture;

// The path by which `picture` has loaded it; empty for one that was made in another way. Of several, the shortest: that
// of the drawing itself.
std::string_view nameOf(const Texture*);

}  // namespace kx
