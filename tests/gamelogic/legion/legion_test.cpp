/*
 * Tests guilds at three depths. The LegionEndToEnd tests tap through the real windows against a
 * local server, and change the server's world directly where another person would act. The
 * LegionWindows tests have no server: they store a state, open a window and compare the request it
 * sends or feed it an answer. The last tests call the reel and the log texts alone. In the
 * end-to-end tests the steps build on each other, so a tap works only if the window before it has
 * opened or closed as expected.
 */
#include "../boss/challenge_end_to_end.h"
#include "../story/in_story.h"
#include "gamecore/bubble.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/legion_help.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/legion/openers.h"
#include "gamelogic/legion/reel.h"
#include "legion_state.h"
#include "localserver/game/legion/boss.h"
#include "network/msg_legion.h"

namespace kx {
namespace {

// Each test begins in the city with a veteran who has 3000 more diamonds, so that founding,
// donating and boss fights do not fail for lack of money.
struct LegionEndToEnd : ChallengeEndToEnd {
    LegionEndToEnd() {
        beginAsVeteran();
        commands::give(g_Self.getPlayerId(), {money(EMoneyType::Diamond, 3000)});
        driver->run(2);
    }
    void go(std::string_view link) {
        kxLinkHelper::execLink(link);
        driver->run(2);
    }
    // Finds the server's guild by the ID the client holds, so it works only while the client
    // believes that it is in one. It still does right after the server has dismissed the player,
    // until the client is told.
    static Guild guild() { return Guild::withId(kLegionHandler.legionInfo().LegionId); }
};

TEST_F(LegionEndToEnd, AFounderRunsHisGuildHandsItOverAndLeaves) {
    go("legion");
    tapAndWait("btnNext");
    EXPECT_EQ(text("lbPage"), "2/2");
    // A name with a space inside is refused, and the player stays without a guild. Spaces around a
    // name are only cut off, as the second attempt shows.
    tapAndWait("legion_have_nojoin/btnCreate");
    driver->type("editName", "汉室 复兴");
    tapAndWait("legion_create/btnCreate");
    EXPECT_FALSE(kLegionHandler.isJoinedLegion());
    driver->type("editName", " 汉室复兴 ");
    driver->tap("tb_legionhead#3");
    driver->tap("btnConfirm1");
    tapAndWait("legion_create/btnCreate", 3);
    EXPECT_EQ(text("legion/lbLegionName"), "汉室复兴");
    EXPECT_EQ(guild().base().Icon, 1003);
    tapAndWait("legion/btnBoss");
    EXPECT_FALSE(driver->find("legion_boss"));

    tapAndWait("legion/btnHall");
    tapAndWait("btnManage");
    // Of the three applicants one is refused, one is accepted alone and the last by btnPassAll.
    // With the founder that makes three members, which is why two are left after the kick below.
    ASSERT_EQ(gameDataOrEmpty<LegionApplicantList>()->size(), 3u);
    tapAndWait("btnRefuse");
    tapAndWait("btnPass");
    tapAndWait("btnPassAll");
    EXPECT_FALSE(kLegionHandler.hasRedLegionHall());
    // The second tap must not repeat the recruitment in the world chat, so exactly one such
    // message is expected after two taps.
    for (int i = 0; i < 2; ++i) tapAndWait("btnRecruit");
    EXPECT_EQ(std::ranges::count(kChatHandler.getChatDatasByType(EChatType::EWorld), "【汉室复兴】军团招募成员",
                                 &ChatMessage::Content),
              1);
    tapAndWait("btnJoinSet");
    tapAndWait("legionlimitset/btnConfirm0");
    tapAndWait("legionlimitset/btnAdd");
    tapAndWait("legionlimitset/btnSure");
    EXPECT_EQ(text("lbJoinRule"), "21级以上");

    tapAndWait("btnMember");
    tapAndWait("tb_legionmemitem#3");
    driver->waitFor("legionmeminfo/hero1");
    tapAndWait("btnKick");
    tapAndWait("messagebox/confirm");
    EXPECT_EQ(kLegionHandler.members().size(), 2u);
    tapAndWait("btnInfo");
    tapAndWait("btnChangeNotice");
    // The opening bracket comes back as a full-width one, so that the notice shows the characters
    // as typed and cannot insert a face or another tag.
    driver->type("editNotice", "[face=1]，来");
    tapAndWait("change_notice/btnChange");
    tapAndWait("legion_change/close");
    EXPECT_EQ(text("hall_info/lbNotice"), "［face=1]，来");
    tapAndWait("hall_info/btnDonate");
    for (int i = 0; i < 4; ++i) tapAndWait("btnDiamond");
    EXPECT_EQ(text("legion_donate/lbExp"), "300/1000");
    tapAndWait("legion_donate/close");
    tapAndWait("btnLog");
    picture("legion_log");

    tapAndWait("btnMember");
    tapAndWait("tb_legionmemitem#2");
    tapAndWait("legionmeminfo/btnManage");
    tapAndWait("legion_manage/btnLeader");
    // The office changes at once, but the open hall keeps the buttons it was built with.
    EXPECT_NE(kLegionHandler.getSelfOffice(), ELegionOfficial::Leader);
    EXPECT_TRUE(driver->find("btnManage")) << "until the hall opens again";
    tapAndWait("btnInfo");
    tapAndWait("btnQuit");
    tapAndWait("btnYes");
    EXPECT_FALSE(driver->find("legion_have_join") || driver->find("legion"));
    go("legion");
    // Having left a guild, the player first gets the window that offers to clear the waiting time.
    // Only the second quick join, after btnClear, takes him in.
    tapAndWait("btnQuickJoin");
    tapAndWait("btnClear");
    tapAndWait("btnQuickJoin");
    EXPECT_EQ(text("legion/lbLegionName"), guild().base().LegionName);
}

TEST_F(LegionEndToEnd, AnApplicantIsTakenInPlaysAllActivitiesAndIsRemovedInMidSpin) {
    // The link asks for the banquet while the player has no guild, so he lands among the guilds to
    // join. The client remembers the target and opens the banquet by itself once he has been
    // accepted.
    go("legion_dinner");
    driver->type("editSearch", "江东");
    tapAndWait("btnSearch");
    tapAndWait("tb_legionitem");
    tapAndWait("btnReq");
    driver->waitFor("legion_dinner");
    std::int64_t stamina = kMoneyHandler.count(EMoneyType::Tili);
    tapAndWait("btnFree");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Tili), stamina + 50);
    tapAndWait("legion_dinner/close");
    // Another update of the game data must not follow the remembered link again.
    sendEvent(Event_Update_GameData);
    EXPECT_FALSE(driver->find("legion_dinner")) << "the link led there once";

