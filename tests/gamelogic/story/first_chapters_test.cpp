// Plays a new player from a fresh install through two chapters, by touches alone. Each screen leaves a picture in the
// gallery, as played/first_01_... and so on. A warning in the log fails the test.
#include "gamecore/player/force_elite.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/player.h"
#include "platform/log.h"
#include "story_end_to_end.h"

#include <set>

namespace kx {
namespace {

int passedLevel() { return gameData<ForceInfo>()->LevelId; }
std::int64_t held(EMoneyType money) { return kMoneyHandler.count(money); }
const Battle& battle() { return *g_CombatSystem->battle(); }

// One string of story, elite, line-up, level and two currencies. findsAllAgain takes it before and
// after the restart, so a value that is not joined in here would not be missed there.
std::string everything() {
    return str(toJson(*gameData<ForceInfo>()), toJson(*gameData<ForceEliteInfo>()), toJson(*gameData<BattleLayout>()),
               g_Self.getLevel(), ' ', held(EMoneyType::Gold), ' ', held(EMoneyType::Diamond));
}

// The methods are the stations of one long playthrough and build on each other: each starts on the
// screen, and with the progress, that the one before it has left.
class FirstChapters : public StoryEndToEnd {
protected:
    FirstChapters() {
        // The base class calls this before it taps a talk, a ring or a ready skill, so a picture
        // shows the control still untouched. These moments recur in fight after fight, and see()
        // drops the repeats.
        onMoment = [this](const char* moment) { see(moment); };
    }

    // Saves a picture the first time a screen is seen.
    void see(const std::string& screen) {
        // insert() reports false for a known name. The picture's number is the size of the set
        // after the insertion: the first screen becomes first_01_register, and from the tenth on
        // the leading zero falls away.
        if (!m_seen.insert(screen).second) return;
        picture(str("first_", m_seen.size() < 10 ? "0" : "", m_seen.size(), '_', screen));
    }

    void registers() {
        start();
        see("register");
        registerAsVisitor();
        closeNotices();
        driver->tap("consent");
        see("login");
        enter();
        driver->waitFor("role_create/create");
        see("new_role");
        nameRole();
    }

    void walksToTheFirstCity() {
        driver->waitFor("force/btnMainTouch");
        driver->run(2);
        see("map");
        // Zero seconds of waiting, so that the next picture catches the figure still walking. The
        // two seconds after it let him arrive.
        tapAndWait("force/btnMainTouch", 0);
        see("on_the_way");
        driver->run(2);
        see("first_city");
        EXPECT_EQ(gameData<ForceInfo>()->ForceMap.MapId, kxForceTable.getRecord(1)->bigMapId);
        tapAndWait("force/btnEnter");
        see("levels");
    }

    void placesHisHeroes() {
        tapAndWait("tb_force_level#1/btnFight");
        driver->waitFor("embattle/btnFight");
        see("line_up");
        // Controls count from one and slots from zero: own5 is slot 4 and own9 is slot 8. The hero
        // is remembered before the drag, because the drag changes what slot 4 holds.
        int hero = kFormation.slots[4];
        driver->drag("own5/btnStageTouch", driver->place("own9/btnStageTouch") - driver->place("own5/btnStageTouch"));
        // BattleLayout is waited for because it changes only once the move has been kept. The
        // comparison after it shows that the client's own slots agree with it in all places.
        driver->waitFor("the server to keep it", [hero] { return gameData<BattleLayout>()->Layout[8] == hero; });
        EXPECT_EQ(gameData<BattleLayout>()->Layout, kFormation.slots);
    }

    void winsTheFirstFight() {
        // Read before the fight, since the fight takes its cost and the level-up gives stamina
        // back. The sum is checked once both have happened.
        std::int64_t stamina = held(EMoneyType::Tili);
        tapFight();
        driver->waitFor("talk/btnTouch");
        see("narration");
        // These talks are tapped by hand, and not left to fightOn, so that narration and talk each
        // get their picture.
        driver->tap("talk/btnTouch");
        see("talk");
        while (driver->find("talk/btnTouch")) driver->tap("talk/btnTouch");
        EXPECT_FALSE(driver->find("embattle"));
        driver->run(3);
        see("fight");

        tapAndWait("combat/btnPause", 0);
        // The fight's own clock. Two seconds of frames go by while the pause window is open, and
        // the clock must not have moved at all.
        Time paused = battle().now;
        see("pause");
        driver->run(2);
        EXPECT_EQ(battle().now, paused);
        driver->tap("combat_pause/btnResume");

        // fightOn is used without wins() because wins() closes the level-up window, which is to be
        // pictured here first.
        fightOn();
        EXPECT_GT(done.bigSkills, 0) << "the talk before it has promised one";
        see("level_up");
        closeLevelUp();
        see("victory");
        EXPECT_EQ(passedLevel(), 1001);
        EXPECT_EQ(g_Self.getLevel(), 2);
        // What was held, less the price of one story fight, plus the award for reaching level 2.
        EXPECT_EQ(held(EMoneyType::Tili), stamina - kStoryStamina + kxPlayerUpgradeTable.getLevelAward(2));
        tapAndWait("balance_win/btnDamageStat", 2);
        see("statistics");
        tapAndWait("balance_data/close");
    }

