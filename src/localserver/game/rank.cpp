/*
 * Answers the top-rank request with one FV entry: the role with the highest FV, the earlier on a
 * tie.
 */
#include "gamecore/player/rank.h"
#include "localserver/serve.h"
#include "network/msg_rank.h"

namespace kx {

SERVE(GS_Rank_Top_Req) {
    Role* first = std::ranges::max(world().roles(), {}, [](Role* role) { return role->info().FV; });
    return Reply().add("RankTopList", std::vector{RankTop{ERankType::FV, {first->info()}}});
}

}  // namespace kx
