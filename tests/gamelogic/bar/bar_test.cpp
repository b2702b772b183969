/*
 * Tests recruiting heroes in the bar, first with fed answers and then against the local server. In
 * the window tests a draw is answered by hand through answerDraw, and the driver's clock carries
 * the result through jars, cards and reveals. The end-to-end tests let the server draw, so they
 * check balances and held heroes instead of fixed prizes. Timing matters throughout: touches are
 * ignored during pauses, and reveals wait for one another.
 */
#include "../end_to_end.h"
#include "../in_game.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bar/bar_wnd.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/bar/result_wnd.h"
#include "gamelogic/shared/award_wnds.h"
#include "network/ws_msg_handler.h"
#include "samples.h"

namespace kx {
namespace {
using namespace bar;

// Opens the bar with prepared pools and gives it 1.2 seconds before a test touches it. The helpers
// answer a draw with chosen prizes, count the turned cards and pick a hero the player lacks, which
// a reveal as a new hero depends on.
struct BarWindows : InGame {
    BarWindows() {
        havePools(false);
        showBarWnd();
        driver.run(1.2);
    }

    void answerDraw(const std::vector<Award>& awards) {
        // The current BarInfo is sent back unchanged, so an answer brings prizes without altering
        // the state of the pools.
        story::answer(MSG_ID::GS_Bar_Draw_Ack,
                      str(R"({"AwardList":)", toJson(awards), R"(,"BarInfo":)", toJson(*gameData<BarInfo>()), '}'));
    }

    int openCards() {
        int count = 0;
        for (Node* place : found<kxBarGetTenWnd>()->getAll("place"))
            count += static_cast<kxBarItem&>(*place->children()[0]).isOpen();
        return count;
    }

