/*
 * Tests the shared windows by playing both the finger and the server. The driver taps, presses and
 * drags controls, the requests that result are compared as text in sent, and hand-made answers are
 * packed and given to the message handler. The DataChange in an answer alters the player's data,
 * so the amounts carry over to the later steps of a test.
 */
#include "../in_game.h"
#include "gamecore/player/fragments.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/shared/award_wnds.h"
#include "gamelogic/shared/exchange.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/tip_common.h"
#include "network/envelope.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"
#include "platform/ui/bar.h"

namespace kx {
namespace {

class SharedWindowsTest : public InGame {
protected:
    // A missing control and one that is neither a label nor a button both give "(none)", since a
    // dynamic_cast of null is null. A wrong name then fails a comparison instead of crashing the
    // test.
    std::string text(std::string_view control) {
        Node* node = driver.find(control);
        auto* label = dynamic_cast<Label*>(node);
        auto* button = dynamic_cast<Button*>(node);
        return label ? label->text() : button ? button->title().text() : "(none)";
    }
    // The frame after the message lets the windows take in the change before the next check reads
    // them.
    void answer(MSG_ID id, std::string_view msg) {
        g_WsMsgHandler.onMessage(packFrame(id, msg, 2, g_Login.appsecret));
        driver.frame();
    }
    // The texts of the rows, from the top.
    std::string rows(std::string_view control) {
        std::string all;
        // Rows are named with #1, #2 and so on, and the first number not found ends the list.
        for (int i = 1; driver.find(str(control, '#', i)); ++i)
            all += str(all.empty() ? "" : ", ", text(str(control, '#', i)));
        return all;
    }
};

TEST_F(SharedWindowsTest, AnExchangeShowsItsPriceAndResult) {
    showGoldenTouch(EMoneyType::Gold);
    driver.run(0.3);
    // The limit is read from the table, so the test holds when the number there changes. Before
    // any exchange the label shows the whole of it as left.
    int most = kxVipTable.getExchangeMax(EMoneyType::Gold).max;
    EXPECT_EQ(text("btnUse"), "免 费");  // the day's first
    EXPECT_EQ(text("lbUsedCount"), str("今日兑换限制 ", most, "/", most));
    driver.tap("btnUse");
    EXPECT_EQ(sent, R"(gs.exchange.money {"MoneyType":1,"Count":1})");
    answer(MSG_ID::GS_Exchange_Money_Ack,
           R"({"ExchangeList":[{"MoneyType":1,"Count":1}],"Strike":10,"AwardList":[{"Type":1,"Id":1,"Count":100000}],
        "DataChange":{"Money":{"Update":[{"Id":1,"Count":1386000}]}}})");
    EXPECT_EQ(text("btnUse"), "兑 换");
    EXPECT_EQ(text("lbSrcValue"), "10");
    driver.run(0.5);
    EXPECT_EQ(text("spriteViolent"), "暴击x10");
    EXPECT_FALSE(driver.find("awards"));  // this window shows the award itself
    // A count equal to the limit uses up the day, so the next tap must explain itself and send
    // nothing.
    answer(MSG_ID::GS_Exchange_Money_Ack, str(R"({"ExchangeList":[{"MoneyType":1,"Count":)", most, "}]}"));
    // The first request is still in sent and would hide whether the tap added another.
    sent.clear();
    driver.tap("btnUse");
    EXPECT_EQ(text("lbContent"), "今日兑换次数已用完");
    EXPECT_EQ(sent, "");
}

TEST_F(SharedWindowsTest, AnExchangeAnsweredAfterItsWindowClosedStillShowsTheAward) {
    showGoldenTouch(EMoneyType::Gold);
    driver.run(0.3);
    driver.tap("btnUse");
    // The window goes before the answer comes and can no longer show the award itself, so the
    // common award window has to.
    hide<kxGoldenTouchWnd>();
    answer(MSG_ID::GS_Exchange_Money_Ack, R"({"Strike":1,"AwardList":[{"Type":1,"Id":1,"Count":9}],"DataChange":{}})");
    EXPECT_TRUE(driver.find("awards"));
}

TEST_F(SharedWindowsTest, TheQuantityChooserStaysWithinTheDailyLimit) {
    // All but 5 of the day's exchanges are marked as used, so the 7 asked for below are cut to 5.
    answer(MSG_ID::GS_Exchange_Money_Ack, str(R"({"ExchangeList":[{"MoneyType":21,"Count":)",
                                              kxVipTable.getExchangeMax(EMoneyType::Turntable).max - 5, "}]}"));
    showItemBatchWnd(EBatchType::E_Turntable, 7);
    driver.run(0.3);
    EXPECT_EQ(text("lbProgress"), "5/5");
    // A full bar stands at 99, not at 100.
    EXPECT_EQ(static_cast<Bar*>(driver.find("progress"))->percent(), 99);
    driver.tap("btnMin");
    EXPECT_EQ(text("lbProgress"), "1/5");
    driver.press("btnAdd", 0.3);  // two steps while it is held, one as it is let go
    EXPECT_EQ(text("lbProgress"), "4/5");
    EXPECT_EQ(text("lbMoney"), "960");
    driver.tap("btnSure");
    driver.run(0.3);
    EXPECT_EQ(text("text"), "是否消耗960钻石，购买4转盘币?");
    driver.tap("confirm");
    EXPECT_EQ(sent, R"(gs.exchange.money {"MoneyType":21,"Count":4})");
    // The chooser closes on the confirmation, without waiting for the answer.
    EXPECT_FALSE(driver.find("lbProgress"));
    answer(MSG_ID::GS_Exchange_Money_Ack, R"({"AwardList":[{"Type":1,"Id":21,"Count":4}],"DataChange":{}})");
    EXPECT_TRUE(driver.find("awards"));

    open<kxItemBatchWnd>(EBatchType::E_TimeShop, std::optional<int>(), LimitTimeGood{.Index = 1, .LimitNum = 10},
                         "event");  // a good without a price
    driver.run(0.3);
    sent.clear();
    driver.tap("btnSure");
    EXPECT_EQ(sent, "");
}

TEST_F(SharedWindowsTest, SourcesComeInOrderAndFollowingOneBringsTheCallerBack) {
    auto& caller = open<kxTipCommonWnd>();
    // The caller is passed along so that it can be hidden while the player follows a source and
    // shown again afterwards. The last argument is the amount wanted, the 2000 in "1644/2000".
    showGetWayWnd(EResourceType::Money, static_cast<int>(EMoneyType::EquipSoul), &caller, 2000);
    driver.run(0.3);
    EXPECT_EQ(rows("tb_getway/name"), "神秘商店, 装备熔炼, 装备拆解");
    EXPECT_EQ(text("getway/count"), "1644/2000");

    showGetWayWnd(EResourceType::Money, static_cast<int>(EMoneyType::EquipHole), &caller);
    driver.run(0.3);
    // The last source lies below the visible part of the list, so it is dragged into reach.
    driver.drag("list", {0, 200});
    driver.tap("go");  // the last one: to the quantity chooser
    EXPECT_FALSE(driver.find("getway"));
    // The caller is hidden, not destroyed, and the reference to it stays good for the check after
    // the chooser is closed.
    EXPECT_FALSE(caller.visible());
    driver.run(0.3);
    driver.tap("itembatch/close");
    EXPECT_TRUE(caller.visible());
}

TEST_F(SharedWindowsTest, FragmentsAreComposedWhileThereAreEnough) {
    // This writes the count straight into the handler, with no message from the server.
    auto held = [&](int count) {
        kEquipFragHandler.change({std::make_shared<const HeldCount>(HeldCount{1040201, count})});
    };
    int need = kxEquipTable.getEquipComposeNeeds(1040201).frag;
    // One fragment too few: the tap must send nothing.
    held(need - 1);
    showFragComposeWnd(1040201, EEquipSlotType::Bag);
    driver.run(0.3);
    driver.tap("compose");
    EXPECT_EQ(sent, "");
    held(need + 3);
    showFragComposeWnd(1040201, EEquipSlotType::Bag);
    driver.tap("compose");
    EXPECT_EQ(sent, R"(gs.equip.compose {"TemplateId":1040201})");
    // The server's count is the one that shows: 3 are left, so the window stays open with "3/" and
    // the need. The next answer deletes the entry, and with nothing left to compose the window
    // closes.
    answer(MSG_ID::GS_Equip_Compose_Ack, R"({"DataChange":{"EquipFrag":{"Update":[{"Id":1040201,"Count":3}]}}})");
    EXPECT_EQ(text("count"), str("3/", need));
    answer(MSG_ID::GS_Equip_Compose_Ack, R"({"DataChange":{"EquipFrag":{"Del":[1040201]}}})");
    EXPECT_FALSE(driver.find("fragCompose"));
}

TEST_F(SharedWindowsTest, TheFightValueCountsUpWithinFortyFrames) {
    // The compose answer is just a carrier here; what matters is the fight value in its
    // DataChange.
    auto rise = [&](int fightValue) {
        answer(MSG_ID::GS_Equip_Compose_Ack,
               str(R"({"DataChange":{"RoleBaseInfo":{"RoleId":1000001,"Level":36,"FV":)", fightValue, "}}}"));
    };
    rise(85000);  // fallen: nothing to show
    EXPECT_FALSE(driver.find("fightpower_up"));
    // Measured from 85000 this is a rise of 1300, so the window opens.
    rise(86300);
    // By 1.95 seconds the digits must have reached the final value, and 1.8 seconds later the
    // window must be gone by itself.
    driver.run(0.35 + 0.2 + 1.4);
    EXPECT_TRUE(driver.find("fightpower_up"));
    auto* digits = dynamic_cast<Digits*>(driver.find("lbPowerAtl"));
    ASSERT_TRUE(digits);
    EXPECT_EQ(digits->text(), "86300");
    driver.run(1.8);
    EXPECT_FALSE(driver.find("fightpower_up"));
}

// Money and equipment show their tips from the touch until the release, each in a window of its
// own. A cell set to Tap works the other way round: nothing at the touch, a tip at the release,
// and the tip stays until the next touch.
TEST_F(SharedWindowsTest, ACellTellsWhatItHoldsWhileAFingerIsOnIt) {
    auto cell = make<kxItem>();
    cell->setPosition({300, 200});
    kxWndScene::current().add(cell);
    cell->refreshAward({EResourceType::Money, 2, 10});
    driver.run(1);
    auto& touches = stage().touches();
    touches.began(1, {300, 200});
    EXPECT_EQ(text("tips/name"), "钻石");
    touches.ended(1, {300, 200});
    EXPECT_FALSE(driver.find("tips"));

    cell->refreshAward({EResourceType::Equip, 1040201, 1});
    driver.run(1);
    touches.began(1, {300, 200});
    EXPECT_TRUE(driver.find("tip/equipName"));
    touches.ended(1, {300, 200});
    EXPECT_FALSE(driver.find("tip/equipName"));

    cell->refresh(view(HeldSkill{.SkillId = 20021, .Level = 3}));
    cell->setItemTouch(ItemTouch::Tap);
    driver.run(1);
    touches.began(1, {300, 200});
    EXPECT_FALSE(driver.find("tips"));
    touches.ended(1, {300, 200});
    EXPECT_EQ(text("tips/note"), "Lv.3");
    driver.run(1);
    touches.began(1, {900, 600});  // anywhere
    touches.ended(1, {900, 600});
    EXPECT_FALSE(driver.find("tips"));
}

TEST_F(SharedWindowsTest, ATipLiesInFrontOfTheListOfAwards) {
    showAwardMuchWnd(std::vector(10, Award{EResourceType::Money, 2, 10}));  // two whole rows
    driver.run(1);
    // Ten awards in two whole rows put the middle of the layer between the rows, so the tap is
    // moved by 50 to land on a cell.
    Point middle = driver.place("awardmuchshow/layerContent");
    driver.tapAt({middle.x, middle.y + 50});
    driver.run(1);
    EXPECT_EQ(text("tips/name"), "钻石");
    // A tap in the corner closes the tip in front and must leave the list behind it open.
    driver.tapAt({10, 10});
    EXPECT_FALSE(driver.find("tips"));
    EXPECT_TRUE(driver.find("awardmuchshow"));
}

TEST_F(SharedWindowsTest, ATipStaysOnTheScreenBesideTheFinger) {
    auto& tip = open<kxTipCommonWnd>();
    tip.showAwardTips(EResourceType::Money, 2);
    Node* box = driver.find("head")->parent();
    // Places the tip for a finger and returns its box in screen coordinates, so that the edges can
    // be compared with the finger's position.
    auto placed = [&](Point finger) {
        tip.refreshPos(finger);
        return box->toScreen().box({0, 0, box->size().width, box->size().height});
    };
    // With room above, the box is centred on the finger and starts 50 over it: 300 + 50 = 350.
    Rect above = placed({700, 300});
    EXPECT_NEAR(above.x + above.width / 2, 700, 0.5);
    EXPECT_NEAR(above.y, 350, 0.5);
    // Here the right edge meets the finger at 900 and the top lies 50 under it: 690 - 50 = 640.
    Rect below = placed({900, 690});  // no room above: to the lower left
    EXPECT_NEAR(below.x + below.width, 900, 0.5);
    EXPECT_NEAR(below.y + below.height, 640, 0.5);
    // Near the left edge the box moves to the right of the finger, 50 + 50 = 100. Near the right
    // edge it must end by 1480, with half a unit allowed for rounding.
    EXPECT_NEAR(placed({50, 300}).x, 100, 0.5);
    Rect right = placed({1470, 300});
    EXPECT_LE(right.x + right.width, 1480.5);
}

}  // namespace
}  // namespace kx
