/*
 * Keeps the gauge of the player's formation god in step with the battle and turns a touch into a
 * cast. `refresh` sets the icon and name for a new battle and resets the remembered percentage.
 * `updateLegendEnergy` then redraws only when the whole percentage differs from the remembered
 * one.
 */
#include "gamelogic/battle/hud/formation_god.h"

#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/tables/formations.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/panel.h"
#include "platform/sprite.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {

FormationGod::FormationGod(Node& wnd)
    : m_root(get(wnd, "layerUILegend")), m_full(get<kxUIAnimation>(m_root, "fxLegend")) {
    get<Button>(m_root, "btnLegendTouch").onTap([this] { onLegendTouch(); });
}

void FormationGod::refresh(const Battle& battle) {
    const kxCombatLegend& god = battle.left.legend;
    const Formation* row = god.isEmpty() ? nullptr : kxFormationCsvTable.getRecord(god.getId());
    setPicture(get<Sprite>(m_root, "spriteLegendIcon"),
               row ? kxFormationCsvTable.getFormationBigSkillIcon(row->id) : "icons/formation");
    get<Label>(m_root, "legendName").setText(row ? row->name : "");
    get(m_root, "percent").setVisible(row != nullptr);
    get(m_root, "gauge").setGrey(!row);
    // The effect is hidden and the percentage forgotten before the call below, so the gauge is
    // redrawn even if the new battle starts at the old value.
    m_full.setAnimation("hide", false);
    m_lastEnergyPercent = -1;
    updateLegendEnergy(god);
}

void FormationGod::update(const Battle& battle) {
    // The gauge stands still during a banner and catches up in the first frame after it.
    if (!battle.isBannerShown()) updateLegendEnergy(battle.left.legend);
}

void FormationGod::updateLegendEnergy(const kxCombatLegend& god) {
    // The cast cuts off the fraction: 99.9 becomes 99, so the full effect waits for a true 100.
    int percent = static_cast<int>(god.getEnergyPercent()), before = std::exchange(m_lastEnergyPercent, percent);
    if (percent == before) return;
    if (percent == 100) m_full.playAnimationOnce("enter", "loop");
    else if (before == 100) m_full.playAnimationOnce("exit", "hide");
    get<Bar>(m_root, "progressLegendEnergy").slideTo(percent);
    get<Label>(m_root, "percent").setText(str(percent, '%'));
}

// The battle itself checks whether the skill may be cast at this moment.
void FormationGod::onLegendTouch() {
    const Battle* battle = g_CombatSystem->battle();
    if (!battle) return;
    const kxCombatLegend& god = battle->left.legend;
    if (god.isEmpty()) g_Bubble.bubbleInfo("当前没有激活的剑魄");
    if (refuse(battle->mode.pvp, "PVP自动释放剑魄技能") ||
        refuse(god.getEnergy() > 0 && !god.isCanExec(), "剑魄能量未满"))
        return;
    if (god.isCanExec() && !battle->isBannerShown() && !g_CombatSystem->isPaused()) g_CombatSystem->input(Input::God);
}

}  // namespace kx