    tapAndWait("legion/btnBless", 2);
    tapAndWait("legion_bless/btnBless");
    tapAndWait("messagebox/confirm", 0.6);
    // The wait is only 0.1 so that the next check falls into the running effect: the cost already
    // belongs to the second blessing while the slot's text is still to come. The longer run
    // afterwards lets the effect end.
    tapAndWait("nodeSlot1/btnTouch", 0.1);
    EXPECT_EQ(text("legion_bless/lbCost"), str(kxLegionBlessTable.getRecord(2)->cost)) << "the effect still runs";
    driver->run(1);
    EXPECT_EQ(text("nodeSlot1/lbEffect"), "Lv.1 物理攻击提高5%");
    tapAndWait("legion_bless/close");

    // The other members may have left the boss so little life that one fight would beat him.
    world().transact([] { beginBossLadder(guild(), guild().read<LegionBossInfo>().BossId); });
    tapAndWait("legion/btnBoss", 2);
    tapAndWait("legion_boss/btnFight");
    driver->run(1.5);
    tapAndWait("embattle/btnFight");
    // Counted after the line-up and before the choice of a buff, so the difference of 80 covers
    // that choice and the fight alone.
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    tapAndWait("btnSelect2");
    tapAndWait("legion_bossbuff/btnFight");
    // A whole battle is played before the result appears, hence the far longer limit.
    driver->waitFor("worldboss_balance", 400);
    picture("legion_boss_result");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds - 80);
    driver->tapAt({60, 360});
    driver->run(2);
    tapAndWait("legion_boss/btnSweep", 3);
    // The sweep does not show this window in every run; left open, it would lie over the boss
    // window that the next steps use.
    if (driver->find("awardmuchshow")) tapAndWait("awardmuchshow/close");
    EXPECT_EQ(text("legion_boss/lbAttempts"), "攻击次数:1/3");
    picture("legion_boss");
    tapAndWait("legion_boss/btnAward");
    tapAndWait("tb_legionbossaward#1/btnGet");
    EXPECT_TRUE(kLegionHandler.getLegionBossAward(1));
    tapAndWait("legion_bossaward/close");
    tapAndWait("legion_boss/btnRank", 3);
    picture("legion_boss_ranking");
    tapAndWait("legion_bossrank/close");
    tapAndWait("legion_boss/btnRecord");
    tapAndWait("boss_record/close");
    tapAndWait("legion_boss/close");

    tapAndWait("legion/btnRolling");
    // The wait of 7 outlasts the reels, which the reel test below gives 200 / 30, about 6.7
    // seconds, to stop. Gold is counted after the start, so the comparison sees only what btnEnd
    // pays.
    tapAndWait("btnStart", 7);
    std::int64_t gold = kMoneyHandler.count(EMoneyType::Gold);
    tapAndWait("btnEnd");
    EXPECT_GT(kMoneyHandler.count(EMoneyType::Gold), gold);
    // Half a second leaves the reels turning, so the removal arrives in the middle of a spin.
    tapAndWait("btnStart", 0.5);
    // The dismissal changes only the server's world; the sync afterwards sends the guild data by
    // which the client learns of it. Both happen in one transaction.
    world().transact([] {
        Role& role = world().role(g_Self.getPlayerId());
        guild().dismiss(role);
        role.sync(MSG_ID::GS_Legion_Data_Req);
    });
    driver->waitFor("the removal", [] { return !kLegionHandler.isJoinedLegion(); });
    EXPECT_FALSE(driver->find("legion_rolling") || driver->find("legion"));
    EXPECT_FALSE(kLegionHandler.hasRedPoint());
    tapAndWait("challenges");  // touches are not blocked any more
}

