#include "gamebase/art/art.h"

#include "gamebase/art/figures.h"
#include "gamebase/art/pictures.h"
#include "gamebase/art/skeletons.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"

namespace kx {

void installArt() {
    setPictureSource(pictureAt);
    setSkeletonSource(skeletonAt);
    for (const Figure& figure : figures()) figure.dressed();  // reads the large rigs now, not while a window opens
}

}  // namespace kx
