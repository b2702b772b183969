// The ranked race apart from its fights: seasons, attempts, changes of grade, awards and lists.
#include "localserver/game/grade_race/career.h"

#include "gamecore/constants.h"
#include "gamecore/tables/grade_race.h"
#include "localserver/game/mail.h"
#include "localserver/game/rank/leaderboard.h"
#include "localserver/game/unlock.h"
#include "network/msg_grade_race.h"

#include <cmath>

namespace kx {
namespace {

// Runs the career around the ranked fights, held in one GradeCareer per role. Requests reach it
// through gradeCareer, which checks the unlock and refreshes what depends on time or progress.
// settleGradeState marks a promotion series or a decided demotion; takeEffect carries out a
// decided result when the player confirms it or when a new season begins. Handlers change the
// career first and then build gradeRaceReply, which refreshes it again.
constexpr int kSeasonDays = 28;
constexpr double kBreak = kHour;  // without fights at either end of a season
constexpr std::size_t kLogsKept = 50;
constexpr int kFirstGrade = 1;
constexpr int kTargetGrade = 6, kTargetFights = 20;

std::vector<Award> targetAwards() {
    return {money(EMoneyType::Diamond, 500), money(EMoneyType::Arena, 1000), money(EMoneyType::GradeRaceScore, 3)};
}

GradeAward historyAward(int grade) { return {.GradeId = grade, .AwardList = kxGradeTable.row(grade).historyAward}; }

// RandomRecover is the time of the next attempt, or 0 when no timer runs. With a period of 3600
// seconds, 2 of 5 attempts left, a timer at 1000 and the clock at 5000, attempts come at 1000 and
// 4600. That leaves 4 attempts and the timer at 8200, so waiting time already spent is kept.
void recoverRandomFights(GradeSelfInfo& self) {
    double period = std::max(1, kGradeBaseTable->random.recover) * 60.0;
    if (self.RandomLeft < self.RandomMax && !self.RandomRecover)
        self.RandomRecover = std::floor(world().now()) + period;
    for (; self.RandomLeft < self.RandomMax && self.RandomRecover <= world().now(); self.RandomRecover += period)
        ++self.RandomLeft;
    // Clearing the timer makes the next attempt spent from a full stock wait a whole period.
    if (self.RandomLeft >= self.RandomMax) self.RandomRecover = 0;
}

// Updates the fields that depend on the clock and on the achievements.
void update(GradeCareer& career) {
    GradeSelfInfo& self = career.Self;
    recoverRandomFights(self);
    self.SelectCost = priceOfNext(kGradeBaseTable->select.buyCost, self.SelectBuy);

    // Only NO turns into YES, so a claimed award is not reopened. The history award looks at the
    // best grade of all seasons, the target award at this season's best grade and number of
    // fights.
    GradeAward &history = self.HistoryAward, &target = self.TargetAward;
    if (history.State == ECommonState::NO && career.Achieve.HistoryBest >= history.GradeId)
        history.State = ECommonState::YES;
    if (target.State == ECommonState::NO && career.Achieve.BestGrade >= target.GradeId &&
        career.Achieve.FightCount >= target.FightCount)
        target.State = ECommonState::YES;
}

void endSeries(GradeCareer& career) {
    GradeAchieveInfo& achieved = career.Achieve;
    const auto& points = kGradeBaseTable->score;
    if (career.Fight.fought(EUpgradeRaceState::Win) >= kGradeSeriesWins) {
        achieved.Score += points.upgradeWin;
        // GradeId is raised inside the comparison. From grade 3 with a best of 4 both end at 4;
        // the next success makes both 5.
        achieved.BestGrade = std::max(achieved.BestGrade, ++achieved.GradeId);
        achieved.HistoryBest = std::max(achieved.HistoryBest, achieved.GradeId);
        career.log("scroll.cos.updrade.success",
                   {kGradeLogColor, kxGradeTable.getNameById(achieved.GradeId), str(points.upgradeWin)});
    } else {
        achieved.Score += points.upgradeFail;
        // The value is added as it stands and its sign is turned for the log: -20 takes 20 points
        // and is logged as 20.
        career.log("scroll.cos.updrade.fail", {str(-points.upgradeFail)});
    }
}

// Promotes or demotes the player, once his series or his points have decided it.
void takeEffect(GradeCareer& career) {
    // Expects a decided result. Without any series fights, it was the points that decided, and
    // that means one grade down.
    if (career.Fight.UpgradeRecord.empty()) --career.Achieve.GradeId;
    else endSeries(career);
    // Clears the series, its buff and the state; only VictoryCount is carried over.
    career.Fight = {.VictoryCount = career.Fight.VictoryCount};
}

void beginSeason(Role& role, GradeCareer& career) {
    // A result not yet confirmed is applied first, so that the mail names the final grade and pays
    // for it.
    if (career.Fight.isDecided()) takeEffect(career);
    const GradeAchieveInfo last = career.Achieve;
    // A role that did not fight gets no mail, which also covers the first call for a new role. A
    // target award that was earned but not claimed is added to the season's awards.
    if (last.FightCount > 0) {
        std::vector<Award> awards = kxGradeTable.getSettleAward(last.GradeId);
        if (const GradeAward& target = career.Self.TargetAward; target.State == ECommonState::YES)
            std::ranges::copy(target.AwardList, std::back_inserter(awards));
        sendMail(role, {.Title = "段位赛赛季奖励",
                        .Content = {"第%s赛季已经结束，主公的最终段位为%s。",
                                    {str(career.Season), kxGradeTable.getNameById(last.GradeId)}},
                        .AwardList = std::move(awards)});
    }
    career.Season = gradeSeason().Season;
    // HistoryBest is carried over from the old season; the grade returns to the first one.
    career.Achieve = {
        .GradeId = kFirstGrade, .BestGrade = kFirstGrade, .HistoryBest = std::max(last.HistoryBest, kFirstGrade)};
    career.Fight = {};
    career.Self.TargetAward = {.GradeId = kTargetGrade, .FightCount = kTargetFights, .AwardList = targetAwards()};
}

// A claimed award for the best grade stays on show until the race is entered again, unless the next one is earned.
void offerNextHistoryAward(GradeCareer& career) {
    GradeAward& history = career.Self.HistoryAward;
    if (history.State == ECommonState::END) history = historyAward(history.GradeId + 1);
}

void claim(GradeAward& award, Holdings& holdings) {
    require(award.State != ECommonState::END, EErrorCode::CollectAward);
    require(award.State == ECommonState::YES, EErrorCode::AwardConditionNotMet);
    award.State = ECommonState::END;
    holdings.give(award.AwardList);
}

}  // namespace

void GradeCareer::log(std::string label, std::vector<std::string> params) {
    // The newest entry stands first, so the one removed beyond 50 is the oldest.
    Log.insert(Log.begin(), {std::floor(world().now()), {std::move(label), std::move(params)}});
    if (Log.size() > kLogsKept) Log.pop_back();
}

GradeOpenInfo gradeSeason() {
    // Whole seasons are counted by integer division. If the first day is 1000 and today is 1030,
    // one season has passed: this is season 2, open from an hour after day 1028 begins until an
    // hour before day 1056 begins.
    int past = (world().day() - world().firstDay()) / kSeasonDays, firstDay = world().firstDay() + past * kSeasonDays;
    return {past + 1, World::startOfDay(firstDay) + kBreak, World::startOfDay(firstDay + kSeasonDays) - kBreak};
}

GradeCareer& gradeCareer(Role& role) {
    require(isUnlocked(role, EFuncType::CrossGradeRace), EErrorCode::ActivateLimit);
    auto& career = role.record<GradeCareer>();
    update(career);
    return career;
}

Reply gradeRaceReply(Role& role) {
    const GradeCareer& career = gradeCareer(role);
    return Reply().add(GradeRaceInfo{{gradeSeason(), career.Self}, career.Achieve, career.Fight});
}

bool takesPartInGradeRace(const Role& role) {
    const auto& career = role.read<GradeCareer>();
    // ON_NEW_BOT sets no Season, so the season is compared only for real players. It shuts out a
    // player whose results are still those of an earlier season.
    return career.Achieve.FightCount > 0 && (role.isBot() || career.Season == gradeSeason().Season);
}

// If grade 3 needs 200 points and grade 4 needs 300, a win that reaches 300 opens the promotion
// series, while a fall to 190 is decided at once. A loss does not open a series even with enough
// points, and the top grade has none.
void settleGradeState(GradeCareer& career, bool won) {
    int grade = career.Achieve.GradeId, score = career.Achieve.Score;
    if (won && grade < kxGradeTable.maxId() && score >= kxGradeTable.getScoreById(grade + 1))
        career.Fight.RaceState = EGradeRaceState::Upgrading;
    else if (score < kxGradeTable.getScoreById(grade)) career.Fight.RaceState = kGradeRaceDecided;
}

// A bot's grade rises with its level.
ON_NEW_BOT(grade_race) {
    const FunctionUnlock* unlock = kxFunctionUnlockTable.getRecord(EFuncType::CrossGradeRace);
    if (!unlock || role.level() < unlock->unlockVal) return;
    int top = kxGradeTable.getScoreById(kxGradeTable.maxId());
    // The score grows evenly from the unlock level to the highest level. With a top score of 1000,
    // an unlock at 20 and a maximum of 100, level 60 gives 1000 * 40 / 80 = 500. Multiplying first
    // keeps the integer division from cutting the share to 0.
    int score = top * (role.level() - unlock->unlockVal) / std::max(1, MAX_ROLE_LEVEL - unlock->unlockVal);
    score += world().random(1, kxGradeTable.getScoreById(kFirstGrade + 1) - 1);
    // Counting the rows within reach gives the grade, which relies on ids that run from 1 without
    // gaps.
    int grade = static_cast<int>(std::ranges::count_if(kxGradeTable, [&](auto& row) { return row.score <= score; }));
    int wins = 1 + score / std::max(1, kGradeBaseTable->score.gradeWin);
    role.record<GradeCareer>().Achieve = {grade, score, grade, grade, wins + wins / 2, wins};
}

ON_NEW_ROLE(grade_race) {
    auto& career = role.record<GradeCareer>();
    career.Self.HistoryAward = historyAward(kFirstGrade + 1);
    career.Self.RandomLeft = career.Self.RandomMax = kGradeBaseTable->random.initNum;
    career.Self.SelectMax = kGradeBaseTable->select.initNum;
    beginSeason(role, career);
}

EACH_DAY(grade_race) {
    auto& career = role.record<GradeCareer>();
    // A role that was away for several seasons is settled once, for the season it last took part
    // in.
    if (career.Season != gradeSeason().Season) beginSeason(role, career);
    career.Self.RandomLeft = career.Self.RandomMax;
    career.Self.SelectNum = career.Self.SelectBuy = 0;
    career.Self.SelectMax = kGradeBaseTable->select.initNum;
}

BEFORE_SNAPSHOT(grade_race) {
    auto& career = role.record<GradeCareer>();
    // The snapshot goes through update directly, because gradeCareer would fail for a role that
    // has not unlocked the race.
    update(career);
    role.record<GradeRaceBaseInfo>() = {gradeSeason(), career.Self};
}

SERVE(GS_GradeRace_Data_Req) {
    // The reply refreshes the career again, so a next award that is already earned shows as
    // claimable at once.
    offerNextHistoryAward(gradeCareer(caller.player()));
    return gradeRaceReply(caller.player());
}

// A repeated confirmation is answered without "UpgradeInfo".
SERVE(GS_GradeRace_UpgradeConfirm_Req) {
    GradeCareer& career = gradeCareer(caller.player());
    if (!career.Fight.isDecided()) return gradeRaceReply(caller.player());
    // A copy is needed, as takeEffect changes the grade and score that the reply compares.
    const GradeAchieveInfo before = career.Achieve;
    takeEffect(career);
    if (career.Achieve.HistoryBest > before.HistoryBest) offerNextHistoryAward(career);
    GradeUpgradeInfo change{{before.GradeId, career.Achieve.GradeId}, {before.Score, career.Achieve.Score}};
    return gradeRaceReply(caller.player()).add("UpgradeInfo", change);
}

SERVE(GS_GradeRace_UpgradeBuff_Req) {
    Role& role = caller.player();
    GradeFightInfo& series = gradeCareer(role).Fight;
    require(series.RaceState == EGradeRaceState::Upgrading);
    require(gradeSeason().isOpen(world().now()), kNoSeasonNow);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, kGradeBaseTable->upgrade.buffCost));
    std::vector<int> others = kGradeBaseTable->upgrade.buffList;
    // The current buff is taken out of a copy of the list, so that the paid draw brings a
    // different one.
    std::erase(others, series.UpgradeBuffId);
    series.UpgradeBuffId = world().pick(others);
    return holdings.addTo(gradeRaceReply(role));
}