TEST_F(LegionEndToEnd, WhoLosesHisGuildWhileTheConnectionIsDownIsToldHowWhenItIsBack) {
    // In the first way the request only provides an answer to lose, and the removal happens on the
    // server meanwhile. In the second the lost answer is the one to his own leaving. The removal
    // has to come first: quick join works directly after it, while after leaving it needs
    // btnClear, as in the founder's test.
    const std::pair<std::function<void()>, std::string> kWays[] = {
        {[] {
             send(GS_Legion_Members_Req{});
             world().transact([] { guild().dismiss(world().role(g_Self.getPlayerId())); });
         },
         "您已被剔除军团"},
        {[] { send(GS_Legion_Quit_Req{}); }, "退出军团成功"},
    };
    for (const auto& [way, expected] : kWays) {
        go("legion");
        tapAndWait("btnQuickJoin");
        std::vector<std::string> toasts;
        // Collects the messages instead of showing them. The replacement refers to toasts, which
        // lives for one round of the loop, so the old function has to be put back before the round
        // ends.
        auto show = std::exchange(g_Bubble.show, [&](const std::string& text, auto&&...) { toasts.push_back(text); });
        loseAnswerTo(way);
        g_Bubble.show = show;
        // Exactly one: the message must neither be missing after the reconnection nor come twice.
        EXPECT_EQ(std::ranges::count(toasts, expected), 1) << expected;
        EXPECT_FALSE(driver->find("legion"));
    }
}

