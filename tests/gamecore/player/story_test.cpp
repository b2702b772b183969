/*
 * Checks story, elite and idle progress together with the tables behind them, such as the fog, the
 * roads and the boss boxes. A level id is the chapter times 1000 plus the number in it, so 1004 is
 * the fourth level of chapter 1. have() replaces one record of the player's data, after which the
 * handlers work out the next level from it and the tables. Many expected values come from the
 * game's own tables, so a change of those can fail a test here as well.
 */
#include "gamecore/player/force_elite.h"
#include "gamecore/player/idle.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"
#include "play.h"

namespace kx {
namespace {

struct StoryTest : PlayerTest {
    template<class T> static void have(T record) { setGameData(std::make_shared<const T>(std::move(record))); }
    static void passed(int level) { have(ForceInfo{.LevelId = level}); }
};

// Chapter 1 ends at 1004, so 2001 follows. 1007 has no row and gives 0, whereas the last level of
// all, 80008, remains the current one. Chapter 80 is then still not counted as passed.
TEST_F(StoryTest, GoesFromLevelToLevelAndStaysAtTheLast) {
    struct {
        int passed, next, chapter;
    } cases[] = {{0, 1001, 1}, {1003, 1004, 1}, {1004, 2001, 2}, {1007, 0, 0}, {80007, 80008, 80}, {80008, 80008, 80}};
    for (auto [level, next, chapter] : cases) {
        passed(level);
        EXPECT_EQ(kForceHandler.getCurForceLevelId(), next);
        EXPECT_EQ(kForceHandler.getCurForceId(), chapter);
    }
    EXPECT_FALSE(kForceHandler.isForcePass(80));
}

// Such a level ends its chapter only as number eight: 1008 leads to 2001, while 1005 would lead to
// 1006, which has no row, and gives 0. 3000 leads to 3001, which exists. The table itself gives 0
// after 80008; it is the handler that stays there.
TEST_F(StoryTest, ALevelWithoutARowCountsAsOneOfEight) {
    std::pair<int, int> cases[] = {{80008, 0}, {1005, 0}, {1008, 2001}, {1009, 0}, {3000, 3001}};
    for (auto [level, next] : cases) EXPECT_EQ(kxForceLevelTable.getNextId(level), next) << level;
    EXPECT_EQ(kxForceLevelTable.getPassChapterId(2004), 2);
    EXPECT_EQ(kxForceLevelTable.getPassChapterId(2003), 1);
    EXPECT_EQ(kxForceLevelTable.getPassChapterId(1005), 0);
}

// Level 1002 has three stars and 1004 two. The stars alone are not enough either: 1002 allows no
// sweep while nothing is passed. 80008 is passed but has no stars on record.
TEST_F(StoryTest, OnlyThreeStarsAllowASweep) {
    struct {
        int passed, level;
        bool fight, done, sweep;
    } cases[] = {{0, 1001, true, false, false},
                 {0, 1002, false, false, false},
                 {1004, 1002, true, true, true},
                 {1004, 1004, true, true, false},
                 {80008, 80008, true, true, false}};
    for (auto [last, level, fight, done, sweep] : cases) {
        have(ForceInfo{last, {{1, {{1002, 3}, {1004, 2}}}}});
        auto can = kForceHandler.getForceCanFightSweep(level);
        EXPECT_EQ(std::tuple(can.fight, can.passed, can.sweep), std::tuple(fight, done, sweep)) << last << ' ' << level;
    }
}

// The award can be claimed once the total reaches the target, and stays so beyond it. Otherwise
// the tip counts chapters and not levels, so 4 missing at the start and 6 missing at 50 are both
// one chapter.
TEST_F(StoryTest, TheTipNamesTheClaimableOrNextAward) {
    struct {
        int total, target;
        std::string caption, ending;
    } cases[] = {{0, 4, "再过1章可得", "X1"},
                 {4, 4, "点击领取", "X1"},
                 {5, 4, "点击领取", "X1"},
                 {50, 56, "再过1章可得", "碎片X80"}};
    for (auto& [total, target, caption, ending] : cases) {
        have(ForceInfo{.ForceCount = {total, {target, total}}});
        auto tip = kForceHandler.getForceTargetTip();
        EXPECT_EQ(tip.caption, caption) << total;
        EXPECT_TRUE(tip.award.ends_with(ending)) << total << tip.award;
    }
    EXPECT_EQ(kxForceTargetTable.getListByTarget(24).front().id, 1);
    EXPECT_EQ(kxForceTargetTable.getListByTarget(32).back().id, 8);
    EXPECT_TRUE(kxForceTargetTable.getListByTarget(5).empty());
}

TEST_F(StoryTest, WhatAChapterOpensIsGreenInItsTip) {
    EXPECT_EQ(kxForceTable.getUnlockTip(3), "[color=0xFFFFFF]通过后解锁[/color][color=0x0DFF2F]【天下寻访】[/color]");
    EXPECT_EQ(kxForceTable.getUnlockTip(1), "");
}

// Squares are 140 wide, 40 in a row and 25 rows high, and an edge belongs to the lower square. For
// 2263, 2132 that is column 17 of row 16: 15 * 40 + 17 = 617. Points outside the map give 0.
TEST_F(StoryTest, FogSquaresCountFromTheLowerLeft) {
    struct {
        Point at;
        int square;
    } cases[] = {{{0, 0}, 1},         {{140, 140}, 1},      {{141, 0}, 2},  {{0, 141}, 41},
                 {{2263, 2132}, 617}, {{5600, 3500}, 1000}, {{5601, 0}, 0}, {{0, -1}, 0}};
    for (auto& [at, square] : cases) EXPECT_EQ(WorldFogTable::getFogIndex(at), square) << at.x << ' ' << at.y;
}

TEST_F(StoryTest, FogLiftsWithTheChapters) {
    passed(1003);
    EXPECT_EQ(kxWorldFogTable.getAroundIndexList({8029, 1001}), std::vector{1});
    passed(1004);
    EXPECT_EQ(kxWorldFogTable.getAroundIndexList({8029, 1001}), (std::vector{1, 2}));
}

// Otherwise a player could be sent to an unreachable chapter, or to a city under fog that never lifts.
TEST_F(StoryTest, EveryChapterCanBeReachedWhenItsTurnComes) {
    for (const Force& chapter : kxForceTable) {
        // Passes just the last level before the chapter, the earliest moment at which it is
        // needed. Chapter 1 has none before it.
        passed(chapter.id == 1 ? 0 : kxForceLevelTable.getRecordsByFid(chapter.id - 1).back().id);
        const WorldMapPoint* city = kxForceTable.getMapRecord(chapter.id);
        ASSERT_TRUE(city) << chapter.id;
        const WorldFog* fog = kxWorldFogTable.getFid(WorldFogTable::getFogIndex(city->place()));
        ASSERT_TRUE(fog) << city->name;
        EXPECT_TRUE(std::ranges::count(kxWorldFogTable.getAroundIndexList({city->id}), fog->id)) << chapter.id;
        EXPECT_LE(kxForceTable.getForceByBigMapId(city->id).size(), 5) << city->name;
    }
}

// The way leaves out the starting point and includes the goal. It is empty if there is none within
// six steps or a point is unknown.
TEST_F(StoryTest, WalksTheShortestWay) {
    auto ids = [](int from, int to) {
        return kxWorldMapTable.getPassPointIds(kxWorldMapTable.getRecord(from), kxWorldMapTable.getRecord(to));
    };
    EXPECT_EQ(ids(8001, 8029), std::vector{8029});
    EXPECT_EQ(ids(8001, 6010), (std::vector{8029, 6010}));
    EXPECT_EQ(ids(2001, 3002), std::vector<int>{}) << "more than six steps";
    EXPECT_EQ(ids(7, 8029), std::vector<int>{}) << "no such point";
}

// Unlike in the main story, a passed level can be swept without regard to stars. Chapter 1 has
// five levels here, so 1005 opens 2001.
TEST_F(StoryTest, EliteLevelsOpenOneAfterTheOther) {
    struct {
        int passed, level;
        bool fight, sweep;
    } cases[] = {{0, 1001, true, false},    {0, 1002, false, false},   {1003, 1003, true, true},
                 {1003, 1004, true, false}, {1005, 2001, true, false}, {1005, 2002, false, false}};
    for (auto [passed, level, fight, sweep] : cases) {
        have(ForceEliteInfo{.LevelId = passed});
        auto can = kForceEliteHandler.getForceEliteCanFightSweep(level);
        EXPECT_EQ(std::pair(can.fight, can.sweep), std::pair(fight, sweep)) << passed << ' ' << level;
    }
    EXPECT_EQ(kForceEliteHandler.getPassLevelsByForceEliteId(1), 5);
    EXPECT_EQ(kForceEliteHandler.getForceEliteLevelInfo(1001).DailyCount, 5);
}

// At level 24 the end of chapter 4 already names 5001 as next, but the chapter stays 4 and is not
// open. After the last level of chapter 6 the player stays on it.
TEST_F(StoryTest, TheIdleExpeditionWaitsBeforeAChapterForHigherLevels) {
    have(RoleBaseInfo{.Level = 24});
    struct {
        int passed, level, chapter;
        bool open;
    } cases[] = {{0, 1001, 1, true},
                 {1001, 1002, 1, true},
                 {g_DataConfig.getMaxIdleLevelId(4), 5001, 4, false},
                 {g_DataConfig.getMaxIdleLevelId(6), g_DataConfig.getMaxIdleLevelId(6), 6, true}};
    for (auto [passed, level, chapter, open] : cases) {
        have(IdleInfo{.LevelId = passed});
        auto now = kIdleHandler.getCurLevelId();
        EXPECT_EQ(std::tuple(now.level, now.chapter, now.open), std::tuple(level, chapter, open)) << passed;
    }
}

// Reaching a threshold exactly counts, so 45000 gives the second box. A box number beyond the last
// is held at the last threshold, and after the final box there is no next icon.
TEST_F(StoryTest, ABossGivesABoxForEachThresholdReached) {
    auto& boxes = kxWorldBossHurtAwardTable;
    EXPECT_EQ(boxes.getBoxCount(1, 4999), 0);
    EXPECT_EQ(boxes.getBoxCount(1, 45000), 2);
    EXPECT_EQ(boxes.getLastHurt(1, 0), 0);
    EXPECT_EQ(boxes.getLastHurt(1, 99), 2100000);
    EXPECT_EQ(boxes.getNextHurtAndIcon(1, 1).hurt, 45000);
    EXPECT_EQ(boxes.getNextHurtAndIcon(1, 15).icon, "");
}

}  // namespace
}  // namespace kx
