#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/edit_box.h"

namespace kx {

// The player's own card, and the switches of the game.
class kxSettingWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/setting", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxSettingWnd();
    void refresh();
};

class kxChangeNameWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/changename", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxChangeNameWnd();
    void refresh();

private:
    void onSure();
    EditBox& m_name = get<EditBox>("input");
};

class kxCodeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/code", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxCodeWnd();

private:
    void onSure();
    EditBox& m_code = get<EditBox>("input");
};

}  // namespace kx
