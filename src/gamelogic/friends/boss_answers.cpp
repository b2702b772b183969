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

#include <ranges>

namespace kx {
namespace {

// A boss that a friend has found gets a red dot. The window of one that the player has found opens at once if the idle
// expedition is on screen.
void announceBoss(const FriendBossEntry& boss) {
    // The flag is assigned in both cases, so a boss found by the player also clears a dot left by
    // a friend's boss.
    kFriendHandler.haveNewFriendBoss = boss.RoleBaseInfo.RoleId != g_Self.getPlayerId();
    const kxBaseWnd* idle = kxWndScene::current().found("wndIdleForce");
    if (!kFriendHandler.haveNewFriendBoss && idle && kxWndScene::current().isVisible(*idle))
        showFriendBossWnd(boss.BossInfo);
}

const Step takeAttacks = storeFrom<FriendBossSelfInfo>("SelfInfo");

// The old list must be fetched before the new one is stored. In the other order both would be the
// same list, and no boss would ever count as new.
void takeData(const Answer& answer) {
    auto known = gameDataOrEmpty<FriendBossList>();
    storeFrom<FriendBossList>("BossList")(answer);
    takeAttacks(answer);
    // An answer that the player asked for opens the list, which shows the new bosses anyway, so
    // none is announced.
    if (answer.wished()) return showFriendBossListWnd();
    auto bosses = gameDataOrEmpty<FriendBossList>();
    // Searches from the end and announces one boss at most. With Bids 4 and 5 known and 4, 5, 6, 7
    // received, only 7 is announced. On the first data nothing is known, so the last entry counts
    // as new.
    auto unknown = std::ranges::find_if(*bosses | std::views::reverse, [&](const FriendBossEntry& boss) {
        return std::ranges::none_of(*known, [&](auto& old) { return old.BossInfo.Bid == boss.BossInfo.Bid; });
    });
    if (unknown != bosses->rend()) announceBoss(*unknown);
}

// Edits a copy and stores that as the new list, so whoever still holds the old list sees no change
// in it. A boss whose Bid is not in the list is not added.
void takeBoss(const Answer& answer) {
    auto boss = answer.get<FriendBossInfo>("BossInfo");
    auto list = std::make_shared<FriendBossList>(*gameDataOrEmpty<FriendBossList>());
    for (FriendBossEntry& entry : *list)
        if (entry.BossInfo.Bid == boss.Bid) entry.BossInfo = boss;
    setGameData<FriendBossList>(std::move(list));
}
// Without a BossInfo object in the answer, curBossInfo keeps the boss it had.
void takeFoughtBoss(const Answer& answer) {
    if (answer["BossInfo"].isObject()) kFriendHandler.curBossInfo = answer.get<FriendBossInfo>("BossInfo");
}

void showRanking(const Answer& answer) { showFriendBossRankWnd(answer.get<std::vector<RankEntry>>("RankList")); }
void showRecords(const Answer& answer) { showBossRecordWnd(answer.get<std::vector<BossRecord>>("RecordList")); }

// Wish::Window is what makes takeData() open the list when the answer comes; the window is not
// opened here.
void askForBosses() {
    if (!kxFunHelper::isLockAndTip(EFuncType::FriendBoss)) send(GS_FriendsBoss_Data_Req{}, Wish::Window);
}

const CityEntry kShortcut("friendBoss", {.shown = [] { return kFriendHandler.haveFriendBoss(); },
                                         .due = [] { return kFriendHandler.haveNewFriendBoss; },
                                         .go = askForBosses});

// Reads the boss that takeFoughtBoss() stored. With none stored, the outcome carries no damage
// figures.
BossOutcome outcome() {
    const auto& boss = kFriendHandler.curBossInfo;
    return boss ? BossOutcome::withTarget(boss->BossHurt, boss->TargetHurt) : BossOutcome();
}

// Works on a copy of the boss. One whose end time has been reached, even exactly, is not opened
// again.
void reopen() {
    if (auto boss = kFriendHandler.curBossInfo; boss && boss->EndTm > kTimeHandler.getServerTime())
        showFriendBossWnd(*boss);
}

const BossFight kFight({.combatType = COMBAT_TYPE_FRIENDBOSS, .outcome = outcome, .reopen = reopen});

}  // namespace

// Answers that carry the player's own attack counts share takeAttacks. The fight result also
// passes through takeFoughtBoss, because outcome() and reopen() depend on curBossInfo.
ANSWER(GS_FriendsBoss_Data_Ack, takeData)
ANSWER(GS_FriendsBoss_FightPreview_Ack, takeEnemies, post(Event_GS_FriendsBoss_FightPreview_Req, "Bid"))
ANSWER(GS_FriendsBoss_FightStart_Ack, startFight(COMBAT_TYPE_FRIENDBOSS))
ANSWER(GS_FriendsBoss_FightResult_Ack, takeFoughtBoss, takeBoss, takeAttacks, applyDelta(quiet), takeFightResult)
ANSWER(GS_FriendsBoss_SaoDang_Ack, takeBoss, takeAttacks, applyDelta)
ANSWER(GS_FriendsBoss_BuyCombat_Ack, takeAttacks, applyDelta)
ANSWER(GS_FriendsBoss_RankList_Ack, showRanking)
ANSWER(GS_FriendsBoss_RecordList_Ack, showRecords)

}  // namespace kx
