#pragma once
#include "gamecore/player/grade_race.h"

// What the windows of the ranked race share.
namespace kx {

class Button;
class kxHeroAvatar;
class Node;

// Shows a grade in the node's "gradeName" and its tier's emblem in "badge", where the node has them.
void bindGrade(Node&, int gradeId);

// These fill the marks "mark1", "mark2" and so on of a row.
void showStreakMarks(Node& row, int wins);
void showSeriesMarks(Node& row, const std::vector<EUpgradeRaceState>& fights);

void showOwnAvatar(kxHeroAvatar&);

// True, with the reason in a toast, unless the award can be claimed.
bool refusesClaim(const GradeAward&);

}  // namespace kx
