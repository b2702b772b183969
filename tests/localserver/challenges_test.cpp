// The rules of the world boss, the tower, the trials, the floors and the visits.
#include "gamecore/player/bgz.h"
#include "gamecore/player/mail.h"
#include "gamecore/player/pata.h"
#include "gamecore/player/story.h"
#include "gamecore/player/trial.h"
#include "gamecore/player/visit.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/force.h"
#include "in_world.h"
#include "network/msg_bgz.h"
#include "network/msg_campaign.h"
#include "network/msg_chat.h"
#include "network/msg_fight.h"
#include "network/msg_friends.h"
#include "network/msg_idle.h"
#include "network/msg_pata.h"
#include "network/msg_trial.h"
#include "network/msg_visit.h"
#include "network/msg_world_boss.h"

namespace kx {
namespace {

using enum EErrorCode;
using enum EBattleResult;

// Reads one member of an answer into a T. The name defaults to that of the record type, so lists
// and single numbers need it spelled out. A member that fills nothing leaves the value-initialised
// T, with numbers at zero.
template<class T> T field(const JsonDoc& answer, std::string_view name = recordName<T>()) {
    T value{};
    readJson(answer.root()[name], value);
    return value;
}

struct Challenges : InWorld {
    // Lifts the locks that AreLockedForANewcomer finds and gives money for purchases. Visit, Pata
    // and Bgz money are left alone, so tests can state those balances as plain numbers.
    void grow() {
        commands::setLevel(role().id(), 40);
        commands::setChapter(role().id(), 5);
        give({money(EMoneyType::Diamond, 1000), money(EMoneyType::Gold, 1'000'000)});
    }
    void pass(double hours) { world().advanceClock(hours * 3600); }

