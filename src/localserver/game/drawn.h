#pragma once
#include "localserver/world/holdings.h"

namespace kx {

// The answer to a draw. `Holdings::addTo` merges equal awards, but a draw lists each one separately.
inline Reply drawReply(Holdings& holdings, Reply reply, const std::vector<Award>& drawn) {
    JsonDoc answer = *JsonDoc::parse(holdings.addTo(Reply()).json());
    return reply.add("AwardList", drawn).addJson("DataChange", answer.root()["DataChange"].compact());
}

}  // namespace kx
