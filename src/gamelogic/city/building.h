#pragma once
#include "gamecore/enums.h"
#include "gamelogic/shared/panel.h"

#include <memory>

namespace kx {

// Registers the text of a building's tip bubble from its feature's file. An empty text means no tip.
//     const BuildingTip kFree(EBuildingType::Bar, [] { return freeDraw() ? "免费" : ""; });
class BuildingTip {
public:
    BuildingTip(EBuildingType, std::function<std::string_view()> text);
};

class Building;

// The ten buildings of the city, each the entrance to a feature.
class kxMainWnd_Building {
public:
    explicit kxMainWnd_Building(Panel& city);
    ~kxMainWnd_Building();
    void showTip();
    Node* getBuildNode(EBuildingType) const;  // the building's touch area

private:
    std::vector<Ref<Building>> m_buildings;
};

}  // namespace kx
