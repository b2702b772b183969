#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/hud/hud_part.h"
#include "gamelogic/shared/panel.h"

namespace kx {
namespace {

// What crosses the screen before a battle: that a boss comes, and that the fight begins.
class Banners : public HudPart {
public:
    explicit Banners(Node& wnd)
        : m_bossWarning(get<kxUIAnimation>(wnd, "nodeBossWarning")),
          m_readyStart(get<kxUIAnimation>(wnd, "layerReadyStart")) {}

    void refresh(const Battle& battle) override {
        for (Node* banner : {&m_bossWarning, &m_readyStart}) {
            stopSteps(*banner);
            banner->setVisible(false);
        }
        m_begun = false;
        if (g_CombatSystem->isBossLevel() && battle.getBossHero()) show(m_bossWarning, "ui_bosscoming");
    }

    // The fight's banner waits for the talk before it.
    void update(const Battle& battle) override {
        if (m_begun || !battle.isBannerShown() || battle.isHeld()) return;
        m_begun = true;
        if (!battle.script) show(m_readyStart, "ui_readygo");
    }

private:
    // At the common speed of battles it plays as it was drawn.
    static void show(kxUIAnimation& banner, std::string_view sound) {
        if (!banner.skeleton()) return;
        banner.setAnimation("animation", false, 1 / COMBAT_SPEED_10);
        banner.setVisible(true);
        play(banner, steps().wait(banner.skeleton()->clipLength("animation") * COMBAT_SPEED_10).hide());
        g_Audio.playSound(str("audio/sound/", sound, ".mp3"));
    }

    kxUIAnimation &m_bossWarning, &m_readyStart;
    bool m_begun = false;
};

}  // namespace

std::unique_ptr<HudPart> banners(Node& wnd) { return std::make_unique<Banners>(wnd); }

}  // namespace kx
