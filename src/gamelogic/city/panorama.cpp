#include "gamelogic/city/panorama.h"

#include "gamebase/layout.h"
#include "platform/stage.h"

namespace kx {

kxMainWnd_Scene::kxMainWnd_Scene() : Panel("layout/city/main_scene") {
    g_Layout.whenMeasured(*this, [this] { measure(); });
    constexpr double kStartPosition = -1000;
    rotateScene(kStartPosition);
    onTouch(*this, [this](TouchPhase phase, const Touch& touch) { return drag(phase, touch); });
    constexpr double kNotch = 240;
    onWheel(*this, [this](Point, double up) { rotateScene(scrolled() + up * kNotch, true); });
}

// The city begins at the left edge of the screen, also where that is wider than the design. Layers that are too short
// for it grow. On a narrow screen the whole city grows, and the sky covers what is left above it.
void kxMainWnd_Scene::measure() {
    constexpr double kMostGrowth = 1.3;
    double before = scrolled(), wide = g_Layout.visibleWidth(), high = g_Layout.visibleHeight(),
           growth = std::clamp(high / kxLayout::DESIGN_HEIGHT, 1.0, kMostGrowth);
    setScale(growth);
    setPosition({(kxLayout::DESIGN_WIDTH - wide) / 2, (kxLayout::DESIGN_HEIGHT - high) / 2});
    m_visible = wide / growth;
    m_sky.setPosition({m_visible / 2, high / growth / 2});
    m_sky.setScale({m_sky.scale().x, std::max(1.0, high / growth / kxLayout::DESIGN_HEIGHT)});
    for (Node* layer : m_layers) layer->setScale(std::max(1.0, m_visible / layer->size().width));
    rotateScene(before);
}

void kxMainWnd_Scene::rotateScene(double position, bool animate, double duration) {
    double rightEnd = std::min(m_visible - m_ground->size().width, -1.0);
    position = std::clamp(position, rightEnd, 0.0);
    for (Node* layer : m_layers) {
        double width = layer->size().width * layer->scale().x;
        Point place{position * (m_visible - width) / rightEnd + width / 2, layer->position().y};
        if (animate) play(*layer, steps().moveTo(place, duration, Ease::expoOut()));
        else layer->setPosition(place);
    }
}

bool kxMainWnd_Scene::drag(TouchPhase phase, const Touch& touch) {
    constexpr double kSlower = 1.2;     // The finger moves this much faster than the city.
    constexpr double kShortest = 0.02;  // the shortest time assumed between two moves
    constexpr double kStill = 0.03;     // A finger that rested this long before lifting starts no glide.
    double finger = ownPoint(touch.at).x, now = stage().now();
    switch (phase) {
        case TouchPhase::Began:
            for (Node* layer : m_layers) stopSteps(*layer);
            m_startFinger = finger;
            m_startPosition = scrolled();
            m_before = m_latest = {scrolled(), now};
            break;
        case TouchPhase::Moved:
            m_before = std::exchange(m_latest, {scrolled(), now});
            rotateScene(m_startPosition + (finger - m_startFinger) / kSlower);
            break;
        case TouchPhase::Ended: {
            double speed = (m_latest.position - m_before.position) / std::max(m_latest.time - m_before.time, kShortest);
            if (now - m_latest.time > kStill) speed = 0;
            rotateScene(scrolled() + speed / 2, true);
            break;
        }
    }
    return true;
}

Node* kxMainWnd_Scene::showBuilding(EBuildingType type) {
    constexpr int kApproaches = 3;  // the far layer moves more slowly than the ground
    Node* building = m_buildings.getBuildNode(type);
    for (int i = 0; building && i < kApproaches; ++i) {
        double x = building->screenPoint({building->size().width / 2, 0}).x;
        rotateScene(scrolled() + (g_Layout.FRAME_WIDTH / 2 - x) / (g_Layout.SCALE_X * scale().x));
    }
    return building;
}

void kxMainWnd_Scene::showTip() { m_buildings.showTip(); }

}  // namespace kx
