#pragma once
#include "gamecore/ui_animation.h"

namespace kx {

// The player's figure in a mode's scene, which walks up to the next enemy. The steps that it returns are meant for
// `playScene` on `node`.
class Challenger {
public:
    // The layout has a place "nodeHero" with the figure "heroAvatar" in it, and an animation "effectFanPai".
    explicit Challenger(Node& wnd);

    void refresh();  // shows the hero of the player's portrait
    void stand() { m_figure.setAnimation("idle", true); }
    void cheer() { m_figure.playAnimationOnce("win", "idle"); }

    Steps startRunning();
    Steps moveBy(Point way, double seconds);  // turns the figure in that direction
    Steps strike(double part = 1);            // waits for this share of the attack clip
    Steps closeCurtain();                     // the line-up opens behind it
    void freeCurtain() { m_curtain.free(); }

    Node& node;

private:
    kxUIAnimation &m_figure, &m_curtain;
};

void playCurtain(kxUIAnimation& place);  // closes and opens again, for a change of scene
void openCurtain(kxUIAnimation& place);  // only the opening half, for the window that follows

}  // namespace kx
