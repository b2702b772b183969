#pragma once
#include "gamecore/ui_animation.h"

namespace kx {

// The player's own figure in a mode's scene, who walks up to whom he is to fight. The steps that it gives are meant
// for `playScene` on `node`.
class Challenger {
public:
    // The layout has a place "nodeHero" with the figure "heroAvatar" in it, and an animation "effectFanPai".
    explicit Challenger(Node& wnd);

    void refresh();  // as the player's present head
    void stand() { m_figure.setAnimation("idle", true); }
    void cheer() { m_figure.playAnimationOnce("win", "idle"); }

    Steps startRunning();
    Steps moveBy(Point way, double seconds);  // facing where he goes
    Steps strike(double part = 1);            // takes this part of the blow's time
    Steps closeCurtain();                     // the line-up opens behind it
    void freeCurtain() { m_curtain.free(); }

    Node& node;

private:
    kxUIAnimation &m_figure, &m_curtain;
};

void playCurtain(kxUIAnimation& place);  // closes and opens again, for a change of scene
void openCurtain(kxUIAnimation& place);  // only the second half, for the window that comes behind it

}  // namespace kx
