/*
 * Checks the trials twice over: played through against the local server, and as a window fed with
 * made-up records. The second way covers the refusals and the moments at which the enemies are
 * requested.
 */
#include "gamecore/player/trial.h"

#include "../boss/challenge_end_to_end.h"
#include "../story/in_story.h"
#include "gamelogic/trial/openers.h"

namespace kx {
namespace {

TEST_F(ChallengeEndToEnd, AllFiveTrialsAreWonAndSwept) {
    beginAsVeteran();
    enterChallenge("btnTrial");
    for (ETrialType type : kTrialTypes) {
        int number = static_cast<int>(type);
        tapAndWait(str("nodeTrials", number, "/btnTrials"));
        picture(str("trial_", number));
        tapAndWait("trial/btnFight2");
        // Stops the test on a defeat, since the steps below need the window of a victory.
        ASSERT_TRUE(wins()) << number;
        tapAndWait("balance_win/btnNext");
        tapAndWait("trial/btnSweep");
        EXPECT_EQ(kTrialHandler.entry(type).Level, 2);
        // The fight and the sweep each use one attempt, which leaves none and so no red dot.
        EXPECT_EQ(kTrialHandler.entry(type).CombatCount, 2);
    }
    EXPECT_FALSE(kTrialHandler.hasRedPoint());
}

using Trials = story::InStory;

TEST_F(Trials, SayWhyTheyCannotBeChosenOrBought) {
    double now = kTimeHandler.getServerTime();
    story::setPlayerLevel(31);
    // Each trial is shut for another reason. The second opens in 7800 s, which is 2 h 10 min and
    // is announced as 2 hours, and the fourth needs level 36 while the player has 31.
    story::have(TrialInfo{{{ETrialType::RoundKill, 1, 2, 2, 99, now - 9, now + 9999},
                           {ETrialType::RoundLive, 1, 2, 0, 0, now + 7800, now + 9999},
                           {ETrialType::ImageFight, 1, 2, 0, 0, now - 99, now - 9},
                           {ETrialType::NarrowMeet, 1, 2, 0, 0, now - 9, now + 9999}}});
    showTrialWnd();
    pass(1.5);
    for (auto [control, why] : {std::pair("nodeTrials2/btnTrials", "2小时后开启"),
                                {"nodeTrials4/btnTrials", "36"},
                                {"trial/btnAdd", "今日购买已达上限"}}) {
        EXPECT_EQ(tap(control), "") << control;
        EXPECT_NE(toast.find(why), toast.npos) << toast;
    }
    EXPECT_FALSE(kTrialHandler.hasRedPoint()) << "used up, to come, over and locked";
}

TEST_F(Trials, AskForTheirEnemiesOnlyWhenThoseChange) {
    auto preview = [](int type) { return str("gs.trial.fightpreview {\"TrialType\":", type, '}'); };
    // Lets earlier requests go out and clears the record of them, so that only what the action
    // itself sends is returned.
    auto sentAfter = [this](auto act) {
        pass(0.1);
        sent = "";
        act();
        return sent;
    };
    double now = kTimeHandler.getServerTime();
    TrialInfo info{{{ETrialType::RoundKill, 1, 2, 0, 0, now - 9, now + 9999},
                    {ETrialType::RoundLive, 1, 2, 0, 0, now - 9, now + 9999}}};
    story::setPlayerLevel(31);
    story::have(info);
    EXPECT_EQ(sentAfter([] { showTrialWnd(); }), preview(1));
    pass(1.5);
    EXPECT_EQ(tap("nodeTrials2/btnTrials"), preview(2));
    // The second trial is the chosen one. A higher count keeps its enemies, but a higher level
    // brings new ones and must ask again.
    ++info.TrialList[1].CombatCount;
    EXPECT_EQ(sentAfter([&] { story::have(info); }), "") << "a sweep leaves them as they are";
    ++info.TrialList[1].Level;
    EXPECT_EQ(sentAfter([&] { story::have(info); }), preview(2));
    EXPECT_EQ(sentAfter([] { sendEvent(Event_Update_GameData); }), preview(2));
}

}  // namespace
}  // namespace kx
