// The switches of a battle: its speed, whether the heroes act by themselves, its end at once, and the pause.
#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamelogic/battle/hud.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Speed and auto fight open at level 3; the fast mode needs level 40 or VIP 3, either being
// enough.
constexpr int kSwitchLevel = 3, kFastLevel = 40, kFastVip = 3;
constexpr int kSkipShownFrom = 4;  // chapter from which a refused skip is shown locked

bool mayFast() { return g_Self.getLevel() >= kFastLevel || g_Self.getVipLevel() >= kFastVip; }

// Keeps two layers of speed: m_lastSpeed is the normal speed that the player chose, and m_fast a
// temporary boost on top of it. Each handler changes the combat system first and then calls show,
// which redraws the three switches from the current state.
class Controls : public HudPart {
public:
    explicit Controls(Node& wnd) : m_wnd(wnd) {
        get<Button>(wnd, "btnMuilt").onTap([this] { onSpeed(); });
        get<Button>(wnd, "btnAuto").onTap([this] { onAuto(); });
        get<Button>(wnd, "btnBreak").onTap([this] { onBreak(); });
        get<Button>(wnd, "btnSkip").onTap([] { g_CombatSystem->skip(true); });
        get<Button>(wnd, "btnPause").onTap([] { showCombatPause(); });
    }

    void refresh(const Battle&) override {
        m_fast = false;
        // A new battle starts unboosted and takes over the speed that the combat system already
        // has.
        m_lastSpeed = g_CombatSystem->getSpeed();
        get(m_wnd, "btnPause").setVisible(g_CombatSystem->canPause());
        show();
    }
    void moment(const Battle&, Moment what, const kxHero*) override {
        if (what != Moment::Ready) return;
        // Called here for its answer; the button itself calls skip(true). The answer is read at
        // Ready and not in refresh.
        ECommonState skip = g_CombatSystem->skip(false);
        // YES shows the button unlocked. NO shows it with a lock from chapter 4 on and hides it
        // before that, and any other state hides it too.
        bool shown = skip == ECommonState::YES || (skip == ECommonState::NO && kForceHandler.getCurForceId() >= kSkipShownFrom);
        get(m_wnd, "btnSkip").setVisible(shown);
        get(get(m_wnd, "btnSkip"), "lock").setVisible(skip != ECommonState::YES);
        // Must follow the change of visibility, so that the row is laid out with or without the
        // skip button.
        arrange(get(m_wnd, "layerUIAutoFight"));
    }

private:
    void onSpeed() {
        if (refuse(g_Self.getLevel() < kSwitchLevel, str("玩家", kSwitchLevel, "级开启【战斗加速】"))) return;
        // Switches between the two normal speeds and ends the boost, since the new speed replaces
        // it in the combat system.
        m_lastSpeed = m_lastSpeed == COMBAT_SPEED_20 ? COMBAT_SPEED_10 : COMBAT_SPEED_20;
        m_fast = false;
        g_CombatSystem->setSpeed(m_lastSpeed);
        // The normal speed is saved, whereas onBreak saves nothing.
        g_CombatSystem->saveSpeedConfig();
        show();
    }

    void onAuto() {
        // The PvP refusal comes first, so a low-level player in such a fight is told about the
        // mode and not about the level.
        if (refuse(g_CombatSystem->mode().pvp, "PVP只能自动战斗") ||
            refuse(g_Self.getLevel() < kSwitchLevel, str("玩家", kSwitchLevel, "级开启【自动战斗】")))
            return;
        g_CombatSystem->setAutoCombat(!g_CombatSystem->isAutoCombat());
        g_CombatSystem->saveAutoConfig();
        show();
        g_Bubble.bubbleInfo(g_CombatSystem->isAutoCombat() ? "已切换为自动战斗" : "已切换为手动战斗");
    }

    void onBreak() {
        if (refuse(!mayFast(), str("贵族", kFastVip, "或玩家", kFastLevel, "级解锁【神速】"))) return;
        const Battle* battle = g_CombatSystem->battle();
        // Outside the fighting state, or once either side has fallen, a tap is ignored without a
        // message.
        if (!battle || battle->getCurrStateId() != Battle::State::Fight || battle->left.isAllDied() || battle->right.isAllDied()) return;
        m_fast = !m_fast;
        // Ending the boost goes back to the chosen speed: from ×2 to fast and back to ×2.
        g_CombatSystem->setSpeed(m_fast ? COMBAT_SPEED_FAST : m_lastSpeed);
        show();
    }

    void show() {
        auto look = [this](std::string_view name, bool on, bool locked) {
            auto& button = get<Button>(m_wnd, name);
            button.setSelected(on);
            get(button, "lock").setVisible(locked);
        };
        // PvP counts as automatic whatever the player's own setting is, and its switch is shown on
        // and locked.
        bool locked = g_Self.getLevel() < kSwitchLevel, pvp = g_CombatSystem->mode().pvp, automatic = pvp || g_CombatSystem->isAutoCombat();
        bool twice = m_lastSpeed == COMBAT_SPEED_20;
        look("btnMuilt", twice, locked);
        look("btnAuto", automatic, locked || pvp);
        look("btnBreak", m_fast, !mayFast());
        get<Button>(m_wnd, "btnMuilt").setTitle(twice ? "×2" : "×1");
        get<Button>(m_wnd, "btnAuto").setTitle(automatic ? "自动" : "手动");
    }

    Node& m_wnd;
    double m_lastSpeed = COMBAT_SPEED_10;
    bool m_fast = false;
};

}  // namespace

std::unique_ptr<HudPart> battleControls(Node& wnd) { return std::make_unique<Controls>(wnd); }

}  // namespace kx
