#pragma once
#include "gamelogic/city/building.h"
#include "gamelogic/city/walkers.h"
#include "platform/ui/fingers.h"

namespace kx {

// The wide picture of the city. Its layers scroll past each other under a finger and roll on when it is lifted.
class kxMainWnd_Scene : public Panel {
public:
    kxMainWnd_Scene();
    // 0 shows the left end; what lies beyond an end stops there.
    void rotateScene(double position, bool animate = false, double duration = 0.5);
    void showTip();                     // up to three buildings call out what could be done there
    Node* showBuilding(EBuildingType);  // scrolls it into the middle, as far as the ends allow; gives its node

private:
    void measure();
    bool drag(TouchPhase, const Touch&);
    double scrolled() const { return m_ground->position().x - m_ground->size().width / 2; }

    struct Sample {
        double position = 0, time = 0;
    };
    std::vector<Node*> m_layers = getAll("layer");
    Node* m_ground = m_layers[2];  // with which all others keep pace
    double m_visible = 0;          // width of the screen in the layers' units
    Sample m_before, m_latest;     // of the finger's way
    double m_startPosition = 0, m_startFinger = 0;
    kxMainWnd_Building m_buildings{*this};
    kxMainWnd_Earth m_walkers{get("street")};
};

}  // namespace kx
