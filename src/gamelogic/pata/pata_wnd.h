#pragma once
#include "gamecore/player/pata.h"
#include "gamelogic/battle/challenger.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"
#include "platform/ui/button.h"

namespace kx {

// The tower, seen from the side: the player's figure walks from one guard or chest to the next.
class kxPataWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/pata/pata", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndPata"};
    kxPataWnd();
    void refresh();
    void onFrameUpdate(double frameTime) override;
    void onMingsheng();

    Button &btnFight = get<Button>("btnFight"), &btnMs = get<Button>("btnMs");
    Held awardData;  // the chest's answer, held until the hero has struck it

private:
    void onShow() override { moveUp(); }
    void startAnew() override;
    void fetch() override;
    void moveUp();
    void onHide() override { m_hero.freeCurtain(); }

    void refreshState(const PataInfo&);
    void refreshGuard(const PataInfo&);
    void refreshGain(const PataInfo&);
    void refreshFloors();
    void onFight();
    void onRank();

    Steps approach();
    Steps walkOn(double distance);
    void playWalk(Steps);
    void onFightPreviewAck();

    Challenger m_hero{*this};
    Node &m_guard = get("nodeInfo"), &m_scenery = get("layerScenery");
    Point m_rest = m_hero.node.position(), m_sceneryStart = m_scenery.position();
    double m_approach;       // distance from the hero's resting place to the strike position
    double m_scrolled = 0;   // the scenery's current offset
    int m_firstNum = 1;      // the floor of the first marker
    bool m_walking = false;  // during a walk the scene still shows the old floor
    bool m_sceneMove = false;
};

}  // namespace kx
