/*
 * Runs what both result windows share. Showing one hides the interface and the heroes of the
 * battle screen, and hiding it frees the background effect and leaves the battle. In between,
 * arrive fades in the panel and the scene and reveals the parts, and endArrival undoes a reveal
 * that is still under way.
 */
#include "gamelogic/battle/results/result_wnd.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/memory.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/staging.h"

namespace kx {

static constexpr double kFirstPart = 0.15, kNextPart = 0.125, kSceneFades = 1 / 6.;

const FightRoutingSpec& kxBalanceResultWnd::routing() { return fightRouting(g_CombatSystem->combatType); }

void kxBalanceResultWnd::readyGotoLink() {
    hide();
    for (const char* mode : {"wndIdleForce", "wndTrial", "wndPata", "wndForce"}) hideWnd(mode);
}

void kxBalanceResultWnd::onShow() {
    if (auto* fight = found<kxCombatWnd>()) {
        fight->hideUI();
        fight->battleStage().scene().hideHeros();
    }
    g_MemMgr.testUnusedMem();
}

void kxBalanceResultWnd::onHide() {
    get<kxUIAnimation>("effectBg").free();
    leaveBattle();
}

// Stops the reveal of an earlier showing, which may have been closed before all parts had appeared.
void kxBalanceResultWnd::endArrival() {
    // The list is emptied as it is taken, so a second call does nothing.
    for (Node* part : std::exchange(m_arriving, {})) {
        stopSteps(*part);
        part->setVisible(true);
    }
}

void kxBalanceResultWnd::arrive(std::vector<Node*> parts) {
    // During a guide the parts are not staged but stay as the refresh left them.
    if (!g_GuideWatch.isGuiding()) {
        // Hidden parts must go before the list is stored, because endArrival makes each stored
        // part visible.
        std::erase_if(parts, [](const Node* part) { return !part->visible(); });
        m_arriving = std::move(parts);
        reveal(m_arriving, kFirstPart, kNextPart, kNextPart);
    }

    auto& effect = get<kxUIAnimation>("effectBg");
    effect.refreshBone(m_arrival.effect);
    effect.playAnimationOnce("enter", "loop");

    Node &panel = get("layerDetail"), &scene = get("layerScene");
    for (Node* layer : {&panel, &scene}) {
        layer->setCascadeAll(true);
        layer->setOpacity(0);
    }
    play(panel, steps().wait(m_arrival.after).fadeIn(m_arrival.fadesFor));
    // The battle screen is looked up when the fade ends, as it may be gone by then.
    play(scene, steps().fadeIn(kSceneFades).call([] {
        if (auto* fight = found<kxCombatWnd>()) fight->setVisible(false);  // covered: no need to draw it
    }));
}

}  // namespace kx
