#pragma once
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct FunctionUnlock;

// Why a function is still locked.
class kxLockTipWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/city/locktip", .kind = EWinType::Pop_OnlyDark_NoHide};
    kxLockTipWnd() { closeOutside(); }
    void refresh(EFuncType function);
};

// The next function that opens with the player's level, and the award for its opening.
class kxNewFuncWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/city/newfunc", .kind = EWinType::Pop_OnlyDark_NoHide};
    kxNewFuncWnd();
    void refresh(const FunctionUnlock* function);
    void onClose() override;

private:
    void onClaimed();

    const FunctionUnlock* m_function = nullptr;
    Celebration m_frame;
};

// What staying in the game brings next.
class kxMainOnlineGiftWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/main_onlinegift", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxMainOnlineGiftWnd();
    void refresh();

private:
    void refreshTime();
};

}  // namespace kx
