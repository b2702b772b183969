// The three tabs of the formation window. A formation that is not activated shows level 0 and cannot be raised.
#include "gamecore/audio.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/game_common.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/tech_parts.h"
#include "gamelogic/formation/tech_wnd.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/progress.h"
#include "network/msg_formation.h"
#include "platform/sprite.h"
#include "platform/ui/bar.h"

namespace kx {
namespace {

// The base of the three tab pages. It gives access to the formation that is selected in the window.
class TechPage : public TabPage {
protected:
    // The panel is created inside the layer and the page only refers to it, so the layer must
    // outlive the page's use of it.
    TechPage(Node& layer, kxTechWnd& wnd, std::string_view layout)
        : parent(wnd), m_page(layer.emplace<Panel>(layout)) {}

    // Asked of the window each time, so the pages follow a new selection without being told the
    // formation.
    int id() const { return parent.record().id; }
    // Gives a default record for a formation that is not activated, so callers can read levels
    // without a null check. Where the difference matters, they ask parent.detail() instead.
    FormationDetail held() const {
        auto detail = parent.detail();
        return detail ? *detail : FormationDetail{};
    }
    // Level 0 has no bonuses and skips the table. Callers index the empty map, which gives 0 for
    // each attribute.
    std::map<EAttrType, int> attributesAt(int level) const {
        return level > 0 ? kxFormationAttrCsvTable.calFormationAttr(id(), level) : std::map<EAttrType, int>();
    }
    // A level without a description gives an empty text.
    std::string skillAt(int level) const {
        return kxFormationSkillCsvTable.getSkillLabel(parent.record().actSkill, level).value_or("");
    }
    void write(std::string_view label, std::string text) { m_page.get<Label>(label).setText(std::move(text)); }

    kxTechWnd& parent;
    Panel& m_page;
};

// Shows the formation's current attribute bonuses and its active skill.
class kxTechWnd_Detail : public TechPage {
public:
    kxTechWnd_Detail(Node& layer, kxTechWnd& wnd) : TechPage(layer, wnd, "layout/formation/tech_detail_tab") {
        m_page.get<Button>("btnAttr").onTap(showTechUpgradeTipWnd);
    }

    // Redraws the stage as well, because the tabs share the middle of the window and another tab
    // may have left the skill ring there.
    void refresh() override {
        parent.showStage();
        write("lbName", parent.record().name);
        write("lbSkillDesc", skillAt(held().ActSkill.Level));
        setPicture(m_page.get<Sprite>("skillIcon"), kxFormationCsvTable.getFormationBigSkillIcon(id()));
        // Kept as a local copy that can change, because looking up a missing attribute with []
        // inserts it with value 0.
        auto values = attributesAt(held().Level);
        forEachAttribute(m_page, [&](Node& row, EAttrType type) {
            get<Label>(row, "text").setText(str(getItemPropStr(type), ": ", values[type]));
        });
    }
};

// Raises the formation's level with experience, or its grade once it has reached the grade's level cap.
class kxTechWnd_Upgrade : public TechPage {
public:
    kxTechWnd_Upgrade(Node& layer, kxTechWnd& wnd) : TechPage(layer, wnd, "layout/formation/tech_upgrade_tab") {
        m_page.get<Button>("btnUpgrade").onTap([this] {
            // The player's level is checked before the costs. The step is worked out again at the
            // tap, so the check uses the current costs and not those drawn last.
            if (refuse(held().Level >= g_Self.getLevel(), "已达到主公最大等级") || shortOf(step().costs)) return;
            send(GS_Formation_LevelUpgrade_Req{.FormationId = id()});
        });
        m_page.get<Button>("btnActivate").onTap([this] { parent.activate(); });
        m_page.get<Button>("btnGrade").onTap([this] {
            // A grade depends on its costs alone here; the player's level limits only the level
            // button.
            if (!shortOf(step().costs)) send(GS_Formation_GradeUpgrade_Req{.FormationId = id()});
        });
    }

    void refresh() override {
        parent.showStage();
        TechStep next = step();
        bool grade = next.kind == TechStep::Grade;
        m_page.get("layerLevel").setVisible(!grade);
        m_page.get("layerGrade").setVisible(grade);
        m_page.get("btnUpgrade").setVisible(next.kind == TechStep::Level);
        // Activation is offered only while the formation is not held. The step is then a default
        // one, so its costs do not describe a real upgrade.
        m_page.get("btnActivate").setVisible(!parent.detail());
        // The second condition keeps the sign for the maximum away from a formation that is not
        // activated, whatever kind its default step has.
        m_page.get("lbMax").setVisible(next.kind == TechStep::Top && parent.detail());
        refreshCosts(m_page.get("costs"), next.costs);
        // The level and grade parts exclude each other. While the grade part shows, refreshLevel()
        // does not run and m_shown keeps the state drawn before, so a rise up to the cap is
        // noticed when the level part returns.
        if (!grade) return refreshLevel(next.kind == TechStep::Level);
        write("lbCap", str(held().Level, "级"));
        write("lbNextCap", str(next.nextCap, "级"));
        setPicture(m_page.get<Sprite>("gradeIcon"), parent.record().icon);
    }

private:
    // The check comes first because held() would pass a default record to nextTechStep() as if the
    // formation were active.
    TechStep step() const { return parent.detail() ? nextTechStep(held()) : TechStep{}; }

