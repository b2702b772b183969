#include "gamecore/player/story.h"
#include "gamecore/player/world_map.h"
#include "play.h"

#include <set>

namespace kx {
namespace {

struct StoryTest : PlayerTest {
    static void passed(int level) { setGameData(std::make_shared<const ForceInfo>(ForceInfo{.LevelId = level})); }
};

TEST_F(StoryTest, GoesFromLevelToLevelAndStaysAtTheLast) {
    struct { int passed, next, chapter; } cases[] = {{0, 1001, 1}, {1003, 1004, 1}, {1004, 2001, 2}, {80007, 80008, 80}, {80008, 80008, 80}};
    for (auto [level, next, chapter] : cases) {
        passed(level);
        EXPECT_EQ(kForceHandler.getCurForceLevelId(), next);
        EXPECT_EQ(kForceHandler.getCurForceId(), chapter);
    }
    EXPECT_FALSE(kForceHandler.isForcePass(80));
}

TEST_F(StoryTest, FogSquaresCountFromTheLowerLeft) {
    struct { Point at; int square; } cases[] = {{{0, 0}, 1}, {{140, 140}, 1}, {{141, 0}, 2}, {{0, 141}, 41}, {{2263, 2132}, 617}, {{5600, 3500}, 1000}, {{5601, 0}, 0}, {{0, -1}, 0}};
    for (auto& [at, square] : cases) EXPECT_EQ(worldMap::squareAt(at), square) << at.x << ' ' << at.y;
}

TEST_F(StoryTest, FogLiftsWithTheChapters) {
    const WorldMapPoint &home = *kxWorldMapTable.getRecord(8029), &next = *kxWorldMapTable.getRecord(1001);
    passed(1003);
    EXPECT_TRUE(worldMap::mayGo(home));
    EXPECT_FALSE(worldMap::mayGo(next));
    passed(1004);
    EXPECT_TRUE(worldMap::mayGo(next));
    auto groups = worldMap::fogAlong({&home, &next});
    EXPECT_TRUE(std::ranges::find(groups, 2) != groups.end());
}

// Else a player would come to a chapter that he cannot reach.
TEST_F(StoryTest, EveryChapterCanBeReachedWhenItsTurnComes) {
    std::map<int, int> chapters;
    for (const Force& chapter : kxForceTable) {
        passed(chapter.id == 1 ? 0 : (chapter.id - 1) * 1000 + (chapter.id <= 3 ? 4 : 8));
        ASSERT_EQ(kForceHandler.getCurForceId(), chapter.id);
        const WorldMapPoint* city = worldMap::of(&chapter);
        ASSERT_TRUE(city) << chapter.id;
        EXPECT_TRUE(worldMap::mayGo(*city)) << chapter.id << " " << city->name;
        EXPECT_LE(++chapters[city->id], 5) << city->name;
    }
}

TEST_F(StoryTest, WalksTheShortestWay) {
    auto ids = [](int from, int to) {
        std::vector<int> all;
        for (auto* point : worldMap::way(*kxWorldMapTable.getRecord(from), *kxWorldMapTable.getRecord(to))) all.push_back(point->id);
        return all;
    };
    EXPECT_EQ(ids(8001, 8029), std::vector{8029});
    EXPECT_EQ(ids(8001, 6010), (std::vector{8029, 6010}));
    EXPECT_EQ(ids(2001, 3002), std::vector<int>{}) << "more than six steps";
}

TEST_F(StoryTest, EliteLevelsOpenOneAfterTheOther) {
    struct { int passed, level; bool fight, sweep; } cases[] = {
        {0, 1001, true, false}, {0, 1002, false, false}, {1003, 1003, true, true}, {1003, 1004, true, false}, {1005, 2001, true, false}, {1005, 2002, false, false}};
    for (auto [passed, level, fight, sweep] : cases) {
        setGameData(std::make_shared<const ForceEliteInfo>(ForceEliteInfo{.LevelId = passed}));
        EXPECT_EQ(kForceEliteHandler.canFight(level), fight) << passed << ' ' << level;
        EXPECT_EQ(kForceEliteHandler.canSweep(level), sweep) << passed << ' ' << level;
    }
    EXPECT_EQ(kForceEliteHandler.getPassLevelsByForceEliteId(1), 5);
    EXPECT_EQ(kForceEliteHandler.today(1001).DailyCount, 5);
}

}  // namespace
}  // namespace kx
