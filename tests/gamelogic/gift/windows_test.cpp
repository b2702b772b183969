/*
 * Checks the windows of the paid offers against records and answers made up by the test, with no
 * server behind them. State comes in by two ways: setState() stores a record directly, while
 * answer() sends a packed frame through the client's own receiving code, so that open windows are
 * told of the change. settle() then gives the windows time to build or close before the test looks
 * for controls by name.
 */
#include "../in_game.h"
#include "../offers.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shop/openers.h"
#include "gamelogic/vip/openers.h"
#include "network/answer.h"
#include "network/channel.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"
#include "offer_state.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

using namespace offerState;

struct Offers : InGame {
    // The frame is packed with the session's own appsecret and handed to receiveFrame(), so it
    // takes the path of a message from the network.
    void answer(MSG_ID id, std::string_view record) { receiveFrame(packFrame(id, record, 2, g_Login.appsecret)); }
    void settle() {
        g_WsMsgHandler.start();  // nobody waits for a reply
        driver.run(1.2);
    }
    // A missing control and one that is no label both give "(none)", so a comparison fails with a
    // readable text instead of a crash on a null pointer.
    std::string text(std::string_view name) {
        auto* label = dynamic_cast<Label*>(driver.find(name));
        return label ? label->text() : "(none)";
    }
};

TEST_F(Offers, TheFirstPackToShowIsTheLowestUnboughtOneOrTheNext) {
    struct Case {
        int level;
        std::optional<std::vector<int>> bought;
        int first;
        bool dot;
    };
    std::vector<int> all(15);
    std::iota(all.begin(), all.end(), 1);
    // At level 5 with packs 1, 2 and 4 bought, pack 3 is the lowest one left and raises the dot.
    // With all bought, the pack of the next level is shown, 6, without a dot, but level 15 has no
    // successor and stays at 15. A missing list counts as nothing left to buy, unlike the empty
    // list of the first case.
    for (const Case& one : {Case{0, std::vector<int>(), 1, false}, Case{5, std::vector{1, 2, 4}, 3, true},
                            Case{5, all, 6, false}, Case{15, all, 15, false}, Case{5, std::nullopt, 6, false}}) {
        setVipState(one.level, {.LevelPack = one.bought});
        EXPECT_EQ(kVipHandler.getLevelPackFirstInVip(), one.first);
        EXPECT_EQ(kVipHandler.hasLevelPackNotify(), one.dot);
    }
}

TEST_F(Offers, TheGiftWindowIsBuiltAnewWhenOneTabTakesThePlaceOfAnother) {
    setState(regular(2));
    showGiftWnd();
    settle();
    EXPECT_TRUE(driver.find("gift_firstrecharge"));
    // The third day is claimed while the window is open. The page must show it as taken, and the
    // tab gives way to another only when the window is opened again.
    answer(MSG_ID::GS_VipShop_FirstRecharge_Ack, str("{\"VipShopInfo\":", toJson(regular(3)), '}'));
    EXPECT_TRUE(driver.find("day3/taken"));
    driver.tap("gift/close");
    settle();
    // The tab asked for doesn't exist without a direct purchase event, so the window falls back to
    // the hero pack. The first recharge has lost its tab as well.
    showGiftWnd(EGiftTab::DirectBuy);  // there is none
    settle();
    EXPECT_TRUE(driver.find("gift_guanyu"));
    EXPECT_FALSE(driver.find("gift/firstBuy"));
}

TEST_F(Offers, TheFirstAwardsOfTheMonthCardsStayUntilAllAreClaimed) {
    VipShopInfo info = regular(3);
    info.VipShopBaseInfo->FirstTwoCard = ECommonState::END;
    for (ECommonState card : {ECommonState::YES, ECommonState::END}) {
        info.VipCard[0].FirstAward = card;
        setState(info);
        // The count is 0 or 1, and the comparison turns the bool into the same numbers, so a tab
        // listed twice would fail too.
        EXPECT_EQ(std::ranges::count(kGiftHandler.getGiftTabs(), EGiftTab::FirstCard), card == ECommonState::YES);
    }
}

