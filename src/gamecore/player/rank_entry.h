#pragma once
#include "gamecore/player/role_info.h"

namespace kx {

// A place in any ranking.
struct RankData {
    int Rank = 0;  // 1 is the first; 0: not ranked
    std::int64_t Value = 0;
    double RankTm = 0;  // server time at which the value was reached; 0: unknown
};
RECORD(RankData, Rank, Value, RankTm)

struct RankEntry {
    kx::RoleBaseInfo RoleBaseInfo;
    kx::RankData RankData;
};
RECORD(RankEntry, RoleBaseInfo, RankData)

}  // namespace kx
