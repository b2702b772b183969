/*
 * Puts the formation editor, the formation tech windows and the war souls window in the gallery.
 * Three helpers first place player level, formations or talents in the client's records and then
 * open the window, so it is built from that state. The remaining entries open tips and totals from
 * values written out in the table.
 */
#include "../gallery.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/tech_wnd.h"
#include "gamelogic/shared/wnd_scene.h"
#include "samples.h"

namespace kx {
namespace {
using namespace formation;

void openEditor(int roleLevel) {
    haveFullLayout(roleLevel);
    showFormationWnd();
    confirmLayout();
}

// haveWind derives the passive skills from the level, one for each ten levels and at most eight:
// level 34 gives three, level 94 gives eight. The grade is passed separately and has to be chosen
// to suit the level.
void openTech(std::string_view tab, int level, int grade, int skillLevel = 4) {
    story::setPlayerLevel(60);
    haveRank(4);
    haveWind(level, grade, skillLevel);
    open<kxTechWnd>().selectTab(tab);
}

// Talents with ids up to lastId are held at their highest level, so 0 shows a player who has begun
// none.
void openTalents(int roleLevel, int lastId) {
    story::setPlayerLevel(roleLevel);
    haveTalents(lastId);
    showZhanhunTalentWnd();
}

const Exhibit kExhibits[] = {
    {"formation_editor", [] { openEditor(60); }},
    {"formation_editor_locked", [] { openEditor(25); }},
    {"formation_tech", [] { openTech("tabDetail", 34, 4); }},
    {"formation_tech_level", [] { openTech("tabUpgrade", 94, 9); }},
    {"formation_tech_grade", [] { openTech("tabUpgrade", 10, 1); }},
    {"formation_tech_top", [] { openTech("tabUpgrade", 100, 9); }},
    {"formation_tech_skill", [] { openTech("tabActSkill", 34, 4); }},
    {"formation_tech_skill_top", [] { openTech("tabActSkill", 34, 4, 12); }},
    {"formation_tech_none",
     [] {
         // Both records are replaced by default ones, so no formation is held when the upgrade tab
         // is chosen.
         story::have(FormationInfo{});
         story::have(BattleLayout{});
         open<kxTechWnd>().selectTab("tabUpgrade");
     }},
    {"formation_tip", [] { showTechTipWnd(*kxFormationSkillCsvTable.getRecord(208)); }},
    {"formation_totals", [] { showTechAttrWnd({{EAttrType::HP, EAttrAdditionType::Fixed, 42500}}); }},
    {"formation_upgrade_tip",
     [] {
         story::have(FormationInfo{.AttrList = {{EAttrType::HP, EAttrAdditionType::Fixed, 1540},
                                                {EAttrType::PhysicAttack, EAttrAdditionType::Fixed, 3090}}});
         showTechUpgradeTipWnd();
     }},
    {"formation_souls_new", [] { openTalents(40, 0); }},
    {"formation_souls_begun", [] { openTalents(40, 102); }},
    {"formation_souls_all", [] { openTalents(100, 704); }},
};

}  // namespace
}  // namespace kx
