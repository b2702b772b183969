/*
 * Plays the idle expedition of one account against the local server, through the real windows. The
 * role is prepared while the game is closed, the clock is moved on, and the player then collects
 * gains, takes a fast gain, finishes a chapter and claims its award. A last return checks that the
 * progress was kept.
 */
#include "../story/story_end_to_end.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/idle.h"
#include "localserver/game/making.h"
#include "localserver/world/holdings.h"

namespace kx {
namespace {

using IdleEndToEnd = StoryEndToEnd;

TEST_F(IdleEndToEnd, AChapterIsFinishedAndItsGainsGrowWhileTheGameIsClosed) {
    beginAnew();
    std::int64_t id = g_Self.getPlayerId();
    end();
    commands::setChapter(id, 5);
    commands::setLevel(id, 30);
    commands::edit(id, [](Role& role) {
        // Gains count from the world's present time, so the clock may be advanced only after this
        // edit.
        role.record<IdleInfo>() = {.LevelId = 1006, .GainInfo = {world().now()}};
        Holdings holdings(role);
        for (const auto& held : HeroList(role.read<HeroList>())) {
            HeldHero hero = *held;
            hero.HeroBaseInfo.Level = 60;
            holdings.put(hero);
        }
        holdings.settle();
    });
    world().advanceClock(5 * 3600);
    comeBack();
    // Several notices can follow each other, so each is tapped away and the next gets two seconds
    // to appear.
    for (driver->run(2); driver->find("show_newfunc"); driver->run(2)) driver->tapAt({100, 100});
    auto gold = [] { return kMoneyHandler.count(EMoneyType::Gold); };

    std::int64_t before = gold();
    tapAndWait("idleGains");
    tapAndWait("guide/btnFunc");
    tapAndWait("idle_award/btnGet", 2);
    picture("idle_collected");
    // Five hours at 1200 gold make 6000. The tolerance of 60 equals three minutes of gains, for
    // time spent in the windows.
    EXPECT_NEAR(gold() - before, 5 * 1200, 60);
    if (driver->find("awardmuchshow")) tapAndWait("awardmuchshow/close");
    tapAndWait("friendboss/close", 2);  // collecting has found a friend boss

    tapAndWait("btnSweep");
    before = gold();
    tapAndWait("btnUse");
    tapAndWait("idle_fastaward/close");
    // A fast gain is worth exactly two hours, 2400 gold, whatever the clock does.
    EXPECT_EQ(gold() - before, 2 * 1200);
    EXPECT_EQ(kIdleHandler.info().FastGain, 1);

    tapAndWait("btnBoss");
    ASSERT_TRUE(wins());
    tapAndWait("btnNext");
    tapAndWait("idle_level/btnFight");
    ASSERT_TRUE(wins());
    tapAndWait("btnNext", 0.3);
    driver->waitFor("show_newchapter");
    driver->waitFor("talk/btnTouch");
    while (driver->find("talk/btnTouch")) tapAndWait("talk/btnTouch", 0.5);
    picture("idle_second_chapter");
    EXPECT_FALSE(gameDataOrEmpty<IdleChapterPlayers>()->empty());

    tapAndWait("btnFirstAward");
    tapAndWait("first_award/take");
    // The award is claimed only when the server's answer is in, so the game is not left before
    // that.
    driver->waitFor("the award", [] { return kIdleHandler.getFirstAwardState(1) == ECommonState::END; });
    comeBack();
    // Two victories after level 1006 finish the first chapter and lead to 2001.
    EXPECT_EQ(kIdleHandler.getCurLevelId().level, 2001);
    EXPECT_FALSE(kIdleHandler.hasRedPoint());
}

}  // namespace
}  // namespace kx
