/*
 * Puts a touch button over each living enemy and turns the chosen one into a Focus input. Showing
 * the window pauses the battle and hiding it resumes it, so each way out only has to hide.
 */
#include "gamecore/combat/combat_system.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Lets the player pick the focus target on the field. The battle is paused meanwhile.
class kxCombatFocusWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/battle/combat_focus", .onNewData = OnNewData::Keep, .name = "wndCombatFocus"};
    kxCombatFocusWnd() {
        get<Button>("btnTouchTest").onTap([this] { hide(); });
        // Each handler copies its own number, the first button 1, the second 2. refresh() counts
        // the same way, so button order must stay cell order.
        for (int cell = 1; Button * button : m_buttons) button->onTap([this, cell = cell++] { onTouch(cell); });
    }

    void refresh() {
        const Battle* battle = g_CombatSystem->battle();
        for (int cell = 1; Button * button : m_buttons) {
            const kxHero* enemy = battle ? battle->right.livingAt(cell++) : nullptr;
            button->setVisible(enemy != nullptr);
            // The position comes from the battle window's stage, so that window must be open
            // whenever there is an enemy to mark.
            if (enemy) button->setPosition(found<kxCombatWnd>()->battleStage().getFocusPos(*enemy));
        }
    }

private:
    void onShow() override { g_CombatSystem->pause(); }
    void onHide() override { g_CombatSystem->resume(); }
    void onTouch(int cell) {
        g_CombatSystem->input(Input::Focus, cell);
        hide();
    }

    std::vector<Button*> m_buttons = getAll<Button>("btnTouch");  // by cell
};

}  // namespace

void showCombatFocus() { open<kxCombatFocusWnd>(); }

}  // namespace kx
