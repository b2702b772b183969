// Answers that come late, empty or not at all, in the windows of the ranked race and of the rankings.
#include "../in_game.h"
#include "gamelogic/grade_race/openers.h"
#include "gamelogic/rank/openers.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_grade_race.h"
#include "network/net_tip_connecting.h"
#include "platform/draw/label.h"
#include "race_state.h"

namespace kx {
namespace {

// Feeds the windows with answers of the test's own making and checks what they show or send.
// InGame collects requests in sent and complaints in complaints, which tests empty with
// std::exchange after checking them.
struct PvpWindows : InGame {
    // The waiting spinner is switched off and one frame is run, so that a test can look at the
    // result, or tap, directly after the call.
    void answer(MSG_ID id, const std::string& json) {
        receiveFrame(packFrame(id, json, 3, g_Login.appsecret));
        kxNetTipConnecting::spinner(false);
        driver.frame();
    }
    static std::string withRace(const GradeRaceInfo& race) { return str("{\"GradeRaceInfo\":", toJson(race), '}'); }
    // The control must exist and be a label: find() is dereferenced unchecked, and the cast to a
    // reference throws for another type.
    std::string text(std::string_view control) { return dynamic_cast<Label&>(*driver.find(control)).text(); }
};

TEST_F(PvpWindows, AMatchWithoutABattleEndsAndACancelledOneStartsNothing) {
    showGradeMatchWnd(EGradeFightType::Random);
    // Even an empty answer counts as a match found. With no battle in it, the window must close by
    // itself instead of waiting for a fight.
    answer(MSG_ID::GS_GradeRace_RandomFightStart_Ack, "{}");
    EXPECT_TRUE(driver.find("layerMatched"));
    driver.run(5);
    EXPECT_FALSE(driver.find("grade_match"));
    showGradeMatchWnd(EGradeFightType::Random);
    // The error names the request it refuses, which is how the window knows that its search has
    // failed.
    answer(MSG_ID::ErrorCode_Ack, str("{\"ReqMsgId\":", int(MSG_ID::GS_GradeRace_RandomFightStart_Req), '}'));
    EXPECT_TRUE(driver.find("grade_match")) << "it asks again";
    EXPECT_EQ(std::exchange(complaints, ""), "error 0: 0\n");
    driver.run(17);
    EXPECT_FALSE(driver.find("grade_match"));

    answer(MSG_ID::GS_GradeRace_UpgradeFightStart_Ack, R"({"BattleInfo":{}})");
    driver.run(5);
    EXPECT_FALSE(driver.find("combat"));
}

TEST_F(PvpWindows, ALateOrUnknownBuffIsAppliedAndBlocksNothing) {
    // The player sees buff 7009, but the answer, which arrives when the window is already closed,
    // says 7003. The answer's value must win.
    kGradeHandler.buffId = 7009;
    showGradeBuffWnd();
    driver.run(4);
    driver.tap("btnAccept");
    EXPECT_FALSE(driver.find("grade_buff"));
    answer(MSG_ID::GS_GradeRace_UpgradeBuff_Ack, withRace(someSeries()));
    EXPECT_EQ(gameData<GradeFightInfo>()->UpgradeBuffId, 7003);
    showGradeDataWnd();
    driver.run(1);
    // The achievements in someRace() hold 48 and 32, and someSeries() keeps them: 32 of 48 is
    // 66.67%.
    EXPECT_EQ(text("lbRate"), "66.67%");
    driver.tap("grade_data/close");
    EXPECT_FALSE(driver.find("grade_data"));
}

TEST_F(PvpWindows, AConfirmationWithNothingToAnnounceIsAppliedAtOnce) {
    GradeRaceInfo decided = someSeries();
    decided.FightInfo->RaceState = kGradeRaceDecided;
    send(GS_GradeRace_Data_Req{}, Wish::Window);
    // A decided race makes the client send a confirmation. When the answer to it is still decided,
    // no second one may follow, since each would bring the next.
    answer(MSG_ID::GS_GradeRace_Data_Ack, withRace(decided));
    EXPECT_EQ(std::exchange(sent, ""), "gs.graderace.upgradeconfirm {}");
    answer(MSG_ID::GS_GradeRace_UpgradeConfirm_Ack, withRace(decided));
    EXPECT_EQ(sent, "") << "or both sides would go on for ever";
    answer(MSG_ID::GS_GradeRace_UpgradeConfirm_Ack, withRace(someRace()));
    driver.run(1);
    EXPECT_EQ(text("lbNeed"), "再获得20积分开启晋级赛");
}

TEST_F(PvpWindows, TheRaceStaysOpenWhenThePlayersDataIsFetchedAnew) {
    send(GS_GradeRace_Data_Req{}, Wish::Window);
    answer(MSG_ID::GS_GradeRace_Data_Ack, withRace(someRace()));
    // The conversion keeps only the base part of the race, so the snapshot lacks the achievements
    // and the fight record. The window must still find those from the earlier answer.
    auto snapshot = JsonDoc::parse(str("{\"GradeRaceBaseInfo\":", toJson(GradeRaceBaseInfo(someRace())), '}'));
    updateGameData(*snapshot, snapshot->root());
    driver.run(1);
    EXPECT_TRUE(driver.find("btnRandomFight"));
}

TEST_F(PvpWindows, ARankingIsFiledUnderTheTabThatAskedForIt) {
    double end = kTimeHandler.getServerTime() + 30;
    story::have(OpsActivityInfo{{{ERankType::Force, end}, {ERankType::FV, end}}});
    showOsRankWnd();
    static_cast<kxTabWnd*>(kxWndScene::current().found("wndOsRank"))->selectTab("tab2");
    EXPECT_EQ(sent, R"(gs.openserver.ranklist {"RankType":2})") << "without waiting for the first tab's answer";
    // The answer comes after the switch to tab2, yet belongs to the request of the first tab. It
    // must be filed under Force, the first entry of the activity, and leave FV empty.
    answer(MSG_ID::GS_OpenServer_RankList_Ack, str("{\"RankList\":", toJson(someRanking(1, 12003, 0)), '}'));
    EXPECT_TRUE(kOsRankHandler.getOsRankDetail(ERankType::Force, 1));
    EXPECT_FALSE(kOsRankHandler.getOsRankDetail(ERankType::FV, 1));
    driver.run(1);
    // Less than 30 seconds are left and the label reads 00:01, so it counts hours and minutes and
    // rounds a started minute up.
    EXPECT_EQ(text("osrank/lbTime"), "结束倒计时：00:01");
}

}  // namespace
}  // namespace kx
