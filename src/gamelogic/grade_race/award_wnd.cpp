/*
 * Shows a target award with the progress towards its grade and number of fights, and the
 * settlement award for the grade reached so far. refresh fills the whole window from kGradeHandler
 * and the stored GradeAchieveInfo, and runs again on each grade race update. The claim button only
 * sends a request, so its result becomes visible through that update.
 */
#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/tables/grade_race.h"
#include "gamelogic/grade_race/grade_parts.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_grade_race.h"

namespace kx {
namespace {

// Reaching the goal exactly is enough for green: 5/5 is green and 3/5 is red.
std::string progress(int reached, int goal) {
    return kxUtil::getRichColorString(str(reached, '/', goal), reached >= goal ? "0x0DFF2F" : "0xFF4A4A");
}

// The season's target with its award, and the award for the player's grade at the season's end.
class kxGradeAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_award",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndGradeAward"};

    kxGradeAwardWnd() {
        get<Button>("btnGet").onTap(onGet);
        registerEvent(*this, Event_Update_GradeRaceInfo, [this] { refresh(); });
    }

    void refresh() {
        auto self = kGradeHandler.selfInfo();
        // Until the data is there the window stays as it is, and the update event calls refresh
        // again.
        if (!self) return;
        const GradeAward& target = self->TargetAward;
        showClaim(get<Button>("btnGet"), claimOf(target.State));
        fillAwards(get("targetAwards"), target.AwardList, {.name = false});

        std::string grade =
            fillText("[color=0xFFFFFF]段位达到%s及以上：[/color]", kxGradeTable.getNameById(target.GradeId));
        std::string fights = fillText("[color=0xFFFFFF]战斗达到%d场：[/color]", target.FightCount);
        // This data can be missing even when the target is known. Then the two goals are shown
        // without progress, the settlement label and the grade are not touched, and the settlement
        // awards are those of grade 0.
        auto achieved = gameData<GradeAchieveInfo>();
        if (achieved) {
            // Compares and prints grade ids, not names, so the colour is right only if higher
            // grades have higher ids.
            grade += progress(achieved->GradeId, target.GradeId);
            fights += progress(achieved->FightCount, target.FightCount);
            get<Label>("lbSettle").setText(fillText("%s阶段奖励", kxGradeTable.getNameById(achieved->GradeId)));
            bindGrade(*this, achieved->GradeId);
        }
        fillAwards(get("settleAwards"), kxGradeTable.getSettleAward(achieved ? achieved->GradeId : 0), {.name = false});
        m_gradeGoal.refresh(grade);
        m_fightGoal.refresh(fights);
    }

private:
    static void onGet() {
        // Looks the data up again at the tap, so the decision rests on the current state and not
        // on what the button showed.
        if (auto self = kGradeHandler.selfInfo(); self && !refusesClaim(self->TargetAward))
            send(GS_GradeRace_TargetAward_Req{});
    }

    // Both lines are put into their layout nodes once, when the window is made. refresh then only
    // changes their text.
    kxAttributeLine &m_gradeGoal = get("nodeGradeGoal").emplace<kxAttributeLine>(),
                    &m_fightGoal = get("nodeFightGoal").emplace<kxAttributeLine>();
};

}  // namespace

void showGradeAwardWnd() { open<kxGradeAwardWnd>(); }

}  // namespace kx
