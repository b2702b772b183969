// The rankings' answers, link key and city button.
#include "gamebase/text_util.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/rank/openers.h"
#include "network/answer.h"
#include "network/msg_rank.h"

namespace kx {
namespace {

const Destination kRank({"rank"}, showRankWnd);

constexpr int kRaceFromLevel = 30;
// One result of isOsRankOpen serves two purposes: above zero it shows the button, and it is also
// the value that the caption formats. Level 30 itself is enough.
const CityEntry kRace("serverRank",
                      {.shown = [] { return kOsRankHandler.isOsRankOpen() > 0 && g_Self.getLevel() >= kRaceFromLevel; },
                       .caption = [] { return kxUtil::TimeMainBtn(kOsRankHandler.isOsRankOpen()); },
                       .go = showOsRankWnd});

void takeTops(const Answer& answer) { kRankHandler.updateRankTopList(answer["RankTopList"]); }
void takeList(const Answer& answer) { kRankHandler.updateRankList(answer.msg()); }
// The type comes from the request that was answered and not from the selected tab, which may have
// changed in the meantime.
void takeRace(const Answer& answer) {  // It does not name its ranking.
    kOsRankHandler.updateOsRankData(answer.asked<GS_OpenServer_RankList_Req>().RankType, answer.msg());
}

// Opens the milestone window with the type and list from the answer, so tapping the award button
// in the list window shows nothing until the server has replied.
void showMilestones(const Answer& answer) {
    showRankAwardWnd(answer.get<ERankType>("RankType"), answer.get<std::vector<RankMilestone>>("RankAwardList"));
}

}  // namespace

ANSWER(GS_Rank_Top_Ack, takeTops)
ANSWER(GS_Rank_List_Ack, takeList)
ANSWER(GS_Rank_ReachAward_Ack, showMilestones)
ANSWER(GS_Rank_Award_Ack, store<RankAwardInfo>, applyDelta)
ANSWER(GS_OpenServer_RankList_Ack, takeRace, post(Event_UpdateOsRankList))

}  // namespace kx
