// The arena, the ranked race and the rankings on the local server.
#include "gamecore/player/arena.h"

#include "gamecore/player/grade_race.h"
#include "gamecore/player/mail.h"
#include "gamecore/player/rank.h"
#include "in_world.h"
#include "localserver/game/grade_race/career.h"
#include "network/msg_arena.h"
#include "network/msg_grade_race.h"
#include "network/msg_rank.h"

namespace kx {
namespace {

template<class T> T field(const JsonDoc& answer, std::string_view name) {
    T value{};
    readJson(answer.root()[name], value);
    return value;
}

// The UUID from the start's answer ties the result to that fight, so start must be the answer to
// the matching start request.
BattleResult resultOf(const JsonDoc& start, bool won) {
    return {.UUID = field<BattleInfo>(start, "BattleInfo").UUID,
            .Result = won ? EBattleResult::Win2 : EBattleResult::Fail};
}

struct Pvp : InWorld {
    // Level 50 unlocks what the tests below ask for; a player from newPlayer starts without it,
    // which ASweepIsRefusedWhileItIsLocked uses.
    Pvp() { commands::setLevel(role().id(), 50); }

    std::vector<Mail> mails(std::string_view title) {
        std::vector<Mail> found;
        for (const Mail& mail : role().read<MailList>())
            if (mail.Title == title) found.push_back(mail);
        return found;
    }
    // Moves the clock and then sends a request, so that the server deals with the role at the new
    // time before a test reads its records.
    void wait(double seconds) {
        world().advanceClock(seconds);
        granted(GS_Arena_Data_Req{});
    }
};

// ---- The arena ----

struct ArenaRules : Pvp {
    // The server accepts a fight against someone it has offered, so a list must be fetched before
    // fight is called.
    std::vector<ArenaPlayer> opponents(Caller& who) {
        return field<std::vector<ArenaPlayer>>(granted(GS_Arena_CombatList_Req{}, who), "PlayerList");
    }
    // Sends the start and the result as a client would, with the outcome decided by won. The rank
    // goes along as other holds it, even if that is out of date.
    JsonDoc fight(const ArenaPlayer& other, bool won, Caller& who) {
        std::int64_t id = other.RoleBaseInfo.RoleId;
        JsonDoc start = granted(GS_Arena_FightStart_Req{id, other.Rank}, who);
        return granted(GS_Arena_FightResult_Req{id, other.Rank, resultOf(start, won)}, who);
    }
    const ArenaInfo& info() { return role().read<ArenaInfo>(); }
};

TEST_F(ArenaRules, OnlyAVictoryOverSomebodyAboveChangesRanksAndEachBestRankPaysOnce) {
    ASSERT_EQ(info().Rank, 21);
    ArenaPlayer above = opponents(caller).front();
    std::int64_t diamonds = held(EMoneyType::Diamond);
    fight(above, false, caller);
    EXPECT_EQ(info().Rank, 21);
    fight(above, true, caller);
    EXPECT_EQ(info().Rank, above.Rank);
    ASSERT_GE(above.Rank, 11);
    // Each place gained pays 80 diamonds, so a rise from 21 to 15 would bring 480. The assertion
    // above keeps to ranks from 11 down, where this one rate is enough.
    EXPECT_EQ(held(EMoneyType::Diamond) - diamonds, (21 - above.Rank) * 80);

    diamonds = held(EMoneyType::Diamond);
    fight(above, true, caller);  // from the old list; this opponent now ranks lower
    EXPECT_EQ(info().Rank, above.Rank);
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds);
    // Five for the defeat and 20 for each of the two victories, even the one that changed no rank.
    EXPECT_EQ(held(EMoneyType::Arena), 5 + 20 + 20);
    EXPECT_GT(opponents(caller).back().Rank, info().Rank) << "somebody can be swept";
    EXPECT_TRUE(refusal(GS_Arena_FightStart_Req{role().id(), 1})) << "this opponent was not offered";
}

TEST_F(ArenaRules, TheDefenderLosesHisRankAndFindsTheFightInHisRecords) {
    Caller rival = newPlayer("孟德");
    commands::setLevel(rival.player().id(), 20);
    ArenaPlayer target{21, role().info()};
    // Each look at the condition fetches a new list, until the player at rank 21 stands last in
    // it; without being offered he could not be fought. Fifty tries bound the search.
    for (int tries = 0; tries < 50 && opponents(rival).back().Rank != target.Rank; ++tries) {
    }
    fight(target, true, rival);
    restart();

    // Beaten by somebody lower, the player drops from 21 to 22 and keeps 21 as the best rank. The
    // restart before shows that this and the record are stored.
    EXPECT_EQ(std::pair(info().Rank, info().BestRank), std::pair(22, 21));
    auto records = field<std::vector<ArenaRecord>>(granted(GS_Arena_RecordList_Req{}), "RecordList");
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(std::tuple(records[0].Result, records[0].ChangeRank, records[0].RoleBaseInfo.RoleName),
              std::tuple(0, -1, "孟德"));
    JsonDoc replay = granted(GS_Arena_BattleResult_Req{records[0].UUID});
    EXPECT_EQ(replay.root()["ResultInfo"]["Result"].integer(), 0);
    EXPECT_EQ(replay.root()["ResultInfo"]["Self"].at(0)["RoleBaseInfo"]["RoleName"].text(), "玄德");
}

TEST_F(ArenaRules, AttemptsAreResetAsOftenAsTheVipLevelAllowsAndTheRankPaysDaily) {
    give({money(EMoneyType::Diamond, 100)});
    std::int64_t diamonds = held(EMoneyType::Diamond);
    auto useUp = [&] {
        for (int i = 0; i < 5; ++i) granted(GS_Arena_SaoDang_Req{});
    };
    EXPECT_TRUE(refusal(GS_Arena_Reset_Req{})) << "attempts are left";
    useUp();
    EXPECT_EQ(refusal(GS_Arena_SaoDang_Req{}), EErrorCode::CombatNumLimit);
    granted(GS_Arena_Reset_Req{});
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds - 20);
    useUp();
    // Five sweeps use up the attempts, and at this VIP level one reset for 20 diamonds is all a
    // day allows.
    EXPECT_EQ(refusal(GS_Arena_Reset_Req{}), EErrorCode::ResetLimit);

