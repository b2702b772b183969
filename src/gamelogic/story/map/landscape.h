#pragma once
#include "platform/draw/batch.h"

namespace kx {

// What is painted on the world map: parchment, rivers, mountains and woods, and the roads between its points.
class Landscape : public Node {
public:
    Landscape();
    void refresh();  // recolours the roads by the story's progress

private:
    Batch& m_ground = emplace<Batch>();
    Batch& m_roads = emplace<Batch>();
};

enum class RoadLook { Passed, Open, Locked };
// One end of a dashed road. The dashes keep the distance `clear` from it.
struct RoadEnd {
    Point place;
    double clear;
};
void addRoad(Batch&, RoadEnd from, RoadEnd to, RoadLook);

}  // namespace kx
