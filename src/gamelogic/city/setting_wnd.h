#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/edit_box.h"

namespace kx {

// Shows the player's profile and the game's options.
class kxSettingWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/setting", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxSettingWnd();
    void refresh();
};

// Renames the role. The first time is free; later ones cost a rename card.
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

// Redeems a gift code.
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
