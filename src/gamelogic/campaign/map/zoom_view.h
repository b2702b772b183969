#pragma once
#include "platform/ui/fingers.h"
#include "platform/ui/scroll_view.h"

namespace kx {

struct ZoomSpec {
    double minScale, maxScale, start;
    double pinchStep;
};

// A view onto a map of cells that is dragged with one finger, zoomed in steps with two, and tapped.
class ZoomView : public ScrollView {
public:
    ZoomView(Size view, ZoomSpec);
    void setSize(Size) override;

    static constexpr double kStep = 0.05;  // of a button, or a notch of the mouse wheel
    void zoomBy(double step) { setZoom(zoom() + step); }
    void setScrollEnable(bool on);

    Point clamped(Point offset) const;           // the nearest offset at which the content fills the view
    void glideTo(Point offset, double seconds);  // at an even pace, so that one glide can follow another

    std::function<void(Point inContent)> onTap;

private:
    void onFingers(TouchPhase, std::span<const Touch>);
    void pinch(double apart);

    Node& m_touched;  // as large as the view
    double m_pinchStep;
    bool m_scrollEnabled = true;
    bool m_canTap = false;  // one finger is down and has hardly moved
    double m_apart = 0;     // the distance of the two fingers at the last zoom step
};

}  // namespace kx
