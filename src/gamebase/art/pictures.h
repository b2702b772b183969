#pragma once
#include "platform/texture.h"

#include <string_view>

namespace kx {

// The picture at a path of the game, made of the pieces that assets/image/paths.csv names. An unknown path
// gives nothing.
Ref<Texture> pictureAt(std::string_view path);

}  // namespace kx
