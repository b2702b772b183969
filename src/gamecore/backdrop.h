#pragma once
#include "gamecore/tables/table.h"
#include "platform/node.h"

namespace kx {

// A piece of a stage, set up like a shadow play: back to front, each by the middle of its foot.
struct SceneLayer {
    int scene = 0;
    std::string piece;         // a picture of image/scene
    double x = 0, y = 0, scale = 1;
    bool flip = false;
    int copies = 1;            // side by side
    std::string tint;          // #rrggbb, multiplies
    double opacity = 100;
    bool front = false;        // before the figures
    double drift_x = 0, drift_y = 0;  // a second; what drifts out comes back at the other edge
};
RECORD(SceneLayer, scene, piece, x, y, scale, flip, copies, tint, opacity, front, drift_x, drift_y)
extern Table<SceneLayer> kSceneTable;

// The scenery of a scene behind the figures, or before them, as large as the design. A scene that the table
// lacks is the third one.
class Backdrop : public Node {
public:
    explicit Backdrop(int sceneId, bool front = false);

private:
    struct Drifter {  // runs round within `cycle`, beginning at `low`
        Ref<Node> sprite;
        Point start, speed, low;
        Size cycle;
    };
    void addLayer(const SceneLayer&);
    void drift(double frameTime);

    std::vector<Drifter> m_drifters;
    double m_time = 0;
};

}  // namespace kx
