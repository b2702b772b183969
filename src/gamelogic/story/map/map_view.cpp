#include "gamelogic/story/map/map_view.h"

#include "gamebase/layout.h"
#include "gamecore/constants.h"
#include "gamecore/tables/world_map.h"
#include "platform/stage.h"

namespace kx {

static constexpr double kPinchStep = 0.01, kWheelStep = 0.05;
static constexpr double kSpringBack = 0.02;  // how far the scale returns from a limit when the fingers lift

MapView::MapView() : ScrollView(kView) {
    setContentSize(Size(FORCE_MAP_WIDTH, FORCE_MAP_HEIGHT));
    setZoomLimits(minScale, maxScale);
    onWheel(*this, [this](Point at, double up) { zoomAround(at, up * kWheelStep); });
    // The gesture layer lies below everything on the map, so that buttons there get their touches first.
    auto ground = make<Node>(contentSize());
    kx::onFingers(*ground, [this](TouchPhase phase, std::span<const Touch> touches) { onFingers(phase, touches); });
    content().add(ground, ZORDER_BOTTOM);
    g_Layout.cover(*this);
}

void MapView::setSize(Size size) {
    Point fromMiddle = offset() - middlePart();
    ScrollView::setSize(size);
    setOffset(middlePart() + fromMiddle);
}

void MapView::gotoPosition(Point onMap, double seconds, Point inView) {
    Point to = middlePart() + inView - onMap * curScale;
    // A map that is smaller than the window stays at its top left.
    double right = size().width - FORCE_MAP_WIDTH * curScale, top = size().height - FORCE_MAP_HEIGHT * curScale;
    to = {std::clamp<double>(to.x, std::min(right, 0.), 0), std::clamp<double>(to.y, top, std::max(top, 0.))};
    if (seconds <= 0) {
        setZoom(curScale);
        setOffset(to);
        return;
    }
    setOffset(offset());  // stops a running scroll or glide
    m_canZoom = false;
    Steps glide;
    glide.together({steps().scaleTo(curScale, seconds), steps().moveTo(to, seconds)});
    // The end callback also runs when a finger stops the glide.
    play(content(), glide.atEnd([view = Weak<MapView>(this)] {
        if (!view) return;
        view->m_canZoom = true;
        view->onGlideEnd();
    }));
}

// ---- Fingers ----

void MapView::onFingers(TouchPhase phase, std::span<const Touch> touches) {
    if (phase == TouchPhase::Began) {
        m_centre.reset();
        m_pinched = touches.size() > 1;
        setDragging(!m_pinched);
    } else if (phase == TouchPhase::Ended) {
        touchEnd(touches);
    } else if (touches.size() >= 2) {
        pinch(touches[0], touches[1]);
    }
}

void MapView::pinch(const Touch& one, const Touch& other) {
    double apart = std::sqrt(distSq(one.at, other.at)), before = std::exchange(m_apart, apart);
    if (before == 0 || apart == before) return;
    zoomAround((one.at + other.at) * 0.5, apart > before ? kPinchStep : -kPinchStep);
}

void MapView::zoomAround(Point screen, double by) {
    m_centre = {content().ownPoint(screen), ownPoint(screen) - middlePart()};
    if (!m_canZoom) return;
    curScale = std::clamp(curScale + by, minScale, maxScale);
    gotoPosition(m_centre->onMap, 0, m_centre->inView);
}

void MapView::touchEnd(std::span<const Touch> touches) {
    if (touches.size() == 1) setDragging(true);
    if (curScale <= minScale || curScale >= maxScale) {
        curScale = std::clamp(curScale, minScale + kSpringBack, maxScale - kSpringBack);
        if (m_centre) gotoPosition(m_centre->onMap, kGlide, m_centre->inView);
    }
    const Touch& lifted = touches.back();
    bool tap = touches.size() == 1 && !m_pinched && distSq(lifted.start, lifted.at) < MOVE_DIST_TEST;
    bool cutOff = !stage().touches().enabled();  // a request has cancelled the touch
    if (tap && !cutOff) onTap(content().ownPoint(lifted.at));
}

}  // namespace kx
