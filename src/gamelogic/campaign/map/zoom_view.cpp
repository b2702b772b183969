/*
 * Turns mouse wheel notches and touches into zoom steps and taps on a scrolled content. Touches
 * reach onFingers, which hands two-finger moves to pinch and keeps m_canTap true only while a lone
 * finger stays close to where it started. pinch turns dragging off for the rest of the touch, and
 * the Ended phase restores what setScrollEnable last asked for and clears m_apart for the next
 * pinch.
 */
#include "gamelogic/campaign/map/zoom_view.h"

#include "gamecore/constants.h"
#include "platform/stage.h"

#include <cmath>

namespace kx {

static constexpr double kPinchSlack = 15;  // the change of the fingers' distance that makes one zoom step

ZoomView::ZoomView(Size view, ZoomSpec spec)
    : ScrollView(view), m_touched(emplace<Node>(view)), m_pinchStep(spec.pinchStep) {
    setZoomLimits(spec.minScale, spec.maxScale);
    setZoom(spec.start);
    onWheel(*this, [this](Point, double up) { zoomBy(up * kStep); });
    kx::onFingers(m_touched, [this](TouchPhase phase, auto touches) { onFingers(phase, touches); });
}

void ZoomView::setSize(Size size) {
    ScrollView::setSize(size);
    m_touched.setSize(size);
}

void ZoomView::setScrollEnable(bool on) {
    m_scrollEnabled = on;
    setDragging(on);
}

Point ZoomView::clamped(Point offset) const {
    return {std::clamp(offset.x, lowest().x, highest().x), std::clamp(offset.y, lowest().y, highest().y)};
}

void ZoomView::glideTo(Point to, double seconds) {
    setOffset(offset());  // stops any running scroll
    play(content(), steps().moveTo(clamped(to), seconds));
}

void ZoomView::onFingers(TouchPhase phase, std::span<const Touch> touches) {
    const Touch& last = touches.back();
    if (phase == TouchPhase::Began) m_canTap = true;
    if (touches.size() > 1 || distSq(last.start, last.at) >= MOVE_DIST_TEST) m_canTap = false;
    if (phase == TouchPhase::Moved && touches.size() > 1) pinch(std::sqrt(distSq(touches[0].at, touches[1].at)));
    if (phase != TouchPhase::Ended) return;

    m_apart = 0;
    setDragging(m_scrollEnabled);
    bool cutOff = !stage().touches().enabled();  // for instance by a request that went out during the touch
    if (std::exchange(m_canTap, false) && !cutOff) onTap(content().ownPoint(last.start));
}

void ZoomView::pinch(double apart) {
    setDragging(false);
    // Compared with the last step, not the last event, so slow moves add up. From 0, a distance of
    // 100 is only recorded; 108 then does nothing, and 116 zooms by one step.
    if (std::abs(apart - m_apart) < kPinchSlack) return;
    if (m_apart > 0) zoomBy(apart > m_apart ? m_pinchStep : -m_pinchStep);
    m_apart = apart;
}

}  // namespace kx
