#pragma once
#include "platform/rig/skeleton.h"

#include <functional>

namespace kx {

// The source makes the skeleton data for a path of the game. For an unknown path it logs a line and returns null.
void setSkeletonSource(std::function<Ref<SkeletonData>(std::string_view path)>);
// The skeleton data for a path, cached. A leading "ui/" and the ending ".json" are optional.
Ref<SkeletonData> skeletonData(std::string_view path);

Ref<Skeleton> createSkeleton(std::string_view path);
// Reuses a skeleton of this path that is no longer held, reset except for its track, or else makes a new one. Battles
// create and drop many.
Ref<Skeleton> pooledSkeleton(std::string_view path);

// Frees the pool, and all skeleton data that no skeleton uses.
void purgeSkeletons();

}  // namespace kx
