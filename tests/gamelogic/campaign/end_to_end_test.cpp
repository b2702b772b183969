/*
 * Plays one campaign through its real windows, from the first talk to the second fight. The
 * fixture turns cells and event names into taps and waits after each for the answer, the walk and
 * the talks, so that the test can go on to the next step. The test itself gathers wounds, a card,
 * a helper and a box, then checks that they survive a lost answer and a restart.
 */
#include "../story/story_end_to_end.h"
#include "gamecore/player/holdings.h"
#include "gamelogic/campaign/map/map_wnd.h"
#include "localserver/world/role.h"
#include "network/msg_campaign.h"

namespace kx {
namespace {

struct CampaignEndToEnd : StoryEndToEnd {
    // Dereferences the window unchecked, so the map must have been opened before.
    static kxCampaignMapWnd& map() { return *found<kxCampaignMapWnd>(); }

    // Skips talks and waits until walks and trigger steps have ended.
    void settle() {
        // Three things keep the map busy: a talk that waits for its skip, touches that are
        // switched off, and a hero who is still walking.
        auto isBusy = [this] {
            return driver->find("talk/btnSkip") || !stage().touches().enabled() ||
                   (map().isShow() && map().pnlForce.isMove());
        };
        // Time runs before each check, because the next talk or walk of a chain may begin a moment
        // after the last one ended.
        for (driver->run(0.7); isBusy(); driver->run(0.7))
            if (driver->find("talk/btnSkip")) driver->tap("talk/btnSkip");
    }
    void tapCell(HexCell cell) {
        driver->waitFor("the answers", [] { return stage().touches().enabled(); });
        // The cell is brought into view first; a tap at a point outside the screen would miss it.
        map().lookAt(cell.point());
        driver->tapAt(map().pnlForce.screenPoint(cell.point()));
        driver->waitFor("the answer", [] { return stage().touches().enabled(); });
        settle();
    }
    void tapEvent(std::string_view name) {
        const CampaignMapSet& set = kCampaignHandler.mapSet();
        tapCell(set.calX_Y(set.getObjectMindex(name)));
    }
    void enterList() {
        comeBack();
        // Announcements of new functions cover the main screen and may follow one another, so they
        // are tapped away until none is left.
        for (driver->run(2); driver->find("show_newfunc"); driver->run(2)) driver->tapAt({100, 100});
        tapAndWait("campaign");
    }
};

TEST_F(CampaignEndToEnd, WoundsCardsAndBoxesLastThroughFightsAndARestart) {
    beginAnew();
    std::int64_t id = g_Self.getPlayerId();
    end();
    commands::setChapter(id, 5);
    commands::give(id, {{EResourceType::Hero, 2002, 1},
                        {EResourceType::Hero, 2004, 1},
                        {EResourceType::Hero, 2014, 1},
                        {EResourceType::Hero, 2009, 1}});
    enterList();
    tapAndWait("btnFight");
    driver->waitFor("talk/btnSkip");
    settle();
    picture("campaign_born");

    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    tapCell({5, 20});
    tapEvent("xiaobao1");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds + 100);

    tapEvent("diren1");
    tapAndWait("campaign_level/btnFight");
    settle();
    tapAndWait("btnAutoFormation", 1.5);
    tapAndWait("campaign_embattle/btnFight");
    fightOn();
    ASSERT_TRUE(driver->find("balance_win"));
    tapAndWait("btnReturn");
    settle();

    tapEvent("jinnang1");
    tapAndWait("btnRefresh");
    tapAndWait("messagebox/confirm");
    // The button vanishes with the refresh, which marks the moment when the new cards can be
    // chosen.
    driver->waitFor("the new cards", [&] { return !driver->find("btnRefresh"); });
    tapAndWait("card2/frame");
    picture("campaign_card_chosen");
    tapAndWait("card2/btnSure");
    settle();
    tapCell({4, 16});
    tapEvent("yuanjun1");
    tapAndWait("helper4");
    tapAndWait("campaign_help/btnFight");
    settle();

    const CampaignMapSet& set = kCampaignHandler.mapSet();
    // Heroes and bag as text, so that a single comparison covers wounds, cards and helpers.
    auto team = [] { return toJson(*gameData<HeroState>()) + toJson(*gameData<CampaignBag>()); };
    const std::string hurt = team();
    const HexCell crossing{4, 16}, start{5, 20};
    // The move is sent without a tap and its answer is dropped. The client must still arrive at
    // the crossing, in its data and on the drawn map, with the team unchanged.
    loseAnswerTo([&] { send(GS_Campaign_Move_Req{kCampaignHandler.state().RoleSite, set.calMIndex(crossing)}); });
    driver->waitFor("the step", [&] { return kCampaignHandler.state().RoleSite == set.calMIndex(crossing); });
    EXPECT_EQ(map().pnlForce.heroPoint(), crossing.point());
    EXPECT_EQ(team(), hurt);
    // A further walk proves that the map still takes taps after the lost answer.
    tapCell(start);
    EXPECT_EQ(kCampaignHandler.state().RoleSite, set.calMIndex(start));

    // Taken after the walk back, since the map and the heroes must read exactly the same once the
    // game has been restarted.
    const std::string before = toJson(*gameData<HeroState>()) + toJson(kCampaignHandler.map());
    enterList();
    tapAndWait("btnContinue");
    driver->waitFor("btnGuanbi");
    picture("campaign_resumed");
    EXPECT_EQ(toJson(*gameData<HeroState>()) + toJson(kCampaignHandler.map()), before);
    // Without a wounded hero the comparison above would also hold if wounds were simply reset.
    EXPECT_TRUE(std::ranges::any_of(gameData<HeroState>()->HeroList, [](auto& hero) { return hero.HP < 100; }));
    EXPECT_EQ(kCampaignHandler.getCardList().size(), 1u);
    EXPECT_EQ(gameData<CampaignBag>()->HelperList.size(), 1u);

    tapCell({7, 14});
    tapEvent("diren2");
    tapAndWait("campaign_level/btnFight");
    settle();
    tapAndWait("btnAutoFormation", 1.5);
    tapAndWait("campaign_embattle/btnFight");
    fightOn();
    tapAndWait("btnReturn");
    settle();

    tapAndWait("btnGuanbi");
    tapAndWait("btnLeftRed");
    driver->waitFor("campaign/btnFight");
    // The box opened before the restart is still counted after the campaign has been left.
    EXPECT_EQ(kCampaignHandler.getBoxNum(100).small, 1);
    EXPECT_GT(kCampaignHandler.getProgress(100), 0);
}

}  // namespace
}  // namespace kx
