/*
 * Plays the world boss through its windows, from the city to the fight, the offered revival and
 * the result. The first test accepts the revival, then sweeps and looks at the ranking and the
 * record; the second leaves the offer unanswered while the connection breaks and returns. Both
 * compare the diamonds with the count taken before the fight.
 */
#include "../boss/challenge_end_to_end.h"
#include "gamecore/player/world_boss.h"
#include "network/msg_comm.h"

namespace kx {
namespace {

TEST_F(ChallengeEndToEnd, TheWorldBossIsFoughtWithARevivalSweptAndRanked) {
    beginAsVeteran();
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    tapAndWait("bossFight", 2);
    tapAndWait("worldboss/btnFight");
    tapFight();
    driver->waitFor("worldboss_reborn/btnReborn", 400);
    picture("world_boss_revival");
    double before = g_CombatSystem->battle()->left.getBigBossHitHpStat();
    tapAndWait("worldboss_reborn/btnReborn");
    driver->waitFor("worldboss_balance", 400);
    picture("world_boss_result");
    // The damage as the rank keeps it is needed again below, where the sweep window must show the
    // same number.
    std::int64_t hurt = gameData<WorldBossRank>()->Value;
    EXPECT_GT(hurt, before);
    // Fifty diamonds are the price of the one revival; this is checked before the sweeps, where an
    // attempt is bought.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds - 50);
    EXPECT_GT(getResourceByType(EResourceType::Item, 1000408), 0);

    driver->tapAt({60, 360});
    driver->run(2);
    EXPECT_FALSE(g_CombatSystem->isFighting());
    tapAndWait("worldboss/btnSweep");
    driver->waitFor("worldboss_sweep");
    EXPECT_EQ(text("worldboss_sweep/lbHurt"), str("对Boss造成", hurt, "点伤害，获得以下奖励："));
    tapAndWait("worldboss_sweep/btnSweep");
    tapAndWait("worldboss_sweep/btnSweep");
    tapAndWait("buycombat/btnSure");
    EXPECT_EQ(text("worldboss_sweep/lbAttempts"), "剩余次数：1/4");
    tapAndWait("worldboss_sweep/btnSure");
    tapAndWait("worldboss/btnRank");
    picture("world_boss_ranking");
    tapAndWait("worldboss_rank/close");
    tapAndWait("worldboss/btnRecord");
    driver->waitFor("tb_bossrecord_right#4");  // the player's three heroes and the boss
}

TEST_F(ChallengeEndToEnd, AnUnansweredOfferOfRevivalEndsTheFightForFree) {
    beginAsVeteran(1);
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    tapAndWait("bossFight", 2);
    tapAndWait("worldboss/btnFight");
    tapFight();
    driver->waitFor("worldboss_reborn", 400);
    allowConnectionErrors();
    servers->game.trouble.closing = true;
    send(GS_Game_Data_Req{});
    driver->waitFor("wsconnectwait/retry", 40);
    driver->run(1);
    // The trouble ends before the retry, which could not connect otherwise.
    servers->game.trouble = {};
    tapAndWait("wsconnectwait/retry", 2);
    EXPECT_TRUE(driver->find("worldboss_reborn")) << "Its time does not run while the connection is lost.";
    // Nobody taps the offer, so its time must run out by itself, without the 50 diamonds that a
    // revival costs.
    driver->waitFor("worldboss_balance", 15);
    EXPECT_FALSE(driver->find("worldboss_reborn"));
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds);
}

}  // namespace
}  // namespace kx
