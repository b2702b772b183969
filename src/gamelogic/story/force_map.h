#pragma once
#include "gamecore/tables/force.h"
#include "gamelogic/story/fog.h"
#include "platform/ui/fingers.h"
#include "platform/ui/scroll_view.h"

#include <map>

namespace kx {

class kxUIAnimation;

// The land of the story: the player drags and zooms it, and his figure walks from point to point along its roads.
class kxForceMap : public Node {
public:
    static constexpr double kFar = 0.5, kNear = 1;
    kxForceMap();

    void restore();                                  // fog and figure, as the server knows them
    void refresh();                                  // the points, after the story has gone on
    // Walks, then calls `arrived`. False when he cannot go there, or is still on his way.
    bool moveToPoint(const WorldMapPoint&, std::function<void()> arrived);
    void look(Point at, double zoom, double seconds = 0.5);
    void lookAtFigure(double zoom);
    Point figure() const;
    Node& land() { return m_land; }                  // for what stands on it
    void liftFog();                                  // what the server has opened, with the award for it
    std::function<void(const WorldMapPoint&)> onPoint;  // a tap on one in the open
    std::function<void(Point screen)> onTap;         // any, and before that

private:
    struct Marker;
    struct Camera {
        Point from, to;
        double zoomFrom = 1, zoomTo = 1, time = 0, seconds = 0;
    };
    void drawGround();
    void drawRoads();
    void follow(double frameTime);
    void place(Point at, double zoom);
    void pinch(TouchPhase, std::span<const Touch>);
    class Wheel;
    const WorldMapPoint* standsOn() const;

    ScrollView& m_view;
    Node& m_land;
    Batch &m_ground, &m_roads;
    std::map<int, Marker*> m_markers;
    Node& m_figure;                                  // stands exactly on a point, or is on its way
    kxUIAnimation& m_body;
    kxForceFog& m_fog;
    Camera m_camera;
    bool m_walks = false;
    int m_chapter = -1;                              // for which the roads are drawn
    double m_fingers = 0;                            // how far apart two of them are
};

}  // namespace kx
