#pragma once
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

struct FunctionUnlock;

// Explains why a function is still locked.
class kxLockTipWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/city/locktip", .kind = EWinType::Pop_OnlyDark_NoHide};
    kxLockTipWnd() { closeOutside(); }
    void refresh(EFuncType function);
};

// Previews the next function that unlocks by player level, and lets the player claim its award.
class kxNewFuncWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/city/newfunc", .kind = EWinType::Pop_OnlyDark_NoHide, .onNewData = OnNewData::Close};
    kxNewFuncWnd();
    void refresh(const FunctionUnlock* function);
    void onClose() override;

private:
    void onClaimed();

    const FunctionUnlock* m_function = nullptr;
    Celebration m_frame;
};

// Shows the next award for time spent online, and when it can be claimed.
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
