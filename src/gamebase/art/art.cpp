#include "gamebase/art/art.h"

#include "gamebase/art/pictures.h"
#include "gamebase/art/skeletons.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"

namespace kx {

void installArt() {
    setPictureSource(pictureAt);
    setSkeletonSource(skeletonAt);
}

}  // namespace kx