    // From a victory to the line-up of the next level.
    void goesOn() {
        tapAndWait("balance_win/btnNext");
        // After a victory the current level is already the next one. A big level puts its own
        // window before the line-up, with a fight button that has to be tapped too.
        if (kxForceLevelTable.isBigLevel(kForceHandler.getCurForceLevelId())) {
            see("great_level");
            tapAndWait("level/btnFight");
        }
        driver->waitFor("embattle/btnFight");
        if (driver->find("force_award")) tapAndWait("force_award/close");  // he lets the hero in the box wait
    }

    // Passes 1002 and 1003 with wins() and 1004 step by step. A failed ASSERT leaves only this
    // method, so the test body must wrap the call to stop as well.
    void passesTheChapter() {
        goesOn();
        ASSERT_TRUE(wins());
        see("stars");
        goesOn();
        ASSERT_TRUE(wins());
        goesOn();
        // wins() would play straight through. Split into its parts, it leaves room to skip the
        // talk and to switch on speed and automatic combat before fightOn takes over.
        tapFight();
        driver->waitFor("talk/btnSkip");
        tapAndWait("talk/btnSkip");
        tapAndWait("combat/btnMuilt", 0);
        tapAndWait("combat/btnAuto", 2);
        see("fast_and_by_themselves");
        EXPECT_EQ(g_CombatSystem->getSpeed(), COMBAT_SPEED_20);
        EXPECT_TRUE(g_CombatSystem->isAutoCombat());
        fightOn();
        closeLevelUp();
        EXPECT_EQ(passedLevel(), 1004);
    }

    // The new chapter is presented, and the walk to its city lifts the fog.
    void walksToTheNextChapter() {
        // No waiting after the tap, or the walk and the lifting fog could be over before their
        // picture is taken.
        tapAndWait("balance_win/btnNext", 0);
        int city = kxForceTable.getRecord(2)->bigMapId;
        driver->waitFor("the new city", [city] { return gameData<ForceInfo>()->ForceMap.MapId == city; });
        see("fog_lifts");
        driver->waitFor("show_newchapter");
        driver->run(0.5);
        see("new_chapter");
        driver->waitFor("show_newfunc/touch");
        see("new_function");
        tapAndWait("show_newfunc/touch");
        see("second_city");
        // The order counts in this comparison: the fog of chapter 1 was open, and that of chapter
        // 2 has been added behind it.
        EXPECT_EQ(gameData<ForceInfo>()->ForceMap.FogList, (std::vector{1, 2}));
    }

    void opensAChest() {
        tapAndWait("tb_force_story#1/btnTouch", 3);
        // Read before the box is opened. The wait below ends only when exactly 20 more are held.
        std::int64_t diamonds = held(EMoneyType::Diamond);
        tapAndWait("force/btnAward");
        see("chests");
        driver->tap("box1/take");
        driver->waitFor("the award", [&] { return held(EMoneyType::Diamond) == diamonds + 20; });
        EXPECT_EQ(boxState(kForceHandler.getForceAwardByLevelId(1), 1), ECommonState::END);
        driver->waitFor("bar_herocard/btnContinue");
        see("new_hero");
        tapAndWait("bar_herocard/btnContinue");
        see("award");
        driver->run(3);
        tapAndWait("force_award/close");
    }

    void sweeps() {
        ASSERT_TRUE(kForceHandler.getForceCanFightSweep(1002).sweep) << "the first great level should be easy";
        std::int64_t gold = held(EMoneyType::Gold);
        tapAndWait("force/btnEnter");
        see("levels_passed");
        tapAndWait("tb_force_level#2/btnFight");
        driver->tap("level/sweepTen");
        driver->waitFor("level_sweep/once");
        // Ten sweeps at 900 gold each, so 9000 more than before. The amount is read before the
        // window is opened.
        EXPECT_EQ(held(EMoneyType::Gold), gold + 10 * 900);
        driver->run(3);
        closeLevelUp();
        see("sweeps");
        // From the innermost window outwards, as each close button belongs to the window that is
        // on top at that time.
        for (const char* button : {"level_sweep/close", "level/close", "force_level/close", "force/btnMain"})
            tapAndWait(button);
    }

    void looksAround() {
        see("map_of_chapter_two");
        tapAndWait("point8029");
        see("city_tip");
        tapAndWait("force_maptip/btnMains");
        tapAndWait("force_level/close");
        tapAndWait("btnFirstPass");
        see("targets");
        driver->tap("target1/btnAwards");
        driver->waitFor("the next target", [] { return gameData<ForceInfo>()->ForceCount.TargetAward.Target == 8; });
        driver->run(4);
        driver->tapAt({740, 30});
        driver->run(1);
    }

