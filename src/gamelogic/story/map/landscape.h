#pragma once
#include "platform/draw/batch.h"

namespace kx {

// What is painted on the world map: parchment, rivers, mountains and woods, and the roads between its points.
class Landscape : public Node {
public:
    Landscape();
    void refresh();  // the roads tell how far the story has come

private:
    Batch& m_ground = emplace<Batch>();
    Batch& m_roads = emplace<Batch>();
};

enum class RoadLook { Passed, Open, Locked };
// Dashes from one place to another, which keep clear of so much at both ends.
struct RoadEnd {
    Point place;
    double clear;
};
void addRoad(Batch&, RoadEnd from, RoadEnd to, RoadLook);

}  // namespace kx
