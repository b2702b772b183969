#pragma once
#include "localserver/world/world.h"

namespace kx {

// A player's progress in the tutorial. It is stored for the account, since the first battle comes before the role
// exists.
struct GuideMilestones {
    std::vector<std::string> Names;  // in the order in which they were reported
};
RECORD(GuideMilestones, Names)

inline Records& guideRecords(std::int64_t account) { return world().recordsOf("guide", account); }

}  // namespace kx
