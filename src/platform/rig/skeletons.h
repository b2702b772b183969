#pragma once
#include "platform/rig/skeleton.h"

#include <functional>

namespace kx {

// Tells what stands at a path of the game; nothing, and a line in the log, when it does not know.
void setSkeletonSource(std::function<Ref<SkeletonData>(std::string_view path)>);
// What stands at a path, kept for the next one who asks. A leading "ui/" and the
// ending ".json" may be there or not.
Ref<SkeletonData> skeletonData(std::string_view path);

Ref<Skeleton> createSkeleton(std::string_view path);
// One made earlier for the same path that nobody holds any more, as good as new but for its track; else a
// new one. Battles create and drop many.
Ref<Skeleton> pooledSkeleton(std::string_view path);

// Lets go of the pool, and of all that no other skeleton uses.
void purgeSkeletons();

}  // namespace kx
