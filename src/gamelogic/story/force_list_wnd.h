#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// Leads to the challenges beside the story: the floors, the trials and the tower.
class kxForceListWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/force_list", .kind = EWinType::Pop_OnlyDark_NoHide, .entrance = Entrance::PopIn};
    kxForceListWnd();
    void refresh();
};

}  // namespace kx
