#pragma once
#include "localserver/world/holdings.h"

namespace kx {

// The answer of a draw. Holdings would tell equal awards as one, but here each is shown by itself.
inline Reply tellDrawn(Holdings& holdings, Reply reply, const std::vector<Award>& drawn) {
    JsonDoc told = *JsonDoc::parse(holdings.tell(Reply()).json());
    return reply.add("AwardList", drawn).addJson("DataChange", told.root()["DataChange"].compact());
}

}  // namespace kx
