#pragma once
#include "gamecore/player/rank.h"

// The windows of the rankings, opened by one line.
namespace kx {

class kxBaseWnd;

void showRankWnd();  // the first of each leaderboard
kxBaseWnd& showRankListWnd(ERankType);
void showRankAwardWnd(ERankType, const std::vector<RankMilestone>&);
void showOsRankWnd();  // the race after the server's opening

}  // namespace kx
