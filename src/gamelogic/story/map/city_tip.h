#pragma once
#include "gamecore/tables/world_map.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class kxForceMap;

// A ring of buttons around a city: the chapters that the player has reached there, and the city's visit.
class kxForceMapTip : public Panel {
public:
    explicit kxForceMapTip(kxForceMap&);
    void refresh(const WorldMapPoint& city);

private:
    void keepSize();
    void onMains(int chapter);
    void onVisit();

    kxForceMap& m_map;
    Node& m_visit = get("spriteVisit");
    int m_visitId = 0;
};

}  // namespace kx
