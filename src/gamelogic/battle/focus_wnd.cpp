// The enemy whom all of the player's heroes strike: chosen on the field while the battle waits.
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/battle/hud.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr int kFocusLevel = 5;
constexpr double kMiddle = 70;  // of a man, above his feet

class Control : public HudPart {
public:
    explicit Control(Node& wnd) : m_root(get(wnd, "layerFocus")) {
        get<Button>(m_root, "btnFocus").onTap([] { onFocus(); });
    }
    void refresh(const Battle& battle) override {
        m_root.setVisible(g_Self.getLevel() >= kFocusLevel && !battle.mode.pvp && !battle.script);
        m_rounds = -1;
    }
    void update(const Battle& battle) override {
        if (std::exchange(m_rounds, battle.focusRounds) == battle.focusRounds) return;
        m_text.setText(m_rounds > 0 ? str(m_rounds) : "集火");
        get(m_root, "ring").setVisible(m_rounds == 0);
    }

private:
    static void onFocus() {
        const Battle* battle = g_CombatSystem->battle();
        if (!battle || !battle->isFighting() || battle->left.isAllDied() || battle->right.isAllDied() || !g_CombatSystem->canFocus()) return;
        if (!refuse(battle->isRingShown() || battle->getQteTarget(), "当前正在QTE中")) showCombatFocus();
    }

    Node& m_root;
    Label& m_text = get<Label>(m_root, "focusRounds");
    int m_rounds = -1;
};

class kxCombatFocusWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/combat_focus"};
    kxCombatFocusWnd() {
        get<Button>("btnTouchTest").onTap([this] { hide(); });
        for (std::size_t i = 0; i < m_targets.size(); ++i)
            m_targets[i]->onTap([this, cell = static_cast<int>(i) + 1] {
                g_CombatSystem->input(Input::Focus, cell);
                hide();
            });
    }
    void refresh() {
        const Battle* battle = g_CombatSystem->battle();
        for (std::size_t i = 0; i < m_targets.size(); ++i) {
            const kxHero* hero = battle ? battle->right.livingAt(static_cast<int>(i) + 1) : nullptr;
            m_targets[i]->setVisible(hero != nullptr);
            if (hero) m_targets[i]->setPosition(hero->position() + Point(0, kMiddle));
        }
    }

private:
    void onShow() override { g_CombatSystem->pause(); }
    void onHide() override { g_CombatSystem->resume(); }
    std::vector<Button*> m_targets = getAll<Button>("target");
};

}  // namespace

std::unique_ptr<HudPart> focusControl(Node& wnd) { return std::make_unique<Control>(wnd); }
void showCombatFocus() { open<kxCombatFocusWnd>(); }

}  // namespace kx