TEST_F(LegionEndToEnd, ADonorIsPromotedAndKnowsItAfterTheNextLogin) {
    go("legion_donate");
    tapAndWait("btnQuickJoin");
    // Three donations in diamonds are enough for the promotion. The server decides on it, so the
    // test waits for the client to hear of it.
    for (int i = 0; i < 3; ++i) tapAndWait("btnDiamond");
    driver->waitFor("the promotion", [] { return kLegionHandler.isOfficer(); });
    // Logging in again drops what the client had, so the office checked next has to come from the
    // server.
    comeBack();
    driver->waitFor("the guild", [] { return kLegionHandler.getSelfOffice() == ELegionOfficial::Adviser; });
    EXPECT_TRUE(kLegionHandler.hasBossFight());
    EXPECT_FALSE(kLegionHandler.hasRedPointDonate());
}

// For a player, loading takes more than a second, in which the server already speaks to him.
TEST_F(LegionEndToEnd, ALeaderWhoComesBackTheNextDayFindsNothingOpenButTheCity) {
    std::int64_t id = g_Self.getPlayerId();
    // The guild is founded on the server, without any window. The client ends before the clock
    // moves by a day, so that the next start is a login on a new day.
    commands::edit(id, [](Role& leader) { Guild::found(leader, 1001, "汉室复兴", 20, false); });
    end();
    world().advanceClock(kDay);
    start();
    closeNotices();
    driver->tap("enter");
    // The condition is asked again and again while the city loads, and each time it makes the
    // server send the guild data. This way some of the data arrives before the city is there to
    // show it.
    driver->waitFor("the city", [&] {
        commands::edit(id, [](Role& leader) { leader.sync(MSG_ID::GS_Legion_Data_Req); });
        return inCity();
    });
    driver->waitFor("the guild", [] { return gameData<LegionDetail>() != nullptr; });
    // Gives a window that the guild data might open time to appear; then only "main" may be shown.
    driver->run(1);
    for (const kxBaseWnd* wnd : kxWndScene::current().shown()) EXPECT_EQ(wnd->name(), "main");
}

TEST_F(LegionEndToEnd, AMemberWhoJoinsTakesNoTouchAway) {
    go("legion");
    tapAndWait("btnQuickJoin");
    tapAndWait("legion/btnHall");
    tapAndWait("btnMember");
    std::size_t members = kLegionHandler.members().size();
    // The finger goes down on the member list and stays there, so the list is rebuilt under a
    // touch that is still going on.
    stage().touches().began(1, {740, 300});
    world().transact([] {
        auto roles = world().roles();
        // Takes the first role without a guild. The world has to contain one, as the result of the
        // search is used at once.
        guild().admit(**std::ranges::find_if(roles, [](Role* bot) { return !bot->read<LegionInfo>().LegionId; }));
        world().role(g_Self.getPlayerId()).sync(MSG_ID::GS_Legion_Data_Req);
    });
    driver->waitFor("the new member", [&] { return kLegionHandler.members().size() > members; });
    // Whatever took the touch at the start must still hold it after the list has grown.
    EXPECT_FALSE(stage().touches().claims(1).empty());
}

