#include "gamelogic/battle/combat_wnd.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/battle/talks.h"
#include "gamelogic/world_boss/openers.h"
#include "platform/stage.h"

namespace kx {
namespace {

// A HUD layer that slides in from the upper or the lower edge of the screen.
struct Slide {
    std::string_view layer;
    double from;
    bool tutorialTarget = false;  // stays put at the level where the tutorial points at it
};
constexpr double kAbove = 160, kBelow = -200, kSlideSeconds = 0.3;
constexpr Slide kPopup[] = {
    {"layerRecord", kAbove},   {"layerBoss", kAbove},        {"nodeBox", kAbove},
    {"layerUIRound", kAbove},  {"layerTarget", kAbove},      {"layerUIConsole", kBelow},
    {"layerUILegend", kBelow}, {"layerFocus", kBelow, true}, {"layerUIAutoFight", kBelow, true},
};

bool isShown(std::string_view name) {
    kxBaseWnd* wnd = kxWndScene::current().found(name);
    return wnd && wnd->isShow();
}

}  // namespace

kxCombatWnd::kxCombatWnd() {
    get("nodeScene").add(Ref<Node>(&m_stage.scene()));
    m_stage.onMoment = [this](Moment what, const kxHero* hero) { onMoment(what, hero); };
    for (auto part : {roundPlate, recordBar, bossHud, bossBoxes, focusControl, lowHealthWarning, banners})
        m_own.push_back(part(*this));
    m_own.push_back(tapRing(*this, m_stage));
    m_own.push_back(energyBalls(m_stage));
    for (auto& part : m_own) m_parts.push_back(part.get());
}

void kxCombatWnd::onShow() {
    for (kxBaseWnd* wnd : kxWndScene::current().shown()) {
        if (wnd == this || !wnd->desc().fullScreen || !wnd->visible()) continue;
        wnd->setVisible(false);
        m_covered.emplace_back(wnd);
    }
}

void kxCombatWnd::onHide() {
    for (auto& wnd : std::exchange(m_covered, {}))
        if (wnd) wnd->setVisible(true);
    m_stage.close();
    // A fight can end from outside while any of these is open.
    for (const char* name :
         {"wndTalk", "wndNewBoss", "wndCombatPause", "wndCombatFocus", "wndBuffList", "wndWorldBossReborn"})
        if (isShown(name)) kxWndScene::current().found(name)->hide();
    g_CombatSystem->setNormalSpeed();  // last, since a window may have slowed the fight down
}

void kxCombatWnd::refresh() {
    const Battle* battle = g_CombatSystem->battle();
    if (!battle) return;
    m_stage.open(*battle, g_CombatSystem->ground().combatSceneId);
    hideUI();
    for (HudPart* part : m_parts) part->refresh(*battle);
}

void kxCombatWnd::onMoment(Moment what, const kxHero* hero) {
    const Battle& battle = *g_CombatSystem->battle();
    for (HudPart* part : m_parts) part->moment(battle, what, hero);
    if (what == Moment::Ready && !battle.script) startTalk();  // a script has talks of its own
    if (what == Moment::Revival) showWorldBossRebornWnd();
}

void kxCombatWnd::onFrameUpdate(double frameTime) {
    g_CombatSystem->update(frameTime);
    m_stage.update(g_CombatSystem->isPaused() ? 0 : frameTime * stage().timeScale());
    const Battle* battle = g_CombatSystem->battle();
    if (!battle) return;
    if (g_CombatSystem->isPaused() && !battle->script) endLongPause(frameTime);
    for (HudPart* part : m_parts) part->update(*battle);
}

// In the very first level a pause ends by itself unless a talk is shown: a new player may not know how to resume.
void kxCombatWnd::endLongPause(double frameTime) {
    constexpr int kFirstLevel = 1001;
    constexpr double kLongestPause = 5;
    if (g_CombatSystem->combatType != COMBAT_TYPE_FORCE || g_CombatSystem->levelId() != kFirstLevel) return;
    if (!m_hud.visible() || isShown("wndGuide") || isShown("wndGuideTalk")) return;
    m_pausedFor += frameTime;
    if (m_pausedFor < kLongestPause) return;
    m_pausedFor = 0;
    g_CombatSystem->resume();
}

// ---- Showing and hiding the HUD ----

void kxCombatWnd::hideUI() {
    m_hud.setVisible(false);
    get("nodeBossWarning").setVisible(false);
}

void kxCombatWnd::showUI() {
    const Battle* battle = g_CombatSystem->battle();
    if (m_hud.visible() || !battle) return;
    m_hud.setVisible(true);
    for (HudPart* part : m_parts) part->comeIn();
    if (!battle->script && !g_GuideWatch.isGuiding()) popupUI();
}

void kxCombatWnd::popupUI() {
    Point place{m_hud.size().width / 2, m_hud.size().height / 2};  // each layer fills the screen
    for (const Slide& slide : kPopup) {
        if (slide.tutorialTarget && g_Self.getLevel() == kSwitchLevel) continue;
        Node& layer = get(slide.layer);
        layer.setPosition(place + Point(0, slide.from));
        play(layer, steps().moveTo(place, kSlideSeconds));
    }
}

void leaveBattle() { g_CombatSystem->leave(); }

}  // namespace kx