TEST_F(Offers, TheBonusForBothMonthCardsIsAdvertisedUntilItIsClaimed) {
    WantsOffers wanted;
    VipShopInfo info = regular(3);
    // The hero pack counts as bought, so that the promotion gets past it to the page of the month
    // cards.
    info.NoviceShop[0].BoughtCount = 1;
    info.VipCard[0].FirstAward = ECommonState::YES;
    for (ECommonState bonus : {ECommonState::YES, ECommonState::END}) {
        info.VipShopBaseInfo->FirstTwoCard = bonus;
        setState(info);
        showSubjectWnd();
        settle();
        EXPECT_EQ(driver.find("subject_firstcard") != nullptr, bonus == ECommonState::YES);
    }
}

TEST_F(Offers, TheFirstRechargePageLeadsToTheAwardsOnceTheRechargeIsMade) {
    WantsOffers wanted;
    // The button is looked up at each call, because an answer may rebuild the page and leave an
    // old pointer dangling.
    auto title = [this] { return static_cast<Button*>(driver.find("btnGo"))->title().text(); };
    setState(untouched());
    showSubjectWnd();
    settle();
    EXPECT_EQ(title(), "前往充值");
    // regular(0) means a recharge made with no day claimed yet, the moment when the button changes
    // from leading to the shop to leading to the awards.
    answer(MSG_ID::GS_Pay_SuccessOrder_Ack, str("{\"VipShopInfo\":", toJson(regular(0)), '}'));
    EXPECT_EQ(title(), "前 往");
    driver.tap("btnGo");
    settle();
    EXPECT_TRUE(driver.find("first_gift2"));
}

TEST_F(Offers, AClaimedDayOfTheFirstRechargeIsNotOfferedAgain) {
    VipShopInfo info = regular(1);
    // One day is claimed in all. With TodayState 0, day 2 is next and the button is active. With
    // 1, today's award is gone, so the button is grey and no day is marked as next.
    for (int claimedToday : {0, 1}) {
        info.VipShopBaseInfo->FirstRecharge.TodayState = claimedToday;
        setState(info);
        showFirstCharge2Wnd();
        settle();
        EXPECT_EQ(driver.find("first_gift2/btnGo")->grey(), claimedToday == 1);
        EXPECT_EQ(driver.find("day2/next") != nullptr, claimedToday == 0);
        driver.tap("first_gift2/close");
        settle();
    }
}

TEST_F(Offers, TheHeroPackIsNewUntilItsOwnWindowHasShownAndIsSoldOnce) {
    WantsOffers wanted;
    VipShopInfo info = regular(3);
    setState(info);
    showSubjectWnd();
    settle();
    EXPECT_TRUE(driver.find("guanyu/btnGo"));
    EXPECT_TRUE(kGiftHandler.firstNewGuanYu);
    driver.tap("guanyu/close");
    settle();
    driver.tap("subject_freevip/close");
    settle();

    // This changes only the test's copy. The window opens while the pack is still on offer, and
    // the purchase is stored afterwards, so the tap meets a pack that has been bought in the
    // meantime.
    info.NoviceShop[0].BoughtCount = 1;
    showGiftGuanYuWnd();
    settle();
    EXPECT_FALSE(kGiftHandler.firstNewGuanYu);
    setState(info);
    driver.tap("guanyu/btnGo");
    driver.run(0.2);
    EXPECT_TRUE(driver.find("bubble")) << "it is bought";
}

TEST_F(Offers, TheGiftWindowClosesWithTheDirectPurchaseEventUnlessThatHasNoEnd) {
    for (bool ends : {false, true}) {
        // With an end 2 seconds ahead, the window is still there after the 1.2 seconds of settle()
        // and must be gone after 2 more. An end of 0 must not be taken for one long past.
        setDirectGifts(ends ? kTimeHandler.getServerTime() + 2 : 0);
        showGiftWnd(EGiftTab::DirectBuy);
        settle();
        EXPECT_TRUE(driver.find("gift_directbuy"));
        driver.run(2);
        EXPECT_EQ(driver.find("gift_directbuy") == nullptr, ends);
    }
}

