/*
 * Tests the bgz mode at three depths. An end-to-end run takes a clue, beats a wrong guard and then
 * the right one, and collects the box of the stage. A test without any window adds up the computed
 * steps and checks every cell they touch, and the last test feeds the windows an answer whose
 * stage and roads lie outside the map.
 */
#include "gamecore/player/bgz.h"

#include "../boss/challenge_end_to_end.h"
#include "../story/in_story.h"
#include "gamelogic/bgz/openers.h"
#include "gamelogic/bgz/paths.h"

namespace kx {
namespace {

TEST_F(ChallengeEndToEnd, AClueLeadsToTheBoxOfAStage) {
    beginAsVeteran();
    enterChallenge("btnBgz");
    driver->run(2);
    tapAndWait("bgz/btnTask");
    tapAndWait("btnBribery");
    tapAndWait("btnClose");
    // The modulo gives the road after the right one and wraps the last to 1, so the wrong road is
    // a valid one too. It is fought first: its guard must vanish without bringing the award
    // button.
    int right = gameData<BgzInfo>()->rightRoad(0), wrong = right % kBgzRoads + 1;
    for (int road : {wrong, right}) {
        tapAndWait(str("guard", road, "/btnRoad"));
        ASSERT_TRUE(wins());
        tapAndWait("balance_win/btnNext");
        EXPECT_FALSE(driver->find(str("guard", road)));
        EXPECT_EQ(driver->find("btnPassAward") != nullptr, road == right);
    }
    picture("floor_box");
    tapAndWait("btnPassAward");
    // The item may count only once the hero has walked to the box, not at the tap.
    EXPECT_EQ(getResourceByType(EResourceType::Item, 1000406), 0) << "he has not reached it yet";
    driver->waitFor("guard3");
    driver->run(1);
    EXPECT_EQ(getResourceByType(EResourceType::Item, 1000406), 1);
    tapAndWait("guard2/btnRoad");
    driver->waitFor("embattle");
}

TEST(FloorPaths, StayOnTheLeavesAndArrive) {
    using namespace bgz;
    std::vector<Cell> leaves = stageCells(2);
    EXPECT_EQ(leaves.size(), 15u);
    // The award path ends one cell beyond the leaves, on the start of the next stage.
    leaves.push_back(stageStart(3));
    auto walk = [&](int point, const std::vector<Cell>& path) {
        Cell at = heroCell(2, point);
        for (Cell step : path) {
            // Paths hold offsets, not positions, so they are summed from the hero's cell.
            at = {at.column + step.column, at.row + step.row};
            EXPECT_TRUE(std::ranges::count(leaves, at)) << at.column << ' ' << at.row;
        }
        return at;
    };
    for (int point = kAtStart; point <= kBgzRoads; ++point) {
        for (int road = 1; road <= kBgzRoads; ++road) {
            EXPECT_EQ(walk(point, getFightPath(point, road)), heroCell(2, road));
            EXPECT_EQ(walk(point, getAwardPath(point, road)), stageStart(3));
        }
    }
    EXPECT_TRUE(getAwardPath(kAtStart, 0).empty());
}

using Floors = story::InStory;

TEST_F(Floors, SkipStagesAndRoadsThatAreNotOnTheMap) {
    story::answer(MSG_ID::GS_Bgz_Data_Ack,
                  R"({"BgzInfo":{"MapStep":40,"MapClue":[9,-1,0,0,0,0,0,77],"MapRoad":[{"Road":12},{"Road":-3}]}})");
    story::answer(MSG_ID::GS_Bgz_FightPreview_Ack, R"({"Road":12,"EnemyTeam":{"Factor":1}})");
    EXPECT_FALSE(blocked());
    pass(4);
    EXPECT_TRUE(driver.find("bgz"));
    EXPECT_FALSE(driver.find("embattle") || driver.find("btnRoad") || driver.find("arrow_up"));
}

}  // namespace
}  // namespace kx
