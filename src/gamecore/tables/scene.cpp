#include "gamecore/tables/scene.h"

namespace kx {

// These files are stored with the pictures, because the art scripts write them.
Table<SceneLayer> kSceneTable{{.file = "image/scene/scenes", .key = grouped(&SceneLayer::scene)}};
Table<CityPiece> kCityTable{{.file = "image/city/panorama", .key = grouped(&CityPiece::layer)}};

}  // namespace kx
