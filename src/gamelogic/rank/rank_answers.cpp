#include "gamecore/player/rank.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_Rank_Top_Ack, store<RankTopList>, post(Event_Update_Rank))

}  // namespace kx
