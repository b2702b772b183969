// The god of the player's formation: his energy, and his skill, which a touch sets off at full energy.
#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/battle/hud.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// refresh() draws what stays fixed during a battle. update() runs each frame, but touches the
// energy bar, its text and the full mark only when the whole percentage has changed.
class God : public HudPart {
public:
    explicit God(Node& wnd) : m_root(get(wnd, "god")) {
        get<Button>(m_root, "spriteLegendIcon").onTap([] { onLegendTouch(); });
    }

    void refresh(const Battle& battle) override {
        // Without a formation row a stock icon and the text for "no god" stand in. The grey tint
        // depends on the battle's legend instead.
        const Formation* row = kxFormationCsvTable.getRecord(battle.left.legend.getId());
        setPicture(get<Sprite>(m_root, "icon"), row ? row->icon : "icons/formation");
        get<Label>(m_root, "godName").setText(row ? row->name : "无剑魄");
        m_root.setGrey(battle.left.legend.isEmpty());
        // No real percentage is -1, so the next update() draws even if this battle starts at the
        // energy that the last one ended with.
        m_percent = -1;
    }

    void update(const Battle& battle) override {
        // The fraction is cut off, so 99.9 shows as 99%.
        int percent = static_cast<int>(battle.left.legend.getEnergyPercent());
        if (std::exchange(m_percent, percent) == percent) return;
        m_energy.slideTo(percent);
        get<Label>(m_root, "percent").setText(str(percent, '%'));
        get(m_root, "full").setVisible(battle.left.legend.isCanExec());
    }

private:
    static void onLegendTouch() {
        Battle* battle = g_CombatSystem->battle();
        if (!battle) return;
        const kxCombatLegend& god = battle->left.legend;
        // The checks stop at the first refusal, so one touch gives at most one of these messages.
        if (refuse(god.isEmpty(), "当前没有激活的剑魄") || refuse(battle->mode.pvp, "PVP自动释放剑魄技能") ||
            refuse(god.getEnergy() > 0 && !god.isCanExec(), "剑魄能量未满"))
            return;
        // A touch during a pause is dropped, not kept for later.
        if (!g_CombatSystem->isPaused()) g_CombatSystem->input(Input::God);
    }

    Node& m_root;
    Bar& m_energy = get<Bar>(m_root, "energy");
    int m_percent = -1;
};

}  // namespace

std::unique_ptr<HudPart> formationGod(Node& wnd) { return std::make_unique<God>(wnd); }

}  // namespace kx
