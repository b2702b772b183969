/*
 * Presents a single award with its claim button, next to the player's current and best grades. A
 * claim only sends a request. The button changes when the server's answer updates the race data
 * and the event brings the window back to refresh.
 */
#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/tables/grade_race.h"
#include "gamelogic/grade_race/grade_parts.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_grade_race.h"

namespace kx {
namespace {

// The award for reaching a grade for the first time ever.
class kxGradeHistoryWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_history",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndGradeHistory"};

    kxGradeHistoryWnd() {
        get<Button>("btnGet").onTap(onGet);
        registerEvent(*this, Event_Update_GradeRaceInfo, [this] { refresh(); });
    }

    void refresh() {
        // The award and the grades come from separate records, so each part is drawn on its own
        // and a missing one leaves its nodes unchanged.
        if (auto self = kGradeHandler.selfInfo()) {
            const GradeAward& award = self->HistoryAward;
            get<Label>("lbTitle").setText(fillText("历史最佳段位-%s奖励", kxGradeTable.getNameById(award.GradeId)));
            showClaim(get<Button>("btnGet"), claimOf(award.State));
            if (!award.AwardList.empty()) get<kxItem>("award").refreshAward(award.AwardList.front(), {.name = false});
        }
        if (auto achieved = gameData<GradeAchieveInfo>()) {
            bindGrade(get("nodeCurrent"), achieved->GradeId);
            bindGrade(get("nodeBest"), achieved->HistoryBest);
        }
    }

private:
    static void onGet() {
        // The award is read again at the tap, since it may have changed after the last redraw. The
        // test of self must stand first, because refusesClaim gets a reference into it and shows a
        // toast when it refuses.
        if (auto self = kGradeHandler.selfInfo(); self && !refusesClaim(self->HistoryAward))
            send(GS_GradeRace_HistoryAward_Req{});
    }
};

}  // namespace

void showGradeHistoryWnd() { open<kxGradeHistoryWnd>(); }

}  // namespace kx
