#pragma once
#include "gamelogic/story/map/objects.h"

#include <map>

namespace kx {

class kxAttributeLine;
class kxForceMapTip;

// The drawing order on the world map.
namespace MapOrder {
enum { Ground = -1, Places, Markers, Focus, Figure, Fog, Plates, Story, Tip };
}

// Holds the points of the world map, the markers of the current story and idle chapters, and the city tip.
class kxForceMapNodeMgr {
public:
    explicit kxForceMapNodeMgr(kxForceMap&);
    void initNodes();          // brings all of them up to date
    void follow(double zoom);  // Names keep their size on the screen; where they are close, the story's note is away.
    kxForceMapObject* pickObject(Point onMap) const;

    std::map<int, kxForceMapNode*> nodelist;  // by point id
    std::map<int, kxForceMapCity*> citylist;
    std::map<int, kxForceMapBoss*> bosslist;
    kxForceMapTip& cityTip;

private:
    void refreshMarkers();

    Panel &m_idle, &m_main;
    kxAttributeLine& m_unlockTip;
    double m_zoom = 0;
};

}  // namespace kx
