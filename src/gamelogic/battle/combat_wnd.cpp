#include "gamelogic/battle/combat_wnd.h"

#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/openers.h"
#include "platform/stage.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kBanner = 1.3 * 1.5, kBossComes = 1.3 * 2;  // of the battle's clock
constexpr double kSlide = 0.3, kTopWay = 160, kDownWay = -200;
constexpr int kLowHealth = 30;

}  // namespace

kxCombatWnd::kxCombatWnd() {
    get<Button>("btnBuffTip").onTap([] { showBuffListWnd(true); });
    get("nodeScene").add(Ref<Node>(&m_stage.scene()));
    m_stage.onMoment = [this](Moment what, const kxHero* hero) { onMoment(what, hero); };
    m_parts.push_back(bothSides(*this));
    m_parts.push_back(heroCards(*this));
    m_parts.push_back(battleControls(*this));
    m_parts.push_back(formationGod(*this));
    m_parts.push_back(focusControl(*this));
    m_parts.push_back(bossBoxes(*this));
    m_parts.push_back(tapRing(*this, m_stage));
    m_parts.push_back(energyBalls(m_stage));
}

void kxCombatWnd::refresh() {
    const Battle* battle = g_CombatSystem->battle();
    if (!battle) return;
    m_stage.open(*battle, g_CombatSystem->combatSceneId);
    for (auto& part : m_parts) part->refresh(*battle);
    hideUI();
    m_warned = false;
    stopSteps(m_warning);
    m_warning.setVisible(false);
    if (g_CombatSystem->isBossLevel() && std::ranges::any_of(battle->right.heros, &kxHero::hasBossState)) {
        showOnce("bossWarning", kBossComes);
        g_Audio.playSound("audio/sound/ui_bosscoming.mp3");
    }
}

void kxCombatWnd::onHide() {
    m_stage.close();
    g_CombatSystem->setNormalSpeed();
}

void kxCombatWnd::onMoment(Moment what, const kxHero* hero) {
    const Battle& battle = *g_CombatSystem->battle();
    for (auto& part : m_parts) part->moment(battle, what, hero);
    if (what != Moment::Ready) return;
    g_CombatSystem->pause();  // the talk has all the time it needs
    showBattleTalk(BattleTalk::Before, [this] {
        if (!g_CombatSystem->battle()) return;
        g_CombatSystem->resume();
        showUI();
        showOnce("readyStart", kBanner);
        g_Audio.playSound("audio/sound/ui_readygo.mp3");
    });
}

void kxCombatWnd::finishTalk() {
    hideUI();
    showBattleTalk(BattleTalk::After, [] { g_CombatSystem->talkOver(); });
}

void kxCombatWnd::showOnce(std::string_view effect, double actionTime) {
    auto& animation = get<kxUIAnimation>(effect);
    animation.setAnimation("animation", false, 1 / COMBAT_SPEED_10);
    play(animation, steps().show().wait(actionTime).hide());
}

void kxCombatWnd::hideUI() {
    for (Node* part : {&m_top, &m_down}) {
        stopSteps(*part);
        part->setVisible(false);
    }
}

void kxCombatWnd::showUI() {
    if (m_down.visible()) return;
    for (auto [part, way] : {std::pair{&m_top, kTopWay}, {&m_down, kDownWay}}) {
        Point place{part->size().width / 2, part->size().height / 2};
        part->setPosition(place + Point(0, way));
        part->setVisible(true);
        play(*part, steps().moveTo(place, kSlide, Ease::sineOut()));
    }
}

void kxCombatWnd::onFrameUpdate(double frameTime) {
    g_CombatSystem->update(frameTime);
    m_stage.update(g_CombatSystem->isPaused() ? 0 : frameTime * stage().timeScale());
    const Battle* battle = g_CombatSystem->battle();
    if (!battle) return;
    wakeNewcomer(frameTime);
    for (auto& part : m_parts) part->update(*battle);
    updateWarning(*battle);
}

// The first fight of all never stands still for long: a newcomer may not know how to go on.
void kxCombatWnd::wakeNewcomer(double frameTime) {
    constexpr int kFirstLevel = 1001;
    constexpr double kLongest = 5;
    kxBaseWnd* talk = kxWndScene::current().found("wndTalk");
    if (!g_CombatSystem->isPaused() || g_CombatSystem->combatType != COMBAT_TYPE_FORCE || (talk && talk->isShow()) ||
        g_CombatSystem->combatData.fightReadyAckData.root()["LevelId"].integer() != kFirstLevel)
        return;
    m_pausedFor += frameTime;
    if (m_pausedFor < kLongest) return;
    m_pausedFor = 0;
    g_CombatSystem->resume();
}

// Red light at the sides while all of the player's men are near their end.
void kxCombatWnd::updateWarning(const Battle& battle) {
    bool warn = battle.getCurrStateId() == Battle::State::Fight &&
                std::ranges::all_of(battle.left.heros, [](const kxHero* hero) { return hero->getHpPercent() < kLowHealth; });
    if (std::exchange(m_warned, warn) == warn) return;
    m_warning.setCascadeAll(true);
    if (warn) play(m_warning, steps().show().forever(steps().fadeTo(255, 1.5).fadeTo(128, 1.5)));
    else play(m_warning, steps().fadeTo(0, 1.5).hide());
}

}  // namespace kx
