#include "gamecore/tables/scene.h"

namespace kx {

// Lies beside the pictures, since the script that draws them writes it.
Table<SceneLayer> kSceneTable{{.file = "image/scene/scenes", .key = grouped(&SceneLayer::scene)}};

}  // namespace kx