SERVE(GS_GradeRace_SelectBuyCombat_Req) {
    Role& role = caller.player();
    GradeSelfInfo& self = gradeCareer(role).Self;
    require(gradeSeason().isOpen(world().now()), kNoSeasonNow);
    require(self.more(role.info().VipLevel).left() > 0, EErrorCode::BuyLimit);
    Holdings holdings(role);
    // gradeCareer has just worked out SelectCost from SelectBuy. Raising SelectBuy afterwards
    // makes the reply show the price of the next purchase.
    holdings.pay(money(EMoneyType::Diamond, self.SelectCost));
    ++self.SelectBuy;
    ++self.SelectMax;
    return holdings.addTo(gradeRaceReply(role));
}

SERVE(GS_GradeRace_HistoryAward_Req) {
    Role& role = caller.player();
    GradeCareer& career = gradeCareer(role);
    Holdings holdings(role);
    claim(career.Self.HistoryAward, holdings);
    // With a best grade of 5 and the award for grade 3 just claimed, the one for grade 4 takes its
    // place and the reply already marks it claimable.
    if (career.Achieve.HistoryBest > career.Self.HistoryAward.GradeId) offerNextHistoryAward(career);
    return holdings.addTo(gradeRaceReply(role));
}

SERVE(GS_GradeRace_TargetAward_Req) {
    Role& role = caller.player();
    Holdings holdings(role);
    claim(gradeCareer(role).Self.TargetAward, holdings);
    return holdings.addTo(gradeRaceReply(role));
}

SERVE(GS_GradeRace_LogList_Req) { return Reply().add("LogList", caller.player().read<GradeCareer>().Log); }

SERVE(GS_GradeRace_RankList_Req) {
    // Roles that take no part are ranked with a score of 0, whatever their old career holds.
    auto score = [](const Role& role) {
        return takesPartInGradeRace(role) ? role.read<GradeCareer>().Achieve.Score : 0;
    };
    return rankListReply(ranking(score), caller.player(), "SelfRankData");
}

}  // namespace kx
