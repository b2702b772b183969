/*
 * Plays the paid offers through the real client and the local server, from the tap on a button to
 * the diamonds, cards, packs and heroes that arrive. Commands set level and chapter directly on
 * the server, taps drive the windows, and waits on the client's records mark the moment when an
 * answer has been applied. The last test leaves the client out while it orders and confirms a
 * payment, and then looks for the goods after logging in.
 */
#include "../end_to_end.h"
#include "../offers.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/vip.h"
#include "localserver/commands.h"
#include "localserver/game/pay.h"
#include "localserver/serve.h"
#include "network/msg_pay.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

struct GiftEndToEnd : EndToEnd {
    std::int64_t diamonds() const { return kMoneyHandler.count(EMoneyType::Diamond); }

    void pay(std::string_view button) {
        // Taken before the taps, so that the wait ends only when VipExp has grown through this
        // purchase. Goods that leave VipExp unchanged can't be bought with this method.
        std::int64_t exp = gameData<VipExpInfo>()->VipExp;
        tapLater(button);
        tapLater("desktop_pay/confirm");
        driver->waitFor("the delivery", [&] { return gameData<VipExpInfo>()->VipExp > exp; });
    }
};

TEST_F(GiftEndToEnd, FromThePromotionPagesThroughARechargeToItsAwardsAndAGrowthGift) {
    beginAnew();
    std::int64_t player = g_Self.getPlayerId();
    commands::setLevel(player, 14);
    commands::setChapter(player, 4);
    WantsOffers offers;
    comeBack();

    tapLater("first_gift/btnGo");
    std::int64_t before = diamonds();
    tapLater("tb_vipshop#3/btnBuy");
    // The diamonds were counted before this cancelled order, so the +300 below also shows that
    // cancelling delivered nothing.
    tapLater("desktop_pay/cancel");
    pay("tb_vipshop#1/btnBuy");
    EXPECT_EQ(diamonds(), before + 300);
    EXPECT_EQ(g_Self.getVipLevel(), 3);

    tapLater("vip/levelPack");
    // Both packs are bought with the same button. Waiting for the pack of this level keeps the
    // second tap from hitting the page before it has turned.
    for (int level : {1, 2}) {  // the page turns by itself
        tapLater("vip_levelpack/btnBuy");
        driver->waitFor("the pack", [=] { return kVipHandler.isLevelPackBuy(level); });
    }
    tapLater("vip/dailyAward");
    tapLater("vip_dailyaward/btnGet");
    driver->waitFor("the daily award", [] { return gameData<VipActivityInfo>()->DailyAward == 1; });
    tapLater("vip/close");
    driver->waitFor("the promotion", [&] { return !driver->find("vip/close"); });
    tapLater("first_gift/close");
    tapLater("subject_freevip/close");
    tapLater("subject_login/close");

    tapLater("main/gift");
    tapLater("gift/twoCard");
    before = diamonds();
    tapLater("gift_twocard/month/btnGet");
    driver->waitFor("gift_twocard/month/taken");
    EXPECT_EQ(diamonds(), before + 200);
    tapLater("gift/directBuy");
    pay("tb_gift#1/btnBuy");
    driver->waitFor("the count",
                    [&] { return static_cast<Label*>(driver->find("tb_gift#1/note"))->text() == "限购次数：1/3"; });

    // A growth gift waits until only the city is shown.
    commands::setLevel(player, 15);
    driver->waitFor("the activation", [] { return kVipHandler.bnewGrowGift; });
    // Two seconds with other windows still open show that the activated gift is held back. It
    // comes up once those are closed.
    driver->run(2);
    EXPECT_FALSE(driver->find("giftgrowth"));
    tapLater("show_celebrate/touch");
    tapLater("gift/close");
    pay("giftgrowth/btnGo");
    EXPECT_FALSE(driver->find("giftgrowth"));

    picture("gift_city");
    tapLater("main/firstCharge");
    tapLater("first_gift2/btnGo");
    driver->waitFor("赵云", [] { return kHeroHandler.find(2014) != nullptr; });
}

TEST_F(GiftEndToEnd, TheCityOffersTheFirstRechargeOnce) {
    WantsOffers offers;
    beginAnew();
    tapLater("first_gift/close");
    comeBack();
    driver->run(2);
    EXPECT_FALSE(driver->find("first_gift"));
}

TEST_F(GiftEndToEnd, AnOrderThatIsPaidWhileTheGameIsClosedComesWithTheNextLogin) {
    beginAnew();
    std::int64_t before = diamonds();
    // Account and server are copied before end() closes the client, because the order is then made
    // in their name without a connection.
    Caller caller{.account = g_Login.session.guid, .server = g_Login.session.lastServerId};
    end();
    JsonDoc request = *JsonDoc::parse(R"({"GoodsId":11006})");
    PayOrder order = *fromJson<PayOrder>(serveRequest(MSG_ID::PS_Pay_CreateOrder_Req, request.root(), caller));
    world().transact([&] { ASSERT_TRUE(confirmPayment(order.OrderId, order.Verify)); });
    world().takeNotices();  // the notices are lost, since no client is connected

    // The count before the order stays the yardstick for both logins: the first must bring 120
    // diamonds, and the second must not bring them again, which would make 240.
    for (int login = 0; login < 2; ++login) {
        comeBack();
        driver->waitFor("the diamonds", [&] { return diamonds() > before; });
        EXPECT_EQ(diamonds(), before + 120);
    }
}

}  // namespace
}  // namespace kx
