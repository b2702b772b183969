// The arena, the rankings and the ranked race, played by touches against the local server.
#include "../story/story_end_to_end.h"
#include "gamecore/player/arena.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/grade_race.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/rank.h"
#include "localserver/world/holdings.h"

namespace kx {
namespace {

// Fixture for fights against other players, built so that the outcome is certain. arriveAtLevel
// makes a new player, changes him on the server and strengthens his heroes; it has to run before
// the first tap. The race helpers then play a fight through to its closed result window.
struct PvpEndToEnd : StoryEndToEnd {
    // With heroes who win every fight.
    void arriveAtLevel(int level) {
        beginAnew();
        std::int64_t id = g_Self.getPlayerId();
        // The id is read before the session ends, because the commands that follow need it while
        // the player is away. The heroes are edited after comeBack, when he is in the game again.
        end();
        commands::setLevel(id, level);
        commands::give(id, {money(EMoneyType::Diamond, 500)});
        comeBack();
        commands::edit(id, [](Role& role) {
            for (auto& hero : role.record<HeroList>()) {
                // The list holds pointers to constant heroes, so a hero is copied, changed and put
                // back as a new object rather than altered in place.
                HeldHero strong = *hero;
                strong.HeroBaseInfo.Level = 100;  // survives the server's recomputing of attributes
                for (AttrBonus& attribute : strong.AttrList) attribute.value *= 1000;
                hero = std::make_shared<const HeldHero>(std::move(strong));
            }
        });
        driver->run(1);
    }

    void winRaceFight(std::string_view button) {
        tapAndWait(button);
        finishRaceFight();
    }
    // Separate from winRaceFight because a fight against a chosen opponent starts from a
    // confirmation, not from a single button. The long limit leaves time for the fight to play
    // out.
    void finishRaceFight() {
        driver->waitFor("grade_win/btnReturn", 200);
        tapAndWait("grade_win/btnReturn", 1.5);
    }
};

TEST_F(PvpEndToEnd, AChallengeRaisesTheRankAndShowsInRecordsAndRankings) {
    arriveAtLevel(36);
    tapAndWait("main/arena");
    tapAndWait("grade_list/btnArena", 2);
    // Both ranks are read before the fight, which changes them. Entry 0 of the list belongs to
    // podium1, the opponent touched next.
    int before = gameData<ArenaInfo>()->Rank, aimedAt = gameData<ArenaPlayerList>()->at(0).Rank;
    tapAndWait("podium1/touch");
    tapAndWait("arenaFight");
    ASSERT_TRUE(wins());
    tapAndWait("balance_win/btnReturn", 2);
    picture("arena_best_rank");
    tapAndWait("arena_historybest/btnFinish");
    // The winner takes over the rank of the beaten opponent, while the outcome keeps the rank he
    // came from.
    EXPECT_EQ(gameData<ArenaInfo>()->Rank, aimedAt);
    EXPECT_EQ(gameData<ArenaOutcome>()->oldRank, before);
    picture("arena");

    tapAndWait("podium6/touch");
    tapAndWait("arenaSweep", 3);
    // This is the whole balance, not a gain, so it includes whatever the challenge before the
    // sweep has paid.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Arena), 40);

    tapAndWait("arena/btnRecord");
    tapAndWait("tb_arena_record/btnRecord", 3);
    picture("arena_replay");
    tapAndWait("balance_data/close");
    tapAndWait("arena_record/close");

    tapAndWait("arena/btnRank", 2);
    EXPECT_EQ(kRankHandler.rankList[ERankType::Arena].SelfRank->Rank, aimedAt);
    tapAndWait("rank_list/close");
    tapAndWait("arena/close");

    tapAndWait("main/serverRank", 2);
    tapAndWait("osrank/tab2");
    picture("rank_race");
    EXPECT_TRUE(kOsRankHandler.getSelfOsRankData(ERankType::RoleLevel));
    tapAndWait("osrank/close");

    kxLinkHelper::execLink("rank");
    driver->run(2);
    picture("rank_hub");
    tapAndWait("tb_rank#2/touch", 2);
    tapAndWait("rank_list/btnAward");
    // Read just before the touch, so that the 100 diamonds can come from this award alone.
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    tapAndWait("tb_rank_award#1/touch");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds + 100);
}

TEST_F(PvpEndToEnd, VictoriesLeadThroughASeriesToTheNextGrade) {
    arriveAtLevel(50);
    tapAndWait("main/arena");
    tapAndWait("grade_list/btnGrade", 2);
    winRaceFight("btnRandomFight");
    winRaceFight("btnRandomFight");
    tapAndWait("btnSelectFight");
    tapAndWait("candidate2/btnFight");
    tapAndWait("messagebox/confirm");
    // The candidate's fight was started by the confirmation above, so only its end is left to wait
    // for. After three victories the score is 40.
    finishRaceFight();
    EXPECT_EQ(gameData<GradeAchieveInfo>()->Score, 40);

    tapAndWait("btnBuff", 4);
    // The buff is drawn but not yet stored; its id stays 0 until btnAccept is tapped.
    EXPECT_EQ(gameData<GradeFightInfo>()->UpgradeBuffId, 0) << "until he accepts it";
    tapAndWait("btnAccept");
    EXPECT_NE(gameData<GradeFightInfo>()->UpgradeBuffId, 0);
    for (int i = 0; i < kGradeSeriesWins; ++i) winRaceFight("btnUpFight");

    driver->waitFor("grade_change/btnTouch");
    // The series is won, yet the client keeps the old grade while the announcement is open.
    // Checking only after the tap would not notice a change that comes too early.
    EXPECT_EQ(gameData<GradeAchieveInfo>()->GradeId, 1) << "until the announcement is closed";
    tapAndWait("grade_change/btnTouch");
    EXPECT_EQ(gameData<GradeAchieveInfo>()->GradeId, 2);

    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    tapAndWait("btnHistory");
    tapAndWait("grade_history/btnGet", 3);
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds + 1000);
    tapAndWait("grade_history/close");
    tapAndWait("grade/btnRecord");
    picture("grade_race_log");
    tapAndWait("grade_log/close");
    tapAndWait("grade/btnRank");
    picture("grade_race_ranking");
}

}  // namespace
}  // namespace kx
