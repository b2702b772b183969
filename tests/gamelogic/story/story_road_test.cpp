/*
 * Plays the story against a local server and checks that progress, awards and limits hold on both
 * sides. The longer tests go by buttons: challenge opens a level's line-up, wins plays the fight
 * to its result, and fight also returns to the map's windows. The others send requests directly to
 * see what the server grants or refuses. Each test starts with beginAnew. Restarts serve to
 * compare saved progress, or to change the stored role while no server is running.
 */
#include "../full_player.h"
#include "../road.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamecore/player/visit.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/force.h"
#include "localserver/game/making.h"
#include "network/msg_challenge.h"
#include "network/msg_fight.h"
#include "network/msg_shared.h"
#include "network/msg_story.h"

#include <limits>
#include <numeric>

namespace kx {
namespace {

struct StoryRoad : Road {
    void closeLevelUp() {
        while (driver->find("show_celebrate/touch")) tapAndWait("show_celebrate/touch");
    }
    void tapAndWait(std::string_view control, double seconds = 1) {
        driver->waitFor(control);
        driver->tap(control);
        driver->run(seconds);
    }
    // From the line-up to the result, as a player does who only sets off the great skills.
    bool wins(const std::string& name) {
        driver->waitFor("embattle/btnFight");
        driver->run(1);
        if (!name.empty()) picture(name + "_line_up");
        driver->tap("embattle/btnFight");
        driver->waitFor("the fight", [] { return g_CombatSystem->isFighting(); });
        auto over = [this] { return driver->find("balance_win") || driver->find("balance_lose"); };
        // One look a second, for at most 400. If the time runs out no result window is there, and
        // the method returns false just as after a defeat.
        for (int seconds = 0; seconds < 400 && !over(); ++seconds) {
            if (driver->find("talk/btnSkip")) driver->tap("talk/btnSkip");
            for (int card = 1; card <= 5; ++card)
                if (driver->find(str("card", card, "/spriteMpFull"))) driver->tap(str("card", card, "/btnFrame"));
            driver->run(1);
        }
        // Gives a level-up window time to appear. It has to be closed before the result below it
        // can be used.
        driver->run(3);
        if (!name.empty()) picture(name + "_over");
        closeLevelUp();
        return driver->find("balance_win/btnReturn");
    }
    void fight(const std::string& name = {}) {
        // A failure here leaves only this method. The caller's check of the passed level is what
        // stops the test.
        ASSERT_TRUE(wins(name));
        driver->tap("balance_win/btnReturn");
        driver->run(1);
    }
    void challenge(int level) {
        // The list names its rows by the level's number in the chapter, not by its id. A big level
        // opens a window of its own first, whose button leads on to the line-up.
        tapAndWait(str("tb_force_level#", numberOfLevel(level), "/btnFight"), 0.5);
        if (kxForceLevelTable.isBigLevel(level)) driver->tap("level/btnFight");
    }
};

TEST_F(StoryRoad, NewcomerPassesTheFirstChapter) {
    beginAnew();

    driver->tap("force");
    driver->waitFor("force/btnMainTouch");
    driver->run(2);
    picture("story_1_map");
    driver->tap("force/btnMainTouch");
    driver->run(0.5);
    picture("story_2_on_the_way");
    tapAndWait("force/btnEnter");
    picture("story_3_levels");
    // Each victory returns to the list of levels, where the next challenge begins. The passed
    // level must follow in step.
    for (int level = 1001; level <= 1004; ++level) {
        challenge(level);
        fight(level == 1004 ? "story_4_leader" : "");
        ASSERT_EQ(gameData<ForceInfo>()->LevelId, level);
    }
    EXPECT_EQ(kForceHandler.getCurForceId(), 2);

    // The next one is presented, and the way there leads through fog that lifts.
    driver->waitFor("show_newchapter");
    driver->run(1);
    picture("story_5_new_chapter");
    driver->waitFor("force/btnEnter");
    int city = kxForceTable.getRecord(2)->bigMapId;
    // The walk is done for the story only when the server's data names the new city, so the
    // picture and the fog list wait for that.
    driver->waitFor("the new city", [city] { return gameData<ForceInfo>()->ForceMap.MapId == city; });
    driver->run(5);
    picture("story_6_second_city");
    EXPECT_EQ(gameData<ForceInfo>()->ForceMap.FogList, (std::vector{1, 2}));

    // What the stars of the first have opened.
    driver->tap("tb_force_story#1/btnTouch");
    driver->run(3);
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    // The first box needs stars. Without this check, too few of them would show only as a wait for
    // an award that never comes.
    ASSERT_GE(kForceHandler.getStarsByForceId(1), 2);
    driver->tap("force/btnAward");
    driver->waitFor("force_award/take");
    driver->tap("box1/take");
    driver->waitFor("the award", [&] { return kMoneyHandler.count(EMoneyType::Diamond) == diamonds + 20; });
    EXPECT_EQ(boxState(kForceHandler.getForceAwardByLevelId(1), 1), ECommonState::END);
    picture("story_7_box");
    driver->run(3);
    driver->tap("force_award/close");

    ASSERT_TRUE(kForceHandler.getForceCanFightSweep(1002).sweep) << "the first great level should be easy";
    std::int64_t gold = kMoneyHandler.count(EMoneyType::Gold);
    driver->tap("force/btnEnter");
    tapAndWait("tb_force_level#2/btnFight", 0.5);
    driver->tap("level/sweepTen");
    driver->waitFor("level_sweep/once");
    picture("story_8_sweep");
    // Ten sweeps of 900 gold each add 9000.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Gold), gold + 10 * 900);
    driver->run(2);
    closeLevelUp();
    for (const char* button : {"level_sweep/close", "level/close", "force_level/close", "force/btnMain"})
        tapAndWait(button);

    // The city where he stands offers its chapter, too.
    tapAndWait("point8029");
    driver->tap("force_maptip/btnMains");
    driver->waitFor("force_level");
    driver->tap("force_level/close");
    driver->run(1);

    tapAndWait("btnFirstPass");
    driver->tap("target1/btnAwards");
    driver->waitFor("the next target", [] { return gameData<ForceInfo>()->ForceCount.TargetAward.Target == 8; });

    // All of it is there again after a restart.
    ForceInfo before = *gameData<ForceInfo>();
    comeBack();
    EXPECT_EQ(toJson(*gameData<ForceInfo>()), toJson(before));
}

TEST_F(StoryRoad, EliteLevelsAreLostTriedAgainSweptAndBought) {
    beginAnew();
    // Kept before end(), since they are needed to find the role in the store once the client has
    // gone.
    int server = g_Login.selectServerId;
    std::int64_t guid = g_Login.guid;
    end();
    // The servers must be gone before the role is changed on disk, and the block below closes the
    // store again before new servers open the same folder.
    servers.reset();
    {
        Accounts accounts(folder + "/accounts");
        Role role(accounts.store(), server, guid);
        // Taken before create() fills the role with the full player's records. It is changed below
        // and put in place of the layout that came with them.
        BattleLayout layout = role.record<BattleLayout>();
        role.create(fullPlayer().root());
        role.record<ForceInfo>().LevelId = 8003;
        role.record<RoleBaseInfo>().PeerageId = 0;  // his rank would make anybody strong
        layout.Layout = {};
        auto& weakling = role.record<HeroList>().front();
        // The list holds shared heroes that are const, so the hero is copied, weakened and put
        // back as a new one.
        HeldHero hero = *weakling;
        // The only hero on the field, in the fifth place. With the attributes set below he is weak
        // enough to lose the elite fight.
        layout.Layout[4] = hero.HeroBaseInfo.TemplateId;
        hero.AttrList = attributes(*kxHeroTable.getRecord(hero.HeroBaseInfo.TemplateId), 1, 0.05);
        weakling = std::make_shared<const HeldHero>(std::move(hero));
        role.record<BattleLayout>() = layout;
        role.save();
    }
    servers.emplace(folder);
    comeBack();

    driver->tap("force");
    driver->waitFor("force/menuElite");
    driver->run(3);
    driver->tap("force/menuElite");
    driver->run(1.5);
    driver->tap("level5/btnTouch");
    driver->waitFor("forceelite_detail/btnFight");
    driver->run(0.5);
    driver->tap("forceelite_detail/btnFight");
    EXPECT_FALSE(wins("elite"));
    // A defeat neither raises the passed level nor uses up an attempt.
    EXPECT_EQ(gameData<ForceEliteInfo>()->LevelId, 2004);
    EXPECT_EQ(kForceEliteHandler.getForceEliteLevelInfo(2005).CombatCount, 0);
    driver->tap("balance_lose/btnRetry");
    driver->waitFor("embattle/btnFight");
    driver->run(1);
    driver->tap("embattle/close");

    driver->run(1);
    driver->tap("level4/btnTouch");
    driver->waitFor("forceelite_detail/sweepAll");
    driver->run(0.5);
    driver->tap("forceelite_detail/sweepAll");
    driver->waitFor("the sweeps", [] { return kForceEliteHandler.getForceEliteLevelInfo(2004).CombatCount == 5; });
    driver->run(4);
    closeLevelUp();
    // All five attempts are spent, so this button asks for a purchase instead of opening the
    // line-up.
    driver->tap("forceelite_detail/btnFight");
    driver->waitFor("buycombat/btnSure");
    driver->run(0.5);
    driver->tap("buycombat/btnSure");
    driver->waitFor("another fight", [] { return kForceEliteHandler.getForceEliteLevelInfo(2004).DailyCount > 5; });
}

TEST_F(StoryRoad, NothingIsGivenThatWasNotEarned) {
    beginAnew();
    std::string before = toJson(*gameData<ForceInfo>());
    std::int64_t stamina = kMoneyHandler.count(EMoneyType::Tili), diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    // A newcomer has earned none of what these requests ask for: sweeps, a box, a target, a visit,
    // and previews of later fights.
    send(GS_Force_SaoDang_Req{.LevelId = 1002, .Count = 1});
    send(GS_Force_LevelAward_Req{.ForceId = 1, .Index = 1});
    send(GS_Force_TargetAward_Req{});
    send(GS_Visit_Data_Req{.VisitId = 2});
    send(GS_Force_FightPreview_Req{.LevelId = 2001});
    send(GS_ForceElite_FightPreview_Req{.LevelId = 1001});
    // The largest count an int can hold. Any price multiplied by it as an int would overflow, so
    // the count has to be limited before it is used.
    send(GS_ForceElite_SaoDang_Req{.LevelId = 1001, .Count = std::numeric_limits<int>::max()});
    // Asks to lift the fogs 1 to 15 in one go. The comparison of the whole record below would show
    // any that had opened.
    std::vector<int> all(15);
    std::iota(all.begin(), all.end(), 1);
    send(GS_Force_MapMove_Req{.MapId = 8001, .OpenList = all});
    driver->run(1);
    driver->waitFor("the last answer", [] { return gameData<ForceInfo>()->ForceMap.MapId == 8001; });
    driver->run(1);
    EXPECT_EQ(toJson(*gameData<ForceInfo>()), before);
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Tili), stamina);
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds);
    // A granted preview would have opened the line-up.
    EXPECT_FALSE(driver->find("embattle"));
    EXPECT_FALSE(gameData<VisitDetail>());
}

TEST_F(StoryRoad, TheServerTellsOfVisitsAndTheBoss) {
    beginAnew();
    send(GS_WorldBoss_Data_Req{});
    send(GS_Visit_Data_Req{.VisitId = 1});
    // Two separate requests, so both answers have to be there before either is read.
    driver->waitFor("the visit", [] { return gameData<VisitDetail>() && kWorldHandler.worldBossDetail; });
    EXPECT_EQ(gameData<VisitDetail>()->VisitId, 1);
    // The place the server names must exist in the client's table and be a lair there, not a city.
    const WorldMapPoint* lair = kxWorldMapTable.getRecord(kWorldHandler.worldBossDetail->MapId);
    EXPECT_TRUE(lair && lair->type == WorldMapPoint::Boss);
}

}  // namespace
}  // namespace kx
