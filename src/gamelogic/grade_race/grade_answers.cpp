// The ranked race's answers and link key.
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/destinations.h"
#include "gamecore/tables/grade_race.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/grade_race/grade_parts.h"
#include "gamelogic/grade_race/openers.h"
#include "network/msg_grade_race.h"

namespace kx {
namespace {

// Following the link opens nothing by itself. The request carries Wish::Window, and
// showRaceIfWished opens the window once the answer is there.
const Destination kGrade({"grade"}, [] { send(GS_GradeRace_Data_Req{}, Wish::Window); });

// Empty when the answer carries no race record, so callers must test it before use.
std::optional<GradeRaceInfo> raceOf(const Answer& answer) {
    if (!answer["GradeRaceInfo"].isObject()) return {};
    return answer.get<GradeRaceInfo>("GradeRaceInfo");
}

void takeRace(const Answer& answer) { kGradeHandler.updateGradeRaceInfo(raceOf(answer)); }
void showRaceIfWished(const Answer& answer) {
    if (answer.wished()) showGradeWnd();
}

// The battle starts when the match window has counted down.
Step takeMatch(GameEvent found) {
    // The match is stored even during a fight, and only the event is held back. Storing comes
    // first because the match window reads matchFightData as soon as the event reaches it.
    return [found](const Answer& answer) {
        readJson(answer.msg(), kGradeHandler.matchFightData);
        if (!g_CombatSystem->isFighting()) sendEvent(found);
    };
}

const Step takeOutcome = storeFrom<GradeFightOutcome>("FightInfo");

// Handles the reply to a confirmation request. With UpgradeInfo the new record is held back and a
// window announces the result; without it the record is applied here or dropped.
void announceChange(const Answer& answer) {
    std::optional<GradeRaceInfo> race = raceOf(answer);
    if (!answer["UpgradeInfo"].isObject()) {
        // No window opens that would apply the record later. A record that still awaits confirmation is dropped,
        // because applying it would send the request again, without end.
        if (race && race->FightInfo && !race->FightInfo->isDecided()) kGradeHandler.updateGradeRaceInfo(race);
        return;
    }
    // Held rather than applied, so that the race's window keeps the old grade until the
    // announcement closes and calls applyConfirmed. It is set before a window opens, and while it
    // is set confirmChange sends nothing.
    kGradeHandler.conGradeRaceData = std::move(race);
    auto change = answer.get<GradeUpgradeInfo>("UpgradeInfo");
    auto [before, after] = change.GradeChange;
    // Equal grades mean that the series ended without a change of grade. Otherwise one big grade
    // on either side is enough for the larger window.
    if (before == after) showGradeLose(change);
    else if (kxGradeTable.isBigGrade(before) || kxGradeTable.isBigGrade(after)) showGradeChangeBigWnd(change);
    else showGradeChangeWnd(change);
}

void takeBuff(const Answer& answer) {
    // The record is kept in buffData and not applied yet, because applying it at once would reveal
    // the buff before the reel has stopped.
    const auto& race = kGradeHandler.buffData = raceOf(answer);
    kGradeHandler.buffId = race && race->FightInfo ? race->FightInfo->UpgradeBuffId : 0;
}

// The first draw is sent with a wish and opens the reel. A repeated draw from the reel's own
// window carries none, so the event tells that window to roll again. Either way buffId must be set
// already, which is why takeBuff is listed before this step.
void rollBuff(const Answer& answer) {
    if (answer.wished()) showGradeBuffWnd();
    else sendEvent(Event_UpgradeBuff_Ack);
}

void showLog(const Answer& answer) { showGradeLogWnd(answer.get<std::vector<GradeLog>>("LogList")); }

void showRanking(const Answer& answer) {
    showGradeRankWnd(answer.get<std::vector<RankEntry>>("RankList"),
                     answer.get<std::optional<RankData>>("SelfRankData"));
}

}  // namespace

ANSWER(GS_GradeRace_Data_Ack, takeRace, showRaceIfWished)
ANSWER(GS_GradeRace_RandomFightStart_Ack, takeMatch(Event_RandomFightStart_Ack))
ANSWER(GS_GradeRace_RandomFightResult_Ack, takeRace, takeOutcome, applyDelta(quiet), takeFightResult)
ANSWER(GS_GradeRace_SelectCombatList_Ack, storeFrom<GradeCombatList>("CombatList"))
ANSWER(GS_GradeRace_SelectFightStart_Ack, startFight(COMBAT_TYPE_GRADERACESELECT))
ANSWER(GS_GradeRace_SelectFightResult_Ack, takeRace, takeOutcome, applyDelta(quiet), takeFightResult)
ANSWER(GS_GradeRace_SelectBuyCombat_Ack, say("购买成功"), takeRace, applyDelta)
ANSWER(GS_GradeRace_UpgradeFightStart_Ack, takeMatch(Event_UpgradeFightStart_Ack))
ANSWER(GS_GradeRace_UpgradeFightResult_Ack, takeRace, takeFightResult)
ANSWER(GS_GradeRace_UpgradeConfirm_Ack, announceChange)
ANSWER(GS_GradeRace_UpgradeBuff_Ack, takeBuff, applyDelta, rollBuff)
ANSWER(GS_GradeRace_LogList_Ack, showLog)
ANSWER(GS_GradeRace_RankList_Ack, showRanking)
ANSWER(GS_GradeRace_HistoryAward_Ack, takeRace, applyDelta)
ANSWER(GS_GradeRace_TargetAward_Ack, takeRace, applyDelta)

}  // namespace kx
