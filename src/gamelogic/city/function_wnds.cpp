/*
 * Runs three windows: the condition of a locked function, the preview of the next function with
 * its award, and the online gift. The preview moves through its frame: refresh plays the entrance,
 * a claimed award plays the exit and refreshes with the next function, and closing plays the exit
 * before hiding. The gift window has no such frame and instead checks its countdown every second.
 */
#include "gamelogic/city/function_wnds.h"

#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/game_part.h"
#include "gamecore/player/activity_info.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/function_unlock.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "network/msg_activity.h"
#include "network/msg_city.h"
#include "platform/sprite.h"

namespace kx {

void showLockTipWnd(EFuncType function) { open<kxLockTipWnd>(function); }
void showNewFuncWnd(const FunctionUnlock* function) { open<kxNewFuncWnd>(function); }
void showMainOnlineGiftWnd() { open<kxMainOnlineGiftWnd>(); }

// Set through a hook, so code in the core can open this window without depending on it.
static const GamePart kLockTip({.name = "kxLockTipWnd",
                                .start = [] { g_PlayerWindows.showLockTipWnd = showLockTipWnd; }});

void kxLockTipWnd::refresh(EFuncType function) {
    const FunctionUnlock* row = kxFunctionUnlockTable.getRecord(function);
    if (!row) return;
    setPicture(get<Sprite>("icon"), row->icon);
    get<Label>("name").setText(row->name);
    get<Label>("desc").setText(row->functionDesc);
    get<Label>("condition").setText("解锁条件：" + kxFunctionUnlockTable.getUnlockDesc(function));
}

// ---- The next function ----

kxNewFuncWnd::kxNewFuncWnd()
    : m_frame(get("effect"), get("content"),
              {.skeleton = "effect/rig/gongnengyugao1/gongnengyugao1",
               .enter = "enter",
               .loop = "loop",
               .exit = "exit",
               .contentAfter = 0.3,
               .leaveAfter = 14 / 30.}) {
    get<Button>("claim").onTap([this] {
        // Nothing is sent before a function has been set, or when its award was already taken.
        if (!m_function || refuse(g_Self.isFuncAwardGetted(m_function->id), "奖励已领取")) return;
        send(GS_Func_UnlockAward_Req{.FuncType = m_function->id});
    });
    registerEvent(*this, Event_GS_Func_UnlockAward_Ack, [this] { onClaimed(); });
}

// Also serves to move on to the next function in the open window, so it undoes the grey that
// onClaimed left on the button.
void kxNewFuncWnd::refresh(const FunctionUnlock* function) {
    m_frame.enter();
    get("claim").setGrey(false);
    if (!function) return;
    m_function = function;
    // The required level itself is enough: with 22 required, level 21 shows the lock and 22 the
    // claim button.
    bool open = g_Self.getLevel() >= function->unlockVal;
    setPicture(get<Sprite>("icon"), function->linkIcon);
    get<Label>("name").setText(function->name);
    get<Label>("desc").setText(function->functionDesc);
    get<Label>("condition").setText(kxFunctionUnlockTable.getUnlockDesc(function->id));
    get("locked").setVisible(!open);
    get("opened").setVisible(open);
    get("claim").setVisible(open);
    fillAwards(get("awards"), function->awardList, {.name = false});
}

void kxNewFuncWnd::onClaimed() {
    get("claim").setGrey(true);
    // The answer may arrive after the window was closed, hence the test of isShow. Without a next
    // function the window stays, with its button grey.
    if (const FunctionUnlock* next = kxFunctionUnlockTable.getNextFunction(); next && isShow())
        m_frame.leave([this, next] { refresh(next); });
}

void kxNewFuncWnd::onClose() {
    // The window hides only when the exit has played; hiding at once would cut it off.
    m_frame.leave([this] { hide(); });
}

// ---- The online gift ----

kxMainOnlineGiftWnd::kxMainOnlineGiftWnd() {
    get<Button>("claim").onTap([this] {
        hide();
        send(GS_Activity_Online_Req{});
    });
    // Lets the claim button replace the countdown when the time is up, without word from the
    // server.
    eachSecond(*this, [this] { refreshTime(); });
}

void kxMainOnlineGiftWnd::refresh() {
    auto gift = onlineGift();
    // Without a gift the list is emptied, so no awards of an earlier gift remain.
    fillAwards(get("awards"), gift ? gift->AwardList : std::vector<Award>());
    refreshTime();
}

void kxMainOnlineGiftWnd::refreshTime() {
    auto gift = onlineGift();
    // With NextTm at 1000 and the server at 940, 60 seconds are left and the countdown shows; at 0
    // the claim button takes its place. Without a gift the result is 0 too, so both lines below
    // test the gift as well and hide both.
    double left = gift ? gift->NextTm - kTimeHandler.getServerTime() : 0;
    get("claim").setVisible(gift && left <= 0);
    get("time").setVisible(gift && left > 0);
    get<Label>("time").setText(kxUtil::SprintfHHMMSS(left) + "后可领取");
}

}  // namespace kx
