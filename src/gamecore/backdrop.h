#pragma once
#include "platform/node.h"

#include <vector>

namespace kx {

struct SceneLayer;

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

// Puts this scenery into a place of the size of the design, unless it is there already.
void setBackdrop(Node& place, int sceneId);

// The pictures of one layer of the city. The ground has some that stand before the buildings' layer; they are
// a node of their own. Buildings are found by their name: find("Smithy").
class CityLayer : public Node {
public:
    explicit CityLayer(int layer, bool front = false);
};

}  // namespace kx
