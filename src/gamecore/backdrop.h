#pragma once
#include "platform/node.h"

#include <vector>

namespace kx {

struct SceneLayer;

// Pictures that fill a fitted screen. They extend a little beyond the design's sides, and grow where that is not
// enough.
class Ground : public Node {
public:
    Ground();
    void raise(double by) { setPosition(position() + Point{0, by}); }
    void coverHeight();  // of a narrow screen, too

private:
    void measure();
    bool m_coversHeight = false;
};

// The scenery behind or in front of the figures. An unknown scene id shows scene 3.
class Backdrop : public Ground {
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
