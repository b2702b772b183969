#pragma once
#include "platform/ui/fingers.h"
#include "platform/ui/scroll_view.h"

#include <optional>

namespace kx {

// The view onto the world map: a camera that glides to a point, and the drag, pinch and tap gestures.
class MapView : public ScrollView {
public:
    static constexpr double minScale = 0.5, maxScale = 1, kGlide = 0.5;
    // Positions in the view count from the lower left corner of its middle part, which has this size on every screen.
    static constexpr Size kView{1680, 720};
    static constexpr Point kMiddle{kView.width / 2, kView.height / 2};

    // Moves a map position to a view position, at `curScale`. With 0 seconds it jumps.
    void gotoPosition(Point onMap, double seconds = kGlide, Point inView = kMiddle);

    void setSize(Size) override;  // What is in the middle stays there.

    double curScale = 1;  // the scale of the next camera move

protected:
    MapView();
    virtual void onTap(Point onMap) = 0;
    virtual void onGlideEnd() = 0;

private:
    struct Centre {
        Point onMap, inView;
    };
    void onFingers(TouchPhase, std::span<const Touch>);
    void pinch(const Touch&, const Touch&);
    void touchEnd(std::span<const Touch>);
    void zoomAround(Point screen, double by);
    Point middlePart() const { return {(size().width - kView.width) / 2, (size().height - kView.height) / 2}; }

    bool m_canZoom = true;           // false while the camera glides
    bool m_pinched = false;          // a second finger has joined this gesture
    double m_apart = 0;              // the fingers' distance at their last move
    std::optional<Centre> m_centre;  // the centre of the pinch
};

}  // namespace kx
