#pragma once
#include "gamecore/player/role_info.h"

namespace kx {

// The first of a ranking.
struct RankTop {
    ERankType RankType{};
    Guest RankDetail;
};
RECORD(RankTop, RankType, RankDetail)
struct RankTopList : std::vector<RankTop> {};

}  // namespace kx
