// The guild's answers, link keys and building tip.
#include "gamecore/bubble.h"
#include "gamecore/combat/mode.h"
#include "gamecore/constants.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/legion.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/boss/boss_fight.h"
#include "gamelogic/boss/openers.h"
#include "gamelogic/city/building.h"
#include "gamelogic/legion/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_legion.h"

namespace kx {
namespace {

using Handler = kxLegionHandler;

Step passField(std::string field, void (Handler::*update)(JsonView)) {
    return [field = std::move(field), update](const Answer& answer) { (kLegionHandler.*update)(answer[field]); };
}

Step removeByPlayerId(void (Handler::*remove)(std::int64_t)) {
    return [remove](const Answer& answer) { (kLegionHandler.*remove)(answer.get<std::int64_t>("PlayerId")); };
}

const Step takeInfo = store<LegionInfo>;
const Step takeDetail = passField("LegionDetail", &Handler::updateLegionDetail);
const Step takeBaseInfo = passField("LegionBaseInfo", &Handler::updateLegionBaseInfo);
const Step takeSetInfo = passField("LegionSetInfo", &Handler::updateLegionSetInfo);
const Step takeBossInfo = passField("LegionBossInfo", &Handler::updateLegionBossInfo);
const Step takeApplications = passField("ApplyList", &Handler::updateApplyList);

// ---- Joining and leaving ----

void showHome(const Answer&) {
    if (!kLegionHandler.isJoinedLegion()) return;
    for (std::string_view name : {"wndLegionCreate", "wndLegionNo"})
        if (kxBaseWnd* wnd = kxWndScene::current().found(name)) wnd->hide();
    showLegionSceneWnd();
}

// The server also triggers this answer when an application is accepted, an office changes, or the player is removed.
void takeData(const Answer& answer) {
    takeInfo(answer);
    bool wished = std::exchange(kLegionHandler.bopenLegionWnd, false);
    if (!kLegionHandler.isJoinedLegion()) {
        g_Bubble.bubbleInfo("您已被剔除军团");
        return kLegionHandler.leaveLegion();
    }
    takeDetail(answer);
    kxBaseWnd* search = kxWndScene::current().found("wndLegionNo");
    if (wished || (search && search->isShow())) showHome(answer);
}

void takeQuickJoin(const Answer& answer) {
    takeInfo(answer);
    if (!kLegionHandler.isJoinedLegion()) return g_Bubble.bubbleInfo("申请已提交");
    takeDetail(answer);
    showHome(answer);
}

void takeSearch(const Answer& answer) {
    kLegionHandler.updateSearchList(answer["SearchList"]);
    if (kLegionHandler.searchList.empty()) g_Bubble.bubbleInfo("没有查询到此军团");
}

void takeApplication(const Answer& answer) {
    if (answer["Ret"].integer() != RET_OK) return;
    kLegionHandler.appliedIdList.push_back(kLegionHandler.lastAppliedId);
    g_Bubble.bubbleInfo("申请已提交");
    sendEvent(Event_LegionApplyAck);
}

// ---- The boss ----

void takeStage(const Answer& answer) { kLegionHandler.BossId = answer.get<int>("BossId", -1); }

void showRanking(const Answer& answer) { showLegionBossRank(answer.get<std::vector<RankEntry>>("RankList")); }
void showRecords(const Answer& answer) { showBossRecordWnd(answer.get<std::vector<BossRecord>>("RecordList")); }

const BossFight kFight({
    .combatType = COMBAT_TYPE_LEGIONBOSS,
    .outcome = [] { return BossOutcome::withBoxes(kxLegionBossHurtAwardTable, kLegionHandler.BossId); },
    .reopen =
        [] {
            if (kLegionHandler.isJoinedLegion()) showLegionBossWnd();
        },
});

// ---- Link keys and the building tip ----

void openLegion() {
    if (!kLegionHandler.isJoinedLegion()) return showLegionNoWnd();
    kLegionHandler.bopenLegionWnd = true;
    send(GS_Legion_Data_Req{});
}

template<ElegionFuncType building> void openLegionFunc() {
    kLegionHandler.legionType = building;
    openLegion();
}

const Destination kHome({"legion"}, openLegion);
const Destination kDonation({"legion_donate"}, openLegionFunc<kLegionDonation>);
const Destination kTasks({"legion_task"}, openLegionFunc<ElegionFuncType::Task>);
const Destination kBanquet({"legion_dinner"}, openLegionFunc<ElegionFuncType::Dinner>);
const Destination kReels({"legion_rolling"}, openLegionFunc<ElegionFuncType::Rolling>);
const Destination kBoss({"legion_boss"}, openLegionFunc<ElegionFuncType::Boss>);

const BuildingTip kTip(EBuildingType::Legion, [] {
    if (kLegionHandler.hasOpenParty()) return "宴会";
    if (kLegionHandler.hasBossFight()) return "挑战";
    if (kLegionHandler.hasNotifyRolling()) return "夺宝";
    return kLegionHandler.hasRedPointDonate() ? "捐献" : "";
});

}  // namespace

ANSWER(GS_Legion_Recommend_Ack, passField("RecommendList", &Handler::updateRecommendList))
ANSWER(GS_Legion_Search_Ack, takeSearch)
ANSWER(GS_Legion_TipsInfo_Ack, passField("LegionTipsInfo", &Handler::updateLegionTipsInfo))
ANSWER(GS_Legion_Create_Ack, applyDelta, takeInfo, takeDetail, showHome)
ANSWER(GS_Legion_Apply_Ack, takeApplication)
ANSWER(GS_Legion_JoinQuick_Ack, takeQuickJoin)
ANSWER(GS_Legion_ClearJoinCD_Ack, applyDelta, takeInfo)
ANSWER(GS_Legion_Quit_Ack, takeInfo, say("退出军团成功"), [](const Answer&) { kLegionHandler.leaveLegion(); })
ANSWER(GS_Legion_Data_Ack, takeData)

ANSWER(GS_Legion_Members_Ack, passField("MemberList", &Handler::updateMemberList))
ANSWER(GS_Legion_ApplyList_Ack, takeApplications)
ANSWER(GS_Legion_ApplyPass_Ack, removeByPlayerId(&Handler::deleteApplyList))
ANSWER(GS_Legion_ApplyPassAll_Ack, takeApplications)
ANSWER(GS_Legion_ApplyRefuse_Ack, removeByPlayerId(&Handler::deleteApplyList))
ANSWER(GS_Legion_ApplyRefuseAll_Ack, takeApplications)
ANSWER(GS_Legion_Kick_Ack, removeByPlayerId(&Handler::deleteMemberList), takeSetInfo)
ANSWER(GS_Legion_NameChange_Ack, takeBaseInfo, applyDelta)
ANSWER(GS_Legion_IconChange_Ack, takeBaseInfo, applyDelta)
ANSWER(GS_Legion_SignChange_Ack, takeSetInfo, say("修改成功"))
ANSWER(GS_Legion_JoinSet_Ack, say("修改成功"), takeBaseInfo, post(Event_LegionJoinSetAck))
ANSWER(GS_Legion_OfficialSet_Ack, takeSetInfo, post(Event_LegionMemberAck))

ANSWER(GS_LegionAux_LogList_Ack, passField("LogList", &Handler::updateLogList))
ANSWER(GS_LegionAux_Donate_Ack, applyDelta, takeInfo, takeDetail)
ANSWER(GS_LegionAux_Dinner_Ack, applyDelta, takeInfo, post(Event_LegionDinner))
ANSWER(GS_LegionAux_Rolling_Ack, applyDelta, takeInfo, post(Event_LegionRollingOpenAck))
ANSWER(GS_LegionAux_RollingEnd_Ack, applyDelta, takeInfo, post(Event_LegionLuckCatEnd))
ANSWER(GS_LegionAux_Bless_Ack, applyDelta, takeInfo, post(Event_LegionBlessAck))

ANSWER(GS_LegionBoss_FightPreview_Ack, takeEnemies, takeStage, post(Event_GS_LegionBoss_FightPreview_Ack, "BossId"))
ANSWER(GS_LegionBoss_FightStart_Ack, applyDelta(quiet), startFight(COMBAT_TYPE_LEGIONBOSS))
ANSWER(GS_LegionBoss_FightResult_Ack, applyDelta, takeInfo, takeBossInfo, takeFightResult,
       post(Event_LegionBossResult_Ack))
ANSWER(GS_LegionBoss_SaoDang_Ack, applyDelta, takeInfo, takeBossInfo, post(Event_LegionBossAck))
ANSWER(GS_LegionBoss_PassAward_Ack, applyDelta, takeInfo, post(Event_LegionBossAck))
ANSWER(GS_LegionBoss_BuyCombat_Ack, applyDelta, takeInfo, post(Event_LegionBossAck))
ANSWER(GS_LegionBoss_RankList_Ack, showRanking)
ANSWER(GS_LegionBoss_RecordList_Ack, showRecords)

}  // namespace kx
