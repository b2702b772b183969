/*
 * Draws grades, result marks and the player's avatar into nodes that the calling window passes in,
 * and turns down award claims with a reason. A streak takes the same path as a series: its count
 * becomes a list of wins.
 */
#include "gamelogic/grade_race/grade_parts.h"

#include "gamecore/player/self_role.h"
#include "gamecore/tables/grade_race.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/panel.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {

void bindGrade(Node& node, int gradeId) {
    const Grade& grade = kxGradeTable.row(gradeId);
    // A node that is absent or of another type gives a null pointer here and is skipped.
    if (auto* name = dynamic_cast<Label*>(node.find("gradeName"))) name->setText(grade.name);
    if (auto* badge = dynamic_cast<Sprite*>(node.find("badge"))) {
        badge->setVisible(grade.quality > 0);
        if (grade.quality > 0) setPicture(*badge, str("image/grade/badge_", grade.quality));
    }
}

void showSeriesMarks(Node& row, const std::vector<EUpgradeRaceState>& fights) {
    auto marks = getAll<Sprite>(row, "mark");
    for (std::size_t i = 0; i < marks.size(); ++i) {
        // Marks beyond the recorded fights get the enum's zero value, so a row that is filled
        // again loses its old results. Fights beyond the last mark are not drawn.
        EUpgradeRaceState fight = i < fights.size() ? fights[i] : EUpgradeRaceState{};
        setPicture(*marks[i], fight == EUpgradeRaceState::Win    ? "image/grade/grade_fightwin.png"
                              : fight == EUpgradeRaceState::Fail ? "image/grade/grade_fightfail.png"
                                                                 : "image/grade/grade_fightbg.png");
    }
}

void showStreakMarks(Node& row, int wins) {
    // The lower bound matters as much as the upper one: a negative count would turn into a huge
    // vector size.
    showSeriesMarks(row, std::vector(std::clamp(wins, 0, kGradeStreakWins), EUpgradeRaceState::Win));
}

void showOwnAvatar(kxHeroAvatar& figure) { figure.refresh(g_Self.getAvatarId()); }

bool refusesClaim(const GradeAward& award) {
    return refuse(award.State == ECommonState::NO, "条件未达成") ||
           refuse(award.State == ECommonState::END, "奖励已领取");
}

}  // namespace kx
