#pragma once
#include "gamecore/enums.h"
#include "gamelogic/shared/panel.h"

#include <memory>

namespace kx {

// What a building calls out while something can be done there, from the file of its feature; "" when there is nothing.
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
    Node* getBuildNode(EBuildingType) const;  // what takes its touches

private:
    std::vector<Ref<Building>> m_buildings;
};

}  // namespace kx
