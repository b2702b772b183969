// The world boss's answers, link key, city shortcut and fight result.
#include "gamecore/combat/mode.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/challenge.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/boss/boss_fight.h"
#include "gamelogic/boss/openers.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/world_boss/openers.h"
#include "network/msg_world_boss.h"

namespace kx {
namespace {

// Empty until a boss has been stored. Callers choose their own fallback: showRanking uses 0, and
// kFight passes the empty value on.
std::optional<int> currentBoss() {
    auto boss = gameData<WorldBossDetail>();
    return boss ? std::optional(boss->BossId) : std::nullopt;
}

void takeState(const Answer& answer) {
    store<WorldBossInfo>(answer);
    store<WorldBossDetail>(answer);
    storeFrom<WorldBossRank>("SelfRankData")(answer);
}

// The state is stored before the window opens, since the window draws itself from the stored data.
// An answer to the window's own fetch carries no wish, so it updates the state without opening the
// window again.
void takeData(const Answer& answer) {
    kWorldHandler.dataReqTm = kTimeHandler.getServerTime();
    takeState(answer);
    if (answer.wished()) showWorldBossWnd();
}

// The answer has no field for the sweep's damage, so the growth of the player's total is shown.
void takeSweep(const Answer& answer) {
    // A function and not a value, because the total is read twice, on both sides of takeState.
    // With 500 before and 800 after, the window shows 300. If the new total is smaller than the
    // old one, it shows 0 and no negative damage.
    auto total = [] { return gameDataOrEmpty<WorldBossRank>()->Value; };
    std::int64_t before = total();
    takeState(answer);
    applyDelta(quiet)(answer);
    showWorldBossSweepWnd(answer.get<std::vector<Award>>("AwardList"), std::max<std::int64_t>(total() - before, 0));
}

// If the player is in the list, his entry replaces his stored rank before the window gets a copy
// of it. Otherwise the window shows the rank stored earlier, or an empty one.
void showRanking(const Answer& answer) {
    auto list = answer.get<std::vector<RankEntry>>("RankList");
    for (const RankEntry& entry : list)
        if (entry.RoleBaseInfo.RoleId == g_Self.getPlayerId())
            setGameData(std::make_shared<const WorldBossRank>(WorldBossRank{entry.RankData}));
    // The boss id is captured now, so the awards stay those of the boss whose ranking was asked
    // for. The loop above must come first, as the list is moved away here.
    showBossRankWnd({std::move(list), *gameDataOrEmpty<WorldBossRank>(), [boss = currentBoss().value_or(0)](int rank) {
                         return kxWorldBossRankAwardTable.getRankAward(boss, rank);
                     }});
}

void showRecords(const Answer& answer) { showBossRecordWnd(answer.get<std::vector<BossRecord>>("RecordList")); }

// The window asks for the latest state by itself. Only the first opening has to wait for it.
const Destination kWorldBossLink({"world_boss"}, [] {
    // The wish travels with the request and makes takeData open the window once the state is
    // stored.
    if (gameData<WorldBossDetail>()) showWorldBossWnd();
    else send(GS_WorldBoss_Data_Req{}, Wish::Window);
});

const CityEntry kShortcut("bossFight", {.shown = [] { return kWorldHandler.hasRedPoint(); },
                                        .go = [] { kxLinkHelper::execLink("world_boss"); }});

// Both the outcome and the boss in it are looked up when the fight asks for them. This constant is
// built at program start, before any boss is stored.
const BossFight kFight({
    .combatType = COMBAT_TYPE_WORLDBOSS,
    .outcome = [] { return BossOutcome::withBoxes(kxWorldBossHurtAwardTable, currentBoss()); },
    .reopen = showWorldBossWnd,
});

}  // namespace

ANSWER(GS_WorldBoss_Data_Ack, takeData)
ANSWER(GS_WorldBoss_FightPreview_Ack, takeEnemies, post(Event_GS_WorldBoss_FightPreview_Ack, "Bid"))
ANSWER(GS_WorldBoss_FightStart_Ack, startFight(COMBAT_TYPE_WORLDBOSS))
ANSWER(GS_WorldBoss_FightResult_Ack, takeState, applyDelta(quiet), takeFightResult)
ANSWER(GS_WorldBoss_SaoDang_Ack, takeSweep)
ANSWER(GS_WorldBoss_BuyCombat_Ack, store<WorldBossInfo>, applyDelta)
ANSWER(GS_WorldBoss_RankList_Ack, showRanking)
ANSWER(GS_WorldBoss_RecordList_Ack, showRecords)

}  // namespace kx
