#pragma once
#include "gamecore/player/grade_race.h"
#include "platform/json.h"

// What the windows of the ranked race share.
namespace kx {

class Button;
class kxUIAnimation;
class Node;

// A grade, in whichever of these the node has: "gradeName", and "badge" for the emblem of its tier.
void bindGrade(Node&, int gradeId);

// The marks "mark1", "mark2" and so on of a row.
void showStreakMarks(Node& row, int wins);
void showSeriesMarks(Node& row, const std::vector<EUpgradeRaceState>& fights);

void showOwnAvatar(kxUIAnimation&);

// The claim button of an award: grey unless it can be claimed, and still taking taps, which `refusesClaim` answers.
void refreshClaim(Button&, const GradeAward&);
bool refusesClaim(const GradeAward&);

// The race has no line-up window, so this also chooses the battle's scene.
void startGradeBattle(JsonView startAnswer, int combatType);

}  // namespace kx
