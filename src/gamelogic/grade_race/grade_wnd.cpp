/*
 * Runs the main window of the race, drawing the records held by kGradeHandler and the game data
 * and turning taps into requests or further windows. A race update redraws the window first and
 * then confirms a series that has been decided. The race state picks one of two layers, points or
 * series, each with its own refresh method. A tick each second renews the countdowns and redraws
 * the rest when the season opens or closes. The fight buttons only open the match window, and the
 * battle's event hides this one.
 */
#include "gamebase/fill_text.h"
#include "gamecore/constants.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/buffs.h"
#include "gamecore/tables/grade_race.h"
#include "gamelogic/grade_race/grade_parts.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/time_label.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_grade_race.h"

#include <cmath>

namespace kx {
namespace {

constexpr double kSelectCooldown = 30;  // seconds until other candidates may be asked for
constexpr std::string_view kNoneLeft = "挑战次数已用完";

// Gives a default record when none is stored, so the tap handlers need no test of their own.
GradeSelfInfo attempts() { return kGradeHandler.selfInfo().value_or(GradeSelfInfo()); }

// The home of the ranked race: the player's grade and attempts, or the promotion series in progress.
class kxGradeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/grade_race/grade", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndGrade"};

    kxGradeWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
        get<Label>("lbStreakBonus").setText(fillText("(+%d)", kGradeBaseTable->score.victory3));
        get<Label>("lbBuffCost").setText(str(kGradeBaseTable->upgrade.buffCost));

        get<Button>("btnRule").onTap([] { showRuleWnd(RuleType_Grade); });
        get<Button>("btnRecord").onTap([] { send(GS_GradeRace_LogList_Req{}); });
        get<Button>("btnRank").onTap([] { send(GS_GradeRace_RankList_Req{.Page = 1}); });
        get<Button>("btnAward").onTap(showGradeAwardWnd);
        get<Button>("btnData").onTap(onData);
        get<Button>("btnFormation").onTap([] { kxLinkHelper::execLink("formation"); });
        get<Button>("btnCardAdd").onTap([] { showItemBatchWnd(EBatchType::E_GradeRaceScore, 1); });
        get<Button>("btnHistory").onTap(showGradeHistoryWnd);
        get<Button>("btnSelectAdd").onTap([this] { onSelectAdd(); });
        m_select.onTap(onSelectFight);
        get<Button>("btnRandomFight").onTap(onRandomFight);
        get<Button>("btnBuff").onTap(onBuff);
        get<Button>("btnUpFight").onTap([] { showGradeMatchWnd(EGradeFightType::Upgrade); });

        registerEvent(*this, Event_Update_GradeRaceInfo, [this] {
            refresh();
            confirmChange();
        });
        registerEvent(*this, Event_CommFight_Ack, [this] { hide(); });
        registerEvent(*this, Event_SelectCombatList_Ack, [this] { selectAck(); });
        registerEvent(*this, Event_Exchange_Money_Ack, [this] { refreshCard(); });
        // A season opens or closes by the clock, without a message from the server, so the state
        // is compared each second. refresh stores the new state in m_open, which keeps the full
        // redraw from repeating.
        eachSecond(*this, [this] {
            refreshTimes();
            if (m_open != kGradeHandler.isGradeRaceOpen()) refresh();
        });
    }

    void startAnew() override { send(GS_GradeRace_Data_Req{}); }  // The snapshot holds neither grade nor series.

    void refresh() {
        // Events and the ticker may call this while the window is hidden. Nothing is drawn then.
        if (!isShow()) return;
        auto fights = gameData<GradeFightInfo>();
        // Without a fight record neither layer can be chosen, so the window closes.
        if (!fights) return hide();
        refreshTimes();
        showOwnAvatar(get<kxHeroAvatar>("figure"));
        refreshCard();
        setDot(get("btnAward"), kGradeHandler.hasGradeAwardNotify());
        if (auto achieved = gameData<GradeAchieveInfo>()) bindGrade(get("nodeCurrent"), achieved->GradeId);

        m_open = kGradeHandler.isGradeRaceOpen();
        // Each state other than Grade shows the series layer.
        bool forPoints = fights->RaceState == EGradeRaceState::Grade;
        get("layerGrade").setVisible(forPoints);
        get("layerUpgrade").setVisible(!forPoints);
        if (forPoints) refreshGrade(*fights);
        else refreshUpgrading(*fights);
    }

