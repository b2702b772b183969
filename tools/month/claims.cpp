/*
 * Collects the awards that a player may have coming: tasks, season, gifts, activities, novice
 * events and rank milestones. Mostly it does not work out what is due but asks for each entry of
 * the tables and lets the server refuse the rest, so the answers are ignored. Where one claim can
 * lead to another, as with tasks and milestones, the answer decides whether to go on.
 */
#include "gamecore/player/activity.h"
#include "gamecore/player/novice.h"
#include "gamecore/player/overlord.h"
#include "gamecore/player/rank.h"
#include "gamecore/player/task.h"
#include "gamecore/tables/activity.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/rank.h"
#include "gamecore/tables/task.h"
#include "gamecore/tables/zhanling.h"
#include "habits.h"
#include "network/msg_activity.h"
#include "network/msg_city.h"
#include "network/msg_gift.h"
#include "network/msg_mail.h"
#include "network/msg_novice.h"
#include "network/msg_overlord.h"
#include "network/msg_rank.h"
#include "network/msg_task.h"
#include "network/msg_vip.h"
#include "network/msg_zhanling.h"

namespace kx::month {

namespace {

// Requests a list of tasks and claims the finished ones, until none is left to claim.
template<class Data, class Claim> void claimTasks(Player& player, auto tasksOf) {
    // The flag is cleared before each round and set again by a successful claim, so a round
    // without one is the last. Refused claims do not set it, or a task that stays refused would
    // keep the loop going forever. The list is requested again each time because a claim may bring
    // up a follow-up task.
    for (bool claimed = true; std::exchange(claimed, false) && player.ask(Data{});)
        for (const TaskEntry& task : tasksOf())
            if (task.State == ECommonState::YES && player.ask(Claim{task.TaskType})) claimed = true;
}

void claimAllTasks(Player& player) {
    // The lambdas return copies, so claims can change the player's lists while claimTasks() walks
    // through them.
    claimTasks<GS_DailyTask_Data_Req, GS_DailyTask_Award_Req>(player,
                                                              [&] { return player.read<DailyTaskInfo>().TaskList; });
    claimTasks<GS_WeekTask_Data_Req, GS_WeekTask_Award_Req>(player,
                                                            [&] { return player.read<WeekTaskInfo>().TaskList; });
    claimTasks<GS_MainTask_Data_Req, GS_MainTask_Award_Req>(player, [&] { return player.read<MainTaskList>(); });
    claimTasks<GS_AchieveTask_Data_Req, GS_AchieveTask_Award_Req>(player,
                                                                  [&] { return player.read<AchieveTaskList>(); });
    for (const TaskTarget& chest : kxDailyTaskTargetTable) player.ask(GS_DailyTask_TargetAward_Req{chest.active});
    for (const TaskTarget& chest : kxWeekTaskTargetTable) player.ask(GS_WeekTask_TargetAward_Req{chest.active});
}

void claimSeason(Player& player) {
    for (const OverlordTaskSlot& slot : player.read<OverlordInfo>().TaskInfo.TaskList)
        player.ask(GS_Overlord_TaskAward_Req{slot.Index});
    // The level is read after the task awards have been claimed, as these may have raised it.
    player.ask(GS_Overlord_LevelAward_Req{awardedLevel(player.read<OverlordInfo>().LevelInfo)});
}

void claimMilestones(Player& player) {
    const auto claimed = player.read<RankAwardInfo>().RankAward;
    for (ERankType board : {ERankType::FV, ERankType::Force, ERankType::Idle, ERankType::Pata, ERankType::HeroSoul}) {
        auto own = std::ranges::find(claimed, board, &RankGains::RankType);
        // Milestones are claimed in order, starting after the last one received: if the list ends
        // with 4, 5 is asked for, then 6, until a refusal. A board without an entry starts at 1;
        // an entry must hold at least one gain, as back() needs it.
        int next = own == claimed.end() ? 1 : own->GainList.back() + 1;
        while (player.ask(GS_Rank_Award_Req{board, next})) ++next;
    }
}

void claimGifts(Player& player) {
    for (const FunctionUnlock& function : kxFunctionUnlockTable) player.ask(GS_Func_UnlockAward_Req{function.id});
    player.ask(GS_Mail_GetAllAward_Req{});
    player.ask(GS_VipShop_DailyFreeAward_Req{});
    player.ask(GS_Vip_FreeVip_Req{});
    // Goes through all levels up to the present one, so that packs of levels skipped since the
    // last visit are asked for too.
    for (int level = 1; level <= player.role().info().VipLevel; ++level) player.ask(GS_Vip_LevelPack_Req{level});
    player.repeat(GS_Vip_DailyAward_Req{});
}

void claimActivities(Player& player) {
    player.ask(GS_Activity_Online_Req{});
    player.ask(GS_Activity_Sign_Req{});
    player.ask(GS_Activity_Tili_Req{});
    player.ask(GS_Activity_RebateAward_Req{});
    player.repeat(GS_Activity_Turntable_Req{});
    player.repeat(GS_Activity_LuckyDiamond_Req{});
    for (const SignTarget& target : kxSignTargetTable) player.ask(GS_Activity_SignTargetAward_Req{target.day});
    for (const ForceAward& award : kxForceAwardTable) player.ask(GS_Activity_ForceAward_Req{award.fid});
    // Each track has its own key, which tells the server to which one a milestone or gift belongs.
    for (const ZhanlingTrack& track : kZhanlingTracks) {
        for (const ZhlAward& milestone : track.awards) player.ask(GS_Zhanling_PassAward_Req{track.key, milestone.pass});
        for (const ZhlWelfare& gift : track.welfare) player.ask(GS_Zhanling_WelfareAward_Req{track.key, gift.count});
    }
}

void claimNoviceEvents(Player& player) {
    player.ask(GS_NoviceTask7_LoginAward_Req{});
    // Tasks and score targets are asked for by their ids and scores from the tables, whether
    // reached or not. The tasks come first, before the targets that go by score.
    for (const NoviceTask& task : kxNoviceTask7Table) player.ask(GS_NoviceTask7_Award_Req{task.id});
    for (const NoviceTask& task : kxNoviceTask14Table) player.ask(GS_NoviceTask14_Award_Req{task.id});
    for (const NoviceTarget& target : kxNoviceTask7TargetTable)
        player.ask(GS_NoviceTask7_TargetAward_Req{target.score});
    for (const NoviceTarget& target : kxNoviceTask14TargetTable)
        player.ask(GS_NoviceTask14_TargetAward_Req{target.score});
}

}  // namespace

void claimAwards(Player& player) {
    // Milestones stand apart because they need the rank function to be open; the other claims are
    // tried in any case.
    for (auto claim : {claimAllTasks, claimSeason, claimGifts, claimActivities, claimNoviceEvents}) claim(player);
    if (player.hasOpened(EFuncType::Rank)) claimMilestones(player);
}

}  // namespace kx::month
