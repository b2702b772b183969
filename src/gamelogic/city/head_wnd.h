#pragma once
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// Lets the player choose a portrait and its frame.
class kxHeadWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/city/set_head", .kind = EWinType::Pop_OnlyDark_NoHide};
    kxHeadWnd();
};

// Offers to wear a frame that has just been unlocked.
class kxActiveWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/active", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxActiveWnd();
    void refresh(int itemId);

private:
    int m_frame = 0;
};

}  // namespace kx
