/*
 * Turns taps on the battle's buttons into calls to the combat system and shows the resulting state
 * on the buttons. Two things make up the speed: m_lastSpeed, the chosen x1 or x2, and m_fast,
 * which overrides it for a while. refresh() sets both for a new battle, the Ready moment settles
 * the skip button, and Finish removes pause and the buff list. Whatever changes speed or auto play
 * here must end with updateButtons(), or the buttons show the old state.
 */
#include "gamelogic/battle/hud/controls.h"

#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamelogic/battle/buff_list_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/window.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr int kFastLevel = 40, kFastVip = 3;
constexpr int kSkipShownFrom = 4;  // chapter from which a refused skip is shown locked

bool maySwitch() { return g_Self.getLevel() >= kSwitchLevel; }
// Either level is enough: level 10 with VIP 3 may use it, level 39 with VIP 2 may not.
bool mayBreak() { return g_Self.getLevel() >= kFastLevel || g_Self.getVipLevel() >= kFastVip; }

}  // namespace

BattleControls::BattleControls(Node& wnd) : m_wnd(wnd) {
    // They lie where a talk has its skip button, so the second tap of two is not meant for them.
    auto onTap = [&wnd](std::string_view name, std::function<void()> work) {
        // Taps are dropped while steps run on "switches"; comeIn() starts a wait there for this
        // purpose.
        get<Button>(wnd, name).onTap([&switches = get(wnd, "switches"), work = std::move(work)] {
            if (!running(switches)) work();
        });
    };
    onTap("btnMuilt", [this] { onSpeed(); });
    onTap("btnAuto", [this] { onAuto(); });
    onTap("btnBreak", [this] { onBreak(); });
    onTap("btnSkip", [] { g_CombatSystem->skip(true); });
    get<Button>(wnd, "btnPause").onTap([] {
        if (!g_CombatSystem->isPaused()) showCombatPause();  // a second finger may already have paused the battle
    });
    get<Button>(wnd, "btnBuffTip").onTap([] { showBuffListWnd(true); });
}

void BattleControls::refresh(const Battle& battle) {
    m_fast = false;
    m_lastSpeed = g_CombatSystem->getSpeed();
    get(m_wnd, "layerUIAutoFight").setVisible(!battle.script);
    get(m_wnd, "btnBuffTip").setVisible(!battle.script);
    get(m_wnd, "btnPause").setVisible(g_CombatSystem->canPause());
    updateButtons();
}

void BattleControls::comeIn() {
    constexpr double kHastyTap = 0.5;
    // The wait moves nothing and only blocks the switches for half a second. During a guide it is
    // left out, so that a tap the guide asks for is not lost.
    if (!g_GuideWatch.isGuiding()) play(get(m_wnd, "switches"), steps().wait(kHastyTap));
}

void BattleControls::moment(const Battle& battle, Moment what, const kxHero*) {
    if (what == Moment::Ready) updateSkip();
    if (what == Moment::Finish) {  // the result is on its way
        get(m_wnd, "btnPause").setVisible(false);
        hide<kxBuffListWnd>();
    }
    bool begins = what == Moment::Round && battle.round.accumRound == 1;
    // The lesson comes only at the very level that unlocks the switches, and not if x2 is already
    // chosen.
    if (begins && g_Self.getLevel() == kSwitchLevel && g_GuideWatch.isGuiding() && m_lastSpeed != COMBAT_SPEED_20)
        g_GuideWatch.teachAutoFight();
}

void BattleControls::onSpeed() {
    if (refuse(!maySwitch(), str("玩家", kSwitchLevel, "级开启【战斗加速】"))) return;
    // Toggles the chosen speed, not the current one: with x1 chosen, a tap during god-speed ends
    // god-speed and sets x2.
    m_lastSpeed = m_lastSpeed == COMBAT_SPEED_20 ? COMBAT_SPEED_10 : COMBAT_SPEED_20;
    m_fast = false;
    g_CombatSystem->setSpeed(m_lastSpeed);
    g_CombatSystem->saveSpeedConfig();
    updateButtons();
}

void BattleControls::onAuto() {
    if (refuse(g_CombatSystem->mode().pvp, "PVP只能自动战斗") ||
        refuse(!maySwitch(), str("玩家", kSwitchLevel, "级开启【自动战斗】")))
        return;
    g_CombatSystem->setAutoCombat(!g_CombatSystem->isAutoCombat());
    g_CombatSystem->saveAutoConfig();
    updateButtons();
    g_Bubble.bubbleInfo(g_CombatSystem->isAutoCombat() ? "已切换为自动战斗" : "已切换为手动战斗");
}

void BattleControls::onBreak() {
    if (refuse(!mayBreak(), str("贵族", kFastVip, "或玩家", kFastLevel, "级解锁【神速】"))) return;
    const Battle* battle = g_CombatSystem->battle();
    // God-speed can be switched only in the Fight state and, by the next check, while both sides
    // still have someone standing.
    if (!battle || battle->getCurrStateId() != Battle::State::Fight) return;
    if (battle->left.isAllDied() || battle->right.isAllDied()) return;
    m_fast = !m_fast;
    // Unlike the choice in onSpeed(), this is not saved. Switching god-speed off returns to
    // m_lastSpeed, which it has left untouched.
    g_CombatSystem->setSpeed(m_fast ? COMBAT_SPEED_FAST : m_lastSpeed);
    updateButtons();
}

void BattleControls::updateButtons() {
    auto show = [this](std::string_view name, bool on, bool locked) -> Button& {
        auto& button = get<Button>(m_wnd, name);
        button.setSelected(on);
        get(button, "lock").setVisible(locked);
        return button;
    };
    bool twice = m_lastSpeed == COMBAT_SPEED_20, automatic = g_CombatSystem->isAutoCombat();
    show("btnMuilt", twice, !maySwitch()).setTitle(twice ? "x2" : "x1");
    // The lock stands for the cases that onAuto() refuses, so the two conditions must change
    // together.
    show("btnAuto", automatic, !maySwitch() || g_CombatSystem->mode().pvp).setTitle(automatic ? "自动" : "手动");
    show("btnBreak", m_fast, !mayBreak());
}

// The skip button's state is decided once, when the fight begins.
void BattleControls::updateSkip() {
    // With false this only asks whether the fight may be skipped; the button's tap passes true to
    // do it.
    ECommonState skip = g_CombatSystem->skip(false);
    // A NO in chapter 3 hides the button, and from chapter 4 on it shows it grey with a lock. An
    // answer that is neither YES nor NO hides it in every chapter.
    bool locked = skip == ECommonState::NO && kForceHandler.getCurForceId() >= kSkipShownFrom;
    Node& button = get(m_wnd, "btnSkip");
    button.setVisible(skip == ECommonState::YES || locked);
    button.setGrey(locked);
    get(button, "lock").setVisible(locked);
    // The row is arranged last, once it is settled whether the skip button is visible.
    arrange(get(m_wnd, "switches"));
}

}  // namespace kx
