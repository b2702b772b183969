/*
 * Checks when talks appear around a fight or on a campaign map, and what they hold up meanwhile.
 * In a fight, a talk before the first round delays the rounds, and one after a victory delays the
 * result window but not the sending of the result. The tests act as the player, through taps, and
 * also as the server, by setting the result and sending its event themselves.
 */
#include "gamecore/tables/force.h"
#include "gamelogic/battle/talks.h"
#include "on_the_field.h"

namespace kx {
namespace {

class Talks : public OnTheField {
protected:
    // Passes on the talks that the level's record names, so the choice of level decides which
    // talks a test sees.
    void start(int level) {
        auto ids = kxForceLevelTable.getRecord(level)->talkId;
        startFight(COMBAT_TYPE_FORCE, {team(own)}, {team(enemies)}, 13, level, {ids.begin(), ids.end()});
    }
    void untilSeen(std::string_view control) {
        until(control, [&] { return driver.find(control) != nullptr; });
    }
};

TEST_F(Talks, HoldTheRoundsBeforeAndTheResultWindowAfterAVictory) {
    start(1001);
    untilSeen("talk");
    // Seven seconds without a tap must change nothing: the talk waits for the player and the
    // rounds wait for the talk.
    driver.run(7);
    EXPECT_EQ(battle().round.accumRound, 0);
    EXPECT_FALSE(driver.find("card1") || driver.find("layerReadyStart"));
    driver.tap("talk/btnSkip");
    driver.run(0.7);
    EXPECT_EQ(battle().round.accumRound, 1);
    EXPECT_TRUE(driver.find("card1") && driver.find("layerReadyStart"));

    // Taking the enemies' hit points away is the shortest way to a victory.
    for (kxHero* enemy : battle().right.heros) enemy->curHp = 0;
    untilSeen("talk");
    EXPECT_EQ(resultsSent, 1) << "a player who leaves during the talk has won";
    // Here the test answers in the server's place while the talk is still open. The window must
    // wait for the talk, not only for the answer.
    g_CombatSystem->combatData.result = EBattleResult::Win1;
    sendEvent(Event_Force_FightResult_Ack);
    driver.run(7);
    EXPECT_FALSE(driver.find("card1") || driver.find("balance_win"));
    while (driver.find("talk")) driver.tap("talk/btnTouch");
    untilSeen("balance_win");
    EXPECT_EQ(resultsSent, 1);
}

TEST_F(Talks, NoneFollowsADefeat) {
    start(1001);
    untilSeen("talk");
    driver.tap("talk/btnSkip");
    for (kxHero* hero : battle().left.heros) hero->curHp = 0;
    until("the result", [&] { return resultsSent > 0; });
    EXPECT_FALSE(driver.find("talk"));
}

TEST_F(Talks, AHastySecondTapOnSkipDoesNotSwitchTheFightToAutomatic) {
    start(1001);
    untilSeen("talk");
    driver.run(1);
    // The place has to be read before the first tap, which closes the talk. The other two taps
    // then hit whatever lies beneath the button.
    Point skip = driver.place("talk/btnSkip");
    bool before = g_CombatSystem->isAutoCombat();
    for (int tap = 0; tap < 3; ++tap) driver.tapAt(skip);
    EXPECT_FALSE(driver.find("talk"));
    EXPECT_EQ(g_CombatSystem->isAutoCombat(), before);
}

TEST_F(Talks, ANewBossIsShownFirst) {
    start(4008);
    untilSeen("show_newboss");
    driver.run(3);
    EXPECT_FALSE(driver.find("talk"));
    driver.tap("show_newboss/touch");
    EXPECT_TRUE(driver.find("talk"));
    EXPECT_EQ(battle().round.accumRound, 0);
}

TEST_F(Talks, SpeakersStandByTheirCamp) {
    const TalkLine lines[] = {
        {.camp = 3, .avatarId = 2002, .npcName = "关羽", .desc = "[color=0xFF00ff]玩家[/color]，玩家！"},
        {.camp = 1, .npcName = "主角"},
        {.camp = 2, .avatarId = 171, .npcName = "黄巾军"},
        {.camp = 0},
    };
    playTalk(lines);
    // The word for the player gives way to the player's name, both inside and outside the colour
    // marks, and the marks themselves are not shown.
    EXPECT_EQ(text("lbDesc"), "玄德，玄德！");
    double nearer = driver.place("spriteName/lbName").x;
    driver.tap("talk/btnTouch");
    EXPECT_EQ(text("spriteName/lbName"), "玄德");
    // Camps 1 and 3 speak from the same side, and the hero's name stands 300 further left than
    // that of his companion.
    EXPECT_NEAR(driver.place("spriteName/lbName").x, nearer - 300, 1);
    driver.tap("talk/btnTouch");
    EXPECT_TRUE(driver.find("layerRight") && !driver.find("layerLeft") && !driver.find("spriteName"));
    driver.tap("talk/btnTouch");
    EXPECT_FALSE(driver.find("talk/figure") || driver.find("talk/lbName"));
}

TEST_F(Talks, InACampaignPauseTheWalkAndCallBackOnce) {
    // The walk would take one second. After two seconds of talk the walker is still at 0, and two
    // seconds after the skip he has reached 100.
    Node& walker = kxWndScene::current().emplace<Node>();
    play(walker, steps().moveTo({100, 0}, 1));
    int calls = 0;
    showCampaignTalkWnd(kxEventTalkTable.begin()->talkId, [&] { ++calls; }, &walker);
    driver.run(2);
    EXPECT_EQ(walker.position().x, 0);
    driver.tap("talk/btnSkip");
    driver.run(2);
    EXPECT_EQ(walker.position().x, 100);
    EXPECT_EQ(calls, 1);

    // With no such talk the callback must come at once, before any time passes, and the walker
    // must not be left paused.
    showCampaignTalkWnd(-1, [&] { ++calls; }, &walker);
    EXPECT_EQ(calls, 2) << "without a talk, too";
    EXPECT_FALSE(driver.find("talk") || walker.paused());
}

}  // namespace
}  // namespace kx