    // Starts a fight, and returns the result that the client would report.
    BattleResult fought(const auto& start, EBattleResult grade) {
        // No battle is computed: the start is sent and its UUID is paired with the grade the test
        // wants. As an argument of a result request, this runs before that request is sent.
        return {.UUID = field<BattleInfo>(granted(start)).UUID, .Result = grade};
    }
    JsonDoc hitBoss(std::int64_t hurt, ECommonState reborn = ECommonState::NO) {
        // The world's day serves as the boss's id, so it is read anew for each hit and stays right
        // after pass(). The grade is Fail throughout, as the boss pays for the hurt and not for a
        // win.
        std::int64_t bid = world().day();
        return granted(GS_WorldBoss_FightResult_Req{bid, hurt, reborn, fought(GS_WorldBoss_FightStart_Req{bid}, Fail)});
    }
    void climb(EBattleResult grade) {
        int floor = role().read<PataInfo>().nextFloor();
        granted(GS_Pata_FightResult_Req{floor, fought(GS_Pata_FightStart_Req{}, grade)});
    }
    BgzInfo takeRoad(int road) {
        // A copy taken before the fight, so the level and step reported are those at which it
        // started.
        BgzInfo at = role().read<BgzInfo>();
        return field<BgzInfo>(
            granted(GS_Bgz_FightResult_Req{at.Level, at.MapStep, road, fought(GS_Bgz_FightStart_Req{road}, Win3)}));
    }
};

TEST_F(Challenges, AreLockedForANewcomer) {
    EXPECT_EQ(refusal(GS_Pata_FightStart_Req{}), ActivateLimit);
    EXPECT_EQ(refusal(GS_Bgz_FightStart_Req{1}), ActivateLimit);
    EXPECT_EQ(refusal(GS_Trial_FightStart_Req{1}), ActivateLimit);
    EXPECT_EQ(refusal(GS_WorldBoss_FightStart_Req{world().day()}), ActivateLimit);
    // The lock is tested before the price: once grow() has lifted it, the same request is answered
    // with shortOf(EMoneyType::Visit).
    EXPECT_EQ(refusal(GS_Visit_Start_Req{1}), ActivateLimit);
    EXPECT_EQ(refusal(GS_Idle_FightStart_Req{}), ActivateLimit);
    EXPECT_EQ(refusal(GS_Campaign_Open_Req{101}), ActivateLimit);
    EXPECT_EQ(refusal(GS_Friends_Apply_Req{World::kFirstBot}), ActivateLimit);
    EXPECT_EQ(refusal(CS_Chat_Send_Req{EChatType::EWorld, "a"}), ActivateLimit);
}

TEST_F(Challenges, TheBossPaysABoxForEachThresholdReached) {
    grow();
    for (auto [hurt, boxes] : {std::pair(4999, 0), {45000, 2}, {2'100'000, 15}}) {
        // A hurt of 4999 stays under the first threshold and gives an empty list, so front() may
        // only be read after the check. The three hits also use up the day's three attempts, which
        // the refusal below relies on.
        auto awards = field<std::vector<Award>>(hitBoss(hurt), "AwardList");
        EXPECT_EQ(awards.empty() ? 0 : awards.front().Count, boxes) << hurt;
    }
    EXPECT_EQ(refusal(GS_WorldBoss_FightStart_Req{world().day()}), CombatNumLimit);
    EXPECT_EQ(field<std::vector<BossRecord>>(granted(GS_WorldBoss_RecordList_Req{}), "RecordList").size(), 3u);
}

TEST_F(Challenges, AttemptsAreSoldUpToTheLimitAndRenewedTheNextDay) {
    grow();
    std::int64_t diamonds = held(EMoneyType::Diamond);
    for (int count : {0, -1, 4}) EXPECT_EQ(refusal(GS_WorldBoss_BuyCombat_Req{count}), BuyLimit) << count;
    // Three daily attempts and three bought ones make six. The refused counts before must not have
    // used any of the purchase limit.
    EXPECT_EQ(field<WorldBossInfo>(granted(GS_WorldBoss_BuyCombat_Req{3})).DailyCount, 6);
    EXPECT_EQ(refusal(GS_WorldBoss_BuyCombat_Req{1}), BuyLimit);
    hitBoss(1, ECommonState::YES);
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds - 3 * 50 - 50) << "three attempts and a revival";
    pass(24);
    auto info = field<WorldBossInfo>(granted(GS_WorldBoss_Data_Req{}));
    // Both the purchases and the fight of the day before are gone, and the daily count is back at
    // 3 instead of 6.
    EXPECT_EQ(std::tuple(info.DailyCount, info.CombatCount, info.BuyCombat), std::tuple(3, 0, 0));
}

TEST_F(Challenges, ASweepRepeatsTheBestFightAndTheRankIsPaidByMail) {
    grow();
    GS_WorldBoss_SaoDang_Req sweep{world().day()};
    commands::edit(role().id(), [](Role& player) { player.record<RoleBaseInfo>().VipLevel = 3; });
    EXPECT_EQ(refusal(sweep), NotPossible) << "no fight yet";
    hitBoss(700'000'000);
    // The last hit is deliberately tiny. The sweep has to repeat the best one: 700,000,000 + 1 +
    // 700,000,000 gives the total below, whereas repeating the last would give 700,000,002.
    hitBoss(1);
    auto own = field<RankData>(granted(sweep), "SelfRankData");
    EXPECT_EQ(own.Rank, 1);
    EXPECT_EQ(own.Value, 1'400'000'001);
    // The world starts at 16:00, so twelve and a half hours lead to half past four, before the
    // day's change at five.
    pass(12.5);  // 04:30
    EXPECT_EQ(refusal(sweep), BossOpenTimeEnd);
    EXPECT_EQ(refusal(GS_WorldBoss_BuyCombat_Req{1}), BossOpenTimeEnd) << "it would lapse at 05:00";

    pass(4 * 24);
    restart();
    EXPECT_EQ(field<WorldBossDetail>(granted(GS_WorldBoss_Data_Req{})).BossId, 2) << "early: the target was reached";
    auto paid = [](const Mail& mail) { return toJson(mail.AwardList) == R"([{"Type":1,"Id":36,"Count":500}])"; };
    // Exactly one such mail, although several days and a restart have passed since the ranking.
    EXPECT_EQ(std::ranges::count_if(role().read<MailList>(), paid), 1);
}

TEST_F(Challenges, TheTowerIsClimbedFloorByFloor) {
    grow();
    EXPECT_EQ(refusal(GS_Pata_AwardLevel_Req{}), AwardConditionNotMet);
    // A lost fight does not move the climber: the loop that follows still begins with floor 1.
    climb(Fail);
    for (int floor = 1; floor <= 4; ++floor) {
        climb(Win1);
        // A won floor has to be left with a Forward request before the next fight. Four rounds of
        // both bring the player to floor 5, which holds the chest.
        EXPECT_EQ(refusal(GS_Pata_FightStart_Req{}), NotPossible) << "the player has not moved on";
        granted(GS_Pata_Forward_Req{});
    }
    EXPECT_EQ(field<PataInfo>(granted(GS_Pata_AwardLevel_Req{})).Level, 5) << "a chest takes no attempt";
    EXPECT_EQ(held(EMoneyType::Visit), 10);
    EXPECT_EQ(refusal(GS_Pata_AwardLevel_Req{}), AwardConditionNotMet);
    EXPECT_EQ(refusal(GS_Pata_FightStart_Req{}), CombatNumLimit);
}

TEST_F(Challenges, FameAccruesForTenHoursHoweverOftenItIsLookedAt) {
    grow();
    // Looks every six minutes for 2.1 hours. At five fame an hour a step earns only half a point,
    // so rounding down at each look would lose everything; 10.5 in total gives the ten collected.
    for (int i = 0; i < 21; ++i) {
        pass(0.1);
        granted(GS_Pata_Data_Req{});
    }
    granted(GS_Pata_GetGain_Req{});
    EXPECT_EQ(held(EMoneyType::Pata), 10);
    EXPECT_EQ(refusal(GS_Pata_GetGain_Req{}), AwardConditionNotMet);
    pass(100);
    // A hundred hours would earn 500, but accrual stops after ten hours, at 50.
    EXPECT_EQ(field<PataInfo>(granted(GS_Pata_Data_Req{})).GainCount, 50);
}

TEST_F(Challenges, EachTrialIsWonThenSwept) {
    grow();
    for (int type = 1; type <= 5; ++type) {
        const Trial& row = *kxTrailCsvTable.getRecord(type);
        auto holding = [&] { return held(static_cast<EResourceType>(row.award[0]), row.award[1]); };
        std::int64_t before = holding();
        EXPECT_EQ(refusal(GS_Trial_SaoDang_Req{type}), NotPossible);
        // This start is never followed by a result and costs no attempt: the two fights below can
        // still be started.
        EXPECT_EQ(field<BattleInfo>(granted(GS_Trial_FightStart_Req{type})).MaxRound, row.round);
        for (EBattleResult grade : {Fail, Win1})
            granted(GS_Trial_FightResult_Req{type, 1, fought(GS_Trial_FightStart_Req{type}, grade)});
        granted(GS_Trial_SaoDang_Req{type});
        // The lost fight, the win and the sweep together pay award[2] twice and award[3] once.
        EXPECT_EQ(holding(), before + 2 * row.award[2] + row.award[3]) << type;
        EXPECT_EQ(refusal(GS_Trial_SaoDang_Req{type}), CombatNumLimit);
    }
    EXPECT_EQ(refusal(GS_Trial_FightPreview_Req{6}), NotPossible);
}

TEST_F(Challenges, TheCluesOfTwoDaysLeadThroughAFloor) {
    grow();
    BgzInfo info;
    for (int clue = 0; clue < 4; ++clue) info = field<BgzInfo>(granted(GS_Bgz_OpenClue_Req{}));
    EXPECT_EQ(refusal(GS_Bgz_OpenClue_Req{}), DailyLimit);
    // Picks the road after the right one and wraps at the end: 1 becomes 2, and kBgzRoads becomes
    // 1. The result is always a valid road and, with more than one road, never the right one.
    int wrong = info.rightRoad(0) % kBgzRoads + 1;
    EXPECT_FALSE(takeRoad(wrong).hasBox());
    // The wrong road was already taken, and 0 and 4 lie outside the range.
    for (int road : {wrong, 0, 4}) EXPECT_EQ(refusal(GS_Bgz_FightStart_Req{road}), NotPossible) << road;
    EXPECT_EQ(refusal(GS_Bgz_PassAward_Req{}), AwardConditionNotMet);
    EXPECT_EQ(refusal(GS_Bgz_TargetAward_Req{}), AwardConditionNotMet);

    pass(24);
    for (int clue = 0; clue < 4; ++clue) info = field<BgzInfo>(granted(GS_Bgz_OpenClue_Req{}));
    // With the raised level the daily limit of four no longer answers the fifth request, so the
    // refusal that follows comes from the clues being complete.
    commands::edit(role().id(), [](Role& player) { player.record<RoleBaseInfo>().VipLevel = 3; });
    EXPECT_EQ(refusal(GS_Bgz_OpenClue_Req{}), EErrorCode{34403}) << "nothing is left to learn";
    for (int stage = 0; stage < kBgzStages; ++stage) {
        // The right roads come from the last clue's answer and are not read again, so they must
        // stay the same while the floor is climbed. Each box is collected before the next stage is
        // tried.
        ASSERT_TRUE(takeRoad(info.rightRoad(stage)).hasBox()) << stage;
        granted(GS_Bgz_PassAward_Req{});
    }
    EXPECT_EQ(field<BgzInfo>(granted(GS_Bgz_TargetAward_Req{})).TargetAward.Target, 2);
    granted(GS_Bgz_DailyAward_Req{});
    EXPECT_EQ(refusal(GS_Bgz_DailyAward_Req{}), CollectAward);
    EXPECT_EQ(held(EMoneyType::Bgz), 200 + 200) << "the floor's box and the day's dew";
}

TEST_F(Challenges, TheFloorsAreClosedFromMidnightToSevenAndThenRenewed) {
    grow();
    constexpr EErrorCode kNotOpen{34401};
    int right = field<BgzInfo>(granted(GS_Bgz_OpenClue_Req{})).rightRoad(0);
    // Asks through a request instead of reading the record, so that a renewal that has fallen due
    // is seen.
    auto fights = [&] { return field<BgzInfo>(granted(GS_Bgz_Data_Req{})).CombatCount; };
    pass(7.9);
    // Uses the wrong road for the one fight that counts and keeps the right one open for the
    // checks below. Those only start fights, which leaves the count at 1.
    takeRoad(right % kBgzRoads + 1);
    EXPECT_FALSE(refusal(GS_Bgz_FightStart_Req{right})) << "23:54";
    // From 23:54 these steps lead to 00:06 and 06:54, just inside both ends of the closed hours.
    // The count is still that of the day before; it is renewed at seven, not at midnight.
    for (double hours : {0.2, 6.8}) {
        pass(hours);
        EXPECT_EQ(refusal(GS_Bgz_FightStart_Req{right}), kNotOpen);
        EXPECT_EQ(refusal(GS_Bgz_BuyCombat_Req{1}), kNotOpen);
        EXPECT_EQ(fights(), 1);
    }
    pass(0.2);
    EXPECT_FALSE(refusal(GS_Bgz_FightStart_Req{right})) << "07:06";
    EXPECT_EQ(fights(), 0);
}

TEST_F(Challenges, AFloorsResultCountsForTheFightThatWasStarted) {
    grow();
    // The result names level 99, step 7 and road 3, but the fight was started on road 1. The win
    // is booked on road 1, and road 3 stays untouched.
    GS_Bgz_FightResult_Req elsewhere{99, 7, 3, fought(GS_Bgz_FightStart_Req{1}, Win3)};
    BgzInfo info = field<BgzInfo>(granted(elsewhere));
    EXPECT_EQ(info.CombatCount, 1);
    EXPECT_EQ(info.MapRoad.at(0).State, ECommonState::YES);
    EXPECT_EQ(info.MapRoad.at(2).State, ECommonState::NO);
}

TEST_F(Challenges, AChapterOpensTheNextAndEquipsForWhatItUnlocks) {
    commands::setLevel(role().id(), 20);
    commands::setChapter(role().id(), 3);
    for (const ForceLevel& level : kxForceLevelTable.getRecordsByFid(3)) {
        // Checked before each level of the chapter, so the visits open with the last win and not
        // earlier.
        EXPECT_EQ(refusal(GS_Visit_Start_Req{1}), ActivateLimit);
        give({money(EMoneyType::Tili, 10)});
        granted(GS_Force_FightResult_Req{level.id, fought(GS_Force_FightStart_Req{level.id}, Win3)});
    }
    EXPECT_EQ(held(EMoneyType::Visit), 5);
    EXPECT_EQ(refusal(GS_Visit_Start_Req{1}), std::nullopt);
    EXPECT_EQ(role().read<ForceInfo>().ForceList.back().ForceId, 4);
}

TEST_F(Challenges, ExploringACityRevealsItsOpponentsWhoseDefeatOpensTheNext) {
    grow();
    EXPECT_EQ(refusal(GS_Visit_Start_Req{1}), shortOf(EMoneyType::Visit));
    give({money(EMoneyType::Visit, 30)});
    EXPECT_EQ(refusal(GS_Visit_FightStart_Req{1, 1}), NotPossible) << "nobody is found yet";
    VisitDetail city;
    for (int spin = 0; spin < 25; ++spin) {
        std::size_t found = city.NpcList.size();
        JsonDoc answer = granted(GS_Visit_Start_Req{1});
        city = field<VisitDetail>(answer);
        // Index counts from 1 while the order table is read from 0. A zero at that place marks a
        // spin that reveals an opponent, so the list grows by one then and otherwise keeps its
        // length.
        bool special = kxVisitOrderTable.getRecord(1)->s.at(field<std::size_t>(answer, "Index") - 1) == 0;
        EXPECT_EQ(city.NpcList.size(), found + special);
    }
    // The total stands at 20 after 25 spins, so it is not a plain count of them.
    EXPECT_EQ(city.VisitTotal, 20);
    ASSERT_EQ(city.NpcList.size(), 3u);
    for (int npc = 1; npc <= 3; ++npc) {
        // Asked before each of the three fights: two defeated opponents are not yet enough to open
        // the next city.
        EXPECT_EQ(refusal(GS_Visit_Data_Req{2}), NotPossible);
        granted(GS_Visit_FightResult_Req{1, npc, fought(GS_Visit_FightStart_Req{1, npc}, Win2)});
        EXPECT_EQ(refusal(GS_Visit_FightStart_Req{1, npc}), NotPossible);
    }
    EXPECT_EQ(field<VisitDetail>(granted(GS_Visit_Data_Req{2})).VisitTotal, 0);
}

}  // namespace
}  // namespace kx
