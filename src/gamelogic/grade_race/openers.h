#pragma once
#include "gamecore/player/grade_race.h"
#include "gamecore/player/rank_entry.h"

// The openers of the ranked race's windows.
namespace kx {

void showGradeListWnd();  // the menu of the player-against-player modes
void showGradeWnd();
void showGradeMatchWnd(EGradeFightType);

void showGradeWin();
void showGradeLose(const std::optional<GradeUpgradeInfo>& failedSeries = {});
void showGradeChangeWnd(const GradeUpgradeInfo&);
void showGradeChangeBigWnd(const GradeUpgradeInfo&);

void showGradeRankWnd(const std::vector<RankEntry>&, const std::optional<RankData>& own);
void showGradeLogWnd(const std::vector<GradeLog>&);
void showGradeHistoryWnd();
void showGradeAwardWnd();
void showGradeBuffWnd();
void showGradeDataWnd();

}  // namespace kx