    void buysEliteFights() {
        tapAndWait("force/menuElite", 2);
        see("elite");
        tapAndWait("level1/btnTouch");
        tapAndWait("forceelite_detail/btnFight", 0);
        ASSERT_TRUE(wins());
        tapAndWait("balance_win/btnReturn", 3);
        tapAndWait("level1/btnTouch");
        see("elite_level");
        driver->tap("forceelite_detail/sweepAll");
        // Asks anew at every call. A value taken once would never show the sweeps or the purchase
        // to the waits that poll it.
        auto today = [] { return kForceEliteHandler.getForceEliteLevelInfo(1001); };
        // One fight has been won by hand, and sweepAll uses up what is left of the day's five.
        driver->waitFor("the sweeps", [&] { return today().CombatCount == 5; });
        driver->run(4);
        closeLevelUp();
        std::int64_t diamonds = held(EMoneyType::Diamond);
        // With no attempt left, the same button that led to the line-up now offers to buy one.
        // Sure raises the day's number from 5 to 6 and costs 50 diamonds.
        tapAndWait("forceelite_detail/btnFight");
        see("buy_attempts");
        driver->tap("buycombat/btnSure");
        driver->waitFor("another fight", [&] { return today().DailyCount == 6; });
        EXPECT_EQ(held(EMoneyType::Diamond), diamonds - 50);
        tapAndWait("forceelite_detail/close");
        tapAndWait("forceelite/close");
    }

    // Takes the brothers off the field, or puts them back.
    void tapsTheBrothersInTheEditor() {
        driver->waitFor("embattle/btnFight");
        driver->run(1);
        tapAndWait("embattle/btnFormation");
        // The cards are tapped by their place in the list, so this order must be the one the
        // editor shows. The index counts from zero and the controls from one: a hero at index 2 is
        // tapped as tb_embattle_hero#3.
        auto cards = kHeroHandler.getSortedHeros();
        for (int brother : {2001, 2004}) {
            auto card = std::ranges::find(cards, brother, [](auto& hero) { return hero->HeroBaseInfo.TemplateId; });
            tapAndWait(str("tb_embattle_hero#", card - cards.begin() + 1, "/touch"));
        }
        tapAndWait("formation/close");
    }

    // Huangyueying fights alone, against enemies whose life would last for many such fights. Timed taps come by chance,
    // so the test retries until it has tapped one.
    void losesAndTriesAgain() {
        tapAndWait("force/btnMainTouch", 3);
        tapAndWait("force/btnEnter");
        tapAndWait("tb_force_level#1/btnFight", 0);
        // Wins 2001 to 2003. The last goesOn leaves the line-up of 2004 open, which the editor
        // needs.
        for (int level = 2001; level < 2004; ++level) {
            ASSERT_TRUE(wins()) << level;
            goesOn();
        }
        tapsTheBrothersInTheEditor();
        ASSERT_EQ(kFormation.getWorkingHeroCount(), 1);
        std::int64_t gold = held(EMoneyType::Gold);
        // At least one defeat is played even if an earlier fight has already counted a ring, since
        // done is never set back. After that it goes on only while no ring was tapped, for 100
        // fights at most.
        for (int tries = 0; tries == 0 || (!done.rings && tries < 100); ++tries) {
            tapFight();
            // Only after tapFight, when the battle exists. Each retry starts a new battle, so the
            // life is raised again every time.
            for (kxHero* enemy : battle().right.heros) enemy->addMaxHp(enemy, 20, false);
            fightOn();
            ASSERT_TRUE(driver->find("balance_lose"));
            see("defeat");
            tapAndWait("balance_lose/btnRetry");
        }
        EXPECT_GT(done.rings, 0);
        EXPECT_EQ(passedLevel(), 2003);
        EXPECT_EQ(held(EMoneyType::Gold), gold);

        tapsTheBrothersInTheEditor();
        ASSERT_EQ(kFormation.getWorkingHeroCount(), 3);
        // wins() stands in the condition, so a retry follows only a defeat. Ten retries allow
        // eleven fights.
        for (int tries = 0; !wins() && tries < 10; ++tries) tapAndWait("balance_lose/btnRetry");
        EXPECT_EQ(passedLevel(), 2004);
    }

    void findsAllAgain() {
        std::string before = everything();
        end();
        // Replaces the servers with new ones on the same folder, so whatever comes back must have
        // been written there.
        servers.emplace(folder);
        comeBack();
        see("city");
        EXPECT_EQ(everything(), before);
    }

private:
    // Names already pictured. Its size numbers the pictures, so a name must not be removed.
    std::set<std::string> m_seen;
};

TEST_F(FirstChapters, FromAnEmptyMachineThroughTwoChapters) {
    registers();
    walksToTheFirstCity();
    placesHisHeroes();
    winsTheFirstFight();
    // ASSERT inside a helper returns only from that helper. This wrapper ends the whole test,
    // since the later steps need the progress of this one.
    ASSERT_NO_FATAL_FAILURE(passesTheChapter());
    walksToTheNextChapter();
    opensAChest();
    ASSERT_NO_FATAL_FAILURE(sweeps());
    looksAround();
    ASSERT_NO_FATAL_FAILURE(buysEliteFights());
    ASSERT_NO_FATAL_FAILURE(losesAndTriesAgain());
    findsAllAgain();
}

}  // namespace
}  // namespace kx
