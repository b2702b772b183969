/*
 * Follows a server's answer from its frame to the player's data and the events that announce it.
 * receive() packs JSON into a signed frame and hands it to receiveFrame(), which runs the steps
 * that ANSWER has registered below for that message. Steps, windows and listeners write to g_done,
 * and the tests compare its order. Most of the state is global, so the fixture clears the notes
 * and the game data before each test. Pending requests and the timers of the connection are also
 * tried on their own, with times passed in.
 */
#include "network/answer.h"

#include "gamebase/fill_text.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/player_windows.h"
#include "network/connection_watch.h"
#include "network/login.h"
#include "network/request.h"
#include "platform/node.h"
#include "platform/text.h"

#include <gtest/gtest.h>

namespace kx {

struct TestShop {
    // Raised when this record has changed; one of the tests below listens for it.
    static constexpr GameEvent event = Event_Update_Shop;
    int Level = 0;
    std::vector<int> Goods;
};
RECORD(TestShop, Level, Goods)

namespace {

std::vector<std::string> g_done;  // what the steps did, in order
// Two of them, so that two answers can be held at once and finished in either order.
Held g_first, g_second;
// Not reset by the fixture: a test that reads it first receives an answer whose step writes it.
bool g_raised = false;

Step note(const char* what) {
    // The step keeps the pointer and not the text, so what must outlive it, as a literal does.
    return [what](const Answer& answer) { g_done.push_back(str(what, answer.wished() ? " wished" : "")); };
}

// Notes how the gold changes, and which new hero is shown.
struct AnswerTest : testing::Test {
    Ref<Node> listener = make<Node>();
    AnswerTest() {
        g_done.clear();
        // Comes before the listener is registered, so that no event of the reset gets into the
        // notes.
        resetGameData();
        registerEvent(*listener, Event_Update_Money,
                      [] { g_done.push_back(str("gold ", kMoneyHandler.count(EMoneyType::Gold))); });
        g_PlayerWindows.showBarGetHeroCardWnd = [](auto& heroes, auto&&) {
            g_done.push_back(str("hero ", heroes.at(0).Id));
        };
    }
    ~AnswerTest() override { g_PlayerWindows = {}; }
    // An answer that sets the gold to n and awards the hero with id n.
    static std::string gold(int n, std::string_view more = "") {
        // What more adds stands inside the outer object, after AwardList, and so must begin with a
        // comma.
        return fillText(
            R"({"DataChange":{"Money":{"Update":[{"Id":1,"Count":%d}]},"Hero":{"Update":[{"HeroBaseInfo":{"TemplateId":%d}}]}},)"
            R"("AwardList":[{"Type":5,"Id":%d,"Count":1}]%s})",
            n, n, n, more);
    }
    static void receive(MSG_ID id, std::string_view msg) { receiveFrame(packFrame(id, msg, 1, g_Login.appsecret)); }
};

}  // namespace

// The step in the middle throws an int, which is no std::exception. That "after" is still noted
// and g_raised is set shows that whatever a step throws is contained.
ANSWER(
    GS_Shop_Data_Ack, note("before"), store<TestShop>, [](const Answer&) { throw 1; }, raise(g_raised), note("after"))
ANSWER(GS_Shop_Buy_Ack, replace<&TestShop::Goods>, applyDelta(quiet))
ANSWER(GS_Shop_Reflush_Ack, replace<TestShop>, applyDelta)
ANSWER(GS_Activity_Turntable_Ack, hold(g_first))
ANSWER(GS_Activity_LuckyDiamond_Ack, hold(g_second))
ANSWER(GS_Legion_Data_Ack, [](const Answer&) { g_raised = g_PendingRequests.add({MSG_ID::GS_Legion_Data_Req, "{}"}); })

namespace {

TEST_F(AnswerTest, StepsRunInOrderAndOneThatThrowsStopsNoOther) {
    g_PendingRequests.add({MSG_ID::GS_Shop_Data_Req, "{}", Wish::Window});
    receive(MSG_ID::GS_Shop_Data_Ack, R"({"TestShop":{"Level":3,"Goods":[1,2]}})");
    // No request is pending any more, hence no "wished" in the second pair of notes.
    receive(MSG_ID::GS_Shop_Data_Ack, "{}");
    EXPECT_EQ(g_done, std::vector<std::string>({"before wished", "after wished", "before", "after"}));
    EXPECT_TRUE(g_raised);
    EXPECT_EQ(gameData<TestShop>()->Level, 3) << "an absent record leaves the old one";
}

TEST_F(AnswerTest, WhatAnAnswerOpensDoesNotAskForTheSameAgain) {
    g_PendingRequests.add({MSG_ID::GS_Legion_Data_Req, "{}"});
    receive(MSG_ID::GS_Legion_Data_Ack, "{}");
    // The step asks for the same data while its answer is being handled. The request still counts
    // as pending then, so add() declines it.
    EXPECT_FALSE(g_raised);
    receive(MSG_ID::GS_Legion_Data_Ack, "{}");
    EXPECT_TRUE(g_raised) << "a push answers no request";
    // The second answer's step has left a request pending, which would otherwise remain for the
    // tests that follow.
    g_PendingRequests.clear();
}

TEST_F(AnswerTest, RecordsComeFromTheSnapshotAndFromAnswers) {
    EXPECT_FALSE(gameData<TestShop>());
    auto snapshot = JsonDoc::parse(R"({"TestShop":{"Level":1,"Goods":[5]}})");
    resetGameData(*snapshot, snapshot->root());
    // Holds on to the old record, to show that an answer puts a new one in its place instead of
    // writing into it.
    auto before = gameData<TestShop>();
    ASSERT_TRUE(before);
    receive(MSG_ID::GS_Shop_Buy_Ack, gold(9, R"(,"Goods":[6,7])"));
    // Only the member named in replace<> is taken from the answer; Level stays as the snapshot had
    // it.
    EXPECT_EQ(gameData<TestShop>()->Goods, std::vector({6, 7}));
    EXPECT_EQ(gameData<TestShop>()->Level, 1);
    EXPECT_EQ(before->Goods, std::vector({5})) << "a reader of the old record is not affected";
    receive(MSG_ID::GS_Shop_Reflush_Ack, gold(8));
    // Unlike store, replace removes a record that the answer lacks.
    EXPECT_FALSE(gameData<TestShop>());
    // There is no "hero 9", because the first answer was applied with quiet. In the second, the
    // award is shown before the change of gold is announced.
    EXPECT_EQ(g_done, std::vector<std::string>({"gold 9", "hero 8", "gold 8"}));
}

TEST_F(AnswerTest, EachChangedRecordIsAnnouncedOnceAfterTheLastStep) {
    registerEvent(*listener, Event_Update_Shop,
                  [] { g_done.push_back(str("shop ", gameDataOrEmpty<TestShop>()->Level)); });
    receive(MSG_ID::GS_Shop_Data_Ack, R"({"TestShop":{"Level":3}})");
    EXPECT_EQ(g_done, std::vector<std::string>({"before", "after", "shop 3"}));
    g_done.clear();
    auto snapshot = JsonDoc::parse(R"({"TestShop":{"Level":4},"MoneyList":[]})");
    updateGameData(*snapshot, snapshot->root());
    // Events go out for a snapshot as well, and an empty money list is announced as gold 0.
    EXPECT_EQ(g_done, std::vector<std::string>({"gold 0", "shop 4"}));
    snapshot = JsonDoc::parse(R"({"MoneyList":[]})");
    updateGameData(*snapshot, snapshot->root());
    EXPECT_FALSE(gameData<TestShop>()) << "what a snapshot does not hold may be out of date";
}

TEST_F(AnswerTest, ARequestIsPendingUntilItsAnswerOrItsRefusal) {
    PendingRequests pending;
    EXPECT_TRUE(pending.add({MSG_ID::GS_Shop_Buy_Req, "1"}));
    EXPECT_TRUE(pending.add({MSG_ID::GS_Shop_Buy_Req, "2", Wish::Data, 5}));
    // Same message and same record: it is not sent twice, but the stronger wish is kept, as the
    // Window taken below shows.
    EXPECT_FALSE(pending.add({MSG_ID::GS_Shop_Buy_Req, "1", Wish::Window})) << "a second tap";
    auto first = pending.take(MSG_ID::GS_Shop_Buy_Req);
    EXPECT_EQ(first->record, "1");
    EXPECT_EQ(first->wish, Wish::Window);
    EXPECT_TRUE(pending.add({MSG_ID::GS_Shop_Buy_Req, "1", Wish::Data, 12})) << "works again after the answer";
    // Request "2" was made at 5 and may wait 10 seconds: at 15 it is not yet overdue, at 15.1 it
    // is. Request "1", made again at 12, has time left.
    EXPECT_FALSE(pending.isOverdue(15));
    EXPECT_TRUE(pending.isOverdue(15.1));

    g_PendingRequests.add({MSG_ID::GS_Shop_Buy_Req, "{}"});
    // A refusal has a message id of its own; ReqMsgId tells which request it ends.
    receive(MSG_ID::ErrorCode_Ack, str("{\"RetCode\":31303,\"ReqMsgId\":", int(MSG_ID::GS_Shop_Buy_Req), "}"));
    EXPECT_TRUE(g_PendingRequests.empty());
}

TEST_F(AnswerTest, HeldAnswersNeverBringBackOldTotals) {
    receive(MSG_ID::GS_Activity_Turntable_Ack, gold(1));
    receive(MSG_ID::GS_Activity_LuckyDiamond_Ack, gold(2));
    EXPECT_TRUE(g_done.empty());
    g_second.finish();
    receive(MSG_ID::GS_Shop_Reflush_Ack, gold(3));
    g_first.finish();
    g_first.finish();
    // Finishing the second applies the gold of the first before its own, since totals must go in
    // as they came. The first then has only its hero left to show, and finishing it again does
    // nothing.
    EXPECT_EQ(g_done, std::vector<std::string>({"gold 1", "gold 2", "hero 2", "hero 3", "gold 3", "hero 1"}));

    g_done.clear();
    receive(MSG_ID::GS_Activity_Turntable_Ack, gold(4));
    receive(MSG_ID::GS_Activity_Turntable_Ack, gold(5));
    EXPECT_EQ(g_done, std::vector<std::string>({"hero 4", "gold 4"})) << "a new one finishes the one before";
    receive(MSG_ID::GS_Shop_Buy_Ack, gold(6));
    EXPECT_EQ(g_done.back(), "gold 6");
    // The gold of the held answer 5 goes in before that of 6, but one event serves for both, with
    // the last total.
    EXPECT_EQ(g_done.size(), 3u) << "both changes are announced at once";
    g_first.finish();
}

TEST(ConnectionWatch, BeatsAndReconnectsInTime) {
    Heartbeat heart;
    heart.answered(0);
    std::vector<double> beats;
    double now = 0;
    // No beat is answered here. The first comes after 60 seconds of silence, the others at the
    // first half second more than 6 after the last; soon after the third, the watch wants a new
    // connection.
    for (; heart.due(now) != Heartbeat::Reconnect; now += 0.5) {
        if (heart.due(now) != Heartbeat::Beat) continue;
        beats.push_back(now);
        heart.sent(now);
    }
    EXPECT_EQ(beats, std::vector({60.5, 67.0, 73.5}));
    EXPECT_EQ(now, 74);

    Reconnection reconnection;
    std::string acts;
    for (now = 0; now < 40; now += 0.5)
        if (auto act = reconnection.step(now))
            acts += str(act == Reconnection::Free      ? "free "
                        : act == Reconnection::Connect ? "connect "
                                                       : "give up ",
                        now, ", ");
    // Two rounds of freeing and connecting, then it gives up. From 26 to the end of the loop at
    // 40, step() has nothing more to do.
    EXPECT_EQ(acts, "free 0, connect 2.5, free 13, connect 15.5, give up 26, ");
}

}  // namespace
}  // namespace kx
