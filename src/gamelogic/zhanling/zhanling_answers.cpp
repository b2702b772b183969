/*
 * Stores the pass list that each answer brings, and for claimed awards also applies the changes to
 * the player's data.
 */
#include "gamecore/player/activity_info.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_Zhanling_Data_Ack, replace<&ActivityInfo::ZhanlingList>)
ANSWER(GS_Zhanling_PassAward_Ack, replace<&ActivityInfo::ZhanlingList>, applyDelta)
ANSWER(GS_Zhanling_WelfareAward_Ack, replace<&ActivityInfo::ZhanlingList>, applyDelta)

}  // namespace kx
