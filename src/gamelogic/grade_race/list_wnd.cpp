/*
 * Shows a menu of game modes with red dots, the season and its remaining time. The arena and race
 * cards follow a link, while the other two only show a message. The time is renewed each second,
 * but the season number and the grey cards change only in refresh, which the race update event
 * also calls.
 */
#include "gamebase/fill_text.h"
#include "gamecore/bubble.h"
#include "gamecore/player/arena.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// The menu of the player-against-player modes: the arena, the ranked race, and two that are not open.
class kxGradeListWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_list",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndGradeList"};

    kxGradeListWnd() {
        get<Button>("btnArena").onTap([this] { go("arena"); });
        get<Button>("btnGrade").onTap([this] { go("grade"); });
        get<Button>("btnPeak").onTap([] { g_Bubble.bubbleInfo("暂未开放"); });
        get<Button>("btnUnknow").onTap([] { g_Bubble.bubbleInfo("敬请期待"); });
        dot(get("btnArena"), [] { return kArenaHandler.hasRedPoint(); });
        dot(get("btnGrade"), [] { return kGradeHandler.hasGradeNotify(); });
        eachSecond(*this, [this] { get<Label>("lbTime").setText(kGradeHandler.getGradeRaceTimeDesc()); });
        registerEvent(*this, Event_Update_GradeRaceInfo, [this] { refresh(); });
    }

    void refresh() {
        auto season = kGradeHandler.openInfo();
        get("nodeSeason").setVisible(season.has_value());
        // The number is formatted only when a season exists; otherwise the whole node has just
        // been hidden.
        if (season) get<Label>("lbSeason").setText(fillText("第%s赛季", kxUtil::getNumberBig(season->Season)));
        // Both cards depend on the lock of the ranked race, and the query used here gives no tip,
        // as nothing was tapped.
        for (const char* card : {"btnGrade", "btnPeak"})
            get(card).setGrey(kxFunHelper::isLockNoTip(EFuncType::CrossGradeRace));
    }

private:
    void go(std::string_view link) {
        // The menu stays open when the link cannot be followed, so the player can choose another
        // mode.
        if (kxLinkHelper::execLink(link)) hide();
    }
};

}  // namespace

void showGradeListWnd() { open<kxGradeListWnd>(); }

}  // namespace kx
