// The season's answers, and the city button that requests the season.
#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/player/overlord.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/overlord.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/overlord/openers.h"
#include "gamelogic/shared/acting.h"
#include "network/answer.h"
#include "network/msg_overlord.h"

namespace kx {
namespace {

// The wish is tested first, so an answer that nobody asked a window for shows neither the window
// nor the refusal.
void openIfWished(const Answer& answer) {
    if (answer.wished() && !refuse(!kOverlordHandler.isOverlordOpen(), "霸王之业暂未开启")) showOverlordWnd();
}

// Checks the level locally and only requests the data; the window opens later, from openIfWished,
// when the answer is in.
void enter() {
    int level = kOverlordBaseTable->openLevel;
    if (refuse(g_Self.getLevel() < level, fillText("霸王之业%d级开启", level))) return;
    send(GS_Overlord_Data_Req{}, Wish::Window);
}

// Counts from the server time to the end of the season, afresh on each call.
std::string timeLeft() {
    return kxUtil::TimeMainBtn(kOverlordHandler.info()->BaseInfo.EndTm - kTimeHandler.getServerTime());
}

// Takes functions rather than values, so each call reads the handler's state of that moment.
const CityEntry kEntry("overlord", {.shown = [] { return kOverlordHandler.isOverlordOpen(); },
                                    .due = [] { return kOverlordHandler.hasOverlordGift(); },
                                    .caption = timeLeft,
                                    .go = enter});

}  // namespace

// Storing is listed ahead of openIfWished, whose check of whether the season is open should see
// the new data.
ANSWER(GS_Overlord_Data_Ack, store<OverlordInfo>, openIfWished)
ANSWER(GS_Overlord_BuyLevel_Ack, applyDelta, store<OverlordInfo>, say("购买成功"))
ANSWER(GS_Overlord_LevelAward_Ack, applyDelta, store<OverlordInfo>)
ANSWER(GS_Overlord_TaskAward_Ack, store<OverlordInfo>, say("领取成功"))
ANSWER(GS_Overlord_TaskRefresh_Ack, applyDelta, store<OverlordInfo>)
ANSWER(GS_Overlord_Exchange_Ack, applyDelta, store<OverlordInfo>)
ANSWER(GS_Overlord_RankList_Ack, storeFrom<OverlordRankList>("RankList"))

}  // namespace kx
