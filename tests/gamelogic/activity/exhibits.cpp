/*
 * Gallery entries for the activity windows, filled with prepared state instead of a server's
 * answers. The helpers set the player's records first and open the window afterwards, so a page is
 * built from complete data. Variants such as a used-up wheel or a single rebate change a copy of
 * the full state before it is set.
 */
#include "../gallery.h"
#include "activity_state.h"
#include "gamelogic/activity/openers.h"
#include "network/ws_msg_handler.h"

namespace kx {
namespace {

using namespace activityState;

// Without a second argument the page shows the full sample state; the entry for no record passes
// an empty one instead.
void page(EActivityTab tab, ActivityInfo info = everything()) {
    setState(std::move(info));
    setState(novice<NoviceTask7Info>(kNoviceTaskHandler.task7, 4));
    setGameData(
        std::make_shared<const LuckyWinnerList>(LuckyWinnerList{{{"常山赵子龙", 1188}, {"江东小霸王孙伯符", 11888}}}));
    showActivityWnd(tab);
    g_WsMsgHandler.start();  // Hides the waiting circle, since no server will answer.
}

// Covers both draw pages at once: the wheel's run count is raised to its maximum, and the lucky
// diamond record is replaced by a default one.
void usedUp(EActivityTab tab) {
    ActivityInfo info = everything();
    info.Turntable->RunCount = info.Turntable->RunMax;
    info.LuckyDiamond = LuckyDiamondInfo();
    page(tab, info);
}

void rebate(bool both) {
    ActivityInfo info = everything();
    // Clearing the recharge rebate leaves the rest of the award in place, which gives the window
    // with one rebate.
    if (!both) info.RebateAward.RechargeRebate = {};
    setState(info);
    showRebateWnd();
}

const Exhibit kExhibits[] = {
    {"activity_sign", [] { page(EActivityTab::Sign); }},
    {"activity_no_record", [] { page(EActivityTab::Sign, {}); }},
    {"activity_lucky", [] { page(EActivityTab::LuckyDiamond); }},
    {"activity_lucky_over", [] { usedUp(EActivityTab::LuckyDiamond); }},
    {"activity_turntable", [] { page(EActivityTab::Turntable); }},
    {"activity_turntable_over", [] { usedUp(EActivityTab::Turntable); }},
    {"activity_turntable_rate", showTurntableRateWnd},
    {"activity_meals",
     [] {
         kTimeHandler.setServerTime(1.8e9);  // eight in the morning
         page(EActivityTab::Tili);
     }},
    {"activity_login", [] { page(EActivityTab::LoginAward); }},
    {"activity_community", [] { page(EActivityTab::Subject); }},
    {"activity_bar50",
     [] {
         setState(everything());
         showBar50Wnd();
     }},
    {"activity_rebate", [] { rebate(true); }},
    {"activity_rebate_one", [] { rebate(false); }},
    {"activity_rebate_rule", [] { showRebateRuleWnd(); }},
    {"activity_rebate_confirm", [] { showRebateConfirmWnd(); }},
};

}  // namespace
}  // namespace kx
