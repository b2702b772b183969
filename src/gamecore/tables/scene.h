#pragma once
#include "gamecore/tables/table.h"

namespace kx {

// A piece of a battle's backdrop. getRecords(scene) gives a whole backdrop, back to front.
struct SceneLayer {
    int scene = 0;
    std::string piece;    // a picture of image/scene/
    double x = 0, y = 0;  // middle of its lower edge, from the design's lower left
    double scale = 1;
    bool flip = false;
    int copies = 1;    // side by side
    std::string tint;  // #rrggbb, multiplies
    int opacity = 100;
    bool front = false;               // in front of the fighters
    double drift_x = 0, drift_y = 0;  // units a second
};
RECORD(SceneLayer, scene, piece, x, y, scale, flip, copies, tint, opacity, front, drift_x, drift_y)

extern Table<SceneLayer> kSceneTable;

// A piece of the city, on one of the layers that scroll past each other. getRecords(layer) gives them back
// to front.
struct CityPiece {
    int layer = 0;
    std::string piece;    // a picture of image/
    double x = 0, y = 0;  // middle of its lower edge, from the layer's lower left
    double scale = 1;
    bool flip = false;
    std::string tint;
    int opacity = 100;
    std::string building;  // of EBuildingType, or empty
    bool front = false;    // on the ground layer, but in front of the buildings
};
RECORD(CityPiece, layer, piece, x, y, scale, flip, tint, opacity, building, front)

extern Table<CityPiece> kCityTable;

}  // namespace kx
