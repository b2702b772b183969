/*
 * Plays the task, peerage and season windows against a local server, from the tap to the record
 * that comes back. The fixture prepares the player on the server while the client is closed. Later
 * changes are also made in the server's world, and the test then waits until the client has learnt
 * of them. Taps wait for their answers, so the client's records can be checked on the next line.
 */
#include "../end_to_end.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/overlord.h"
#include "gamecore/player/peerage.h"
#include "gamecore/player/red_points.h"
#include "localserver/world/deeds.h"
#include "localserver/world/holdings.h"

namespace kx {
namespace {

// Tasks, the peerage and the season, played by a player of level 30.
struct ProgressEndToEnd : EndToEnd {
    // The id is read before end() closes the client. The commands then change the stored role, and
    // comeBack() logs in afresh so that the client loads the result.
    void begin() {
        beginAnew();
        player = g_Self.getPlayerId();
        end();
        commands::setChapter(player, 7);
        commands::setLevel(player, 30);
        commands::give(player, {money(EMoneyType::Diamond, 3000)});
        comeBack();
        // Announcements of new functions can follow one another, so this taps them away until none
        // has appeared after two seconds.
        for (driver->run(2); driver->find("show_newfunc"); driver->run(2)) driver->tapAt({100, 100});
    }
    // Waits before the tap until the control exists and no request is pending, and after it until
    // the answer is in.
    void tap(std::string_view control, double seconds = 1.5) {
        driver->waitFor(control, [&] { return driver->find(control) && !driver->find("waiting"); });
        driver->tap(control);
        driver->run(seconds);
        driver->waitFor("the answer", [this] { return !driver->find("waiting"); });
    }
    std::int64_t diamonds() const { return kMoneyHandler.count(EMoneyType::Diamond); }

    std::int64_t player = 0;
};

TEST_F(ProgressEndToEnd, ADeedLightsTheDotAndItsTaskFillsAChest) {
    begin();
    tap("fights/task");
    std::int64_t before = diamonds();
    tap("tb_task#1/take");
    EXPECT_EQ(diamonds(), before + 10);
    EXPECT_FALSE(kTaskHandler.hasDailyTaskNotify());
    tap("chest1/box");
    // The chest is not earned yet, so the tap opens its contents and claims nothing.
    EXPECT_TRUE(gameData<DailyTaskInfo>()->TaskTarget.AwardRecord.empty()) << "only a preview";
    tap("close");

    world().transact([&] {
        world().role(player).did(Deed::StoryWin);
        world().role(player).did(Deed::ShopBuy);
    });
    driver->waitFor("the red dot", [] { return kTaskHandler.hasDailyTaskNotify(); });
    // The first row is tapped twice because the next claimable task moves up once one is taken.
    tap("tb_task#1/take");
    tap("tb_task#1/take");
    tap("chest1/box");
    EXPECT_EQ(gameData<DailyTaskInfo>()->TaskTarget.AwardRecord, std::vector{20});

    // A new day on the server sets the points back to 0 and makes a daily task claimable again.
    world().advanceClock(kDay);
    driver->waitFor("the new day's login task", [this] { return driver->find("tb_task/take"); });
    EXPECT_EQ(gameData<DailyTaskInfo>()->TaskTarget.Active, 0);

    tap("tabs/main");
    before = diamonds();
    tap("steps/take");
    EXPECT_GT(diamonds(), before);
    tap("tabs/week");
    tap("tb_task#2/go");
    // Going to a task hides the window but keeps it, so it can still be found and asked.
    EXPECT_FALSE(kxWndScene::current().found("wndTask")->isShow());
}

TEST_F(ProgressEndToEnd, ADispatchEarnsThePrestigeForAPromotion) {
    begin();
    EXPECT_TRUE(kRedPointHandler.hasRedPoint(ERedPointType::CityLord));
    tap("headLayer/peerage");
    tap("peerage_main/btnTouch#2");
    tap("btnDailyAward");
    EXPECT_FALSE(kPeerageHandler.haveDailyAward());
    tap("peerage_award/close");

    tap("peerage_main/btnTouch#3");
    tap("tb_peeragetaskitem#1/btnDo");
    tap("btnSlot");
    tap("tb_peeragetaskhero#1/hero");
    tap("peerage_taskhero/close");
    tap("peerage_taskset/btnExplore", 4);
    tap("btnAward");
    // With conditions still open this button lists them; once they are met, the same button
    // promotes.
    tap("btnUp");
    picture("peerage_promotion_tasks");
    tap("peerage_uptask/close");

    // Fulfils the remaining conditions directly on the server, in place of playing for them.
    commands::edit(player, [](Role& role) {
        role.did(Deed::CampaignPass);
        role.record<RoleBaseInfo>().FV = 9000;
    });
    driver->waitFor("the promotion", [] { return kPeerageHandler.canPeerageUp(); });
    tap("btnUp", 3);
    picture("peerage_promoted");
    tap("peerageupshow/close", 2);
    EXPECT_FALSE(driver->find("peerageupshow"));
    EXPECT_EQ(kPeerageHandler.getPeerageId(), 2);
}

TEST_F(ProgressEndToEnd, SeasonLevelsAreBoughtAndBothTiersClaimed) {
    begin();
    tap("timed/overlord");
    EXPECT_TRUE(kOverlordHandler.firstOverlord);
    tap("btnBuyLevel");
    tap("offer1");
    // Only the first purchase asks for confirmation; the second goes straight through, and the two
    // together lead to level 3.
    tap("messagenewbox/btnLeftRed");  // does not ask again
    tap("offer1");
    EXPECT_EQ(kOverlordHandler.info()->LevelInfo.Level, 3);
    tap("overlord_levelup/close");

    tap("items/tb_overlord_level#1/btnKing");
    tap("overlord_active/btnActive");
    tap("desktop_pay/confirm");
    // The tier is waited for on its own, as it may arrive after the payment window has been
    // confirmed.
    driver->waitFor("the tier", [] { return kOverlordHandler.isOverlordActive(); });
    EXPECT_FALSE(driver->find("overlord_active"));

    tap("tabTask");  // the purchase has fulfilled the first task
    tap("task1/btnAward");
    EXPECT_EQ(kOverlordHandler.info()->LevelInfo.Level, 4);
    tap("tabLevel");
    tap("items/tb_overlord_level#2/btnFree");
    EXPECT_EQ(kOverlordHandler.info()->LevelInfo.HighAward, 2);
    tap("awardmuchshow/close");
    tap("tabRank");
    EXPECT_FALSE(gameDataOrEmpty<OverlordRankList>()->empty());
    picture("overlord_ranking");
}

}  // namespace
}  // namespace kx
