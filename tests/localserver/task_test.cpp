/*
 * Plays a role against a test world to check daily, weekly and chained tasks. The fixture sets
 * chapter and level before each test, deeds are written straight into the role, and requests then
 * claim awards or fetch the task lists. Moving the world's clock and restarting it in between show
 * which counts are stored and which start anew.
 */
#include "gamecore/tables/task.h"
#include "localserver/game/task/kinds.h"
#include "localserver/world/deeds.h"
#include "network/msg_task.h"

#include <gtest/gtest.h>

#include "in_world.h"

namespace kx {
namespace {

constexpr int kLogin = 101, kRecruit = 103, kStory = 203, kLevel = 301;

struct Tasks : InWorld {
    Tasks() {
        commands::setChapter(role().id(), 7);
        commands::setLevel(role().id(), 25);
    }
    void does(Deed deed, int amount = 1, int detail = 0) {
        commands::edit(role().id(), [&](Role& player) { player.did(deed, amount, detail); });
    }
    // Sends a default request, reads the record out of the reply and returns a copy of one entry.
    // The search result is dereferenced unchecked, so the type must be in the list.
    template<class Info, class Request> TaskEntry entry(int type) {
        Info info;
        readJson(granted(Request{}).root()[recordName<Info>()], info);
        return *std::ranges::find(info.TaskList, type, &TaskEntry::TaskType);
    }
    TaskEntry daily(int type) { return entry<DailyTaskInfo, GS_DailyTask_Data_Req>(type); }
    TaskEntry weekly(int type) { return entry<WeekTaskInfo, GS_WeekTask_Data_Req>(type); }
};

TEST_F(Tasks, AnUnknownTaskTypeIsReported) {
    EXPECT_NO_THROW(requireAllTaskKinds());
    EXPECT_THROW(requireTaskKind(406, "mainTaskCsv"), std::runtime_error);
}

TEST_F(Tasks, DeedsCountByTheirDetailAndStatesAreRead) {
    does(Deed::BarDraw, 10, static_cast<int>(EBarType::Normal));
    does(Deed::BarDraw, 3, static_cast<int>(EBarType::Friend));
    does(Deed::Recharge, 6);
    // Each row holds the task type, targetM and the expected Reach. Ten normal and three friend
    // draws give 13 for type 102, but 10 for kRecruit and 3 for 452, which depend on the detail.
    // kLevel needs no deed: its 25 is the level set by the fixture.
    const std::tuple<int, int, int> cases[] = {{102, 0, 13}, {kRecruit, 0, 10}, {452, 0, 3}, {453, 0, 0},
                                               {107, 0, 60}, {kLevel, 0, 25},   {456, 0, 6}, {402, 0, 3},
                                               {404, 1, 3},  {404, 2, 0},       {455, 0, 0}};
    for (auto [type, targetM, reach] : cases) EXPECT_EQ(judgeTask(role(), {type, 999, targetM}).Reach, reach) << type;
}

TEST_F(Tasks, ADailyTaskIsClaimedOnceADayWhileTheWeekCountsOn) {
    EXPECT_EQ(refusal(GS_DailyTask_Award_Req{kStory}), EErrorCode::AwardConditionNotMet);
    does(Deed::StoryWin, 4);
    std::int64_t before = held(EMoneyType::Diamond);
    granted(GS_DailyTask_Award_Req{kStory});
    EXPECT_EQ(held(EMoneyType::Diamond), before + 10);
    // The claim has to outlast the restart, or the award could be collected twice on one day.
    restart();
    EXPECT_EQ(refusal(GS_DailyTask_Award_Req{kStory}), EErrorCode::CollectAward);
    EXPECT_EQ(refusal(GS_DailyTask_Award_Req{999}), EErrorCode::NotPossible);

    // The new day empties the daily count, so the four wins no longer earn kStory, while the week
    // still has them.
    world().advanceClock(kDay);
    EXPECT_EQ(refusal(GS_DailyTask_Award_Req{kStory}), EErrorCode::AwardConditionNotMet);
    EXPECT_EQ(daily(kLogin).State, ECommonState::YES);
    EXPECT_EQ(weekly(kStory).Reach, 4);
    EXPECT_EQ(weekly(kLogin).Reach, 2);

    world().advanceClock(2 * kDay);  // Monday
    EXPECT_EQ(weekly(kStory).Reach, 0);
    EXPECT_EQ(weekly(kLogin).Reach, 1);
}

TEST_F(Tasks, ActivityPointsOpenEachChestOnce) {
    does(Deed::StoryWin);
    does(Deed::ArenaFight);
    granted(GS_DailyTask_Award_Req{kStory});
    granted(GS_DailyTask_Award_Req{kLogin});  // five points above level 20
    EXPECT_EQ(refusal(GS_DailyTask_TargetAward_Req{20}), EErrorCode::AwardConditionNotMet);
    granted(GS_DailyTask_Award_Req{210});
    EXPECT_EQ(role().read<DailyTaskInfo>().TaskTarget.Active, 25);
    // 25 points are held, but 25 names no chest, which is refused with another code than a lack of
    // points.
    EXPECT_EQ(refusal(GS_DailyTask_TargetAward_Req{25}), EErrorCode::NotPossible);
    granted(GS_DailyTask_TargetAward_Req{20});
    EXPECT_EQ(refusal(GS_DailyTask_TargetAward_Req{20}), EErrorCode::CollectAward);
}

TEST_F(Tasks, AChainIsClaimedStepByStepToItsEnd) {
    for (int step = 0; step < 3; ++step) granted(GS_MainTask_Award_Req{kLevel});
    EXPECT_EQ(refusal(GS_MainTask_Award_Req{kLevel}), EErrorCode::AwardConditionNotMet);
    commands::setLevel(role().id(), 100);
    // The request names only the type, and the server keeps the step. Level 25 was enough for
    // three steps; level 100 must be enough from the fourth to the last in the table.
    for (int step = 4; kxMainTaskTable.getRecord(kLevel, step); ++step) granted(GS_MainTask_Award_Req{kLevel});
    EXPECT_EQ(refusal(GS_MainTask_Award_Req{kLevel}), EErrorCode::CollectAward);
}

}  // namespace
}  // namespace kx
