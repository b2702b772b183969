#pragma once
#include "platform/ui/fingers.h"
#include "platform/ui/scroll_view.h"

#include <optional>

namespace kx {

// The window onto the world map: a camera that glides to a place, and the fingers that drag, pinch and tap.
class MapView : public ScrollView {
public:
    static constexpr double minScale = 0.5, maxScale = 1, kGlide = 0.5;
    static constexpr Size kView{1680, 720};  // also fills the widest screens
    static constexpr Point kMiddle{kView.width / 2, kView.height / 2};

    // Brings a place of the map to a place of the view, at `curScale`; at once if it may take no time.
    void gotoPosition(Point onMap, double seconds = kGlide, Point inView = kMiddle);

    double curScale = 1;  // what the next move of the camera takes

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

    bool m_canZoom = true;           // not while the camera glides
    bool m_pinched = false;          // since the first finger came down
    double m_apart = 0;              // the two fingers, when they last moved
    std::optional<Centre> m_centre;  // between them
};

}  // namespace kx