TEST_F(LegionEndToEnd, LateEmptyAndHostileAnswersDoNoHarm) {
    go("legion");
    tapAndWait("btnQuickJoin");
    tapAndWait("legion/btnRolling");
    tapAndWait("legion_rolling/close");
    // This answer comes after the rolling window has closed, so there is nothing left to spin.
    story::answer(MSG_ID::GS_LegionAux_Rolling_Ack, str(R"({"LegionInfo":)", toJson(kLegionHandler.legionInfo()), '}'));
    tapAndWait("legion/btnHall");
    tapAndWait("btnLog");
    // The first entry has a time far out of range and a name with colour tags, format signs, a
    // line break and 100,000 letters; the second has a negative time, the third an unknown text
    // key.
    std::vector<LegionLogEntry> log{{1e15, {"legion.join", {"[/color][color=0x%s%n\n😀" + std::string(100'000, 'x')}}},
                                    {-1, {"legion.donate.gold", {"甲"}}},
                                    {0, {"unknown", {"乙"}}}};
    legion::answer(MSG_ID::GS_LegionAux_LogList_Ack, "LogList", log);
    auto shown = gameData<LegionLogList>();
    // The name is cut to 13 characters, 8 from "[/color]" and 5 from "[colo", followed by an
    // ellipsis. Its opening brackets become full-width, so that only the colour tags around the
    // name take effect. The unknown key below gives an empty text.
    EXPECT_EQ(kxLegionHelp::getLogText((*shown)[0]), "[color=0x3CB317]［/color]［colo…[/color] 加入了军团");
    EXPECT_EQ(kxLegionHelp::getLogText((*shown)[2]), "");
    for (MSG_ID id : {MSG_ID::GS_LegionAux_LogList_Ack, MSG_ID::GS_Legion_Kick_Ack, MSG_ID::GS_Legion_Apply_Ack,
                      MSG_ID::GS_Legion_TipsInfo_Ack, MSG_ID::GS_Legion_NameChange_Ack})
        story::answer(id, "{}");
    // Answers without their fields must leave the log that was there and must not invent an
    // application.
    EXPECT_EQ(gameData<LegionLogList>(), shown);
    EXPECT_TRUE(gameDataOrEmpty<LegionsApplied>()->empty());

    tapAndWait("legion_have_join/close");
    tapAndWait("legion/close");
    send(GS_Legion_Data_Req{});
    driver->run(1);
    EXPECT_FALSE(driver->find("legion")) << "nobody has asked for the window";
}

using LegionWindows = story::InStory;

// The server decides who may do so, and whether he can pay for it.
TEST_F(LegionWindows, AskNothingBeforeTheySend) {
    // Returns a function that opens the window on the given tab, so that the cases below can share
    // one type.
    auto changeTo = [](ELegionChangeTab tab) { return [tab] { showLegionChangeWnd(tab); }; };
    const std::tuple<std::function<void()>, std::string, std::string> kButtons[] = {
        {[] { showLegionManage(legion::member(2)); }, "btnLeader", R"(gs.legion.officialset {"PlayerId":900002,)"},
        {[] { showLegionManage(legion::member(2)); }, "btnAdviser", R"(gs.legion.officialset {"PlayerId":900002,)"},
        {changeTo(ELegionChangeTab::Icon), "change_icon/btnChange", R"(gs.legion.iconchange {"Icon":1001})"},
        {[] { showLegionJoinCdClearWnd(900, JoinCdKind::Cooldown); }, "btnClear", "gs.legion.clearjoincd"},
        {[] {
             // 1.8e9 is 08:00 in Greenwich, and five hours more make 13:00. Taking off the time
             // zone's offset makes it one o'clock on the local clock in whatever zone the test
             // runs.
             constexpr double kOneOClock = 1.8e9 + 5 * kHour;  // in the afternoon, in Greenwich
             kTimeHandler.setServerTime(kOneOClock - kTimeHandler.getTimeZoneDelt());
             showLegionDinner();
         },
         "btnVip", R"(gs.legionaux.dinner {"Index":1,"Type":2})"},
        {showLegionRolling, "btnStart", "gs.legionaux.rolling"},
        {showLegionBossWnd, "btnFight", "gs.legionboss.fightpreview"},
    };
    for (const auto& [show, button, request] : kButtons) {
        // Every case starts from a fresh leader without a single diamond. The request must go out
        // all the same, with no question or refusal from the client before it.
        legion::join();
        editGameData<LegionDetail>([](LegionDetail& guild) { guild.LegionBossInfo.PassState = ECommonState::YES; });
        story::haveMoney(EMoneyType::Diamond, 0);
        show();
        pass(1.5);
        // Only the beginning is compared, so a case can stop after the fields it cares about.
        EXPECT_EQ(tap(button).substr(0, request.size()), request) << button;
        for (std::string_view wnd : {"wndLegionDinner", "wndLegionRolling", "wndLegionChange"}) hideWnd(wnd);
    }
}

TEST_F(LegionWindows, AnApplicationBringsBackTheRecommendationsAndOutlastsAReconnection) {
    using legion::answer;
    story::have(LegionInfo());
    showLegionNoWnd();
    answer(MSG_ID::GS_Legion_Recommend_Ack, "RecommendList",
           legion::several(12, [](int number) { return legion::guild(number); }));
    // Twelve recommendations fill two pages. The single search result replaces them and needs no
    // page label, so the label's return shows that the recommendations are back.
    answer(MSG_ID::GS_Legion_Search_Ack, "SearchList", std::vector{legion::guild(3)});
    pass(1.5);
    EXPECT_FALSE(driver.find("lbPage"));
    send(GS_Legion_Apply_Req{.LegionId = 3});
    // The answer does not name a guild, so the client has to know from its own request that it was
    // guild 3.
    receiveFrame(packFrame(MSG_ID::GS_Legion_Apply_Ack, R"({"Ret":0})", 3, g_Login.appsecret));
    pass(0.3);
    EXPECT_EQ(text("lbPage"), "1/2");
    updateGameData({}, {});
    EXPECT_TRUE(kLegionHandler.isApplied(3));
}

TEST_F(LegionWindows, OfferAMissedBanquetUntilMidnight) {
    // The server time plus the zone's offset is a whole number of days here, which makes it
    // midnight on the local clock. The banquet lasts from 21:00 to 23:00 and is tried at 22:00,
    // one second before midnight and one second after.
    double midnight = 20000. * kDay - kTimeHandler.getTimeZoneDelt();
    LegionDinner banquet{midnight - 3 * kHour, midnight - kHour};
    const std::pair<double, bool> kCases[] = {
        {midnight - 2 * kHour, false}, {midnight - 1, true}, {midnight + 1, false}};
    for (auto [time, missed] : kCases) {
        kTimeHandler.setServerTime(time);
        EXPECT_EQ(kxLegionHelp::isMissed(banquet), missed) << time - midnight;
    }
}

TEST(LegionReel, StopsOnItsSymbolAndKeepsAHead) {
    // Each case gives the symbol shown before, the one drawn and the offset at rest. The last
    // draws 99 and must still come to a stop. The same offset is expected of reels 1 and 5.
    const std::tuple<int, int, double> cases[] = {
        {0, 2, -704}, {3, 1, -176}, {1, 7, -264}, {7, 3, -264}, {2, 99, -176}};
    for (auto [before, drawn, offset] : cases)
        for (int number : {1, 5}) {
            LegionReel reel(number);
            reel.show(before);
            reel.spinTo(drawn);
            // 200 steps of 1/30 are about 6.7 seconds, in which the reel has to stop. It must rest
            // exactly on the offset, as the comparison allows no rounding.
            for (int frame = 0; frame < 200; ++frame) reel.step(1 / 30.);
            EXPECT_TRUE(reel.stopped());
            EXPECT_EQ(reel.offset(), offset) << before << " to " << drawn;
        }
}

TEST(LegionHelp, TypedEventsBecomeText) {
    using namespace kxLegionHelp;
    EXPECT_EQ(getLogDesc({"甲", ELegionLogType::Donate, 20, EMoneyType::Diamond}), "【甲】捐献了20钻石");
    // Each function knows its own kinds of events: joining a banquet gives no text here, but does
    // in getPartyLogDesc.
    EXPECT_EQ(getLogDesc({"甲", ELegionLogType::JoinDinner}), "");
    EXPECT_EQ(getPartyLogDesc({"甲", ELegionLogType::JoinDinner, 1}), "【甲\t】以贵宾的身份参加了宴会");
    EXPECT_EQ(getBlessLogDesc({"甲", EAttrType::HP, 100, 5}), "【甲】花费100钻石进行【血量祈福】，血量加成为5%");
}

}  // namespace
}  // namespace kx