    // Whether the formation that the page showed last has gained a level or a grade since.
    bool hasRisen() {
        // Each call also replaces the remembered state, so a rise is reported once. Formation 3
        // going from level 4 to 5 gives true; switching from it to formation 6 at level 20 gives
        // false, because the ids differ.
        FormationDetail now = held(), before = std::exchange(m_shown, now);
        return now.FormationId == before.FormationId && (now.Level > before.Level || now.Grade > before.Grade);
    }

    void refreshLevel(bool canRise) {
        // Called on every level redraw, even without a rise, since the call itself records what is
        // now shown.
        if (hasRisen()) {
            g_Audio.playSound(AudioDefine::UI_TECH_UPGRADE);
            auto& flourish = m_page.get<kxUIAnimation>("flourish");
            flourish.refreshBone("effect/rig/jianpo/scene_zhenxing_shengji1/scene_zhenxing_shengji1");
            flourish.setAnimation("animation", false);
        }
        int level = held().Level;
        write("lbLevel", str(level, "级"));
        write("lbNextLevel", str(level + 1, "级"));
        m_page.get("nextLevel").setVisible(canRise);
        // Comes after the texts and the visibility are set, so that it works on their final state.
        arrange(m_page.get("levels"));
        // At level 5 the two columns hold the bonuses of levels 5 and 6. When no rise is possible,
        // the second asks for level 0, gets an empty map, and its labels are left blank.
        auto now = attributesAt(level), next = attributesAt(canRise ? level + 1 : 0);
        forEachAttribute(m_page, [&](Node& row, EAttrType type) {
            get<Label>(row, "name").setText(std::string(getItemPropStr(type)));
            get<Label>(row, "now").setText(str('+', now[type]));
            get<Label>(row, "next").setText(canRise ? str('+', next[type]) : "");
            get(row, "up").setVisible(canRise);
        });
    }

    // The state at the last level redraw, used only by hasRisen().
    FormationDetail m_shown;
};

// Raises the active skill by a star. An attempt can fail; each failure adds blessing.
class kxTechWnd_ActSkill : public TechPage {
public:
    kxTechWnd_ActSkill(Node& layer, kxTechWnd& wnd) : TechPage(layer, wnd, "layout/formation/tech_skill_tab") {
        m_page.get<Button>("btnLevel").onTap([this] {
            // The null check must come first, since the costs are read through the pointer. It
            // also makes the button do nothing at the last star or for a formation that is not
            // activated.
            if (step() && !shortOf(step()->costList, &parent))
                send(GS_Formation_ActSkillLevel_Req{.FormationId = id()});
        });
    }

    void refresh() override {
        constexpr double kMaxPercent = 99;
        // This tab shows the gems in the middle in place of the stage that the other two ask for.
        parent.showSkillRing();
        FormationSkillHeld skill = held().ActSkill;
        write("lbTitle", str(skill.Level, "星效果："));
        write("lbDesc", skillAt(skill.Level));

        // Null has two meanings, the last star reached or a formation not activated, and
        // parent.detail() tells them apart for the sign below.
        const FormationActSkillUpgrade* next = step();
        m_page.get("layerLevel").setVisible(next != nullptr);
        m_page.get("lbMax").setVisible(!next && parent.detail());
        // The labels below belong to a next star, and without one there is nothing to read them
        // from.
        if (!next) return;
        int fullBless = gameCommonTable->formation.skillBlessMax;
        write("lbNextTitle", str(next->lvl, "星效果："));
        write("lbNextDesc", skillAt(next->lvl));
        // The rate is stored as a fraction: 0.25 is shown as 25%.
        write("lbRate", str("成功率:", next->rate * 100, '%'));
        write("lbBless", str(skill.Bless, '/', fullBless));
        m_page.get<Bar>("bar").setPercent(percentOf(skill.Bless, fullBless, kMaxPercent));
        refreshCosts(m_page.get("costs"), next->costList);
    }

private:
    // Depends on the held record, so the result changes as soon as a new star is stored; it is
    // asked for again at each use.
    const FormationActSkillUpgrade* step() const { return parent.detail() ? nextActSkillStep(held()) : nullptr; }
};

}  // namespace

// The page classes are local to these sources, so the window creates its tabs through these three
// functions and knows them only as TabPage. The caller owns the page, which keeps references to
// the layer and the window.
std::unique_ptr<TabPage> createTechDetail(Node& layer, kxTechWnd& wnd) {
    return std::make_unique<kxTechWnd_Detail>(layer, wnd);
}
std::unique_ptr<TabPage> createTechUpgrade(Node& layer, kxTechWnd& wnd) {
    return std::make_unique<kxTechWnd_Upgrade>(layer, wnd);
}
std::unique_ptr<TabPage> createTechActSkill(Node& layer, kxTechWnd& wnd) {
    return std::make_unique<kxTechWnd_ActSkill>(layer, wnd);
}

}  // namespace kx
