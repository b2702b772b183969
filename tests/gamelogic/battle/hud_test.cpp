/*
 * Tests the controls of a battle by touching them and reading what they show, in battles begun
 * without a server. A test sets the level or the teams, begins a fight, and then often writes to
 * the live battle, for example to a hero's curHp, to reach a state quickly. Such changes appear on
 * the controls after a frame or more, hence the short runs before the checks. Where numbers must
 * stand still, the battle is paused or its round is held first.
 */
#include "gamecore/game_state.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/legion.h"
#include "gamecore/player/story.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/openers.h"
#include "network/msg_fight.h"
#include "on_the_field.h"
#include "platform/color_layer.h"
#include "platform/draw/painter.h"

namespace kx {
namespace {

using Hud = OnTheField;

// ---- Switches ----

TEST_F(Hud, SwitchesSayWhyTheyAreLocked) {
    struct Case {
        int level, combatType;
        const char *button, *toast;
    };
    // The values lie one short of unlocking: level 2 where 3 is needed, and level 39 with rank 2
    // where level 40 or rank 3 would do. In the arena the level does not matter, as fighting there
    // is automatic.
    for (const Case& c : {Case{2, COMBAT_TYPE_FORCE, "btnMuilt", "玩家3级开启【战斗加速】\n"},
                          {2, COMBAT_TYPE_FORCE, "btnAuto", "玩家3级开启【自动战斗】\n"},
                          {39, COMBAT_TYPE_FORCE, "btnBreak", "贵族3或玩家40级解锁【神速】\n"},
                          {39, COMBAT_TYPE_ARENA, "btnAuto", "PVP只能自动战斗\n"}}) {
        setLevel(c.level, 2);
        begin(c.combatType);
        EXPECT_TRUE(driver.find(str(c.button, "/lock"))) << c.toast;
        EXPECT_EQ(tapToast(c.button), c.toast);
        EXPECT_EQ(stage().timeScale(), COMBAT_SPEED_10);
        EXPECT_EQ(battle().autoCombat, c.combatType == COMBAT_TYPE_ARENA);
    }
}

TEST_F(Hud, SpeedAndAutoLastIntoTheNextBattleButGodSpeedDoesNot) {
    setLevel(4, 3);
    begin();
    EXPECT_EQ(tapToast("btnAuto"), "已切换为自动战斗\n");
    // btnBreak switches between 4.5 and the speed chosen with btnMuilt. The last tap leaves 4.5
    // on, so finding 2 in the next battle shows that this faster speed is dropped while the double
    // speed is kept.
    for (auto [button, speed] :
         {std::pair{"btnBreak", 4.5}, {"btnMuilt", 2}, {"btnBreak", 4.5}, {"btnBreak", 2}, {"btnBreak", 4.5}}) {
        driver.tap(button);
        EXPECT_EQ(stage().timeScale(), speed) << button;
    }
    leaveBattle();
    EXPECT_EQ(stage().timeScale(), 1);
    begin();
    EXPECT_EQ(stage().timeScale(), 2);
    EXPECT_TRUE(battle().autoCombat);
    g_GameStateMachine.leave();
    EXPECT_EQ(stage().timeScale(), 1) << "when he is thrown out of the game";
}

TEST_F(Hud, ARefusedSkipShowsLockedFromTheFourthChapterOn) {
    struct Case {
        int passed, combatType;
        bool shown;
        const char* toast;
    };
    // The thousands of a level's id are its chapter. The button is hidden at 3001, visible but
    // locked at 4001 and usable at 7001, though not in the arena.
    for (const Case& c : {Case{3001, COMBAT_TYPE_FORCE, false, ""},
                          {4001, COMBAT_TYPE_FORCE, true, "通过主线第6章解锁\n"},
                          {7001, COMBAT_TYPE_ARENA, false, ""},
                          {7001, COMBAT_TYPE_FORCE, true, ""}}) {
        SCOPED_TRACE(c.passed);
        setGameData(std::make_shared<const ForceInfo>(ForceInfo{.LevelId = c.passed}));
        begin(c.combatType);
        ASSERT_EQ(driver.find("btnSkip") != nullptr, c.shown);
        if (!c.shown) continue;
        bool refused = *c.toast;
        EXPECT_EQ(driver.find("btnSkip/lock") != nullptr, refused);
        EXPECT_EQ(tapToast("btnSkip"), c.toast);
        driver.run(3);  // lets the running attack finish
        EXPECT_EQ(resultsSent > 0, !refused);
    }
}

TEST_F(Hud, TheTutorialIsToldWhenToTeachTheSwitches) {
    int told = 0;
    g_GuideWatch.isGuiding = [] { return true; };
    g_GuideWatch.teachAutoFight = [&] { ++told; };
    for (int level : {2, 3, 4}) {
        setLevel(level);
        begin();
        until("round 2", [] { return battle().round.curRound == 2; });
        // The count must be exactly 1 at level 3 and 0 at the other levels, as the bool compares
        // as a number. exchange also clears it for the next battle.
        EXPECT_EQ(std::exchange(told, 0), level == 3);
    }
    EXPECT_FALSE(driver.find("btnPause") || driver.find("lbCountdown"));
}

// ---- Pause ----

TEST_F(Hud, PauseHoldsTheBattleUntilThePlayerGoesOnOrLeaves) {
    begin();
    driver.tap("btnPause");
    Time paused = battle().now;
    driver.run(6);
    // An exact comparison is right here: the battle's clock must not advance at all during six
    // seconds of pause.
    EXPECT_EQ(battle().now, paused);
    driver.tap("btnShake");
    driver.tap("combat_pause/close");
    driver.run(1);
    EXPECT_GT(battle().now, paused);

    driver.tap("btnPause");
    driver.run(1);
    // The shake was switched off in the first pause, and the window opened anew must still say so.
    EXPECT_EQ(text("lbShakeTip"), "抖动:关");
    EXPECT_EQ(text("lbLeftTime"), "战斗倒计时：" + text("lbCountdown"));
    driver.tap("btnExit");
    EXPECT_FALSE(driver.find("combat") || driver.find("combat_pause") || g_CombatSystem->battle());
    // Leaving from the pause gives the battle up without sending a result.
    EXPECT_EQ(resultsSent, 0);
}

TEST_F(Hud, OfTwoFingersOnPauseAndFocusOnlyTheFirstCounts) {
    setLevel(5);
    begin();
    for (auto [first, second] : {std::pair{"btnPause", "btnFocus"}, {"btnFocus", "btnPause"}}) {
        driver.run(1);
        Point one = driver.place(first), other = driver.place(second);
        // Both fingers are down before either is lifted, which is the case where two windows could
        // open together. The loop tries both orders.
        stage().touches().began(1, one);
        stage().touches().began(2, other);
        stage().touches().ended(1, one);
        stage().touches().ended(2, other);
        driver.frame();
        // The negations turn the pointers into bools, so this demands exactly one open window:
        // neither both nor none.
        EXPECT_NE(!driver.find("combat_pause"), !driver.find("combat_focus")) << first;
        driver.tap("close");
    }
}

TEST_F(Hud, ABattleThatIsOverCannotBePaused) {
    begin();
    // Emptying the health of the whole enemy side brings the end without playing the rounds.
    for (kxHero* enemy : battle().right.heros) enemy->curHp = 0;
    until("the result", [&] { return resultsSent > 0; });
    EXPECT_FALSE(driver.find("btnPause"));
}

TEST_F(Hud, GodSpeedInTheMiddleOfABigSkillLetsItFinish) {
    setLevel(4, 3);
    begin();
    battle().left.at(2)->addMp(kxHero::maxMp);
    driver.frame();
    driver.tap("card2");
    driver.run(2.8);
    // Without this the test would prove nothing, since the speed has to change while the skill is
    // still running.
    ASSERT_TRUE(battle().left.at(2)->isExecBigSkilling());
    driver.tap("btnBreak");
    driver.run(2);
    // A skill broken off by the change would end through a timeout, so the count shows that it
    // finished by itself.
    EXPECT_EQ(battle().timeouts, 0);
}

TEST_F(Hud, NothingBehindTheBattleShowsWhileTheControlsAreAway) {
    // A bright layer lies behind the battle in the first picture and is gone in the second. No
    // frame runs in between, so the pictures can differ only where the layer shows through.
    auto behind = make<ColorLayer>(stage().size(), Color{255, 0, 255});
    kxWndScene::current().add(behind);
    startFight(COMBAT_TYPE_FORCE, {team(own)}, {team(enemies)});
    driver.frame();
    Image seen = screenshot();
    behind->remove();
    EXPECT_TRUE(seen.pixels == screenshot().pixels);
}

TEST_F(Hud, TheFirstLevelGoesOnAfterFiveSecondsOfPausesInAll) {
    begin(COMBAT_TYPE_FORCE, 1001);
    driver.tap("btnPause");
    driver.run(3);
    EXPECT_TRUE(g_CombatSystem->isPaused());
    driver.tap("btnResume");
    driver.tap("btnPause");
    // Three seconds and 2.2 make 5.2, over the limit of five, though neither pause reaches it
    // alone. The battle goes on while the pause window stays open.
    driver.run(2.2);
    EXPECT_FALSE(g_CombatSystem->isPaused());
    EXPECT_TRUE(driver.find("combat_pause"));
    leaveBattle();
    EXPECT_FALSE(driver.find("combat_pause")) << "it goes with the battle";
}

// ---- Cards ----

TEST_F(Hud, CardsStandInTheMiddleAndFireBigSkills) {
    begin();
    // The team has three heroes, so the second card stands in the middle, and the numbers run from
    // right to left.
    EXPECT_FALSE(driver.find("card4"));
    EXPECT_NEAR(driver.place("card2").x, 740, 1);
    EXPECT_GT(driver.place("card1").x, driver.place("card3").x);

    kxHero& guanyu = *battle().left.at(2);
    guanyu.curMp = 100;
    // With full MP this status alone holds the skill back: the halo is missing and the tap does
    // nothing. Once it is cleared, the same tap works.
    guanyu.set(EStatus::Chenmo, true);
    driver.tap("card2/btnFrame");
    EXPECT_FALSE(driver.find("card2/fxMpHalo") || guanyu.isExecBigSkilling());
    guanyu.set(EStatus::Chenmo, false);
    driver.frame();
    EXPECT_TRUE(driver.find("card2/fxMpHalo"));
    driver.tap("card2/btnFrame");
    driver.run(1);
    EXPECT_TRUE(guanyu.isExecBigSkilling());
    EXPECT_FALSE(driver.find("card2/fxMpHalo"));
}

TEST_F(Hud, CardsShowHealth) {
    struct Case {
        int combatType, health;
        double upper, lower;
        bool sections, warning;
    };
    // In a story fight one bar follows the health and the warning starts at 30 percent, but not at
    // 0, where the card turns grey instead. In the arena two bars share the health: at 80 the
    // lower one is still full, drawn as 99, and at 40 the upper one is empty.
    for (const Case& c : {Case{COMBAT_TYPE_FORCE, 31, 31, 0, false, false},
                          {COMBAT_TYPE_FORCE, 30, 30, 0, false, true},
                          {COMBAT_TYPE_FORCE, 0, 0, 0, false, false},
                          {COMBAT_TYPE_ARENA, 80, 60, 99, true, false},
                          {COMBAT_TYPE_ARENA, 40, 0, 66.7, false, false}}) {
        SCOPED_TRACE(c.health);
        begin(c.combatType);
        // Paused, so that no attack changes the health set by hand.
        g_CombatSystem->pause();
        kxHero& hero = *battle().left.at(1);
        hero.curHp = hero[EAttrType::HP] * c.health / 100;
        driver.run(0.5);
        EXPECT_NEAR(percent("card1/progressTimerHp"), c.upper, 0.1);
        EXPECT_NEAR(percent("card1/progressTimerHp_2"), c.lower, 0.1);
        EXPECT_EQ(driver.find("card1/lbHpSect") != nullptr, c.sections);
        EXPECT_EQ(driver.find("card1/spriteWarning") != nullptr, c.warning);
        EXPECT_EQ(driver.find("card1/card")->grey(), c.health == 0);
    }
}

TEST_F(Hud, CountersFlashWhatIsNew) {
    begin();
    g_CombatSystem->pause();
    EXPECT_FALSE(driver.find("card1/nodeEnergy"));
    Gauge& counter = battle().left.at(2)->energy;
    counter = {.count = 1, .max = 3};
    // Lets the flash of the first point pass, so that the next check sees the second one alone.
    driver.run(1);
    counter.add();
    driver.run(0.2);
    EXPECT_TRUE(driver.find("card2/halo2"));
    EXPECT_FALSE(driver.find("card2/halo1") || driver.find("card2/halo3") || driver.find("card2/pip4"));
    EXPECT_TRUE(!driver.find("card2/pip2")->grey() && driver.find("card2/pip3")->grey());
    // Three pips are centred on the card, which puts the second in its middle.
    EXPECT_NEAR(driver.place("card2/pip2").x, driver.place("card2").x, 1);

    // With a maximum of 10 the card writes the count as a number instead of drawing pips.
    counter = {.count = 7, .max = 10};
    driver.frame();
    EXPECT_EQ(text("card2/lbEnergyCount"), "X7");
    EXPECT_FALSE(driver.find("card2/pip2"));
}

// ---- The formation god and energy balls ----

TEST_F(Hud, EachBallWaitsForItsOwnTouch) {
    begin();
    // Two enemies fall, and each leaves a ball behind.
    for (int cell : {1, 2}) battle().right.at(cell)->curHp = 0;
    until("two balls", [&] { return driver.find("combat_energyball#2") != nullptr; });
    driver.run(3);
    ASSERT_TRUE(driver.find("combat_energyball#2"));

    // Hits also give the god energy, so the round is held.
    kxCombatLegend& god = battle().left.legend;
    battle().round.reset();
    // Adding the negative of the present energy brings it to 0, so what the balls give can be read
    // exactly.
    god.addEnergy(-god.getEnergy());
    driver.tap("combat_energyball/btnTouch");
    driver.run(1);
    EXPECT_EQ(god.getEnergy(), 10);
    EXPECT_TRUE(driver.find("combat_energyball") && !driver.find("combat_energyball#2"));
    EXPECT_EQ(tapToast("btnLegendTouch"), "剑魄能量未满\n");

    driver.tap("btnAuto");
    driver.run(1);
    // The touched ball gave 10. Switching to automatic fighting takes up the other one, which
    // makes 20.
    EXPECT_EQ(text("percent"), "20%");
    EXPECT_FALSE(driver.find("combat_energyball"));
}

TEST_F(Hud, TheGodTakesTouchesOnlyOnceTheFightHasBegun) {
    startFight(COMBAT_TYPE_FORCE, {team(own)}, {team(enemies)});
    kxCombatLegend& god = battle().left.legend;
    // The god is fully charged from the start, so the banner is the one thing that can hold back
    // the first touch. The same touch works after it.
    god.addEnergy(100);
    until("the banner", [&] { return driver.find("layerReadyStart") != nullptr; });
    driver.run(0.4);
    driver.tap("btnLegendTouch");
    until("its end", [] { return !battle().isBannerShown(); });
    EXPECT_FALSE(god.isExecBigSkilling());
    driver.tap("btnLegendTouch");
    driver.frame();
    EXPECT_TRUE(god.isExecBigSkilling());

    // Without a god, team adds no formation. The toast then gives two reasons, one for the missing
    // god and one for the arena.
    own.god = 0;
    begin(COMBAT_TYPE_ARENA);
    EXPECT_EQ(tapToast("btnLegendTouch"), "当前没有激活的剑魄\nPVP自动释放剑魄技能\n");
}

// ---- Timed taps and the focus ----

TEST_F(Hud, TheLaterTheTapTheBetterAndTheRingClosesAllTheSame) {
    setLevel(5);
    // A single boss with a million health keeps the battle going while the ring is tried.
    enemies = {.heroes = {171}, .health = 1e6, .boss = 1};
    struct Case {
        double after;
        const char *grade, *bonus;
    };
    for (const Case& c : {Case{0.5, "不错", "伤害×1.1"},
                          {1.5, "精彩", "伤害×1.3"},
                          {2, "完美", "伤害×1.5"},
                          {2.3, "失误", "(unseen)"}}) {
        begin();
        until("a ring", [&] { return driver.find("btnQte") != nullptr; });
        EXPECT_TRUE(found<kxCombatWnd>()->battleStage().scene().isDark());
        driver.run(c.after);
        // In the last case nobody taps: by 2.3 seconds the ring has closed by itself, which counts
        // as a miss and shows no bonus.
        if (c.after < 2.2) driver.tap("btnQte");
        driver.frame();
        EXPECT_EQ(text("grade"), c.grade);
        EXPECT_EQ(text("comboDamage"), c.bonus);
        EXPECT_FALSE(driver.find("btnQte") || found<kxCombatWnd>()->battleStage().scene().isDark());
        // The effect and the refused focus are checked for the taps at 0.5 and 1.5 seconds.
        if (c.after > 1.5) continue;
        EXPECT_TRUE(driver.find("fxQte"));
        EXPECT_EQ(tapToast("btnFocus"), "当前正在QTE中\n");
    }
}

TEST_F(Hud, FocusIsChosenOnTheFieldEveryThirdRound) {
    begin();
    EXPECT_FALSE(driver.find("btnFocus"));
    setLevel(5);
    begin();
    battle().right.at(1)->curHp = 0;
    driver.tap("btnFocus");
    EXPECT_TRUE(g_CombatSystem->isPaused());
    // Neither can be chosen: the enemy in cell 1 has just lost his health, and cell 3 is empty.
    EXPECT_FALSE(driver.find("btnTouch1") || driver.find("btnTouch3"));
    driver.tap("combat_focus/close");
    EXPECT_FALSE(g_CombatSystem->isPaused());

    driver.tap("btnFocus");
    driver.tap("btnTouch5");
    driver.frame();
    EXPECT_EQ(battle().focus, battle().right.at(5));
    // Chosen in round 1 with a wait of three rounds, the focus is free again in round 4.
    EXPECT_EQ(text("spriteFocusCD"), "3");
    EXPECT_EQ(tapToast("btnFocus"), "集火冷却剩余3回合\n");
    until("round 4", [] { return battle().round.curRound == 4; });
    EXPECT_FALSE(driver.find("spriteFocusCD"));
}

// ---- Bosses ----

TEST_F(Hud, TheBossBarAppearsWithItsWaveAndHasTwoSections) {
    // The first wave is a lone enemy, so emptying his health is enough to bring the boss in the
    // second.
    startFight(COMBAT_TYPE_FORCE, {team(own)}, {team({{171}}), team({.heroes = {3001, 171}, .boss = 1})}, 13, 1004);
    until("the rounds", [] { return battle().round.accumRound > 0; });
    EXPECT_FALSE(driver.find("layerBoss"));
    EXPECT_EQ(text("lbRoundSection"), "第1/2波");
    battle().right.at(1)->curHp = 0;
    until("the boss", [&] { return driver.find("layerBoss") != nullptr; });
    // The three labels read as wave 2 of 2, round 1 of 20 and the boss's name: the rounds are
    // counted afresh for the new wave.
    EXPECT_EQ(text("lbRoundSection") + text("lbRound") + text("layerBoss/lbBossName"), "第2/2波1/20孙权");

    g_CombatSystem->pause();
    kxHero& boss = *battle().right.at(1);
    struct Case {
        double health, upper, lower;
    };
    // The two bars stand for half the health each. At 0.75 the upper one shows (0.75 - 0.5) / 0.5,
    // or 50 percent, and at 0.1 the lower one shows 0.1 / 0.5, or 20. A full bar is drawn as 99,
    // and health below zero as empty.
    for (const Case& c : {Case{1, 99, 99}, {0.75, 50, 99}, {0.5, 0, 99}, {0.1, 0, 20}, {-0.1, 0, 0}}) {
        boss.curHp = boss[EAttrType::HP] * c.health;
        driver.run(0.5);
        EXPECT_NEAR(percent("progressBossHp2"), c.upper, 0.1) << c.health;
        EXPECT_NEAR(percent("progressBossHp1"), c.lower, 0.1) << c.health;
        EXPECT_EQ(driver.find("lbBossHpSection") != nullptr, c.health > 0.5);
    }
}

TEST_F(Hud, ABossWithTheEmptySkillHasBarsOnlyOnceTheControlsComeIn) {
    // The cast lifts the const of a table record that other tests read as well, so the old skill
    // is put back at the end.
    int& skill = const_cast<Hero*>(kxHeroTable.getRecord(3001))->skillId[1];
    int before = std::exchange(skill, 181);
    startFight(COMBAT_TYPE_FORCE, {team(own)}, {team({{171}}), team({.heroes = {3001}, .boss = 1})});
    until("the rounds", [] { return battle().round.accumRound > 0; });
    battle().right.at(1)->curHp = 0;
    until("the boss", [] { return battle().getBossHero() != nullptr; });
    EXPECT_FALSE(driver.find("layerBoss"));
    // Hiding and showing the controls makes them come in anew, and this is when the bar of such a
    // boss is built.
    found<kxCombatWnd>()->hideUI();
    found<kxCombatWnd>()->showUI();
    EXPECT_TRUE(driver.find("layerBoss"));
    skill = before;
}

// Replaces begin with a fight against a lone boss in cell 5, waits for the damage panel and
// pauses, so that the total changes through hurt alone.
class BossDamagePanel : public Hud {
protected:
    void begin(int combatType) {
        startFight(combatType, {team(own)}, {team({.heroes = {0, 0, 0, 0, 20}, .boss = 5})});
        until("the controls", [&] { return driver.find("nodeBox") != nullptr; });
        g_CombatSystem->pause();
    }
    void hurt(double total, double seconds = 0.1) {
        // Sets the whole total rather than adding to it: hurt(4999) followed by hurt(5000) leaves
        // 5000.
        battle().left.lastBossStatAccum = total;
        driver.run(seconds);
    }
};

TEST_F(BossDamagePanel, DropsABoxAtEachThreshold) {
    setGameData(std::make_shared<const WorldBossDetail>(WorldBossDetail{.BossId = 1}));  // 5000, 45000, 90000 ...
    begin(COMBAT_TYPE_WORLDBOSS);
    EXPECT_FALSE(driver.find("layerBoss") || driver.find("btnPause"));
    hurt(4999);
    EXPECT_EQ(text("lbNeedHurt"), "总伤害：4999/5000");
    EXPECT_NEAR(percent("progress"), 0.99, 0.001);
    EXPECT_FALSE(driver.find("btnBox1"));
    hurt(5000, 1);
    // Reaching 5000 drops the first box, and the label moves on to the next threshold.
    EXPECT_EQ(text("lbNeedHurt"), "总伤害：5000/45000");
    EXPECT_EQ(percent("progress"), 100);

    driver.tap("btnBox1");
    driver.run(1);
    EXPECT_EQ(text("lbBoxCount"), "1");
    // Passes 45000 and 90000 in one step, so the second and third boxes drop together. The first
    // was already taken.
    hurt(100000);
    EXPECT_TRUE(!driver.find("btnBox1") && driver.find("btnBox2") && driver.find("btnBox3") && !driver.find("btnBox4"));

    kLegionHandler.BossId = 1;
    begin(COMBAT_TYPE_LEGIONBOSS);
    driver.run(1);
    // A new battle starts with no boxes and with the thresholds of the legion's boss.
    EXPECT_EQ(text("lbBoxCount") + text("lbNeedHurt"), "0总伤害：0/1000");
    EXPECT_FALSE(driver.find("btnBox2"));
    hurt(123456789);
    // From large amounts on, the label counts in units of a hundred million with two decimals, so
    // 123456789 becomes 1.23.
    EXPECT_EQ(text("lbNeedHurt"), "总伤害：1.23亿/10.00亿");
}

TEST_F(BossDamagePanel, AddsEarlierDamageToAFriendBoss) {
    begin(COMBAT_TYPE_FRIENDBOSS);
    hurt(500);
    EXPECT_NEAR(percent("progress"), 0.99, 0.001) << "without a target";

    kFriendHandler.curBossInfo = FriendBossInfo{.BossHurt = 200000, .TargetHurt = 1000000};
    // The 50000 of this battle is added to the 200000 dealt before it, so the label shows 250000.
    hurt(50000);
    EXPECT_EQ(text("lbNeedHurt"), "总伤害：250000/1000000");
    EXPECT_EQ(percent("progress"), 75);
    EXPECT_FALSE(driver.find("lbBoxCount") || driver.find("btnBox1"));
}

// ---- The window ----

TEST_F(Hud, TheBuffListShowsTheEnemyOfThisBattleNotOfTheLastPreview) {
    EnemyBonuses previewed;
    previewed.Support.AttrList = {{EAttrType::HP, EAttrAdditionType::Fixed, 7}};
    // Stored as the bonuses of a previewed enemy. The first list must show them; the list opened
    // in the battle must not, because that enemy has none.
    setGameData(std::make_shared<const EnemyBonuses>(previewed));
    showBuffListWnd(true);
    driver.run(0.3);
    EXPECT_FALSE(driver.find("bufflist/enemy/none"));
    driver.tap("bufflist/close");

    begin(COMBAT_TYPE_CAMPAIGN);
    driver.run(1);
    driver.tap("btnBuffTip");
    driver.run(0.3);
    EXPECT_TRUE(driver.find("bufflist/enemy/none"));
}

// A bare full-screen window that serves as something for the battle to cover.
struct MapWnd : kxBaseWnd {
    static constexpr WndDesc desc{.fullScreen = true};
};

TEST_F(Hud, CoveredWindowsAreInvisibleUntilTheBattleEnds) {
    MapWnd& map = open<MapWnd>();
    begin();
    // Begins again without leaving, so the map is already hidden when the second battle covers it.
    // It must still come back at the end.
    begin();
    EXPECT_FALSE(map.visible());
    leaveBattle();
    EXPECT_TRUE(map.visible());
}

TEST_F(Hud, WarnsOnlyWhileAllHeroesAreLowOnHp) {
    begin();
    battle().left.at(1)->curHp = 0;
    // One hero is dead and one is low, but the hero in cell 4 is still healthy, which is enough to
    // keep the warning away.
    battle().left.at(2)->curHp = 1e5;
    driver.run(0.5);
    EXPECT_FALSE(driver.find("layerWarning"));
    // Now the living heroes are all low. The dead one in cell 1 does not prevent the warning.
    battle().left.at(4)->curHp = 1e5;
    driver.run(4);
    EXPECT_TRUE(driver.find("layerWarning"));
    battle().left.at(4)->curHp = 1e6;
    driver.run(2.5);
    EXPECT_FALSE(driver.find("layerWarning"));
}

TEST_F(Hud, AScriptedBattleHasOnlyCardsAndTheGod) {
    BattleScript script;
    BattleInfo info{.Self = {team(own)}, .Enemy = {team(enemies)}};
    auto answer = JsonDoc::parse(str("{\"BattleInfo\":", toJson(info), "}"));
    g_CombatSystem->startBattle(answer->root(), COMBAT_TYPE_LOCALTEST, {}, &script);
    until("the fight", [] { return battle().isBannerShown(); });
    driver.frame();
    EXPECT_FALSE(driver.find("card1") || driver.find("layerReadyStart")) << "until the script shows them";
    found<kxCombatWnd>()->showUI();
    EXPECT_EQ(text("card1/heroLevel"), "60");
    EXPECT_TRUE(driver.find("spriteLegendIcon"));
    for (const char* control : {"lbRound", "lbTarget", "btnAuto", "btnBuffTip", "btnFocus", "btnPause", "layerRecord"})
        EXPECT_FALSE(driver.find(control)) << control;
    // The battle was given a pointer to the local script, so it has to end before the script goes
    // out of scope.
    leaveBattle();
}

}  // namespace
}  // namespace kx
