#pragma once
#include "gamecore/award.h"
#include "gamecore/player/boss.h"

#include <functional>

// The windows that the world's, the guild's and the friends' bosses share.
namespace kx {

void showBossRecordWnd(const std::vector<BossRecord>&);

// What the damage ranking shows.
struct BossRanking {
    std::vector<RankEntry> list;
    RankData own;
    std::function<std::vector<Award>(int rank)> awardsOf;  // called only for ranks above 0
};
void showBossRankWnd(const BossRanking&);

}  // namespace kx
