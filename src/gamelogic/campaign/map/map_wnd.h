#pragma once
#include "gamelogic/campaign/map/map_panel.h"
#include "gamelogic/campaign/map/zoom_view.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"

namespace kx {

// The answer for a box, whose awards wait until the figure has reached it or the map is left.
inline Held g_CampaignBoxData;

// The window in which the open campaign is explored: the scrolling map, with progress and buttons over it.
class kxCampaignMapWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/campaign/map", .fullScreen = true, .tall = true, .name = "wndCampaignMap"};
    kxCampaignMapWnd();

    void gotoForce(bool fresh);
    void refreshDetail();
    void onClose() override;
    void startAnew() override;

    // ---- For the map panel; points are in its coordinates ----
    Point getMiddlePoint(Point) const;  // the view's offset that centres the point
    void lookAt(Point, double seconds = 0);
    void playTransition();
    void effectBuffCard();  // a card that was just won flies into its button

    ZoomView& sv;
    kxCampaignMapPanel& pnlForce;

private:
    void onHide() override;
    void fetch() override;
    void refreshLog();
    void moveStep(kxCampaignMapPanel::Goal);
    void touchEnd(HexCell);
    void onGuanbi();
    void leave();
};

}  // namespace kx
