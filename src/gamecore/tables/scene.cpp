#include "gamecore/tables/scene.h"

namespace kx {

// They lie beside the pictures, since the scripts that draw those write them.
Table<SceneLayer> kSceneTable{{.file = "image/scene/scenes", .key = grouped(&SceneLayer::scene)}};
Table<CityPiece> kCityTable{{.file = "image/city/panorama", .key = grouped(&CityPiece::layer)}};

}  // namespace kx
