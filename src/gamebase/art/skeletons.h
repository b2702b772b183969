#pragma once
#include "platform/rig/skeleton_data.h"

namespace kx {

// The figure or effect for a path of the game, without its ending. With "@large" a figure has the bearing in which it
// is shown large, with "@moment" the clip of that name. An unknown path gives nothing and a line in the log.
Ref<SkeletonData> skeletonAt(std::string_view path);

}  // namespace kx
