/*
 * Runs the button for choosing a focus target and shows its cool-down. `refresh` decides once per
 * battle whether the control appears, `update` redraws it when the number of rounds changes, and a
 * tap checks the state of the battle before it opens the choice.
 */
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// The button that opens the choice of a focus target, with the rounds of cool-down left.
class FocusControl : public HudPart {
public:
    explicit FocusControl(Node& wnd) : m_root(get(wnd, "layerFocus")) {
        get<Button>(m_root, "btnFocus").onTap(onFocus);
    }

    void refresh(const Battle& battle) override {
        m_root.setVisible(g_Self.getLevel() >= kFocusLevel && !battle.mode.pvp && !battle.script);
    }

    void update(const Battle& battle) override {
        // The exchange stores the new value and hands back the old one. The start value of -1
        // makes the first update draw even when no rounds are left.
        if (std::exchange(m_rounds, battle.focusRounds) == battle.focusRounds) return;
        auto& countdown = get<Label>(m_root, "spriteFocusCD");
        countdown.setText(str(m_rounds));
        countdown.setVisible(m_rounds > 0);
        get(m_root, "spriteFocus").setGrey(m_rounds > 0);
        get(m_root, "focusName").setVisible(m_rounds == 0);
    }

private:
    static void onFocus() {
        const Battle* battle = g_CombatSystem->battle();
        // These cases end the tap silently. Only the one with the ring or its target, further
        // down, gives the player a reason.
        if (!battle || !battle->isFighting() || battle->left.isAllDied() || battle->right.isAllDied()) return;
        if (g_CombatSystem->isPaused() || !g_CombatSystem->canFocus()) return;
        if (!refuse(battle->isRingShown() || battle->getQteTarget(), "当前正在QTE中")) showCombatFocus();
    }

    Node& m_root;
    int m_rounds = -1;
};

}  // namespace

std::unique_ptr<HudPart> focusControl(Node& wnd) { return std::make_unique<FocusControl>(wnd); }

}  // namespace kx
