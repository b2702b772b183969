/*
 * Prepares holiday windows for pictures: each entry sets its plans as state and then opens the
 * overview or a plan window.
 */
#include "../gallery.h"
#include "../operate/samples.h"
#include "gamelogic/holiday/openers.h"

namespace kx {
namespace {
using namespace plans;

// Keeps two lists from the full sample and leaves the others empty.
OperateInfo twoPlans() {
    OperateInfo all = everyKind(EOpeartePlanType::Holiday);
    return {.LoginSumList = all.LoginSumList, .PropsExchangeList = all.PropsExchangeList};
}

void overview(const OperateInfo& info) {
    setState(info);
    showHolidayMainWnd();
}

const Exhibit kExhibits[] = {
    {"holiday_overview", [] { overview(everyKind(EOpeartePlanType::Holiday)); }},
    {"holiday_overview_two", [] { overview(twoPlans()); }},
    {"holiday_overview_empty", [] { overview({}); }},
    {"holiday_plans",
     [] {
         setState(twoPlans());
         showHolidayWnd(2);
         // The same plans arrive again while the window is open.
         setState(twoPlans());
     }},
};

}  // namespace
}  // namespace kx