    wait(2 * kDay);
    EXPECT_EQ(std::pair(info().CombatCount, info().ResetCount), std::pair(0, 0));
    ASSERT_EQ(mails("竞技场排名奖励").size(), 2u);
    EXPECT_EQ(mails("竞技场排名奖励")[0].AwardList.at(0).Count, 90);
}

// ---- The ranked race ----

struct RaceRules : Pvp {
    // Start and Result must belong together: the random pair plays for points, the upgrade pair
    // for the series. The opponent's id comes from the start's answer.
    template<class Start, class Result> JsonDoc fight(bool won) {
        JsonDoc start = granted(Start{});
        return granted(Result{field<GradeOpponent>(start, "EnemyInfo").RoleBaseInfo.RoleId, resultOf(start, won)});
    }
    // Plays one move for each letter. W and L win or lose a fight for points, w and l a fight of a series, and C
    // confirms.
    void play(std::string_view moves) {
        for (char move : moves)
            if (move == 'C') granted(GS_GradeRace_UpgradeConfirm_Req{});
            else if (move == 'W' || move == 'L')
                fight<GS_GradeRace_RandomFightStart_Req, GS_GradeRace_RandomFightResult_Req>(move == 'W');
            else fight<GS_GradeRace_UpgradeFightStart_Req, GS_GradeRace_UpgradeFightResult_Req>(move == 'w');
    }
    // Writes the position straight into the role's record. An open fight or series is dropped and
    // the random fights are filled up, so that a case can start after whatever the one before
    // left.
    void standAt(int grade, int score) {
        commands::edit(role().id(), [&](Role& role) {
            auto& career = role.record<GradeCareer>();
            career.Achieve.GradeId = grade;
            career.Achieve.Score = score;
            career.Fight = {};
            career.Self.RandomLeft = career.Self.RandomMax;
        });
    }
    const GradeCareer& career() { return role().read<GradeCareer>(); }
};

