// The city's buttons for the activities.
#include "gamebase/text_util.h"
#include "gamecore/player/activity.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/activity/openers.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/city/openers.h"
#include "network/msg_activity.h"

namespace kx {
namespace {

const CityEntry kActivityEntry("activity", {.due = [] { return kActivityHandler.hasRedPoint(); }});

// No test for a dot is given: the button itself appears only while a login award is waiting.
const CityEntry kLoginAward("loginAward", {.shown = [] { return kActivityHandler.hasLoginAwardNotify(); },
                                           .go = [] { showActivityWnd(EActivityTab::LoginAward); }});

const CityEntry kBar50("bar50", {.shown = [] { return !kActivityHandler.isBar50Over(); },
                                 .due = [] { return kActivityHandler.hasBar50Gift(); },
                                 .go = showBar50Wnd});

// Always due, because the button is shown only when there is something to notify about.
const CityEntry kRebate("rebate", {.shown = [] { return kActivityHandler.hasRebateNotify(); },
                                   .due = [] { return true; },
                                   .go = showRebateWnd});

// ---- The gift for time spent online ----

double secondsToGift() {
    // Zero or less means that the gift is ready: NextTm 1000 at server time 940 leaves 60 seconds.
    // Having no gift gives 0 as well, so the button's shown test must rule that case out.
    auto gift = onlineGift();
    return gift ? gift->NextTm - kTimeHandler.getServerTime() : 0;
}

void onOnlineGift() {
    // Before the time is up a tap opens the gift's window; afterwards it claims directly.
    if (secondsToGift() > 0) showMainOnlineGiftWnd();
    else send(GS_Activity_Online_Req{});
}

// Dot, caption and tap all rely on secondsToGift, so they change over together when the countdown
// ends.
const CityEntry kOnline(
    "online", {.shown = [] { return onlineGift() != nullptr; },
               .due = [] { return secondsToGift() <= 0; },
               .caption = [] { return secondsToGift() > 0 ? kxUtil::SprintfMMSS(secondsToGift()) : "可领取"; },
               .go = onOnlineGift});

}  // namespace
}  // namespace kx
