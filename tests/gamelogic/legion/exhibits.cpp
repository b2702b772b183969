/*
 * Prepares the legion's windows for pictures, from searching for a legion to the hall, dinner,
 * reels and boss. The entries mostly go through as, which joins a legion with a given office
 * before it opens the window. Lists and special states are sent as if by the server, either before
 * opening or as the answer to an open window. Helpers return functions instead of acting at once,
 * so nothing happens until an entry is run.
 */
#include "../gallery.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/legion/openers.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"
#include "legion_state.h"

#include <cmath>

namespace kx {
namespace {

using namespace legion;
using enum ELegionOfficial;

LegionTipsInfo card() {
    return {guild(1), {.LeaderId = player(1).RoleId, .LegionSign = "同心协力，救困扶危！"}, several(18, player)};
}

// No server answers in the gallery, so the client is restarted to remove the waiting circle.
std::function<void()> as(ELegionOfficial office, std::function<void()> show, int level = 5) {
    // The table of exhibits is built before any game is running, so the joining has to wait inside
    // the lambda. It copies office, show and level, since the arguments are gone by the time it
    // runs.
    return [=] {
        join(office, level);
        show();
        g_WsMsgHandler.start();
    };
}

// The fill runs after the joining, so that joining cannot overwrite it, and before the window
// opens. The tab is chosen last, because it can be found only in the open window.
std::function<void()> hall(std::string tab, std::function<void()> fill = [] {}) {
    return as(Leader, [=] {
        fill();
        showLegionHallWnd();
        static_cast<kxTabWnd*>(kxWndScene::current().found("wndLegionHall"))->selectTab(tab);
    });
}

void fillLog() {
    // One line of each kind. The last has two long names, which shows how the log handles wide
    // text.
    const kxUtil::ServerText kLines[] = {
        {"legion.donate.gold", {"常山赵子龙", "20000", "20"}},
        {"legion.boss.hurt", {"云长在此", "4", "1284600"}},
        {"legion.join", {"江东小乔"}},
        {"legion.dinner.diamond", {"老瞒"}},
        {"legion.namechange", {"天下英雄出我辈一入江湖岁月催", "天下英雄出我辈一入江湖岁月催"}}};
    // The 100 entries take the five lines in turn and lie 4700 seconds apart, so they reach back
    // more than five days.
    story::have(LegionLogList{several(100, [&](int number) {
        return LegionLogEntry{kTimeHandler.getServerTime() - 4700 * number, kLines[number % 5]};
    })});
}

void fillApplications() {
    story::have(LegionApplicantList{several(
        8, [](int number) { return LegionApplicant{player(number), kTimeHandler.getServerTime() - 1500 * number}; })});
}

// The member's window opens first and gets its heroes from a formation answer afterwards. The
// player's own heroes stand in for the member's.
void showMember() {
    showLegionMemInfo(member(3));
    std::vector<HeroBaseInfo> heroes;
    for (const auto& hero : *gameData<HeroList>()) heroes.push_back(hero->HeroBaseInfo);
    story::answer(MSG_ID::GS_Formation_TipsInfo_Ack, str(R"({"TipsInfo":{"HeroList":)", toJson(heroes), "}}"));
}

// Edits a copy and hands it back as new data, so the change reaches the client like any other
// update.
void change(const std::function<void(LegionInfo&)>& edit) {
    LegionInfo info = kLegionHandler.legionInfo();
    edit(info);
    story::have(info);
}

// Moves the server clock to the given hour of the local day and gives the dinners the opening
// hours of the table for that day. The window can then tell which dinner is open, whatever the
// time of the run.
void showDinnerAt(int hour) {
    // Rounding down gives midnight in universal time, and taking off the zone's delta makes it
    // local. With a delta of 8 hours, hour 17 becomes 9 hours after universal midnight.
    double midnight = std::floor(kTimeHandler.getServerTime() / kDay) * kDay - kTimeHandler.getTimeZoneDelt();
    kTimeHandler.setServerTime(midnight + hour * kHour);
    change([=](LegionInfo& info) {
        // The dinner list is walked in step with the opening hours, so it needs an entry for each
        // of them.
        auto dinner = info.DinnerList.begin();
        for (auto [start, end] : kLegionBaseTable->dinner.openHours) {
            dinner->StartTm = midnight + start * kHour;
            dinner++->EndTm = midnight + end * kHour;
        }
    });
    showLegionDinner();
}

const Exhibit kExhibits[] = {
    {"legion_search",
     [] {
         // The join time lies 72000 seconds, or 20 hours, ahead, so the player is still waiting to
         // join.
         story::have(LegionInfo{.JoinTm = kTimeHandler.getServerTime() + 72'000});
         story::have(LegionsApplied{{3}});
         showLegionNoWnd();
         // The window is opened before its list arrives, as in play. The card that follows fills
         // in the details of one legion.
         answer(MSG_ID::GS_Legion_Recommend_Ack, "RecommendList",
                several(25, [](int number) { return guild(number); }));
         answer(MSG_ID::GS_Legion_TipsInfo_Ack, "LegionTipsInfo", card());
     }},
    {"legion_search_empty",
     [] {
         showLegionNoWnd();
         story::answer(MSG_ID::GS_Legion_Recommend_Ack, R"({"RecommendList":[]})");
     }},
    {"legion_cooldown", [] { showLegionJoinCdClearWnd(72'000, JoinCdKind::Cooldown); }},
    {"legion_quit", [] { showLegionJoinCdClearWnd(0, JoinCdKind::QuitWarning); }},
    {"legion_card", [] { showLegionTipsInfoWnd(card()); }},
    {"legion_create", showLegionCreateWnd},
    {"legion_home", as(Member, [] { showLegionSceneWnd(); })},
    {"legion_home_young",
     as(
         Leader, [] { showLegionSceneWnd(); }, 1),
     3},
    {"legion_hall", hall("btnInfo")},
    {"legion_hall_members", hall("btnMember", [] { story::have(LegionMemberList{several(34, member)}); })},
    {"legion_hall_log", hall("btnLog", fillLog)},
    {"legion_hall_log_empty", hall("btnLog", [] { story::have(LegionLogList()); })},
    {"legion_hall_applications", hall("btnManage", fillApplications)},
    {"legion_hall_applications_empty", hall("btnManage", [] { story::have(LegionApplicantList()); })},
    {"legion_member", as(Leader, showMember)},
    {"legion_appointment", as(Leader, [] { showLegionManage(member(2)); })},
    {"legion_change_name", as(Adviser, [] { showLegionChangeWnd(ELegionChangeTab::Name); })},
    {"legion_change_icon", as(Adviser, [] { showLegionChangeWnd(ELegionChangeTab::Icon); })},
    {"legion_change_notice", as(Adviser, [] { showLegionChangeWnd(ELegionChangeTab::Notice); })},
    {"legion_join_rule", as(Leader, showLegionLimitSetWnd)},
    {"legion_donate", as(Member, showLegionDonateWnd)},
    {"legion_donate_highest", as(Member, showLegionDonateWnd, 15)},
    {"legion_dinner", as(Member, [] { showDinnerAt(17); })},
    {"legion_dinner_claimed", as(Member,
                                 [] {
                                     // The first dinner is marked as claimed before the clock is
                                     // set. showDinnerAt changes only the times, so this state is
                                     // kept.
                                     change([](LegionInfo& info) { info.DinnerList[0].State = ECommonState::END; });
                                     showDinnerAt(13);
                                 })},
    {"legion_bless", as(Member, showLegionBless)},
    {"legion_reels", as(Member, showLegionRolling)},
    {"legion_reels_at_rest", as(Member,
                                [] {
                                    // Replaces the whole reel state, so all but the count falls
                                    // back to its defaults.
                                    change([](LegionInfo& info) { info.RollingInfo = {.RollingCount = 7}; });
                                    showLegionRolling();
                                })},
    {"legion_boss", as(Member, showLegionBossWnd)},
    {"legion_boss_last_stage", as(Member,
                                  [] {
                                      editGameData<LegionDetail>([](LegionDetail& guild) {
                                          // Boss ids count up from one, so the size of the table
                                          // is the id of the last stage.
                                          guild.LegionBossInfo.BossId = kxLegionBossTable.size();
                                      });
                                      showLegionBossWnd();
                                  })},
    {"legion_boss_buffs", as(Member, showLegionBossBuff)},
    {"legion_boss_awards", as(Member, showLegionBossAward)},
    {"legion_boss_ranking", as(Member,
                               [] {
                                   showLegionBossRank(several(34, [](int rank) {
                                       // The damage falls with the rank, so the list is already in
                                       // order: rank 1 has 9864000 and rank 2 has 4932000.
                                       return RankEntry{player(rank), {rank, 9'864'000 / rank, 1.8e9 + 977 * rank}};
                                   }));
                               })},
    {"legion_boss_ranking_empty", as(Member, [] { showLegionBossRank({}); })},
};

}  // namespace
}  // namespace kx
