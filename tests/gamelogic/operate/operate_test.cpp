/*
 * Drives the windows of timed plans without a server, taps their controls and compares the request
 * sent, the dots on the tabs and the texts shown. The fixture puts a state from samples.h in
 * place, shows the tab of one kind and lets the opening finish before a test acts. Answers from
 * the server are fed in by hand through `setState` and `draw`. The last test plays against the
 * local server instead: it moves the clock on, comes back into the game and then claims, buys and
 * scratches there.
 */
#include "../end_to_end.h"
#include "../in_game.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/task.h"
#include "gamelogic/holiday/openers.h"
#include "gamelogic/shared/item.h"
#include "localserver/world/world.h"
#include "platform/ui/button.h"
#include "samples.h"

namespace kx {
namespace {
using namespace plans;
using Kind = EPlanKind;

struct PlanWindows : InGame {
    PlanWindows() {
        // First looks and reminder choices are remembered in the store, so one left over from
        // earlier would put out a dot that a test expects to be lit. Matching keys are blanked
        // before each test.
        for (const auto& [key, value] : Store::Entries(store().all()))
            if (key.starts_with("gmFirstRed") || key.find("_PropsExchange_") != key.npos) store().set(key, "");
    }
    // Clearing `sent` last drops the requests made by the opening itself, so a test can compare
    // `sent` with the one request of its own tap.
    void open(Kind kind, const OperateInfo& info = everyKind()) {
        show(kind, info);
        driver.run(1.2);
        sent.clear();
    }
    // The kind is used as an index into the tabs. This holds while every earlier kind has exactly
    // one tab, as in `everyKind`; leave a kind out and the later ones are looked up one place too
    // far.
    static bool hasGift(Kind kind) { return kOperateHandler.tabs().at(static_cast<std::size_t>(kind)).hasGift(); }
    std::string text(std::string_view label) { return dynamic_cast<Label&>(*driver.find(label)).text(); }
};

TEST_F(PlanWindows, EachRunningPlanHasATabInOneWindowOnly) {
    OperateInfo info = everyKind();
    // Four changes to the sample: a second hero, a plan moved to the holiday, a plan that ended
    // one second ago and a plan with both times zero. The moved plan has to be counted by the
    // holiday handler and not by the other as well.
    info.LimitTimeHeroList.push_back(info.LimitTimeHeroList[0]);
    info.JiZiList[0].BaseInfo.Type = EOpeartePlanType::Holiday;
    info.LoginSumList[0].BaseInfo.EndTm = kTimeHandler.getServerTime() - 1;
    info.ConsumSumList[0].BaseInfo.StartTm = info.ConsumSumList[0].BaseInfo.EndTm = 0;
    story::have(info);
    EXPECT_EQ(kOperateHandler.getOperateCount(), 16);
    EXPECT_EQ(kOperateHandler.getTimeHeroCount(), 2);
    EXPECT_EQ(kHolidayHandler.getHolidayCount(), 1);
    // Without the first and third words, each of the four sample offers lacks something. One piece
    // of the first word then completes the fourth offer, which asks for nothing else.
    haveItems({{kFirstWord, 0}, {kFirstWord + 2, 0}});
    EXPECT_FALSE(kHolidayHandler.hasHolidayGift());
    haveItems({{kFirstWord, 1}});
    EXPECT_TRUE(kHolidayHandler.hasHolidayGift());
}

TEST_F(PlanWindows, DotsFollowFirstLooksPointsAndReminders) {
    OperateInfo info = everyKind();
    // The second sample target is already reached and could be claimed, which would light the dot
    // whatever the number of tokens. With the targets gone, the dot depends on the one offer,
    // priced at 5 tokens.
    info.PropsExchangeList[0].TargetList.clear();
    info.PropsExchangeList[0].ExchangeList = {{1, 5, 0, 0, pack(1)}};
    story::have(info);
    EXPECT_TRUE(hasGift(Kind::LimitTimeShop));
    open(Kind::LimitTimeShop, info);
    EXPECT_FALSE(hasGift(Kind::LimitTimeShop));

    for (int points : {99, 100}) {
        DailyTaskInfo tasks;
        tasks.TaskTarget.Active = points;
        story::have(tasks);
        EXPECT_EQ(hasGift(Kind::DailyActive), points == 100);
    }
    for (int tokens : {4, 5}) {
        haveItems({{kToken, tokens}});
        EXPECT_EQ(hasGift(Kind::PropsExchange), tokens == 5);
    }
    open(Kind::PropsExchange, info);
    // The 5 tokens are still held, so the dot can go out here only because the reminder was
    // switched off.
    driver.tap("btnTishi");
    EXPECT_FALSE(hasGift(Kind::PropsExchange));
}

TEST_F(PlanWindows, AUsedUpSetOfWordsStaysInSight) {
    OperateInfo info = everyKind();
    auto& offers = info.JiZiList[0].ExchangeList;
    // Three of three exchanges are used. The label counts what is left, hence "0/3" and a disabled
    // button, while the dot goes by the words held and stays lit.
    offers = {{.Index = 1, .Props = {kFirstWord}, .LimitNum = 3, .Count = 3, .AwardList = pack(1)}};
    haveItems({{kFirstWord, 1}});
    open(Kind::JiZi, info);
    EXPECT_EQ(text("lbExchange"), "0/3");
    EXPECT_FALSE(dynamic_cast<Button&>(*driver.find("btnGet#1")).enabled());
    EXPECT_TRUE(hasGift(Kind::JiZi)) << "its words are still held";
}

TEST_F(PlanWindows, APressSendsItsRequestOrTellsWhyNot) {
    story::have(DailyTaskInfo{});
    // The amounts are chosen to split the cases: 4 pays for a single draw but not for `touchBuy2`,
    // and 4 tokens are short of the first offer's 20. Of the boxes, the first is already taken and
    // the second is ready to be claimed.
    story::haveMoney(EMoneyType::LimitVipHero, 4);
    haveItems({{kToken, 4}, {kFirstWord, 0}});
    const struct {
        Kind kind;
        const char *button, *sent;
    } cases[] = {
        {Kind::DailyActive, "btnGet", ""},
        {Kind::BarDraw, "go#1", ""},
        {Kind::LimitVipHero, "touchBuy2", ""},
        {Kind::LimitVipHero, "touchBox1", ""},
        {Kind::LimitVipHero, "touchBox2", R"(gs.operate.limitvipheroaward {"UUID":"限时夺宝","Index":2})"},
        {Kind::LimitVipHero, "touchBuy1", R"(gs.operate.limitvipherodraw {"UUID":"限时夺宝","Count":1})"},
        {Kind::PropsExchange, "btnBuy#1", ""},
        {Kind::PropsExchange, "chest2/box", R"(gs.operate.propsexchangetarget {"UUID":"花灯兑礼","Index":2})"},
        {Kind::ScratchCard, "btnCard2", ""},
        {Kind::JiZi, "btnGet#1", ""},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        open(one.kind);
        driver.tap(one.button);
        driver.run(0.3);
        EXPECT_EQ(sent, one.sent);
        // A press does exactly one of two things: it sends a request or it shows a bubble.
        EXPECT_EQ(driver.find("bubble") != nullptr, sent.empty());
        // The answer settles whatever was sent, and three seconds let a bubble fade. One still on
        // screen would be mistaken for the bubble of the next case.
        setState(everyKind());
        driver.run(3);
    }
}

TEST_F(PlanWindows, AFreeOfferNeedsNoTokenInTheBag) {
    OperateInfo info = everyKind();
    info.PropsExchangeList[0].TargetList.clear();
    // A price of 0 must count as affordable even when the bag has no entry for the token at all,
    // which differs from an entry with count 0.
    info.PropsExchangeList[0].ExchangeList = {{.Index = 1, .PropsNum = 0, .AwardList = pack(1)}};
    kItemHandler.change({}, {kToken});  // Removes the token's record altogether.
    open(Kind::PropsExchange, info);
    EXPECT_TRUE(hasGift(Kind::PropsExchange));
    driver.tap("btnBuy#1");
    EXPECT_EQ(sent, R"(gs.operate.propsexchange {"UUID":"花灯兑礼","Index":1})");
}

TEST_F(PlanWindows, TheLampRunsItsLapsBeforeThePrizeShows) {
    open(Kind::LimitVipHero);
    draw(prizesAt({4}));
    story::haveMoney(EMoneyType::Tili, 7);  // Recovered stamina must not cut the animation short.
    driver.run(2.0);                        // 32 steps and most of the landing
    // At 2.0 seconds the lamp has come to slot 4, but the draw is not over: the buy button is
    // still hidden and the award window is not there. Another 0.4 seconds bring it.
    EXPECT_TRUE(driver.find("spriteLight4"));
    EXPECT_FALSE(driver.find("touchBuy1"));
    EXPECT_FALSE(driver.find("viphero_award"));
    driver.run(0.4);
    EXPECT_TRUE(driver.find("viphero_award"));
}

TEST_F(PlanWindows, ASecondDrawDuringTheLapsHidesNoPrize) {
    open(Kind::LimitVipHero);
    // Both answers arrive before any time passes, so the second meets the first one's animation.
    // The award window must then list two prizes, which is why `award2` is looked for.
    for (int slot : {4, 6}) draw(prizesAt({slot}));  // the second from the preview of a box
    driver.run(3);
    EXPECT_TRUE(driver.find("viphero_award/several/award2"));
}

TEST_F(PlanWindows, PaidPrizesShowOnceWhateverCutsTheDrawShort) {
    // Four ways to disturb a draw: the plan vanishes from the state, the windows close after the
    // answer, they close before it, or another tab is open when it comes. The last one captures
    // `this`, so the list holds `std::function` and not plain pointers.
    const std::function<void()> draws[] = {
        [] { draw(prizesAt({6, 3, 3, 1, 2})), setState({}); },
        [] { draw(prizesAt({6})), hidePlanWnds(); },
        [] { hidePlanWnds(), draw(prizesAt({6})); },
        [this] { open(Kind::LoginSum), draw({coins(EMoneyType::Tili, 1)}); },
    };
    for (const auto& interrupted : draws) {
        SCOPED_TRACE(&interrupted - draws);
        open(Kind::LimitVipHero);
        interrupted();
        driver.run(8);
        // This closes the award window, so finding it after the reopening below would mean that
        // the same prizes were shown a second time.
        driver.tap("viphero_award/btnSure");
        open(Kind::LimitVipHero);
        driver.run(8);
        EXPECT_FALSE(driver.find("viphero_award"));
        EXPECT_TRUE(driver.find("touchBuy1"));
    }
}

TEST_F(PlanWindows, APlanThatReplacesAnotherGetsItsOwnPage) {
    OperateInfo info = everyKind();
    open(Kind::RechargeSum, info);
    // A new UUID makes it a different plan in the same place of the list. The page already open
    // belongs to the old one and reports it as ended; the new title appears once the window is
    // opened afresh.
    info.RechargeSumList[0].BaseInfo.UUID = info.RechargeSumList[0].BaseInfo.Title = "新的累充";
    setState(info);
    EXPECT_EQ(text("lbTime"), "倒计时：已结束");
    hidePlanWnds();
    open(Kind::RechargeSum, info);
    EXPECT_EQ(text("bannerTitle"), "新的累充");
}

TEST_F(PlanWindows, DailyRechargesShowTheDaysDoneOutOfThoseAskedFor) {
    open(Kind::RechargeDaily);  // The first two targets are reached.
    // Two targets are reached, so two days are done, and each row caps that at its own number: row
    // 1 shows 1/1, row 3 shows 2/3.
    const char* progress[] = {"1/1", "2/2", "2/3"};
    for (int i = 0; i < 3; ++i) EXPECT_EQ(text(str("progress#", i + 1)), progress[i]);
}

TEST_F(PlanWindows, ALongDescriptionBreaksAtAClause) {
    // A short text stays whole. A long one breaks once, after the first full comma and not at the
    // lighter "、", and a long one without a comma is left as it is.
    const std::pair<const char*, const char*> cases[] = {
        {"灯市开张，珍品半价。", "灯市开张，珍品半价。"},
        {"主线、精英与试炼有机会掉落花灯，攒够可换好礼，还能开启宝箱。",
         "主线、精英与试炼有机会掉落花灯，\n攒够可换好礼，还能开启宝箱。"},
        {"活动期间累计充值达到指定数额即可领取丰厚奖励与神将碎片。",
         "活动期间累计充值达到指定数额即可领取丰厚奖励与神将碎片。"},
    };
    OperateInfo info = everyKind();
    for (auto [content, shown] : cases) {
        info.RechargeSumList[0].BaseInfo.Content = content;
        open(Kind::RechargeSum, info);
        EXPECT_EQ(text("lbDesc"), shown);
    }
}

TEST_F(PlanWindows, AHolidayHeroIsRecruitedInTheBarAndLightsItsDots) {
    OperateInfo info{.LimitTimeHeroList = everyKind(EOpeartePlanType::Holiday).LimitTimeHeroList};
    story::have(info);
    // A hero of the holiday type must not light the dot of the ordinary plans, though the query
    // across both kinds still finds it.
    EXPECT_FALSE(kOperateHandler.hasLimitTimeHeroGift());
    EXPECT_TRUE(hasAnyTimeHeroGift());
    showHolidayWnd(1);
    setState(info);
    driver.run(1.2);
    driver.tap("btnGoto");
    setState(info);
    driver.run(1.2);
    sent.clear();
    driver.tap("bar_time/btnDraw");
    EXPECT_EQ(sent, R"(gs.operate.limittimeherodraw {"UUID":"限时神将","Count":1})");
}

TEST_F(PlanWindows, AHolidayCardOpensItsOwnPlan) {
    OperateInfo all = everyKind(EOpeartePlanType::Holiday);
    // Three holiday plans make two cards, because the hero gets none. The second card therefore
    // belongs to the word plan, and opening by position in the data would show the wrong page.
    OperateInfo info{
        .LoginSumList = all.LoginSumList, .LimitTimeHeroList = all.LimitTimeHeroList, .JiZiList = all.JiZiList};
    story::have(info);
    showHolidayMainWnd();
    driver.run(0.5);
    EXPECT_FALSE(driver.find("card3"));
    driver.tap("card2");
    setState(info);
    driver.run(1.2);
    EXPECT_EQ(text("bannerTitle"), "五福临门");
}

TEST_F(EndToEnd, PlansOfTheCalendarAreClaimedBoughtAndScratched) {
    // Waits for the control and then 1.2 seconds more, so that a window still opening has settled
    // before the tap.
    auto tap = [this](std::string_view control) {
        driver->waitFor(control);
        driver->run(1.2);
        driver->tap(control);
    };
    auto tapTab = [&](Kind kind) {
        // The server's calendar need not hold one plan of each kind, so the tab number comes from
        // the place of the kind in the list, plus one.
        auto tabs = kOperateHandler.tabs();
        tap(str("operate/tab", std::ranges::find(tabs, kind, &PlanTab::kind) - tabs.begin() + 1));
    };
    beginAnew();
    std::int64_t id = g_Self.getPlayerId();
    end();
    // The session is ended before the clock jumps eight days and the goods are given; coming back
    // then loads both.
    world().advanceClock(8 * kDay);
    commands::give(id, {coins(EMoneyType::Diamond, 1000), {EResourceType::Props, kTicket, 2}});
    comeBack();

    tap("holiday");
    tap("card2");
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    tap("take#1");
    driver->waitFor("the login award", [&] { return kMoneyHandler.count(EMoneyType::Diamond) == diamonds + 60; });
    picture("operate_holiday");
    driver->run(3);
    tap("holiday_plans/close");

    tap("operate");
    tapTab(Kind::LimitTimeShop);
    tap("layerContent/btnTouch#1");
    tap("itembatch/btnSure");
    tap("messagebox/confirm");
    driver->waitFor("the purchase",
                    [] { return gameData<OperateInfo>()->LimitTimeShopList[0].ItemList[0].Count == 1; });
    EXPECT_FALSE(driver->find("itembatch"));
    // The login award added 60 and the first shop item cost 50, which leaves 10 more than at the
    // start.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds + 10);
    driver->run(3);

    driver->drag("operate/tabs", {0, -300});
    tapTab(Kind::ScratchCard);
    tap("btnCard5");
    driver->waitFor("the ticket to be spent",
                    [&] { return dynamic_cast<Label&>(*driver->find("lbHave")).text() == "1"; });
    // Cards are numbered from 1 on screen and from 0 in the list, so `btnCard5` turns entry 4.
    EXPECT_NE(gameData<OperateInfo>()->ScratchCardList[0].ScratchList[4], ScratchCard::kFaceDown);
    picture("operate_scratch");
}

}  // namespace
}  // namespace kx
