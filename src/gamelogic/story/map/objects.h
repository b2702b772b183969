#pragma once
#include "gamecore/tables/world_map.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class kxForceMap;

// A place on the world map that can be tapped. It stands with its middle on its point.
class kxForceMapObject : public Panel {
public:
    virtual void refresh() {}
    virtual void doClickAction();  // sends the figure there, unless fog hides it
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

// A city, whose roof and stars tell how far the story has come there.
class kxForceMapCity : public kxForceMapObject {
public:
    kxForceMapCity(const WorldMapPoint&, kxForceMap&);
    void refresh() override;
    void doClickAction() override;
    Rect getAbsRect() const override;
    void onClick() { kxForceMapObject::doClickAction(); }
    void showPlate();  // unless fog hides the city

private:
    Panel& m_plate;  // name and stars lie over the fog, so that its edge never cuts them
};

// Where the world boss may stand. While he does, a sign tells whether he can be fought.
class kxForceMapBoss : public kxForceMapObject {
public:
    kxForceMapBoss(const WorldMapPoint&, kxForceMap&);
    void refresh() override;
    void doClickAction() override;
};

}  // namespace kx
