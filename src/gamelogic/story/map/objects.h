#pragma once
#include "gamecore/tables/world_map.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class kxForceMap;

// A point of the world map that can be tapped. The node is centred on its point.
class kxForceMapObject : public Panel {
public:
    virtual void refresh() {}
    virtual void doClickAction();  // walks the figure there, unless fog hides the point
    virtual Rect getAbsRect() const { return box(); }
    bool pickTest(Point onMap) const { return visible() && getAbsRect().contains(onMap); }

    const WorldMapPoint& record;

protected:
    kxForceMapObject(std::string_view layout, const WorldMapPoint&, kxForceMap&);
    kxForceMap& m_map;
};

// A bend of the road, or the camp of an idle chapter.
class kxForceMapNode : public kxForceMapObject {
public:
    kxForceMapNode(const WorldMapPoint&, kxForceMap&);
};

// A city. Its picture and stars show the story's progress there.
class kxForceMapCity : public kxForceMapObject {
public:
    kxForceMapCity(const WorldMapPoint&, kxForceMap&);
    void refresh() override;
    void doClickAction() override;
    Rect getAbsRect() const override;
    void onClick() { kxForceMapObject::doClickAction(); }
    void showPlate();  // shows name and stars, unless fog hides the city
    void keepPlateSize(double zoom);

private:
    Panel& m_plate;  // drawn above the fog, so that the fog's edge never cuts it
};

// A point where the world boss may appear. While it is there, a sign shows whether it can be fought.
class kxForceMapBoss : public kxForceMapObject {
public:
    kxForceMapBoss(const WorldMapPoint&, kxForceMap&);
    void refresh() override;
    void doClickAction() override;
};

}  // namespace kx
