#pragma once
#include "gamelogic/city/building.h"
#include "gamelogic/city/walkers.h"
#include "platform/ui/fingers.h"

namespace kx {

// The city panorama. Its layers follow a drag at different speeds, and glide on when the finger lifts.
class kxMainWnd_Scene : public Panel {
public:
    kxMainWnd_Scene();
    // Position 0 shows the left end; positions beyond either end are clamped.
    void rotateScene(double position, bool animate = false, double duration = 0.5);
    void showTip();                     // Starts the tip bubbles of up to three buildings.
    Node* showBuilding(EBuildingType);  // Centres the building as far as possible and returns its node.

private:
    void measure();
    bool drag(TouchPhase, const Touch&);
    double scrolled() const { return m_ground->position().x - m_ground->size().width / 2; }

    struct Sample {
        double position = 0, time = 0;
    };
    std::vector<Node*> m_layers = getAll("layer");
    Node& m_sky = get("sky");
    Node* m_ground = m_layers[2];  // the layer that defines the scroll position
    double m_visible = 0;          // width of the screen in the layers' units
    Sample m_before, m_latest;     // the last two positions of a drag
    double m_startPosition = 0, m_startFinger = 0;
    kxMainWnd_Building m_buildings{*this};
    kxMainWnd_Earth m_walkers{*this};
};

}  // namespace kx
