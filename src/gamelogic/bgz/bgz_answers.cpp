// The floor mode's answers, link key and city shortcut.
#include "gamecore/combat/mode.h"
#include "gamecore/player/destinations.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/bgz/bgz_wnd.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/shared/held_in.h"
#include "network/msg_bgz.h"

namespace kx {
namespace {

// The road comes back in the answer, so nothing has to be remembered between request and reply. If
// the window is not open, no walk begins.
void walkToGuard(const Answer& answer) {
    if (auto* floor = found<kxBgzWnd>()) floor->onFightAck(answer.get<int>("Road"));
}

// Going there only asks for the data; the window is opened by the answer to this request.
const Destination kFloors({"bgz"}, [] { send(GS_Bgz_Data_Req{}); });

// Before a record has been stored there is nothing to collect, so the shortcut stays hidden.
bool isDewWaiting() {
    auto info = gameData<BgzInfo>();
    return info && info->hasDailyAward();
}

// The finger's action calls onBox, just as a tap on the button does, so both pass the same check.
void pointAtDew() {
    auto& floor = open<kxBgzWnd>();
    showGuideFingerWnd(floor.btnBox, [&floor] { floor.onBox(); });
}

const CityEntry kShortcut("bgzBox", {.shown = isDewWaiting, .go = pointAtDew});

}  // namespace

ANSWER(GS_Bgz_Data_Ack, store<BgzInfo>, opens<kxBgzWnd>)
ANSWER(GS_Bgz_FightPreview_Ack, takeEnemies, walkToGuard)
ANSWER(GS_Bgz_FightStart_Ack, startFight(COMBAT_TYPE_BGZ))
ANSWER(GS_Bgz_FightResult_Ack, store<BgzInfo>, applyDelta(quiet), takeFightResult)
ANSWER(GS_Bgz_PassAward_Ack, store<BgzInfo>, holdIn(&kxBgzWnd::passAward), post(Event_Update_BgzPassAward))
ANSWER(GS_Bgz_DailyAward_Ack, store<BgzInfo>, applyDelta)
ANSWER(GS_Bgz_BuyCombat_Ack, store<BgzInfo>, applyDelta)
ANSWER(GS_Bgz_TargetAward_Ack, store<BgzInfo>, applyDelta)
ANSWER(GS_Bgz_OpenClue_Ack, say("成功获取线索"), store<BgzInfo>, applyDelta)

}  // namespace kx
