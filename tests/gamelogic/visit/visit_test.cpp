/*
 * Plays the city visits, once through the windows against a local server and otherwise with
 * answers fed straight to the client. Most steps of the Visits tests put a VisitDetail or
 * VisitInfo into the state, open the window that reads it and let time pass before they look. One
 * test checks the tables alone.
 */
#include "gamecore/player/visit.h"

#include "../boss/challenge_end_to_end.h"
#include "../story/in_story.h"
#include "gamecore/player/destinations.h"
#include "gamecore/tables/challenge.h"
#include "gamelogic/visit/openers.h"
#include "network/msg_comm.h"

#include <set>

namespace kx {
namespace {

TEST_F(ChallengeEndToEnd, TheWheelRevealsAnOpponentWhoseDefeatEarnsAStar) {
    beginAsVeteran();
    kxLinkHelper::execLink("visit");
    driver->run(1);
    tapAndWait("visit/btnOpen");
    for (int spin = 0; spin < 7; ++spin) tapAndWait("btnStart", 2.5);
    picture("visit_special_event");
    tapAndWait("messagebox/confirm");
    tapFight();
    loseAnswerTo([] { send(GS_Game_Data_Req{}); });
    fightOn();
    closeLevelUp();
    tapAndWait("balance_win/btnNext");
    driver->waitFor("npc1/spriteClaimed");
    EXPECT_EQ(gameData<VisitDetail>()->Star, 1);
    tapAndWait("btnChange");
    EXPECT_TRUE(driver->find("visit/btnOpen") && !driver->find("visit_story"));
}

struct Visits : story::InStory {
    // Feeds in the server's answer to a spin: the wheel stops at slot, and fame is the new total
    // of the money, not an addition.
    void spin(int slot, int fame) {
        story::answer(MSG_ID::GS_Visit_Start_Ack,
                      str(R"({"VisitInfo":{"VisitId":1},"VisitDetail":{"VisitId":1,"VisitMax":20},"Index":)", slot,
                          R"(,"DataChange":{"Money":{"Update":[{"Id":17,"Count":)", fame, "}]}}}"));
    }
    static std::int64_t fame() { return kMoneyHandler.count(EMoneyType::Pata); }
};

TEST_F(Visits, NoSpinLosesItsAwards) {
    story::haveMoney(EMoneyType::Pata, 0);
    story::have(VisitDetail{1, 0, 0, 20});
    showVisitStoryWnd();
    spin(3, 1);
    pass(0.5);
    EXPECT_EQ(fame(), 0) << "the wheel still turns";
    // The second answer pays out the first spin at once, so fame goes from 0 to 1 while the 2
    // waits for its own turn to end.
    spin(4, 2);
    EXPECT_EQ(fame(), 1) << "a second answer overtakes it";
    pass(2);
    EXPECT_EQ(fame(), 2);
    spin(29, 3);
    EXPECT_EQ(fame(), 3) << "the wheel has no such slot";
    tap("btnChange");
    EXPECT_FALSE(driver.find("visit_story"));
}

// Item sources name the visits for every award row, so each row must be on some city's wheel.
TEST_F(Visits, EveryAwardIsOnAWheelAndEveryCityCanBeFinished) {
    std::set<const VisitAward*> onWheels;
    for (const VisitCity& city : kxVisitTable) {
        SCOPED_TRACE(city.id);
        const VisitOrder* order = kxVisitOrderTable.getRecord(city.id);
        ASSERT_TRUE(order);
        EXPECT_EQ(std::ranges::count(order->s, 0), 2) << "special events";
        EXPECT_EQ(std::ranges::count(kxVisitNpcTable, city.id, &VisitNpc::vid), kVisitStars);
        // 0 is a special event and has no award row; the set holds a row once however many cities
        // share it.
        for (int award : order->s)
            if (award) onWheels.insert(kxVisitAwardTable.getRecord(city.setId, award));
    }
    EXPECT_EQ(std::ssize(onWheels), kxVisitAwardTable.size());
}

TEST_F(Visits, AFinishedCityLeadsToTheNextUnlessItIsTheLast) {
    // The last city goes first, so that no message box left open by city 1 is found in its turn.
    for (int city : {kxVisitTable.size(), 1}) {
        story::have(VisitDetail{city, kVisitStars, 20, 20});
        showVisitStoryWnd();
        pass(0.5);
        EXPECT_EQ(driver.find("messagebox") != nullptr, city == 1);
    }
}

TEST_F(Visits, TheNextCitySaysWhatOpensIt) {
    // Two stars leave the third city locked by the stars; with three, the chapter is what still
    // holds it back.
    for (auto [stars, why] : {std::pair(2, "需前置城市三星才可解锁"), {3, "通过主线3章解锁"}}) {
        story::have(VisitInfo{2, stars});
        showVisitWnd();
        pass(0.5);
        tap("btnTouch#3");
        EXPECT_EQ(toast, why);
        EXPECT_EQ(tap("btnOpen"), R"(gs.visit.data {"VisitId":2})");
    }
}

}  // namespace
}  // namespace kx
