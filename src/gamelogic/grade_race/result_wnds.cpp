// Victory and defeat in the ranked race.
#include "gamebase/fill_text.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/grade_race.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/battle/results/balance_hero.h"
#include "gamelogic/battle/results/fight_stats.h"
#include "gamelogic/battle/results/result_wnd.h"
#include "gamelogic/battle/results/show_balance.h"
#include "gamelogic/grade_race/grade_parts.h"
#include "gamelogic/grade_race/openers.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// The base of both windows. It shows the points and the streak, or the promotion series.
class GradeResultWnd : public kxBalanceResultWnd {
protected:
    explicit GradeResultWnd(Arrival arrival) : kxBalanceResultWnd(arrival) {
        // Wired once here for both windows. Return and finish do the same: they close the result
        // and go back to the race's window.
        get<Button>("btnDamageStat").onTap(showBalanceData);
        for (const char* button : {"btnReturn", "btnFinish"})
            get<Button>(button).onTap([this] {
                hide();
                showGradeWnd();
            });
    }

    // Without data this gives an empty outcome, so the labels can be filled in any case; showFight
    // hides the nodes that would show it.
    static GradeFightOutcome outcome() { return *gameDataOrEmpty<GradeFightOutcome>(); }
    static GradeFightInfo series() { return *gameDataOrEmpty<GradeFightInfo>(); }
    // Falls by one with each won fight of the series. Zero or less means that the series is won,
    // which the victory window tests before it prints the number.
    static int winsNeeded() { return kGradeSeriesWins - series().fought(EUpgradeRaceState::Win); }

    void showFight(const std::string& seriesText) {
        // The kind of combat decides between the two displays: a promotion fight shows the series,
        // any other fight shows points and streak. A node also stays hidden when its data is
        // missing. All of them are filled regardless, since a hidden label does no harm.
        bool inSeries = g_CombatSystem->combatType == COMBAT_TYPE_GRADERACEUPGRADE;
        for (const char* part : {"nodeScore", "nodeStreak"})
            get(part).setVisible(!inSeries && gameData<GradeFightOutcome>());
        get("nodeSeries").setVisible(inSeries && gameData<GradeFightInfo>());
        showScore(outcome().ScoreChange);
        showStreakMarks(get("nodeStreak"), outcome().VictoryChange[1]);
        showSeriesMarks(get("nodeSeries"), series().UpgradeRecord);
        get<Label>("lbSeries").setText(seriesText);
    }

    void showScore(BeforeAfter score) {
        // Widened before the subtraction, so that two distant 32-bit scores cannot overflow.
        std::int64_t change = std::int64_t(score[1]) - score[0];
        get<Label>("lbScore").setText(str(score[0]));
        // A negative number brings its own sign, so only a gain needs a plus: 1200 to 1215 gives
        // "+15", 1215 to 1200 gives "-15". An unchanged score leaves the label empty and hides the
        // arrow.
        get<Label>("lbChange").setText(change ? str(change > 0 ? "+" : "", change) : "");
        get("spriteArrow").setVisible(change != 0);
    }
};

// Shows a won fight and the heroes who did most for it.
class kxGradeWinWnd : public GradeResultWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_win",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndGradeWin"};

    kxGradeWinWnd() : GradeResultWnd({"scene/scene_ui/battle_jiesuan_win1/battle_jiesuan_win1", 7 / 30., 13 / 30.}) {
        get<Label>("lbThirdWin").setText(fillText("+%d", kGradeBaseTable->score.victory3));
    }

    void refreshResultData() {
        // The window is kept when new data comes, so a previous arrival is ended before the
        // content changes. The new one starts last, when everything is filled in.
        endArrival();
        // With two wins still to go the text names the number 2; at zero it congratulates on the
        // promotion.
        showFight(winsNeeded() > 0 ? fillText("再胜%d场即可晋级", winsNeeded()) : "恭喜您，晋级成功");
        get("nodeThirdWin").setVisible(outcome().VictoryChange[1] == kGradeStreakWins);
        showVictors(*this, currentFightStats());
        std::vector<Node*> parts = getAll("hero");
        for (const char* button : {"btnDamageStat", "btnReturn", "btnFinish"}) parts.push_back(&get(button));
        arrive(std::move(parts));
    }
};

// Shows a lost fight. It also announces a failed promotion series, over the race's window.
class kxGradeLoseWnd : public GradeResultWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/grade_race/grade_lose",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndGradeLose"};

    kxGradeLoseWnd() : GradeResultWnd({"scene/scene_ui/battle_jiesuan_lose1/battle_jiesuan_lose1", 1 / 3., 1 / 3.}) {
        // Unlike return and finish, this button does not open the race's window but lets
        // kGradeHandler go on with applyConfirmed.
        get<Button>("btnTouch").onTap([this] {
            hide();
            kGradeHandler.applyConfirmed();
        });
    }

    // An empty failedSeries means an ordinary defeat. Otherwise the same layout serves as an
    // announcement, and showFailure must run after showFight, because it overrides what that has
    // shown.
    void refreshResultData(const std::optional<GradeUpgradeInfo>& failedSeries) {
        endArrival();
        // As many defeats as the wins needed for promotion end the series.
        bool over = series().fought(EUpgradeRaceState::Fail) >= kGradeSeriesWins;
        showFight(over ? "很遗憾，您晋级失败了" : fillText("战斗失败，还需胜利%d场可成功晋级", winsNeeded()));
        get("lbStreakEnded").setVisible(outcome().VictoryChange[0] != 0);
        get("nodeProtect").setVisible(outcome().ScoreProtect == 1);
        get<Label>("lbCard").setText(str('X', kMoneyHandler.count(EMoneyType::GradeRaceScore)));

        get("nodeFailed").setVisible(failedSeries.has_value());
        // Set in both directions, because a kept window can change from an announcement to an
        // ordinary defeat.
        for (const char* part : {"layerScene", "buttons"}) get(part).setVisible(!failedSeries);
        if (failedSeries) showFailure(*failedSeries);
        arrive({&get("btnDamageStat"), &get("btnReturn"), &get("btnFinish")});
    }

private:
    // Takes the points from the announcement instead of the last fight, and the grade from before
    // the change. The points are shown here whatever the kind of combat was, while streak and
    // series give way to them.
    void showFailure(const GradeUpgradeInfo& failure) {
        showScore(failure.ScoreChange);
        bindGrade(get("nodeFailed"), failure.GradeChange[0]);
        get("nodeScore").setVisible(true);
        for (const char* part : {"nodeStreak", "nodeSeries"}) get(part).setVisible(false);
    }
};

const BalanceWindow kResult(Balance::Grade, [] {
    // Relies on the order of EBattleResult: Win1 and everything above it counts as a victory,
    // everything below as a defeat.
    if (g_CombatSystem->combatData.result >= EBattleResult::Win1) showGradeWin();
    else showGradeLose();
});

}  // namespace

void showGradeWin() { open<kxGradeWinWnd>().refreshResultData(); }

void showGradeLose(const std::optional<GradeUpgradeInfo>& failedSeries) {
    open<kxGradeLoseWnd>().refreshResultData(failedSeries);
}

}  // namespace kx
