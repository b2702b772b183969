/*
 * Moves and animates the player's figure in a mode's scene, and plays the curtain between scenes.
 * Most actions are returned as steps, so nothing happens until the caller plays them.
 */
#include "gamelogic/battle/challenger.h"

#include "gamecore/player/self_role.h"
#include "gamelogic/shared/panel.h"

namespace kx {

static constexpr double kCurtainCloses = 0.3;

void playCurtain(kxUIAnimation& place) {
    place.refreshBone("effect/rig/zhuanchang/zhuanchang");
    place.setAnimation("animation2", false);
}

void openCurtain(kxUIAnimation& place) {
    playCurtain(place);
    // Skips the closing part, so the window starts behind a closed curtain that opens.
    if (place.skeleton()) place.skeleton()->advance(kCurtainCloses);
}

Challenger::Challenger(Node& wnd)
    : node(get(wnd, "nodeHero")), m_figure(get<kxUIAnimation>(node, "heroAvatar")),
      m_curtain(get<kxUIAnimation>(wnd, "effectFanPai")) {
    m_figure.setMirrored(true);
}

void Challenger::refresh() {
    // The idle clip is started only if the figure reports success.
    if (m_figure.refreshHeroTemplateId(g_Self.getHeadId())) stand();
}

Steps Challenger::startRunning() {
    return steps().call([this] { m_figure.setAnimation("run", true); });
}

Steps Challenger::moveBy(Point way, double seconds) {
    return steps().call([this, right = way.x >= 0] { m_figure.setMirrored(right); }).moveBy(way, seconds);
}

Steps Challenger::strike(double part) {
    // Measured when the steps are built, not when they run. A clip of 1.2 seconds with part 0.5
    // waits 0.6; without a skeleton there is no wait.
    double length = m_figure.skeleton() ? m_figure.skeleton()->clipLength("skillx") : 0;
    return steps().call([this] { m_figure.playAnimationOnce("skillx", "idle"); }).wait(length * part);
}

Steps Challenger::closeCurtain() {
    return steps().call([this] { playCurtain(m_curtain); }).wait(kCurtainCloses);
}

}  // namespace kx