private:
    // Catches a series that was decided while the window was hidden, when confirmChange had
    // declined to send.
    void onShow() override { confirmChange(); }

    // The server awaits this before it promotes or demotes the player. While the change is announced, the record still
    // awaits it.
    void confirmChange() {
        // All three conditions are needed: the player can see the announcement, no confirmed
        // record is waiting to be applied, and the series has a result. An absent fight record is
        // replaced by an empty one, so the call to isDecided needs no null test.
        if (isShow() && !kGradeHandler.conGradeRaceData && gameDataOrEmpty<GradeFightInfo>()->isDecided())
            send(GS_GradeRace_UpgradeConfirm_Req{});
    }

    void refreshCard() { get<Label>("lbCard").setText(str('X', kMoneyHandler.count(EMoneyType::GradeRaceScore))); }

    void refreshGrade(const GradeFightInfo& fights) {
        if (auto achieved = gameData<GradeAchieveInfo>()) refreshScore(*achieved);
        showStreakMarks(get("nodeStreak"), fights.VictoryCount);

        auto season = kGradeHandler.openInfo();
        auto self = kGradeHandler.selfInfo();
        // Without season data the season does not count as early, and only a start time still
        // ahead of the server's clock hides the fights.
        bool early = season && season->StartTm > kTimeHandler.getServerTime();
        get("lbNotStarted").setVisible(early);
        get("layerFight").setVisible(!early && self);
        get("nodeHistory")
            .setVisible(!early && self && self->HistoryAward.GradeId <= kxGradeTable.maxId() &&
                        self->HistoryAward.State != ECommonState::END);
        // Comes after the visibility calls, so that a missing record still hides the fight layer
        // and the history node instead of leaving them as last drawn.
        if (!self) return;
        get<Label>("lbSelectLeft").setText(str("剩余次数:", self->SelectMax - self->SelectNum));
        get<Label>("lbRandomLeft").setText(str("次数:", self->RandomLeft, '/', self->RandomMax));
        // RandomRecover is a point in server time, while the label counts down the seconds left.
        // At zero the label asks for the race data again, and the answer brings the new count of
        // attempts and restarts the label through refresh.
        m_recovery.start(self->RandomRecover - kTimeHandler.getServerTime());

        const GradeAward& history = self->HistoryAward;
        setDot(get("btnHistory"), kGradeHandler.hasGradeHistoryNotify());
        get<Label>("lbHistoryGrade").setText(kxGradeTable.getNameById(history.GradeId));
        // An empty list has no front element, so the item is left as it is.
        if (!history.AwardList.empty()) get<kxItem>("award").refreshAward(history.AwardList.front(), {.name = false});
    }

    // Shows the score and the way to the next grade. If the grade begins at 1000, the next at 1200
    // and the score is 1150, need is 50 and the bar shows 150 out of 200.
    void refreshScore(const GradeAchieveInfo& achieved) {
        constexpr double kTopGradePercent = 99;
        bindGrade(get("nodeScore"), achieved.GradeId);
        get<Label>("lbScore").setText(str(achieved.Score));
        get<Label>("lbHistoryBest").setText(kxGradeTable.getNameById(achieved.HistoryBest));
        bool top = achieved.GradeId >= kxGradeTable.maxId();
        double from = kxGradeTable.getScoreById(achieved.GradeId);
        // The last grade has no successor to look up. Its own score stands in, which makes the
        // span zero, and the bar below takes a fixed percentage instead of dividing by it.
        double next = top ? from : kxGradeTable.getScoreById(achieved.GradeId + 1);
        // A score already past the next grade gives zero, not a negative number, and so selects
        // the text about one more victory.
        auto need = static_cast<std::int64_t>(std::max(0.0, next - achieved.Score));
        // A promotion's own points may reach the next grade, but only a victory opens a series.
        std::string goal = need ? fillText("再获得%d积分开启晋级赛", need) : "再胜1场开启晋级赛";
        get<Label>("lbNeed").setText(top ? "" : goal);
        get<Bar>("progress").setPercent(top ? kTopGradePercent : percentOf(achieved.Score - from, next - from));
    }

    void refreshUpgrading(const GradeFightInfo& series) {
        showSeriesMarks(get("nodeSeries"), series.UpgradeRecord);
        if (auto achieved = gameData<GradeAchieveInfo>()) {
            get<Label>("lbSeries").setText(kxGradeTable.getNameById(achieved->GradeId) + "晋级赛");
            bindGrade(get("nodeFrom"), achieved->GradeId);
            // Keeps the target inside the table: with a last grade of 20, grade 19 leads to 20,
            // and 20 stays at 20 instead of reaching 21.
            bindGrade(get("nodeTo"), std::min(achieved->GradeId, kxGradeTable.maxId() - 1) + 1);
        }
        auto& buff = get<Label>("lbBuff");
        setTextColor(buff, series.UpgradeBuffId ? "good" : "dim");
        buff.setText(kxHeroBuffTable.getBuffDesc(series.UpgradeBuffId));
    }

    void refreshTimes() {
        get<Label>("lbSeason").setText(kGradeHandler.getGradeRaceTimeDesc());
        get<Label>("lbDaily").setText("日常刷新：" + kTimeHandler.getRefreshLeftTime().text);
        // The lower bound covers an unlock time that is past or was never set. The upper one
        // covers the rounding in selectAck: an unlock time of 131 seen at 100.4 leaves 30.6, which
        // would otherwise show as 31. Rounding up keeps the button locked through the last
        // fraction of a second.
        int left =
            static_cast<int>(std::ceil(std::clamp(m_selectReqTm - kTimeHandler.getServerTime(), 0.0, kSelectCooldown)));
        m_select.setEnabled(left == 0);
        // The fixed minutes hold only while the cooldown stays below a minute.
        m_select.setTitle(left == 0 ? "指定挑战" : fillText("00:%02d", left));
    }

    void selectAck() {
        if (!gameData<GradeCombatList>()) return;  // forgotten with a lost connection
        // The wait begins when the list arrives, not when it is requested, so a lost request costs
        // the player nothing.
        m_selectReqTm = std::ceil(kTimeHandler.getServerTime() + kSelectCooldown);
        refreshTimes();
    }

    static void onData() {
        auto season = kGradeHandler.openInfo();
        // Only a first season that is not open is refused. In later seasons the statistics stay
        // available between seasons too.
        if (!refuse(season && season->Season == 1 && !kGradeHandler.isGradeRaceOpen(), "暂无赛季数据"))
            showGradeDataWnd();
    }

    void onSelectAdd() {
        GradeSelfInfo self = attempts();
        AttemptOffer more = self.more(g_Self.getVipLevel());
        if (refuse(more.left() == 0, "购买挑战次数已达上限，快去提升Vip等级吧!")) return;
        // The limit is checked before the question and the diamonds only after it, because the
        // balance may change while the dialog is open. The price is captured, so the check uses
        // the amount that the player was shown.
        ask(*this,
            fillText("今日已购买挑战%d/%d次，本次购买挑战花费%d钻石", self.SelectBuy, more.most, self.SelectCost),
            [price = self.SelectCost] {
                if (!shortOfDiamonds(price)) send(GS_GradeRace_SelectBuyCombat_Req{});
            });
    }

    static void onSelectFight() {
        if (!refuse(attempts().SelectNum >= attempts().SelectMax, kNoneLeft))
            showGradeMatchWnd(EGradeFightType::Select);
    }

    static void onRandomFight() {
        if (!refuse(attempts().RandomLeft <= 0, kNoneLeft)) showGradeMatchWnd(EGradeFightType::Random);
    }

    static void onBuff() {
        // The wish makes the answer open the reel window. Without it rollBuff would only send an
        // event.
        if (!shortOfDiamonds(kGradeBaseTable->upgrade.buffCost)) send(GS_GradeRace_UpgradeBuff_Req{}, Wish::Window);
    }

    // Bound before the constructor's body runs, which already uses it to set the tap handler.
    Button& m_select = get<Button>("btnSelectFight");
    kxTimeLabel m_recovery{get<Label>("lbRecover"), {.text = kxUtil::SprintfMMSS, .after = "恢复一次", .onZero = [] {
                                                         send(GS_GradeRace_Data_Req{});
                                                     }}};
    // Zero lies in the past, so a new window starts with the button unlocked.
    double m_selectReqTm = 0;  // server time at which the select button unlocks
    bool m_open = false;       // the season, when the window was last drawn
};

}  // namespace

void showGradeWnd() { open<kxGradeWnd>(); }

}  // namespace kx
