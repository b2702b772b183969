// The answers and the city entry of the friend bosses.
#include "gamecore/combat/mode.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/boss/boss_fight.h"
#include "gamelogic/boss/openers.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_friends.h"

namespace kx {
namespace {

// A boss that the player found gets no red dot. Its window opens at once if the idle expedition is on screen.
void haveNewBoss() {
    const auto& boss = kFriendHandler.newBoss;
    kFriendHandler.haveNewFriendBoss = !boss || boss->RoleBaseInfo.RoleId != g_Self.getPlayerId();
    if (kFriendHandler.haveNewFriendBoss) return;
    const kxBaseWnd* idle = kxWndScene::current().found("wndIdleForce");
    const FriendBossEntry* listed = kFriendHandler.findBoss(boss->BossInfo.Bid);
    if (listed && idle && kxWndScene::current().isVisible(*idle)) showFriendBossWnd(listed->BossInfo);
}

void takeAttacks(const Answer& answer) { kFriendHandler.updateFriendBossSelfInfo(answer["SelfInfo"]); }
void takeBoss(const Answer& answer) { kFriendHandler.updateFriendBossInfo(answer["BossInfo"]); }
void takeFoughtBoss(const Answer& answer) {
    if (answer["BossInfo"].isObject()) kFriendHandler.curBossInfo = answer.get<FriendBossInfo>("BossInfo");
}

void takeData(const Answer& answer) {
    kFriendHandler.updateFriendNewBoss(answer["BossList"]);
    kFriendHandler.updateFriendBossList(answer["BossList"]);
    takeAttacks(answer);
    if (answer.wished()) showFriendBossListWnd();
    else haveNewBoss();
}

void showRanking(const Answer& answer) { showFriendBossRankWnd(answer.get<std::vector<RankEntry>>("RankList")); }
void showRecords(const Answer& answer) { showBossRecordWnd(answer.get<std::vector<BossRecord>>("RecordList")); }

void askForBosses() {
    if (!kxFunHelper::isLockAndTip(EFuncType::FriendBoss)) send(GS_FriendsBoss_Data_Req{}, Wish::Window);
}

const CityEntry kShortcut("friendBoss", {.shown = [] { return kFriendHandler.haveFriendBoss(); },
                                         .due = [] { return kFriendHandler.haveNewFriendBoss; },
                                         .go = askForBosses});

BossOutcome outcome() {
    const auto& boss = kFriendHandler.curBossInfo;
    return boss ? BossOutcome::withTarget(boss->BossHurt, boss->TargetHurt) : BossOutcome();
}

void reopen() {
    if (auto boss = kFriendHandler.curBossInfo; boss && boss->EndTm > kTimeHandler.getServerTime())
        showFriendBossWnd(*boss);
}

const BossFight kFight({.combatType = COMBAT_TYPE_FRIENDBOSS, .outcome = outcome, .reopen = reopen});

}  // namespace

ANSWER(GS_FriendsBoss_Data_Ack, takeData)
ANSWER(GS_FriendsBoss_FightPreview_Ack, takeEnemies, post(Event_GS_FriendsBoss_FightPreview_Req, "Bid"))
ANSWER(GS_FriendsBoss_FightStart_Ack, startFight(COMBAT_TYPE_FRIENDBOSS))
ANSWER(GS_FriendsBoss_FightResult_Ack, takeFoughtBoss, takeBoss, takeAttacks, applyDelta(quiet), takeFightResult,
       post(Event_FriendsBoss_FightResult_Ack))
ANSWER(GS_FriendsBoss_SaoDang_Ack, takeBoss, takeAttacks, applyDelta)
ANSWER(GS_FriendsBoss_BuyCombat_Ack, takeAttacks, applyDelta)
ANSWER(GS_FriendsBoss_RankList_Ack, showRanking)
ANSWER(GS_FriendsBoss_RecordList_Ack, showRecords)

}  // namespace kx
