/*
 * Checks the peerage requests of one player: dispatches, promotion, awards, talents and posts.
 * Requests go through granted() where they must succeed and through refusal() where the error is
 * compared; the effects are then read from PeerageInfo, from the money held or from the attributes
 * a hero brings into battle. States that play would take long to reach are written into the
 * player's records by edit(), and days pass through advanceClock(). Steps within a test build on
 * one another, so their order matters.
 */
#include "gamecore/player/peerage.h"

#include "gamecore/tables/peerage.h"
#include "gamecore/tables/resources.h"
#include "localserver/game/formation.h"
#include "localserver/world/deeds.h"
#include "network/msg_peerage.h"

#include <gtest/gtest.h>

#include "in_world.h"

namespace kx {
namespace {

// Position 1 has to offer task 2 to a new player, because several tests start it without looking
// it up first.
constexpr int kGuided = 2, kOfShu = 2001, kOtherOfShu = 2004;

struct Nobility : InWorld {
    // Runs before each test body, so chapter 6 is the common starting point; a test that needs
    // more raises it, as the top-rank test does with 79.
    Nobility() { commands::setChapter(role().id(), 6); }
    const PeerageInfo& info() { return role().read<PeerageInfo>(); }
    void edit(const std::function<void(Role&)>& change) { commands::edit(role().id(), change); }
    // Sets the rank without the prestige, FV and tasks that an upgrade asks for, so a test can
    // begin at the rank it needs.
    void setPeerageRank(int rank) {
        edit([=](Role& player) { player.record<RoleBaseInfo>().PeerageId = rank; });
    }
    // Measures a bonus where it takes effect: in the attributes of the first hero of the team that
    // ownTeam() builds. Tests compare the value before and after a change. The team needs at least
    // one hero, since front() is taken without a check.
    double inBattle(EAttrType type) {
        return kxHeroHelper::getHeroAttributeTable(ownTeam(role()).HeroList.front().AttrList)[type];
    }
};

TEST_F(Nobility, ADispatchTakesOnlyFittingHeroes) {
    give({{EResourceType::Hero, 3008, 1}});
    // The rows fail for different reasons: no hero, an owned hero who does not fit (3008, given
    // above), a hero this test has not given (2014), a position 9, and two heroes at once.
    const GS_Peerage_TaskStart_Req wrong[] = {{1, kGuided, {}},
                                              {1, kGuided, {3008}},
                                              {1, kGuided, {2014}},
                                              {9, kGuided, {kOfShu}},
                                              {1, kGuided, {kOfShu, kOtherOfShu}}};
    for (const auto& request : wrong) EXPECT_EQ(refusal(request), EErrorCode::NotPossible) << toJson(request);
    EXPECT_EQ(refusal(GS_Peerage_TaskStart_Req{1, 5, {kOfShu}}), EErrorCode{34301}) << "a new day has replaced it";
    granted(GS_Peerage_TaskStart_Req{1, kGuided, {kOfShu}});
    // The running dispatch blocks a refresh of its position, which would otherwise replace the
    // task its hero is working on.
    EXPECT_TRUE(refusal(GS_Peerage_TaskRefresh_Req{1, kGuided}));

    // Requests count positions from 1 while DailyTask is indexed from 0, so index 1 is position 2.
    // Planting task 5 there lets the next request name the right task and leaves the busy hero as
    // the reason for its refusal.
    edit([](Role& player) { player.record<PeerageInfo>().DailyTask[1].TaskId = 5; });
    EXPECT_TRUE(refusal(GS_Peerage_TaskStart_Req{2, 5, {kOfShu}})) << "the hero is already dispatched";
}

TEST_F(Nobility, APaidDispatchIsForThoseWhoAreAtHome) {
    constexpr int kOfWei = 1001;
    give({{EResourceType::Hero, kOfWei, 1}, money(EMoneyType::Diamond, 10'000)});
    edit([](Role& player) {
        // Writes a running dispatch by hand: an end one hour ahead and every hero but the one of
        // Wei in it. Only that hero is then free for the other position.
        PeerageDispatch& running = player.record<PeerageInfo>().DailyTask[0];
        running.EndTm = world().now() + kHour;
        for (const auto& hero : player.read<HeroList>())
            if (heldKey(*hero) != kOfWei) running.HeroIds.push_back(heldKey(*hero));
    });
    // One suitable task could come up by luck, so the refresh is repeated twenty times. The task
    // id is read anew in each round because a refresh replaces the task that the request has to
    // name.
    for (int times = 0; times < 20; ++times) {
        granted(GS_Peerage_TaskRefresh_Req{2, info().DailyTask[1].TaskId});
        EXPECT_EQ(kxPeerageDailyTaskTable.getRecord(info().DailyTask[1].TaskId)->heroCountry, ECountryType::Wei);
    }
}

// Only heroes with enough stars can be chosen.
TEST_F(Nobility, EveryDispatchIsDoneByThoseWhoCanBeChosen) {
    // Checks the table itself without sending a request; the task's name shows which row differs.
    for (const PeerageDailyTask& task : kxPeerageDailyTaskTable) EXPECT_EQ(task.heroStarNum, task.heroNum) << task.name;
}

TEST_F(Nobility, ADispatchEndsByTheClockAndOutlastsTheDay) {
    granted(GS_Peerage_TaskStart_Req{1, kGuided, {kOfShu}});
    EXPECT_EQ(refusal(GS_Peerage_TaskEnd_Req{1, kGuided}), EErrorCode::AwardConditionNotMet);
    // Still empty here and five entries long after the first dispatch is collected, so it is the
    // collecting that brings the promotion tasks.
    EXPECT_TRUE(info().UpgradeTask.empty());
    world().advanceClock(kDay);
    // The restart after the day's change shows that a finished but uncollected dispatch is kept in
    // the saved data and can still be collected.
    restart();
    granted(GS_Peerage_TaskEnd_Req{1, kGuided});
    EXPECT_EQ(refusal(GS_Peerage_TaskEnd_Req{1, kGuided}), EErrorCode::CollectAward);
    EXPECT_EQ(info().BaseInfo.Prestige, 30);
    EXPECT_EQ(info().UpgradeTask.size(), 5u);

    world().advanceClock(kDay);
    // Once the dispatch is collected, the next day's data request puts another task in the
    // position and clears its end time.
    granted(GS_Peerage_Data_Req{});
    EXPECT_NE(info().DailyTask[0].TaskId, kGuided);
    EXPECT_EQ(info().DailyTask[0].EndTm, 0);
}

TEST_F(Nobility, APromotionNeedsEveryTaskAndKeepsTheSurplus) {
    edit([](Role& player) {
        player.record<PeerageInfo>().BaseInfo.Prestige = 30;
        player.record<RoleBaseInfo>().FV = 8500;
    });
    // Prestige and FV are already sufficient, so the campaign task still missing is what holds the
    // promotion back; the deed below completes it.
    EXPECT_EQ(refusal(GS_Peerage_Upgrade_Req{}), EErrorCode::ActivateLimit);
    edit([](Role& player) { player.did(Deed::CampaignPass); });
    double before = inBattle(EAttrType::PhysicAttack);
    granted(GS_Peerage_Upgrade_Req{});
    EXPECT_EQ(role().info().PeerageId, 2);
    // The promotion takes 10 of the 30 prestige, and the other 20 stay for the next rank.
    EXPECT_EQ(info().BaseInfo.Prestige, 20);
    EXPECT_GE(inBattle(EAttrType::PhysicAttack), before + 200);
    EXPECT_EQ(refusal(GS_Peerage_Upgrade_Req{}), EErrorCode::ActivateLimit);
}

TEST_F(Nobility, TheTopRankPaysOutRunningDispatchesAndGetsNoMore) {
    constexpr int kFirstPlayable = 1001, kLastPlayable = 4999;
    commands::setLevel(role().id(), 100);
    commands::setChapter(role().id(), 79);
    for (const Hero& hero : kxHeroTable)
        if (hero.id >= kFirstPlayable && hero.id <= kLastPlayable)
            commands::give(role().id(), {{EResourceType::Hero, hero.id, 1}});
    // Ranks count from 1, so size() - 1 is the last but one and the single upgrade below reaches
    // the top.
    setPeerageRank(kxPeerageTable.size() - 1);
    edit([](Role& player) {
        player.did(Deed::CampaignPass, 100);
        player.record<PeerageInfo>().BaseInfo.Prestige = 10'000;
        // An end time in the future is enough to make the dispatch at index 0 count as running
        // when the top rank is reached. Its pay is the 20 expected below.
        player.record<PeerageInfo>().DailyTask[0].EndTm = world().now() + kHour;
        player.record<RoleBaseInfo>().FV = 1'000'000'000;
    });
    auto before = held(EMoneyType::Prestige);
    granted(GS_Peerage_Upgrade_Req{});
    EXPECT_EQ(held(EMoneyType::Prestige), before + 20);
    world().advanceClock(kDay);
    granted(GS_Peerage_Data_Req{});
    EXPECT_TRUE(info().DailyTask.empty());
}

TEST_F(Nobility, AwardsAreClaimedOnce) {
    granted(GS_Peerage_DailyAward_Req{});
    granted(GS_Peerage_UnlockAward_Req{1});
    EXPECT_EQ(refusal(GS_Peerage_DailyAward_Req{}), EErrorCode::CollectAward);
    EXPECT_EQ(refusal(GS_Peerage_UnlockAward_Req{2}), EErrorCode::AwardConditionNotMet);
    // A new day opens the daily award again, whereas the award for a rank stays claimed for good.
    world().advanceClock(kDay);
    granted(GS_Peerage_DailyAward_Req{});
    EXPECT_EQ(refusal(GS_Peerage_UnlockAward_Req{1}), EErrorCode::CollectAward);
}

TEST_F(Nobility, TalentsRiseToTheirTopAndCountInBattle) {
    give({money(EMoneyType::Talent, 70)});
    EXPECT_EQ(refusal(GS_Peerage_TalentActive_Req{101}), EErrorCode::ActivateLimit);
    setPeerageRank(2);
    double before = inBattle(EAttrType::PhysicAttack);
    EXPECT_TRUE(refusal(GS_Peerage_TalentUpgrade_Req{101}));
    granted(GS_Peerage_TalentActive_Req{101});
    EXPECT_TRUE(refusal(GS_Peerage_TalentActive_Req{101}));
    // Activation gives level 1 and these four upgrades lead to level 5, the top. The five steps
    // cost 50 of the 70 talent money, which leaves the 20 expected below.
    for (int level = 2; level <= 5; ++level) granted(GS_Peerage_TalentUpgrade_Req{101});
    EXPECT_TRUE(refusal(GS_Peerage_TalentUpgrade_Req{101}));
    EXPECT_EQ(held(EMoneyType::Talent), 20);
    EXPECT_GE(inBattle(EAttrType::PhysicAttack), before + 800);
}

TEST_F(Nobility, AHeroHoldsOnePostWhichCountsInBattle) {
    setPeerageRank(2);
    double before = inBattle(EAttrType::PhysicAttack);
    EXPECT_EQ(refusal(GS_Peerage_Appoint_Req{2, 1, kOfShu}), EErrorCode::ActivateLimit);
    EXPECT_TRUE(refusal(GS_Peerage_Appoint_Req{1, 4, kOfShu}));
    granted(GS_Peerage_Appoint_Req{1, 2, kOfShu});
    // Appointing the same hero to slot 1 moves him there: slot 2, at index 1 of SlotList, falls
    // back to TemplateId 0.
    granted(GS_Peerage_Appoint_Req{1, 1, kOfShu});
    EXPECT_EQ(info().AppointList[0].SlotList[1].TemplateId, 0);
    EXPECT_GT(inBattle(EAttrType::PhysicAttack), before);
    granted(GS_Peerage_AppointCancel_Req{1, 1});
    // Cancelling must bring back exactly the value from before the appointment, so no part of the
    // bonus may linger.
    EXPECT_EQ(inBattle(EAttrType::PhysicAttack), before);
}

}  // namespace
}  // namespace kx
