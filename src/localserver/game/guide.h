#pragma once
#include "localserver/world/world.h"

namespace kx {

// How far a newcomer has come in the tutorial. It is kept for his account, since the first battle precedes the role.
struct GuideMilestones {
    std::vector<std::string> Names;  // in the order in which they were reported
};
RECORD(GuideMilestones, Names)

inline Records& guideRecords(std::int64_t account) { return world().recordsOf("guide", account); }

}  // namespace kx
