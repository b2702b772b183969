/*
 * Fills a popup with the player's own race figures, read again from the stored game data on each
 * refresh. The constructor ties the race update event to refresh, so newer figures replace those
 * on display. Grade ids become names through kxGradeTable, and the win rate is worked out here
 * from the fight and win counts.
 */
#include "gamebase/fill_text.h"
#include "gamecore/tables/grade_race.h"
#include "gamelogic/grade_race/grade_parts.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// With at most two decimals: 66.67%, 12.5%, 100%.
std::string winRate(const GradeAchieveInfo& achieved) {
    // Without a fight there is no rate, and the division below would have a zero divisor.
    if (achieved.FightCount <= 0) return "-";
    std::string rate = fillText("%.2f", 100.0 * achieved.WinCount / achieved.FightCount);
    // Two decimals are always printed, so the trimming stops at the point at the latest: 12.50
    // becomes 12.5, and 100.00 becomes "100." and then 100, keeping its own zeros.
    rate.erase(rate.find_last_not_of('0') + 1);
    if (rate.ends_with('.')) rate.pop_back();
    return rate + '%';
}

// The player's statistics in the race.
class kxGradeDataWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_data",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndGradeData"};

    kxGradeDataWnd() {
        registerEvent(*this, Event_Update_GradeRaceInfo, [this] { refresh(); });
    }

    void refresh() {
        showOwnAvatar(get<kxHeroAvatar>("figure"));
        if (auto self = gameData<RoleBaseInfo>()) bindPlayer(*this, *self);
        auto achieved = gameData<GradeAchieveInfo>();
        if (!achieved) return;
        get<Label>("lbGrade").setText(kxGradeTable.getNameById(achieved->GradeId));
        get<Label>("lbBestGrade").setText(kxGradeTable.getNameById(achieved->BestGrade));
        get<Label>("lbHistoryBest").setText(kxGradeTable.getNameById(achieved->HistoryBest));
        get<Label>("lbFights").setText(str(achieved->FightCount));
        get<Label>("lbWins").setText(str(achieved->WinCount));
        get<Label>("lbScore").setText(str(achieved->Score));
        get<Label>("lbRate").setText(winRate(*achieved));
    }
};

}  // namespace

void showGradeDataWnd() { open<kxGradeDataWnd>(); }

}  // namespace kx
