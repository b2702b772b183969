/*
 * Tests guilds from founding to dissolution: offices, applications, donations, banquets, spins,
 * blessings and the boss. Four players share one guild's story: the caller leads it, two others
 * belong to it, and an outsider stands by to apply or to be turned away. Most steps are requests,
 * while boss damage, experience and bot members are often set directly in a transaction to reach a
 * state quickly. Many tests rely on the order of their steps, since each request changes what the
 * next one meets.
 */
#include "gamecore/player/mail.h"
#include "in_world.h"
#include "localserver/game/formation.h"
#include "localserver/game/legion/boss.h"
#include "localserver/game/task/kinds.h"
#include "network/msg_legion.h"

namespace kx {
namespace {

using enum ELegionOfficial;

// The caller leads a guild of the fourth level, with an adviser and a member.
struct Guilds : InWorld {
    Guilds() {
        for (Caller* one : {&caller, &adviser, &member, &outsider}) {
            commands::setLevel(id(*one), 30);
            commands::give(id(*one), {money(EMoneyType::Diamond, 5000), money(EMoneyType::Gold, 100'000)});
        }
        granted(GS_Legion_Create_Req{.Icon = 1001, .LegionName = "义军", .JoinLvl = 20});
        guildId = info().LegionId;
        // The new guild admits at once whoever applies, so the adviser can be appointed in the
        // next step.
        for (Caller* one : {&adviser, &member}) granted(GS_Legion_Apply_Req{guildId}, *one);
        granted(GS_Legion_OfficialSet_Req{id(adviser), Adviser});
        world().transact([&] { guild().gainExp(3000); });
    }
    static std::int64_t id(Caller& who) { return who.player().id(); }
    const LegionInfo& info() { return role().read<LegionInfo>(); }
    // Looked up anew at each call, so it also works after restart() has replaced the world.
    Guild guild() { return Guild::withId(guildId); }
    // The net cost: diamonds that the same request hands out would lower it.
    std::int64_t diamondsFor(const auto& request) {
        std::int64_t before = held(EMoneyType::Diamond);
        granted(request);
        return before - held(EMoneyType::Diamond);
    }

    // These are created after the base has built its world and before the constructor's body runs.
    Caller adviser = newPlayer("孔明"), member = newPlayer("子龙"), outsider = newPlayer("奉先");
    std::int64_t guildId = 0;
};

TEST_F(Guilds, EachActionNeedsItsOffice) {
    // The refused attempts come first because they must change nothing. The last attempt performs
    // the action, so whatever it needs must still be there by then. For an adviser's action it is
    // the adviser who succeeds, which shows that the leader isn't required.
    auto needs = [&](ELegionOfficial office, const auto& request) {
        SCOPED_TRACE(recordName<std::decay_t<decltype(request)>>());
        EXPECT_EQ(refusal(request, outsider), kNotInLegion);
        EXPECT_EQ(refusal(request, member), kOfficeTooLow);
        if (office == Leader) {
            EXPECT_EQ(refusal(request, adviser), kOfficeTooLow);
        }
        EXPECT_EQ(refusal(request, office == Leader ? caller : adviser), std::nullopt);
    };
    needs(Adviser, GS_Legion_NameChange_Req{"新军"});
    needs(Adviser, GS_Legion_IconChange_Req{1002});
    needs(Adviser, GS_Legion_SignChange_Req{"你好，天下"});
    // From here on applications wait for a decision, which the steps below need. Before this,
    // applying was enough to join.
    needs(Adviser, GS_Legion_JoinSet_Req{20, 1});
    granted(GS_Legion_Apply_Req{guildId}, outsider);
    // A plain member's request is granted, but the list comes back empty although the outsider has
    // applied.
    EXPECT_EQ(granted(GS_Legion_ApplyList_Req{}, member).root()["ApplyList"].size(), 0u);
    needs(Adviser, GS_Legion_ApplyRefuse_Req{id(outsider)});
    // No application is left after the refusal above. Refusing or passing all of none is granted
    // and keeps the outsider out, as needs() expects of him.
    needs(Adviser, GS_Legion_ApplyRefuseAll_Req{});
    needs(Adviser, GS_Legion_ApplyPassAll_Req{});
    granted(GS_Legion_Apply_Req{guildId}, outsider);
    needs(Leader, GS_Legion_OfficialSet_Req{id(member), Member});
    // This makes the outsider a member, so needs() can't be used after it.
    needs(Adviser, GS_Legion_ApplyPass_Req{id(outsider)});

    EXPECT_EQ(refusal(GS_Legion_Kick_Req{id(outsider)}, member), kOfficeTooLow);
    EXPECT_EQ(refusal(GS_Legion_Kick_Req{id(caller)}, adviser), kOfficeTooLow);
    // Equal office isn't enough to remove somebody, so the adviser can't remove himself either.
    EXPECT_EQ(refusal(GS_Legion_Kick_Req{id(adviser)}, adviser), kOfficeTooLow);
    EXPECT_EQ(refusal(GS_Legion_Kick_Req{World::kFirstBot}), kNoSuchMember);
    EXPECT_EQ(refusal(GS_Legion_ApplyPass_Req{World::kFirstBot}), kNoSuchApplication);
}

TEST_F(Guilds, NamesAndNoticesAreChecked) {
    // Empty, with a space, with a markup tag, with control characters, and fifteen characters
    // long. The outsider must stay without a guild through all these refusals, or the later ones
    // would fail for another reason.
    for (std::string name : {"", "a b", "[color=0xFF0000]", "\x01\x02", "一二三四五六七八九十一二三四五"})
        EXPECT_EQ(refusal(GS_Legion_Create_Req{1001, name}, outsider), kBadLegionText) << name;
    EXPECT_EQ(refusal(GS_Legion_Create_Req{1001, "义军"}, outsider), kLegionNameTaken);
    EXPECT_EQ(refusal(GS_Legion_Create_Req{7, "别军"}, outsider), EErrorCode::InvalidParameter);
    EXPECT_EQ(refusal(GS_Legion_Create_Req{1001, "别军", 150}, outsider), kBadJoinLevel);
    EXPECT_EQ(refusal(GS_Legion_Create_Req{1001, "别军"}), kAlreadyInLegion);
    EXPECT_EQ(refusal(GS_Legion_SignChange_Req{std::string(100'000, 'a')}), kBadLegionText);
    EXPECT_EQ(refusal(GS_Legion_IconChange_Req{1001}), kSameLegionIcon);
}

TEST_F(Guilds, ALeaderLearnsOfApplicationsWhenHeLogsInOrIsAppointed) {
    auto asksAfter = [&](const auto& request, Caller& who) {
        // Drops the notices left by earlier steps, so that the search below sees those of this
        // request.
        world().takeNotices();
        granted(request, who);
        std::string asked;
        for (const World::Notice& notice : world().takeNotices()) asked += notice.json;
        return asked.find(str(int(MSG_ID::GS_Legion_ApplyList_Req))) != asked.npos;
    };
    EXPECT_TRUE(asksAfter(RS_Role_Ready_Req{}, caller));
    EXPECT_FALSE(asksAfter(RS_Role_Ready_Req{}, member));
    EXPECT_TRUE(asksAfter(GS_Legion_OfficialSet_Req{id(member), Leader}, caller));
}

TEST_F(Guilds, ARemovedMemberIsToldAndMayJoinAgainAtOnce) {
    world().takeNotices();
    // No client is connected in these tests, so the world is told that everybody is online.
    world().isOnline = [](std::int64_t) { return true; };
    granted(GS_Legion_Kick_Req{id(member)});
    EXPECT_EQ(std::ranges::count(world().takeNotices(), id(member), &World::Notice::role), 1);
    EXPECT_FALSE(granted(GS_Legion_Data_Req{}, member).root()["LegionDetail"]);
    EXPECT_EQ(guild().base().MemberCount, 2);
    // Removal brings no cooldown, unlike quitting in the next test.
    EXPECT_EQ(refusal(GS_Legion_Apply_Req{guildId}, member), std::nullopt);
}

TEST_F(Guilds, QuittingStartsACooldownPassesOnTheLeadershipAndEndsAnEmptyGuild) {
    EXPECT_EQ(refusal(GS_Legion_OfficialSet_Req{id(member), Leader}), std::nullopt);
    // The new leader can't hand the office straight back.
    EXPECT_EQ(refusal(GS_Legion_OfficialSet_Req{id(caller), Leader}, member), kLegionCooldown);
    // This damage just beats the first boss. The member leaves without having collected the award,
    // and it reaches him by mail.
    world().transact([&] { strikeBoss(guild(), role(), 14'828'100); });
    granted(GS_Legion_Quit_Req{}, member);
    EXPECT_EQ(std::ranges::count(member.player().read<MailList>(), "军团BOSS奖励补发", &Mail::Title), 1);
    EXPECT_EQ(guild().leader().id(), id(adviser));
    granted(GS_Legion_Quit_Req{});
    // The cooldown has to outlast a restart.
    restart();
    EXPECT_EQ(refusal(GS_Legion_JoinQuick_Req{}), kLegionCooldown);
    // Without clearing the cooldown, the application below would be refused for that reason and
    // not because the guild is gone.
    EXPECT_EQ(diamondsFor(GS_Legion_ClearJoinCD_Req{}), 300);
    // The adviser is the last one left, so the guild ends with him.
    granted(GS_Legion_Quit_Req{}, adviser);
    EXPECT_EQ(refusal(GS_Legion_Apply_Req{guildId}), kNoSuchLegion);
    granted(GS_Legion_JoinQuick_Req{});
    EXPECT_NE(info().LegionId, 0);
}

TEST_F(Guilds, DonationsAndBanquetsAreRenewedEachDay) {
    for (int i = 0; i < 3; ++i) EXPECT_EQ(diamondsFor(GS_LegionAux_Donate_Req{EMoneyType::Diamond}), 20);
    // The three donations a day are counted over all currencies: gold is refused after three in
    // diamonds.
    EXPECT_EQ(refusal(GS_LegionAux_Donate_Req{EMoneyType::Gold}), kLegionDailyLimit);
    // 3000 from the fixture and 100 for each of the three donations.
    EXPECT_EQ(guild().read<LegionSetInfo>().LegionExp, 3300);

    // It is 16:00: the first banquet is over, the second has begun.
    EXPECT_EQ(refusal(GS_LegionAux_Dinner_Req{1}), kNoDinnerNow);
    // Diamonds still open a banquet that is over, at 100 instead of 50, but not one that is yet to
    // begin.
    EXPECT_EQ(diamondsFor(GS_LegionAux_Dinner_Req{1, EMoneyType::Diamond}), 100);
    EXPECT_EQ(diamondsFor(GS_LegionAux_Dinner_Req{2, EMoneyType::Diamond}), 50);
    EXPECT_EQ(refusal(GS_LegionAux_Dinner_Req{2}), EErrorCode::CollectAward);
    EXPECT_EQ(refusal(GS_LegionAux_Dinner_Req{3, EMoneyType::Diamond}), kNoDinnerNow);
    EXPECT_EQ(refusal(GS_LegionAux_Dinner_Req{4}), EErrorCode::InvalidParameter);

    now += kDay;
    EXPECT_EQ(diamondsFor(GS_LegionAux_Dinner_Req{2}), 0);
    EXPECT_EQ(diamondsFor(GS_LegionAux_Donate_Req{EMoneyType::Gold}), 0);
}

TEST_F(Guilds, TasksCountMembershipDonatedExperienceAndCollectedDraws) {
    constexpr int kDonatedExp = 222, kDraws = 223, kJoined = 310;
    // The target of 999 lies above every count expected here.
    auto reach = [&](int type) { return judgeTask(role(), {type, 999}).Reach; };
    EXPECT_EQ(reach(kJoined), 1);
    granted(GS_LegionAux_Donate_Req{EMoneyType::Diamond});
    EXPECT_EQ(reach(kDonatedExp), kLegionBaseTable->donate.diamond.exp);
    granted(GS_LegionAux_Rolling_Req{});
    // A draw counts when its prize is collected, not when the wheel is spun.
    EXPECT_EQ(reach(kDraws), 0);
    granted(GS_LegionAux_RollingEnd_Req{});
    EXPECT_EQ(reach(kDraws), 1);
}

TEST_F(Guilds, SpinsAreFreeThenPaidThenOver) {
    std::vector<std::int64_t> prices;
    // The prize is collected outside diamondsFor(), so diamonds won can't disturb the prices.
    for (int i = 0; i < 20; ++i) {
        prices.push_back(diamondsFor(GS_LegionAux_Rolling_Req{}));
        granted(GS_LegionAux_RollingEnd_Req{});
    }
    EXPECT_EQ(toJson(prices), "[0,0,0,0,0,0,0,0,0,0,10,10,20,20,50,50,50,50,50,50]");
    EXPECT_EQ(refusal(GS_LegionAux_Rolling_Req{}), kLegionDailyLimit);
    EXPECT_EQ(refusal(GS_LegionAux_RollingEnd_Req{}), EErrorCode::CollectAward);
}

TEST_F(Guilds, ABlessingStrengthensTheTeamUntilItRunsOut) {
    auto attributes = [&] { return toJson(ownTeam(role()).HeroList.front().AttrList); };
    std::string plain = attributes();
    // A copy of the number, which stays as it was while the blessings raise the role's own.
    auto strength = role().info().FV;
    for (int level = 1; level <= 8; ++level) granted(GS_LegionAux_Bless_Req{2014});
    EXPECT_GT(role().info().FV, strength);
    // Eight levels are as far as a guild of the fourth level can go.
    EXPECT_EQ(refusal(GS_LegionAux_Bless_Req{2014}), kLegionLevelTooLow);
    EXPECT_NE(attributes(), plain);
    now += 10 * kDay;
    EXPECT_EQ(attributes(), plain);
    EXPECT_EQ(diamondsFor(GS_LegionAux_Bless_Req{2014}), 100);
}

TEST_F(Guilds, TheBossLadderRisesDayByDayAndBeginsAnewEachMonth) {
    EXPECT_EQ(refusal(GS_LegionBoss_FightStart_Req{{6001, 6001}}), EErrorCode::InvalidParameter);
    EXPECT_EQ(refusal(GS_LegionBoss_PassAward_Req{1}), EErrorCode::AwardConditionNotMet);
    EXPECT_EQ(diamondsFor(GS_LegionBoss_FightStart_Req{{6002, 6001}}), 130);
    EXPECT_EQ(refusal(GS_LegionBoss_BuyCombat_Req{7}), EErrorCode::BuyLimit);
    // Exactly enough to beat the first boss; one point less leaves it standing, as a later test
    // shows.
    world().transact([&] { strikeBoss(guild(), role(), 14'828'100); });
    EXPECT_EQ(refusal(GS_LegionBoss_FightPreview_Req{}), kLegionBossBeaten);
    EXPECT_EQ(refusal(GS_LegionBoss_BuyCombat_Req{1}), kLegionBossBeaten) << "nothing to fight until tomorrow";
    granted(GS_LegionBoss_PassAward_Req{1});
    now += kDay;
    EXPECT_EQ(granted(GS_LegionBoss_FightPreview_Req{}).root()["BossId"].integer(), 2);
    EXPECT_EQ(refusal(GS_LegionBoss_PassAward_Req{1}), EErrorCode::CollectAward);
    // No month is longer than 31 days, so this lands in a later month from whatever day it starts.
    // The collected awards are forgotten along with the stage.
    now += 31 * kDay;
    EXPECT_EQ(granted(GS_LegionBoss_FightPreview_Req{}).root()["BossId"].integer(), 1);
    EXPECT_TRUE(info().BossInfo.PassAward.empty());
}

TEST_F(Guilds, ASweepRepeatsTheBestFightOfTheDay) {
    commands::edit(id(caller), [](Role& leader) { leader.record<RoleBaseInfo>().VipLevel = 3; });
    auto taken = [&] { return guild().read<LegionBossInfo>().HurtCount; };
    // The second day's best is far below the first's, so a sweep that remembered yesterday's 5000
    // would be caught.
    for (std::int64_t best : {5000, 7}) {
        // The weaker fight comes last, which tells the best fight from the latest one.
        for (std::int64_t hurt : {best, best - 1}) {
            BattleInfo battle;
            readJson(granted(GS_LegionBoss_FightStart_Req{}).root()["BattleInfo"], battle);
            granted(GS_LegionBoss_FightResult_Req{
                .BossId = 1, .Hurt = hurt, .BattleResult = {.UUID = battle.UUID, .Result = EBattleResult::Fail}});
        }
        // Taken after both fights, so the difference is the sweep's damage alone.
        std::int64_t before = taken();
        granted(GS_LegionBoss_SaoDang_Req{});
        EXPECT_EQ(taken() - before, best);
        now += kDay;
    }
}

TEST_F(Guilds, TheBossHasAStageWithBoxesForEachDayOfTheLongestMonth) {
    for (int stage = 1; stage <= 31; ++stage) {
        SCOPED_TRACE(stage);
        world().transact([&] { beginBossLadder(guild(), stage); });
        EXPECT_EQ(refusal(GS_LegionBoss_FightPreview_Req{}), std::nullopt);
        EXPECT_FALSE(kxLegionBossHurtAwardTable.getRecords(stage).empty());
    }
}

TEST_F(Guilds, GeneratedMembersBeatTheBossOnlyOvernight) {
    world().transact([&] {
        for (Role* bot : world().roles())
            if (bot->isBot() && !bot->read<LegionInfo>().LegionId && guild().hasRoom()) guild().admit(*bot);
        // One point short of victory: the bots have to do the rest.
        strikeBoss(guild(), role(), 14'828'099);
    });
    int stage = 0;
    // Each night the bots deal the missing point and the next stage appears: 2, 3, then 4. Leaving
    // each new boss one point short keeps the result independent of how strong the bots are.
    for (int day = 0; day < 3; ++day) {
        now += kDay;
        stage = granted(GS_LegionBoss_FightPreview_Req{}).root()["BossId"].integer().value_or(0);
        world().transact(
            [&] { guild().record<LegionBossInfo>().HurtCount = kxLegionBossTable.getRecord(stage)->passHurt() - 1; });
    }
    EXPECT_EQ(stage, 4);
}

}  // namespace
}  // namespace kx
