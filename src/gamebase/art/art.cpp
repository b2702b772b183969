#include "gamebase/art/art.h"

#include "gamebase/art/skeletons.h"
#include "platform/rig/skeletons.h"

namespace kx {

void installArt() {
    setSkeletonSource(skeletonAt);
}

}  // namespace kx