TEST_F(RaceRules, PointsStreaksAndSeries) {
    using enum EGradeRaceState;
    // A win brings 10 points and a defeat costs 2, but 0 stays 0. From 1300, WWLW gives 10 + 10 -
    // 2 + 10 and ends at 1328, while four wins in a row give 50, ten more than their plain sum. At
    // grade 1, 30 points open a series that the third win or third defeat decides; it then waits
    // for C. A won one leads to grade 2 with 50 points, a lost one leaves 30 - 20 = 10. The fall
    // from grade 6 waits for C in the same way.
    const struct {
        int grade, score;
        const char* moves;
        int gradeAfter, scoreAfter;
        EGradeRaceState state;
    } kCases[] = {
        {1, 0, "L", 1, 0, Grade},
        {26, 1300, "WWWW", 26, 1350, Grade},
        {26, 1300, "WWLW", 26, 1328, Grade},
        {1, 20, "W", 1, 30, Upgrading},
        {1, 20, "Wwlwl", 1, 30, Upgrading},
        {1, 20, "Wwlwlw", 1, 30, kGradeRaceDecided},
        {1, 20, "WwwwCC", 2, 50, Grade},
        {1, 20, "WlwllC", 1, 10, Grade},
        {6, 151, "L", 6, 149, kGradeRaceDecided},
        {6, 151, "LC", 5, 149, Grade},
        {31, 2500, "W", 31, 2510, Grade},
    };
    for (const auto& c : kCases) {
        standAt(c.grade, c.score);
        play(c.moves);
        EXPECT_EQ(std::tuple(career().Achieve.GradeId, career().Achieve.Score, career().Fight.RaceState),
                  std::tuple(c.gradeAfter, c.scoreAfter, c.state))
            << c.score << c.moves;
    }
}

TEST_F(RaceRules, ACardCoversOneDefeatAndRandomFightsComeBack) {
    standAt(2, 50);
    give({money(EMoneyType::GradeRaceScore, 1)});
    // Eight defeats use up the random fights; the card covers one, and the other seven cost 2
    // points each: 50 - 14 = 36.
    play("LLLLLLLL");
    EXPECT_EQ(career().Achieve.Score, 36);
    EXPECT_EQ(refusal(GS_GradeRace_RandomFightStart_Req{}), EErrorCode::CombatNumLimit);
    // One fight comes back each hour, so two hours and a few seconds give 2.
    wait(2 * 3600 + 5);
    EXPECT_EQ(field<GradeRaceInfo>(granted(GS_GradeRace_Data_Req{}), "GradeRaceInfo").SelfInfo->RandomLeft, 2);
}

TEST_F(RaceRules, AMatchThatIsAskedForTwiceIsOneFightAndABuffStrengthensIt) {
    standAt(1, 20);
    play("W");
    auto start = [&] { return field<BattleInfo>(granted(GS_GradeRace_UpgradeFightStart_Req{}), "BattleInfo"); };
    auto strength = [](const BattleInfo& battle) {
        double sum = 0;
        for (const AttrBonus& attribute : battle.Self.at(0).HeroList.at(0).AttrList) sum += attribute.value;
        return sum;
    };
    BattleInfo plain = start();
    // Asked again before a result is sent, the server returns the same battle, and the buff bought
    // below must show in that one.
    EXPECT_EQ(start().UUID, plain.UUID);
    give({money(EMoneyType::Diamond, 100)});
    granted(GS_GradeRace_UpgradeBuff_Req{});
    EXPECT_GT(strength(start()), strength(plain));
}

TEST_F(RaceRules, TheMarqueeAnnouncesASeasonsEndAndTheNextStartOnceEach) {
    constexpr double kWarning = 600;
    auto linesAt = [&](double moment) {
        world().advanceClock(moment + 1 - world().now());
        // The second run must add nothing, since expectLine demands exactly one line.
        for (int second = 0; second < 2; ++second) world().transact([&] { SecondHook::run(role()); });
        std::vector<World::Notice> lines = world().takeNotices();
        std::erase_if(lines, [](auto& notice) { return notice.json.find("scroll.cos.grade") == std::string::npos; });
        return lines;
    };
    auto expectLine = [&](double moment, const std::string& label) {
        auto lines = linesAt(moment);
        ASSERT_EQ(lines.size(), 1u) << label;
        EXPECT_NE(lines.front().json.find(label), std::string::npos) << lines.front().json;
    };
    EXPECT_TRUE(linesAt(world().now()).empty()) << "the first season began hours ago";
    expectLine(gradeSeason().EndTm - kWarning, "grade.coming");
    expectLine(gradeSeason().EndTm, "grade.end");
    // Past midnight gradeSeason tells of the next season, whose StartTm is needed from here on;
    // the lines of this step are dropped.
    linesAt(World::startOfDay(world().day() + 1));
    expectLine(gradeSeason().StartTm - kWarning, "grade.ready");
    expectLine(gradeSeason().StartTm, "grade.start");
}

