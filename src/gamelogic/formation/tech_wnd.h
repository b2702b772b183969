#pragma once
#include "gamecore/player/tech.h"
#include "gamelogic/formation/tech_stage.h"
#include "gamelogic/shared/tabs.h"

namespace kx {

// The player's formations: their list, the selected one on its stage, and tabs that describe and raise it.
class kxTechWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/formation/tech", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndTech"};
    kxTechWnd();

    void refresh();  // selects the formation in use

    const Formation& record() const { return *m_record; }
    std::shared_ptr<const FormationDetail> detail() const { return kFormation.getFormationDetail(m_record->id); }
    void activate() { onCell(*m_record); }
    // Each tab calls one of these to choose the middle panel.
    void showStage();
    void showSkillRing();

private:
    void refreshUpdate();
    void refreshCell(Node& cell, const Formation&);
    void onCell(const Formation&);

    const Formation* m_record = &kxFormationCsvTable.records().at(0);
    std::vector<Node*> m_cells;  // in the order of the table
    kxTechWnd_Point pointLayer{get("pointLayer")};
    kxTechWnd_Middle middleLayer{get("middleLayer")};
};

std::unique_ptr<TabPage> createTechDetail(Node& layer, kxTechWnd&);
std::unique_ptr<TabPage> createTechUpgrade(Node& layer, kxTechWnd&);
std::unique_ptr<TabPage> createTechActSkill(Node& layer, kxTechWnd&);

}  // namespace kx
