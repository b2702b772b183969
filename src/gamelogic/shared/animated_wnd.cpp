/*
 * Ties the panel to its background animation: showing starts the entry and then the loop, while
 * closing hides the panel, plays the exit and hides the window after kExitTime.
 */
#include "gamelogic/shared/animated_wnd.h"

#include "gamecore/ui_animation.h"
#include "gamelogic/shared/staging.h"

namespace kx {

static constexpr double kExitTime = 13 / 30.;

AnimatedWnd::AnimatedWnd(std::string_view animation)
    : m_effect(get<kxUIAnimation>("effectBg")), m_animation(animation) {}

void AnimatedWnd::onShow() {
    // Undoes the hiding in onClose, in case the same window is shown again.
    m_layer.setVisible(true);
    m_effect.refreshBone(m_animation);
    m_effect.playAnimationOnce("enter", "loop");
}

void AnimatedWnd::onClose() {
    m_layer.setVisible(false);
    m_effect.setAnimation("exit", false);
    playScene(panel(), steps().wait(kExitTime), [this] { hide(); });
}

void AnimatedWnd::onHide() { m_effect.free(); }

}  // namespace kx