TEST_F(Offers, GrowthGiftsWrapAtBothEndsAndCannotBeBoughtAfterExpiry) {
    double now = kTimeHandler.getServerTime();
    VipShopInfo info;
    info.GiftShop = {{41001, 6, now + 5}, {41002, 30, now}, {41003, 68, now + 100}};
    setState(info);
    showGiftGrowthMainWnd();
    settle();
    // The window starts at 41001, so one step left wraps to the last gift, 41003, and one step
    // right wraps back to 41001.
    for (auto [arrow, goods] : {std::pair("btnLeft", 41003), std::pair("btnRight", 41001)}) {
        driver.tap(arrow);
        settle();
        EXPECT_EQ(text("giftgrowth/name"), kxVipShopTable.getGoodsName(goods));
    }
    // Three calls of settle() have used 3.6 seconds, so these 2.5 carry the clock to 6.1, past the
    // 5 seconds that 41001 had left.
    driver.run(2.5);
    EXPECT_FALSE(static_cast<Button*>(driver.find("btnGo"))->enabled());
}

TEST_F(Offers, ThePartnersStoreGetsTheOrderAsOneText) {
    std::string order = "(none)";
    kxChannelUtil_Pay::payOrderInfoSend = [&](const std::string& text, const std::string&) { order = text; };
    kxLogin before = g_Login;
    // The text begins with price and goods. Sub-channel 1019 gets 7 in place of the goods id
    // 12030, while sub-channel 1 gets the id itself. On the own channel the hook is still called,
    // with an empty text, or order would keep the text of the case before.
    for (auto [channel, subChannel, wanted] :
         {std::tuple(PARTNER_CHANNEL, 1019, "30;7;普通月卡;普通月卡;o1;"),
          std::tuple(PARTNER_CHANNEL, 1, "30;12030;普通月卡;普通月卡;o1;"), std::tuple(OWN_CHANNEL, OWN_CHANNEL, "")}) {
        g_Login.channel = channel;
        g_Login.ml_channel = subChannel;
        answer(MSG_ID::PS_Pay_CreateOrder_Ack, R"({"GoodsId":12030,"Price":30,"OrderId":"o1"})");
        EXPECT_EQ(order, wanted);
    }
    g_Login = before;
    // The hook holds a reference to the local order, so it must be cleared before the test
    // returns. g_Login is put back because later tests share it.
    kxChannelUtil_Pay::payOrderInfoSend = {};
}

TEST_F(Offers, AbsurdRecordsBreakNoPage) {
    // These answers carry negative counts, unknown goods and states, a number where a record
    // belongs, and times far beyond any date. They go in before any window opens, so that each
    // page below is built from them.
    answer(MSG_ID::GS_Vip_DailyAward_Ack, R"({"DailyAward":2147483647})");
    answer(MSG_ID::GS_Vip_FreeVip_Ack, R"({"FreeVip":{"Days":-4,"State":9}})");
    answer(MSG_ID::GS_Pay_SuccessOrder_Ack,
           R"({"VipShopInfo":{"VipCard":[{"GoodsId":1}],"CommonShop":[7],"DailyShop":[{}],"GiftShop":[{"GoodsId":41001,
           "ExpireTm":1e300}],"VipShopBaseInfo":{"FirstRecharge":{"State":1,"Count":-9},"FirstTwoCard":77}}})");
    answer(MSG_ID::GS_Shop_Data_Ack, R"({"ShopDetail":{"ShopType":1,"NextTm":1e12,"ReflushMax":null,"SlotList":[
           {"ShopIndex":-1,"SlotGoods":{"Type":1,"Id":1,"Count":-5},"MoneyType":1,"Price":0,"SalePrice":3}]}})");
    setState(VipExpInfo());
    for (int tab = 1; tab <= 4; ++tab) showVipWnd(EVipTab(tab));
    for (int tab = 1; tab <= 7; ++tab) showGiftWnd(EGiftTab(tab));
    showGiftGrowthMainWnd();
    showShopWnd();
    settle();
    driver.tap("shop/btnRefresh");  // the server alone knows the limit
    EXPECT_TRUE(driver.find("messagebox"));
}

}  // namespace
}  // namespace kx
