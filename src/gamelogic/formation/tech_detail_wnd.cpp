/*
 * Shows a pop-up with a formation's texts, level and list of skills. The window fills its own
 * labels and then a grid with one item for each skill id from the table, and each item looks up
 * its skill and the player's progress for itself. A formation that the player does not hold is
 * described at level 0.
 */
#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// One skill of a formation. A passive one is grey until it is unlocked.
struct kxTechSkillItem : Panel {
    kxTechSkillItem() : Panel("layout/formation/tb_techskillitem") {}

    void refresh(const Formation& formation, int skillId) {
        const FormationSkill* skill = kxFormationSkillCsvTable.getRecord(skillId);
        // An id without a table row hides its item, and the rest of the method needs the row.
        setVisible(skill != nullptr);
        if (!skill) return;
        bool active = skillId == formation.actSkill;
        auto held = kFormation.getFormationDetail(formation.id);
        // Only the active skill has a level of its own. A passive one passes 0 to the description
        // below, and so does the active skill of a formation not held.
        int level = active && held ? held->ActSkill.Level : 0;
        setPicture(get<Sprite>("icon"), skill->icon);
        get<Label>("name").setText(skill->name);
        get<Label>("kind").setText(active ? "主动技能" : "被动技能");
        get<Label>("level").setText(active ? str("Lv.", level) : "");
        get<Label>("desc").setText(kxFormationSkillCsvTable.getSkillLabel(skillId, level).value_or(""));
        // Only passive skills can turn grey. The active one keeps its colours even at Lv.0.
        setGrey(!active && !kFormation.isPassiveActive(formation.id, skillId));
    }
};

// Describes a formation and its skills, at the levels that the player has reached.
class kxTechDetailWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/formation/techdetail",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};

    void refresh(const Formation& formation) {
        auto held = kFormation.getFormationDetail(formation.id);
        setPicture(get<Sprite>("bigIcon"), formation.icon);
        get<Label>("lbName").setText(formation.name);
        get<Label>("lbDescShort").setText(formation.descShort);
        get<Label>("lbDesc").setText(formation.desc);
        get<Label>("lbLevel").setText(str("LV.", held ? held->Level : 0));
        // The grid supplies just the skill id, so the formation is captured for the items; they
        // need it to tell active from passive.
        m_skills.fill(kxFormationCsvTable.getAllSkillId(formation.id),
                      [&formation](kxTechSkillItem& row, int skillId) { row.refresh(formation, skillId); });
    }

private:
    Grid<kxTechSkillItem> m_skills{get("skills")};
};

}  // namespace

void showTechDetailWnd(const Formation& formation) { open<kxTechDetailWnd>(formation); }

}  // namespace kx
