/*
 * Registers the pictures of the ranked race: its main window before, during and between series,
 * the search for an opponent, results, rankings, log and awards. Most entries combine a race
 * record with an opener through in(). Windows that wait for the server get their answer from the
 * test after they have opened, and results are produced by ending a fight.
 */
#include "../battle/around.h"
#include "../gallery.h"
#include "gamelogic/grade_race/openers.h"
#include "race_state.h"

namespace kx {
namespace {

// Takes the function that makes the race, not the race itself, because kExhibits is built before
// main() while the record's times must be relative to the server time at which the exhibit opens.
std::function<void()> in(GradeRaceInfo (*race)(), std::function<void()> show) {
    return [=] {
        kGradeHandler.updateGradeRaceInfo(race());
        show();
    };
}

GradeRaceInfo beforeTheSeason() {
    GradeRaceInfo race = someRace();
    // The start lies half an hour ahead, so the window shows a season that has yet to open.
    race.OpenInfo->StartTm = kTimeHandler.getServerTime() + 1800;
    race.AchieveInfo = {31, 2040, 31, 31, 0, 0};
    return race;
}

// Spreads the candidates over the grades: i from 0 to 3 gives GradeId 4, 11, 18 and 25.
GradeOpponent opponent(int i) { return {somebody(i), {.GradeId = 4 + 7 * i}}; }

void showWaiting() {
    showGradeMatchWnd(EGradeFightType::Random);
    story::answer(MSG_ID::GL_Game_Process_Ack, "{}");  // any answer ends the waiting circle
}

void showMatch() {
    showGradeMatchWnd(EGradeFightType::Random);
    // The answer comes after the window has opened, since it is this window that turns from
    // searching to the opponent found.
    story::answer(MSG_ID::GS_GradeRace_RandomFightStart_Ack, str("{\"EnemyInfo\":", toJson(opponent(1)), '}'));
}

void showCandidates() {
    showGradeMatchWnd(EGradeFightType::Select);
    std::vector candidates{opponent(0), opponent(1), opponent(2), opponent(3)};
    story::answer(MSG_ID::GS_GradeRace_SelectCombatList_Ack, str("{\"CombatList\":", toJson(candidates), '}'));
}

// The outcome is stored before endFight() opens the result window, which reads it. Fights of a
// series are listed without one and keep the empty default. The closure copies its arguments, as
// it runs long after result() has returned.
std::function<void()> result(int combatType, int stars, GradeFightOutcome outcome = {}) {
    return in(someSeries, [=] {
        story::have(outcome);
        endFight({.combatType = combatType, .stars = stars});
    });
}

void showLog() {
    const kxUtil::ServerText kTexts[] = {
        {"scroll.cos.grade.fight_win", {"1", "无双温侯", "10"}},
        {"scroll.cos.grade.fight_fail_protect", {"12", "卧龙岗上一闲人"}},
        {"scroll.cos.grade.victory3", {"10"}},
        {"scroll.cos.updrade.fight_win", {"0x8C5F19", "白银1阶", "2", "3", "江东小乔"}},
        {"scroll.cos.updrade.fail", {"20"}}};
    std::vector<GradeLog> log;
    // Fifty entries, each 4000 seconds older than the one before, take the five texts in turn, so
    // entry 7 shows text 2 and the list is long enough to scroll.
    for (int i = 0; i < 50; ++i) log.push_back({1.8e9 - 4000 * i, kTexts[i % std::size(kTexts)]});
    showGradeLogWnd(log);
}

void showOpenModes() {
    // The level is raised after in() has stored the race and before the list is built, so the
    // modes appear open.
    story::setPlayerLevel(60);
    showGradeListWnd();
}

void showBuff() {
    // The window shows the buff found here, so it must be set before opening.
    kGradeHandler.buffId = 7001;
    showGradeBuffWnd();
}

// The last value, where given, replaces the 1.2 seconds before the picture. Windows with longer
// animations, such as the buff with 3.5, need it.
const Exhibit kExhibits[] = {
    {"grade_race_modes", in(someRace, showGradeListWnd)},
    {"grade_race_modes_open", in(someRace, showOpenModes)},
    {"grade_race", in(someRace, showGradeWnd), 1.5},
    {"grade_race_early", in(beforeTheSeason, showGradeWnd), 1.5},
    {"grade_race_series", in(someSeries, showGradeWnd), 1.5},
    {"grade_race_matched", in(someRace, showMatch)},
    {"grade_race_candidates", showCandidates},
    {"grade_race_win", result(COMBAT_TYPE_GRADERACERANDOM, 3, {{430, 450}, {2, 3}}), 2},
    {"grade_race_win_series", result(COMBAT_TYPE_GRADERACEUPGRADE, 3), 2},
    {"grade_race_lose", result(COMBAT_TYPE_GRADERACESELECT, 0, {{430, 430}, {2, 0}, 1}), 2},
    {"grade_race_lose_series", result(COMBAT_TYPE_GRADERACEUPGRADE, 0), 2},
    {"grade_race_series_failed", [] { showGradeLose(GradeUpgradeInfo{{15, 15}, {604, 584}}); }, 2},
    {"grade_race_demoted", [] { showGradeChangeWnd({{8, 7}, {}}); }},
    {"grade_race_promoted", [] { showGradeChangeBigWnd({{30, 31}, {}}); }},
    {"grade_race_ranking", [] { showGradeRankWnd(someRanking(100, 2040, 17), RankData{104, 230}); }},
    {"grade_race_ranking_empty", [] { showGradeRankWnd({}, {}); }},
    {"grade_race_log", showLog},
    {"grade_race_log_empty", [] { showGradeLogWnd({}); }},
    {"grade_race_history", in(someRace, showGradeHistoryWnd)},
    {"grade_race_awards", in(someRace, showGradeAwardWnd)},
    {"grade_race_buff", showBuff, 3.5},
    {"grade_race_data", in(someRace, showGradeDataWnd)},
    {"grade_race_waiting", showWaiting},
};

}  // namespace
}  // namespace kx