    static int heroNotHeld() {
        std::vector<int> all = kxBarPoolNormalTable.getList();
        // Skips the id 0 and heroes already held. The result is used unchecked, so the table must
        // contain a hero the player does not have.
        return *std::ranges::find_if_not(all, [](int id) { return !id || kHeroHandler.find(id); });
    }
};

TEST_F(BarWindows, ADrawPressSendsOffersTokensOrAsks) {
    // A row is a button, the tokens held, and what must be sent and shown. Ten draws with 9
    // soldier tokens offer a purchase; with 10 and the reminder on, the player is asked first. On
    // tab2 the limit is 100, and the reminder does not stop the draw. A free draw does not help on
    // tab3.
    const struct {
        const char *tab, *button;
        EMoneyType token;
        int held;
        bool free, reminder;
        const char *sent, *shown;
    } cases[] = {
        {"tab1", "btnOne", EMoneyType::BarSoldier, 0, true, false, R"(gs.bar.draw {"BarType":1,"Count":1})", "bar"},
        {"tab1", "btnTen", EMoneyType::BarSoldier, 9, true, false, "", "itembatch"},
        {"tab1", "btnTen", EMoneyType::BarSoldier, 10, false, true, "", "bar_notify"},
        {"tab2", "btnTen", EMoneyType::Friendly, 99, false, false, "", "bubble"},
        {"tab2", "btnTen", EMoneyType::Friendly, 100, false, true, R"(gs.bar.draw {"BarType":2,"Count":10})", "bar"},
        {"tab3", "btnOne", EMoneyType::BarGeneral, 0, true, false, "", "itembatch"},
    };
    for (const auto& one : cases) {
        // The distance between the pointers is the row's index, which names the failing case.
        SCOPED_TRACE(&one - cases);
        havePools(one.free);
        story::haveMoney(one.token, one.held);
        kSetHandler.setChoukaNotifyState(one.reminder);
        sent.clear();
        driver.tap(one.tab);
        driver.tap(one.button);
        driver.run(0.3);
        EXPECT_EQ(sent, one.sent);
        ASSERT_TRUE(driver.find(one.shown));
        answerDraw({});  // no cards: the window must take touches again by itself
        driver.run(3);
        // A purchase offer or a question may still lie in front; it is hidden so that the next row
        // starts from the bar.
        if (kxBaseWnd* front = kxWndScene::current().shown().back(); front->name() != "bar") front->hide();
    }
    // The setting outlives the loop, so the reminder is turned off again for what runs later.
    kSetHandler.setChoukaNotifyState(false);
}

TEST_F(BarWindows, ASecondPressWithinThePauseSpendsNothing) {
    story::haveMoney(EMoneyType::BarSoldier, 5);
    driver.tap("btnOne");
    // An answer to a different request must not free the button early. It is still locked after 1
    // second and open again after 3.2.
    story::answer(MSG_ID::GS_Game_ActCode_Ack, "{}");
    sent.clear();
    driver.run(1);
    auto& one = static_cast<Button&>(*driver.find("btnOne"));
    EXPECT_FALSE(one.enabled());
    driver.tapAt(driver.place("btnOne"));
    EXPECT_EQ(sent, "");
    driver.run(2.2);
    EXPECT_TRUE(one.enabled());
}

TEST_F(BarWindows, TurningAllCardsWaitsForANewHeroAndListsHisSecondCopy) {
    // The hero must be one who is not held, or there would be no reveal to stop the turning of the
    // cards.
    Award gold = tokens(EMoneyType::Gold, 1), newcomer = hero(heroNotHeld());
    answerDraw({gold, gold, newcomer, newcomer, gold, gold, gold});  // fewer than ten must not trap the player
    driver.waitFor("bar_ten/btnOpenAll");
    driver.tap("btnOpenAll");
    driver.run(1.5);
    // The reveal has not reached its button yet. Once it has, three of the seven cards are open:
    // two of gold and the hero. The other four turn after btnContinue.
    EXPECT_FALSE(driver.find("btnContinue"));
    driver.waitFor("btnContinue");
    EXPECT_EQ(openCards(), 3);
    driver.tap("btnContinue");
    driver.waitFor("bar_heronew/award1");
    EXPECT_EQ(openCards(), 7);
    // The first copy had its own reveal, so the list holds the second copy alone.
    EXPECT_FALSE(driver.find("bar_heronew/award2"));
    driver.run(0.3);
    driver.tap("bar_heronew/btnSure");
    driver.tap("bar_ten/btnSure");
    EXPECT_FALSE(isBarResultShown());
}

// A hero can raise the fight value by his bonds.
TEST_F(BarWindows, TheFightValueDoesNotTellWhatIsInTheJar) {
    answerDraw({hero(heroNotHeld())});
    // With a starting value of 0 the present fight value counts as a rise, so the window has
    // something to show and must hold it back.
    g_Self.initFightPower = 0;
    open<kxFightPowerUpWnd>();
    driver.frame();
    // The condition runs repeatedly while the driver waits, so the fight value is checked during
    // the whole arrival of the jar, not just at its end.
    driver.waitFor("bar_item/btnTouch", [&] {
        EXPECT_FALSE(driver.find("fightpower_up/layerPower"));
        return driver.find("bar_item/btnTouch") != nullptr;
    });
    driver.tap("bar_item/btnTouch");
    driver.waitFor("btnContinue");
    EXPECT_FALSE(driver.find("fightpower_up/layerPower"));
    driver.tap("btnContinue");
    driver.waitFor("bar_item/btnSure");
    // The reveal is over and btnSure is there; two more frames are enough for the rise to appear.
    driver.frame(2);
    EXPECT_TRUE(driver.find("fightpower_up/layerPower"));
}

TEST_F(BarWindows, TheFightValueRisesInTheTavernWhileNothingIsDrawn) {
    // The counterpart of the test before: the bar is open, but with no draw under way the rise
    // shows without delay.
    g_Self.initFightPower = 0;
    open<kxFightPowerUpWnd>();
    driver.run(0.5);
    EXPECT_TRUE(driver.find("fightpower_up/layerPower"));
}

TEST_F(BarWindows, WhatLiesBelowTheLastCardIsSeenWhileItLeaves) {
    found<kxBarWnd>()->hide();
    showBarGetHeroCardWnd({hero(kZhaoyun)}, {});
    driver.waitFor("btnContinue");
    EXPECT_TRUE(kxWndScene::current().isCovered());
    driver.tap("btnContinue");
    // The cover is lifted at the tap, before the card has finished leaving, so the scene below is
    // drawn during that time. A later card must cover it again.
    EXPECT_FALSE(kxWndScene::current().isCovered());
    driver.run(1);
    showBarGetHeroCardWnd({hero(kZhaoyun)}, {});
    EXPECT_TRUE(kxWndScene::current().isCovered());
}

TEST_F(BarWindows, AnAnswerAfterTheWindowClosedStillShowsItsCard) {
    // The answer has to bring up its result without the bar window that would have asked for it.
    kxWndScene::current().found("wndBar")->hide();
    answerDraw({hero(999999)});
    driver.frame();
    driver.tap("bar_item/btnTouch");
    driver.waitFor("btnContinue");
    driver.tap("btnContinue");
    driver.waitFor("bar_item/btnSure");
    complaints.clear();  // the unknown hero is logged
}

TEST_F(BarWindows, HeroesThatArriveDuringARevealWaitForTheirTurn) {
    int ended = 0;
    // Both reveals are requested before a frame has run. They must show one after the other in
    // this order, and the callback runs once for each, which makes ended 2.
    for (int id : {kZhaoyun, kDiaochan}) showBarGetHeroCardWnd({hero(id)}, [&] { ++ended; });
    for (const char* name : {"赵云", "貂蝉"}) {
        driver.waitFor("btnContinue");
        EXPECT_EQ(static_cast<Label*>(driver.find("bar_herocard/heroName"))->text(), name);
        driver.tap("btnContinue");
    }
    driver.run(1);
    EXPECT_EQ(ended, 2);
}

constexpr int kMenghuo = 2010;  // the first normal draw always gives him

// Taps through the reveals and the list of duplicates, then closes the result window.
void leaveResult(Driver& driver, const std::string& result) {
    // The condition does work as well: it moves the clock by half a second and taps whatever
    // blocks the way. It ends when the result has its button and no list of duplicates is open.
    // The number of reveals need not be known, which suits draws made by the server.
    driver.waitFor(
        "all cards",
        [&] {
            driver.run(0.5);
            for (const char* next : {"btnContinue", "bar_heronew/btnSure"})
                if (driver.find(next)) driver.tap(next);
            return driver.find(result + "/btnSure") && !driver.find("bar_heronew");
        },
        60);
    driver.run(1.2);
    driver.tap(result + "/btnSure");
}

TEST_F(EndToEnd, HeroesAreRecruitedOneByOneAndTenAtATime) {
    // Waits for the control and then another 1.2 seconds before touching it, so that a pause after
    // the last step does not swallow the tap.
    auto tap = [this](std::string_view control) {
        driver->waitFor(control);
        driver->run(1.2);
        driver->tap(control);
    };
    beginAnew();
    std::int64_t id = g_Self.getPlayerId();
    end();
    commands::give(id, {tokens(EMoneyType::BarSoldier, 10)});
    comeBack();

    tap("timeHero");
    tap("tab1");
    // This tab is hidden before the first draws; further down it is there to be tapped.
    EXPECT_FALSE(driver->find("tab3"));
    tap("btnOne");
    tap("bar_item/btnTouch");
    leaveResult(*driver, "bar_item");
    EXPECT_TRUE(kHeroHandler.find(kMenghuo));
    // The single draw was free, so the ten tokens are still there for btnTen, which then spends
    // them to the last.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::BarSoldier), 10);

    tap("btnTen");
    tap("btnOpenAll");
    leaveResult(*driver, "bar_ten");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::BarSoldier), 0);
    // Heroes must be held. Other prizes are compared with at least the count, because the player
    // may have owned some before or drawn the same kind twice.
    for (const Award& card : kBarHandler.AwardList)
        EXPECT_TRUE(card.Type == EResourceType::Hero ? kHeroHandler.find(card.Id) != nullptr
                                                     : getResourceByType(card.Type, card.Id) >= card.Count);

