#pragma once
#include "gamelogic/story/map/avatar.h"
#include "gamelogic/story/map/fog.h"
#include "gamelogic/story/map/map_view.h"
#include "gamelogic/story/map/node_mgr.h"

namespace kx {

class kxForceWnd;
class Landscape;

// The world map with everything on it. A tap on a point walks the player's figure there and then opens what the point
// leads to.
class kxForceMap : public MapView {
public:
    explicit kxForceMap(kxForceWnd&);

    void doShow();   // resets fog and figure to the server's record
    void refresh();  // updates points and markers; the camera glides to the figure
    void reset();    // closes the city tip
    void gotoMapNode(const WorldMapPoint&);
    void gotoFigure(double seconds = kGlide);  // moves the camera to the figure
    void uncoverGoal();                        // moves the camera if a bar covers the next city
    void playEffectFoucs(Point);

    bool isCanTouch(Point) const;                 // no fog lies there
    static bool isCanGoto(const WorldMapPoint&);  // false in the fog of a later chapter

    kxForceMapNodeMgr mapNodeMgr;
    kxForceMapAvatar& heroAvatar;
    kxForceFog& earthFog;

private:
    void onTap(Point) override;
    void onGlideEnd() override;
    void arrive(const WorldMapPoint&);
    Point figureInView() const;
    Rect inView(const Node& mark) const;

    kxForceWnd& m_wnd;
    Landscape& m_landscape;
    kxUIAnimation& m_focus;
};

}  // namespace kx
