// The city's buttons for the notices, the story and the list of challenges.
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/story/openers.h"
#include "network/login.h"
#include "network/msg_login.h"

namespace kx {
namespace {

// Returns a test instead of a result, so the locks are read each time it is called and not when
// the static table below is built. One unlocked function is enough: with only Pata open, the
// challenges entry passes.
template<class... Functions> std::function<bool()> anyUnlocked(Functions... functions) {
    return [=] { return (!kxFunHelper::isLockNoTip(functions) || ...); };
}
// Works like anyUnlocked, but for red points: the test is true as soon as one of the given points
// is set.
template<class... Points> std::function<bool()> red(Points... points) {
    return [=] { return (kRedPointHandler.hasRedPoint(points) || ...); };
}

using Function = EFuncType;
using Red = ERedPointType;
const Destination kChallenges({"challenges"}, showForceListWnd);
const CityEntry kEntries[] = {
    {"notice", {.go = [] { send(g_Login.identified<AS_Notice_List_Req>()); }}},  // its answer opens the window

    {"force", {.due = red(Red::PVE_Force)}},
    {"challenges",
     {.shown = anyUnlocked(Function::TrialRoundKill, Function::Bgz, Function::Pata),
      .due = red(Red::PVE_Bgz, Red::PVE_Trial, Red::PVE_Pata),
      .fresh = Function::Pata}},
};

}  // namespace
}  // namespace kx
