#pragma once
#include "gamecore/enums.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class Button;
class kxForceWnd;
struct WorldMapPoint;

// The world map's menu: the city, the elite stages, the visits, the idle expedition and the world boss. For a mode that
// has a point on the map, the figure walks there first.
class MapMenu {
public:
    MapMenu(Node& controls, kxForceWnd&);
    MapMenu(const MapMenu&) = delete;
    void refresh();
    void onFrame();
    void onSecond();
    void onElite();

private:
    struct Entry {
        Entry(Button&, EFuncType);

        Button& button;
        EFuncType function;
    };
    void onVisit();
    void onWorldBoss();
    void walkTo(const WorldMapPoint*, std::string_view link, Entry&);
    void fitBar();
    void refreshIdleTip();
    void refreshCountdown();

    Node& m_controls;
    kxForceWnd& m_wnd;
    Entry m_elite, m_visit, m_idle;
    Node &m_arrow = get(m_controls, "cityArrow"), &m_doubleDrop = get(m_controls, "eliteDoubleDrop");
};

}  // namespace kx