TEST_F(ArenaRules, ASweepIsRefusedWhileItIsLocked) {
    Caller newcomer = newPlayer("云长");
    EXPECT_EQ(refusal(GS_Arena_SaoDang_Req{}, newcomer), EErrorCode::ActivateLimit);
}

TEST_F(RaceRules, AwardsAreClaimedOnceAndANewSeasonPaysAndBeginsAnew) {
    EXPECT_EQ(refusal(GS_GradeRace_HistoryAward_Req{}), EErrorCode::AwardConditionNotMet);
    play("WWWwwwC");
    granted(GS_GradeRace_HistoryAward_Req{});
    EXPECT_EQ(refusal(GS_GradeRace_HistoryAward_Req{}), EErrorCode::CollectAward);
    EXPECT_EQ(refusal(GS_GradeRace_TargetAward_Req{}), EErrorCode::AwardConditionNotMet);
    wait(28 * kDay);
    EXPECT_EQ(mails("段位赛赛季奖励").size(), 1u);
    EXPECT_EQ(std::tuple(career().Season, career().Achieve.GradeId, career().Achieve.HistoryBest), std::tuple(2, 1, 2));
}

TEST_F(RaceRules, APromotionThatWasWonCountsWhoeverLooksAtIt) {
    standAt(1, 20);
    // Without C the promotion stays unconfirmed; grade 2 must still be the best once the season is
    // over.
    play("Wwww");
    EXPECT_EQ(career().Fight.RaceState, kGradeRaceDecided);
    wait(gradeSeason().EndTm + 1 - world().now());
    EXPECT_EQ(refusal(GS_GradeRace_SelectBuyCombat_Req{}), kNoSeasonNow);
    wait(28 * kDay);
    EXPECT_EQ(career().Achieve.HistoryBest, 2);
}

// ---- The rankings ----

using RankRules = Pvp;

TEST_F(RankRules, AMilestoneOpensWhenAnybodyReachesItAndPaysOnce) {
    const GS_Rank_Award_Req kHighest{ERankType::FV, 8};
    EXPECT_EQ(refusal(kHighest), EErrorCode::AwardConditionNotMet);
    Role& rival = newPlayer("孟德").player();
    auto setStrength = [&](std::int64_t value) {
        commands::edit(rival.id(), [&](Role& role) {
            role.record<RoleBaseInfo>().FV = value;
            // The value reaches the rankings through the hook, so it runs after each change.
            SecondHook::run(role);
        });
    };
    setStrength(40'000'000);
    // The drop to 1 must neither close the milestone nor cost the rival the first place on the
    // board.
    setStrength(1);
    granted(kHighest);
    EXPECT_EQ(refusal(kHighest), EErrorCode::CollectAward);

    RankListing board = *fromJson<RankListing>(granted(GS_Rank_List_Req{ERankType::FV}).root().compact());
    EXPECT_EQ(board.RankList.at(0).RoleBaseInfo.RoleName, "孟德") << "the best value ever counts";
    EXPECT_EQ(board.RankList.at(board.SelfRank->Rank - 1).RoleBaseInfo.RoleName, "玄德");
    EXPECT_EQ(refusal(GS_Rank_List_Req{ERankType{99}}), EErrorCode::InvalidParameter);
}

TEST_F(RankRules, TheOpeningRacePaysThoseWhoTookPartAndThenStopsChanging) {
    auto levels = [&] { return granted(GS_OpenServer_RankList_Req{ERankType::RoleLevel}).root().compact(); };
    wait(20 * kDay);
    ASSERT_EQ(mails("开服争霸奖励").size(), 1u) << "only the player level was high enough";
    std::string settled = levels();
    // Level 90 would change the board if the race were still running.
    commands::setLevel(role().id(), 90);
    wait(kDay);
    EXPECT_EQ(levels(), settled);
    EXPECT_EQ(mails("开服争霸奖励").size(), 1u);
}

}  // namespace
}  // namespace kx