    tap("tab3");
    tap("btnCountry");
    tap("slot2/btnChoose");
    tap("messagebox/confirm");
    driver->waitFor("slot2/selected");
    tap("bar_country/close");

    tap("bar/close");
    driver->run(8);
    picture("bar_city");
    tap("timeHero");
    tap("btnDraw");
    // The draw in the timed hero window is checked by its score, since the prize itself is left to
    // the server.
    driver->waitFor("the score", [] { return kOperateHandler.getTimeHeroList().at(0).BaseData.LeftScore > 0; });
}

TEST_F(EndToEnd, ADrawCutOffByALostConnectionIsPaidOnceAndLocksNothing) {
    allowConnectionErrors();
    beginAnew();
    std::int64_t id = g_Self.getPlayerId();
    end();
    // Enough for two draws of ten: one whose answer is lost and one whose answer arrives. The
    // balance must go from 20 to 10 to 0.
    commands::give(id, {tokens(EMoneyType::BarSoldier, 20)});
    comeBack();
    showBarWnd();
    // Finds the label again at each call instead of keeping a pointer, because windows may be
    // rebuilt after a reconnection.
    auto progress = [this] { return static_cast<Label*>(driver->find("bar_page/lbTarget"))->text(); };

    // The server makes the draw, and closes the connection instead of answering.
    driver->run(2);
    servers->game.trouble.closing = true;
    tapLater("btnTen");
    driver->waitFor("the loss", [] { return !g_WsMsgHandler.isConnected(); });
    // Cleared once the loss is seen, so that the next connection can stay open and bring the
    // snapshot.
    servers->game.trouble = {};
    driver->waitFor("the snapshot", [] { return kMoneyHandler.count(EMoneyType::BarSoldier) < 20; });
    // The wait above accepts any fall below 20; exactly 10 shows that the draw was paid once and
    // not repeated after the reconnection.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::BarSoldier), 10);
    EXPECT_TRUE(kHeroHandler.find(kMenghuo));
    // The snapshot brings the heroes, who are presented as after a draw.
    driver->waitFor("btnContinue");
    // How many heroes come is up to the draw, so this goes on until no card is left. The second
    // between rounds lets a card leave or the next one appear.
    for (; driver->find("bar_herocard"); driver->run(1)) {
        driver->waitFor("btnContinue");
        driver->tap("btnContinue");
    }
    // A few other prizes come as a toast, more as a list.
    driver->waitFor("the other prizes", [this] { return driver->find("awardshow") || driver->find("awardmuchshow"); });
    hide<kxAwardMuchWnd>();
    // The server counted the ten lost draws, and the page shows them although their answer did not
    // arrive.
    EXPECT_EQ(progress(), "当前进度：10/100");
    EXPECT_TRUE(driver->find("tab3"));

    // The answer arrives, and the connection ends during its animation.
    tapLater("btnTen");
    driver->waitFor("drawEffect");
    // Here the prizes have already reached the client. The restart cuts the connection during the
    // effect, and the cards must still be there to open after it is restored.
    servers->game.stop();
    servers->game.start();
    driver->waitFor("the second loss", [] { return !g_WsMsgHandler.isConnected(); });
    driver->waitFor("the connection", [] { return g_WsMsgHandler.isConnected(); });
    tapLater("btnOpenAll");
    leaveResult(*driver, "bar_ten");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::BarSoldier), 0);
    // Ten more draws on top of the first ten: the restart has neither dropped the second draw nor
    // counted it twice.
    EXPECT_EQ(progress(), "当前进度：20/100");
}

}  // namespace
}  // namespace kx
