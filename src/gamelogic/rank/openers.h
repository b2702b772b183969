#pragma once
#include "gamecore/player/rank.h"

// The openers of the rankings' windows.
namespace kx {

class kxBaseWnd;

void showRankWnd();  // the hub, with each leaderboard's leader
kxBaseWnd& showRankListWnd(ERankType);
void showRankAwardWnd(ERankType, const std::vector<RankMilestone>&);
void showOsRankWnd();  // the race after the server's opening

}  // namespace kx
