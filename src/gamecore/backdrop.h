#pragma once
#include "platform/node.h"

#include <vector>

namespace kx {

struct SceneLayer;

// The scenery behind or in front of the figures, at the design size. An unknown scene id shows scene 3.
class Backdrop : public Node {
public:
    explicit Backdrop(int sceneId, bool front = false);

private:
    struct Drifter {  // a moving sprite that wraps around within `cycle`, starting at `low`
        Ref<Node> sprite;
        Point start, speed, low;
        Size cycle;
    };
    void addLayer(const SceneLayer&);
    void drift(double frameTime);

    std::vector<Drifter> m_drifters;
    double m_time = 0;
};

// Makes this scene the content of a node of the design size, unless it already is.
void setBackdrop(Node& place, int sceneId);

// The pictures of one layer of the city. Ground pictures in front of the buildings are a separate node (`front`).
// Buildings are found by name: find("Smithy").
class CityLayer : public Node {
public:
    explicit CityLayer(int layer, bool front = false);
};

}  // namespace kx
