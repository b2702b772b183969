#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/shared/panel.h"

namespace kx {
namespace {

// The banners before a battle: the boss warning and the start of the fight.
class Banners : public HudPart {
public:
    explicit Banners(Node& wnd)
        : m_bossWarning(get<kxUIAnimation>(wnd, "nodeBossWarning")),
          m_readyStart(get<kxUIAnimation>(wnd, "layerReadyStart")) {}

    void refresh(const Battle& battle) override {
        m_readyStart.setVisible(false);
        m_bossWarning.setVisible(false);
        if (!g_CombatSystem->isBossLevel() || !battle.getBossHero() || !m_bossWarning.skeleton()) return;
        show(m_bossWarning, "ui_bosscoming");
        play(m_bossWarning, steps().wait(m_bossWarning.skeleton()->clipLength("animation") * COMBAT_SPEED_10).hide());
    }

    // The start banner waits until the talk before the battle is over.
    void update(const Battle& battle) override {
        if (!battle.isBannerShown()) m_readyStart.setVisible(false);
        else if (!m_readyStart.visible() && !battle.isHeld() && !battle.script) show(m_readyStart, "ui_readygo");
    }

private:
    // Slowed down so that it plays at its drawn pace at battle speed x1.
    static void show(kxUIAnimation& banner, std::string_view sound) {
        banner.setAnimation("animation", false, 1 / COMBAT_SPEED_10);
        banner.setVisible(true);
        g_Audio.playSound(str("audio/sound/", sound, ".mp3"));
    }

    kxUIAnimation &m_bossWarning, &m_readyStart;
};

}  // namespace

std::unique_ptr<HudPart> banners(Node& wnd) { return std::make_unique<Banners>(wnd); }

}  // namespace kx
