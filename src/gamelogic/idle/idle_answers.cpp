// The server's answers about the idle expedition's gains, awards and other players.
#include "gamelogic/idle/idle_force_wnd.h"
#include "gamelogic/idle/openers.h"
#include "network/answer.h"

namespace kx {
namespace {

void openGains(const Answer&) { showIdleAward(); }

void emitCoins(const Answer&) {
    if (auto* wnd = shown<kxIdleForceWnd>()) wnd->display().batchGold().emitGold();
}

// The new state and the awards wait for the end of the charge. Without a visible idle window there is no charge. A
// state that arrives during the charge is newer, for instance that of a new day.
void charge(const Answer& answer) {
    auto finish = [before = gameData<IdleInfo>(), info = answer.get<std::shared_ptr<const IdleInfo>>("IdleInfo"),
                   awards = answer.get<std::vector<Award>>("AwardList")] {
        if (info && gameData<IdleInfo>() == before) setGameData(info);
        showIdleFastAward(awards);
    };
    if (auto* wnd = shown<kxIdleForceWnd>(); wnd && wnd->visible()) wnd->sweep(finish);
    else finish();
}

}  // namespace

ANSWER(GS_Idle_Data_Ack, store<IdleInfo>, openGains)
ANSWER(GS_Idle_PlayerList_Ack, storeFrom<IdleChapterPlayers>("PlayerList"))
ANSWER(GS_Idle_GetGain_Ack, applyDelta, store<IdleInfo>, emitCoins)
ANSWER(GS_Idle_PassChapterAward_Ack, store<IdleInfo>, applyDelta)
// The event hides the result window, so it is posted first: without a charge, that window opens at once.
ANSWER(GS_Idle_FastGain_Ack, post(Event_GS_Idle_FastGain_Ack), charge, applyDelta(quiet))

}  // namespace kx
