#include "gamecore/player/visit.h"
#include "gamecore/tables/challenge.h"
#include "localserver/serve.h"
#include "network/msg_visit.h"

namespace kx {

SERVE(GS_Visit_Data_Req) {
    constexpr int kAllStars = 3;  // of the cities behind him
    const auto& tour = caller.player().record<VisitInfo>();
    if (!kxVisitTable.getRecord(request.VisitId) || request.VisitId > tour.VisitId)
        throw Refused{EErrorCode::NotPossible};
    return Reply().add(tour).add(VisitDetail{request.VisitId, request.VisitId < tour.VisitId ? kAllStars : tour.Star});
}

}  // namespace kx
