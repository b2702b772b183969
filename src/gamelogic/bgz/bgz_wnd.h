#pragma once
#include "gamelogic/battle/challenger.h"
#include "gamelogic/bgz/bgz_panel.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"

namespace kx {

// A floor of the realm of illusions: the player picks a road by challenging its guard, and walks on to the box.
class kxBgzWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bgz/bgz", .fullScreen = true, .name = "wndBgz"};
    kxBgzWnd();
    void refresh();  // also pans across the whole floor
    void onBox();
    void onFightAck(int road);

    Button &btnBox = get<Button>("btnBox"), &btnTask = get<Button>("btnTask");
    Held passAward;  // the box's answer, held until the hero has walked there

private:
    void onHide() override { m_hero.freeCurtain(); }
    void refreshDetail();
    void onNum();
    void onPassAwardAck();
    void onBalanceOver(bool won);
    Steps walk(const std::vector<bgz::Cell>& path);
    void playWalk(Steps);

    kxBgzPanel m_map{get("dummyMapLayer")};
    Challenger m_hero{*this};
    BgzInfo m_drawn;
    int m_heroPoint = bgz::kAtStart;
    bool m_walking = false;  // during a walk the map still shows the old stage
};

}  // namespace kx
