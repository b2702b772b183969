#pragma once
#include "gamelogic/story/map/objects.h"

#include <map>

namespace kx {

class kxAttributeLine;
class kxForceMapTip;

// What lies above what on the world map.
namespace MapOrder {
enum { Ground = -1, Places, Markers, Focus, Figure, Fog, Plates, Tip };
}

// Holds the places of the world map, the markers over those where the story and the idle expedition go on, and the tip
// of a city.
class kxForceMapNodeMgr {
public:
    explicit kxForceMapNodeMgr(kxForceMap&);
    void initNodes();  // brings all of them up to date
    kxForceMapObject* pickObject(Point onMap) const;

    std::map<int, kxForceMapNode*> nodelist;  // by their points
    std::map<int, kxForceMapCity*> citylist;
    std::map<int, kxForceMapBoss*> bosslist;
    kxForceMapTip& cityTip;

private:
    void refreshMarkers();

    Panel &m_idle, &m_main;
    kxAttributeLine& m_unlockTip;
};

}  // namespace kx
