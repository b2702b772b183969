/*
 * Drives the campaign windows with hand-written answers and inspects the requests and toasts that
 * result. Every test starts from campaign 100 with the player at the birth cell. Answers are built
 * from the current state plus a path and an event, so the window walks the path and then plays
 * what the event brings. Several tests interrupt that walk or feed it nonsense, since awards and
 * the use of the map must survive both.
 */
#include "../in_game.h"
#include "campaign_state.h"
#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"
#include "platform/sys/files.h"

#include <filesystem>

namespace kx {
namespace {

using namespace campaign;

struct CampaignWindows : InGame {
    CampaignWindows() {
        setState(100);
        g_Bubble.show = [this](const std::string& text, auto&&...) { toast = text; };
    }
    // Empties the record as it reads it, so a check sees only what was sent since the last one.
    // Calls that ignore the result use it to discard earlier requests.
    std::string takeSent() {
        g_WsMsgHandler.start();
        return std::exchange(sent, "");
    }
    static Point onScreen(HexCell cell) { return found<kxCampaignMapWnd>()->pnlForce.screenPoint(cell.point()); }
    static std::int64_t diamonds() { return kMoneyHandler.count(EMoneyType::Diamond); }

    // The answer to an event, which the player reaches by three steps to the east.
    static void arrives(MSG_ID id, const std::string& name, std::vector<int> triggers = {0}, std::string more = {}) {
        // The path is counted from the present cell: from 524 it leads over 525 and 526 to 527.
        // `more` is pasted in as it stands and must bring its own leading comma.
        int site = kCampaignHandler.state().RoleSite;
        answer(id, str(R"({"CampaignInfo":)", toJson(*gameData<CampaignInfo>()), R"(,"CampaignMap":)",
                       toJson(kCampaignHandler.map()), R"(,"CampaignState":)",
                       toJson(CampaignState{site + 3, {}, std::move(triggers), name}), R"(,"PathList":[[)", site + 1,
                       ",[]],[", site + 2, ",[1]],[", site + 3, ",[]]]", more, '}'));
    }
    // `total` is what the player holds afterwards, not what the box adds. The award always names
    // 100, so callers raise the total by 100 each time.
    static void opensBox(const std::string& name, std::int64_t total) {
        arrives(MSG_ID::GS_CampaignEvent_Box_Ack, name, {0},
                str(R"(,"AwardList":[{"Type":1,"Id":2,"Count":100}],"DataChange":{"Money":{"Update":[)",
                    toJson(HeldMoney{EMoneyType::Diamond, total}), "]}}"));
    }

    std::string toast;
};

TEST_F(CampaignWindows, ATapAsksOnlyForWhatCanBeReached) {
    showMap();
    driver.run(0.5);
    takeSent();
    // Cells are numbered row by row, 26 to a row: {3,20} is 524 and {5,20} is 526, so {5,19} is
    // 526 - 26 = 500.
    const std::pair<HexCell, std::string> cases[] = {
        {{3, 20}, ""},  // the player's own cell
        {{1, 20}, ""},  // a house
        {{7, 20}, ""},  // in fog
        {{5, 20}, R"(gs.campaign.move {"From":524,"To":526})"},
        {{5, 19}, R"(gs.campaign.move {"From":524,"To":500})"},
    };
    for (auto& [cell, request] : cases) {
        driver.tapAt(onScreen(cell));
        EXPECT_EQ(takeSent(), request) << cell.column << ',' << cell.row;
    }
    // A drag must scroll without also counting as a tap on the cell beneath.
    driver.drag("nodeForce", {16, 0});
    EXPECT_EQ(takeSent(), "");
}

TEST_F(CampaignWindows, EveryEventHasItsArt) {
    for (const Campaign& campaign : kxCampaignTable)
        for (const CampaignEventRow& row : kxCampaignTable.getMapSet(campaign.id).events()) {
            if (!row.icon.empty()) {
                EXPECT_TRUE(picture(row.icon));
            }
            // Art whose name begins with image/ is a picture, any other a skeleton. An empty name
            // means that there is none and passes.
            for (const std::string& art : {row.animation, row.hitEffect})
                EXPECT_TRUE(art.empty() || (art.starts_with("image/") ? bool(picture(art)) : bool(createSkeleton(art))))
                    << art;
        }
}

TEST_F(CampaignWindows, APinchZoomsInStepsBetweenItsLimits) {
    auto& view = showMap().sv;
    driver.run(0.5);
    takeSent();
    auto spread = [&](double x) { stage().touches().moved(2, {x, 300}), driver.frame(2); };
    stage().touches().began(1, {500, 300});
    stage().touches().began(2, {600, 300});
    // The fingers start 100 apart. At 101 and 111 the zoom still stands at 0.8; at 121 it takes
    // one step of 0.02.
    spread(601), spread(611);
    EXPECT_NEAR(view.zoom(), 0.8, 1e-4);
    spread(621);
    EXPECT_NEAR(view.zoom(), 0.82, 1e-4);
    // 33 further moves, far more than the 19 steps of 0.02 that lead from 0.82 to 1.2, so the
    // limit must hold.
    for (int x = 640; x < 1300; x += 20) spread(x);
    EXPECT_NEAR(view.zoom(), 1.2, 1e-4);
    stage().touches().ended(2, {1280, 300});
    stage().touches().ended(1, {500, 300});
    // Lifting the fingers must not be taken for a tap that sends the hero off.
    EXPECT_EQ(takeSent(), "");
}

TEST_F(CampaignWindows, ABoxPaysOnArrivalAndIsNeverLost) {
    auto& wnd = showMap();
    opensBox("dabao1", 1100);
    driver.run(0.3);
    // The hero is still on his way, so the new total must not show yet, and closing the map is
    // refused meanwhile.
    EXPECT_NE(diamonds(), 1100);
    driver.tap("map/close");
    EXPECT_TRUE(wnd.isShow());
    driver.run(1);
    EXPECT_EQ(diamonds(), 1100);

    // An unknown event has nothing to play, yet its award must be booked.
    opensBox("no such event", 1200);
    driver.run(1.5);
    EXPECT_EQ(diamonds(), 1200);

    opensBox("dabao2", 1300);
    driver.run(0.3);
    // Hiding the window in the middle of a walk books the award at once, as no arrival will
    // follow. With the map already hidden, the next box pays immediately.
    wnd.hide();
    EXPECT_EQ(diamonds(), 1300);
    opensBox("dabao3", 1400);
    EXPECT_EQ(diamonds(), 1400);
    EXPECT_FALSE(showMap().pnlForce.isMove());
}

TEST_F(CampaignWindows, AChainPlaysItsGroupsInTurnAndEndsAtAZero) {
    auto& map = showMap().pnlForce;
    // 101 and 120 play in turn and the zero ends the chain, so 130 is never reached.
    arrives(MSG_ID::GS_CampaignEvent_Switch_Ack, "jiguan1", {101, 120, 0, 130});
    driver.run(1.6);
    int gate = set().getObjectMindex("men1");
    EXPECT_FALSE(map.fog().covers(gate));
    EXPECT_TRUE(map.fog().covers(gate + 1));  // a row that hides its event clears only that cell
    EXPECT_FALSE(map.find("men1")->visible());

    driver.waitFor("talk/btnSkip");
    EXPECT_EQ(toast, event("jiguan1").massage);
    driver.run(3);
    // The talk holds the chain: the map counts as moving until it is skipped, however long that
    // takes.
    EXPECT_TRUE(map.isMove());
    driver.tap("talk/btnSkip");
    driver.run(1);
    EXPECT_FALSE(map.isMove());
}

TEST_F(CampaignWindows, AnEnemySpeaksOnlyOnce) {
    auto& map = showMap().pnlForce;
    arrives(MSG_ID::GS_CampaignEvent_Enemy_Ack, "diren9", {0}, R"(,"SelfTeam":{},"EnemyTeam":{})");
    driver.waitFor("talk/btnSkip");
    driver.tap("talk/btnSkip");
    driver.waitFor("campaign_embattle/close");
    driver.run(1);
    driver.tap("campaign_embattle/close");
    // A later walk whose answer names no event must not bring back the enemy's talk.
    answer(MSG_ID::GS_Campaign_Move_Ack, str(R"({"CampaignMap":)", toJson(kCampaignHandler.map()),
                                             R"(,"CampaignState":{"RoleSite":524},"PathList":[[524,[]]]})"));
    driver.waitFor("the walk", [&] { return !map.isMove(); });
    driver.run(1);
    EXPECT_FALSE(driver.find("talk/btnSkip"));
}

TEST_F(CampaignWindows, AnAbsurdAnswerLeavesTheMapUsable) {
    auto& map = showMap().pnlForce;
    answer(MSG_ID::GS_CampaignEvent_Npc_Ack,
           R"({"CampaignMap":{"VisibleMap":[-1,1e20,1]},"PathList":[[-5,[0,99999]],[2147483647],"x"],)"
           R"("CampaignState":{"RoleSite":-3,"TriggerList":[9999],"EventName":"chusheng2"}})");
    driver.run(2);
    EXPECT_FALSE(map.isMove());
    // Cell 65 is bit 0 of the third word. The two unusable words before it must keep their places,
    // or the 1 would uncover another cell.
    EXPECT_TRUE(kCampaignHandler.map().isExplored(65));
    EXPECT_FALSE(kCampaignHandler.map().isExplored(66));
}

TEST_F(CampaignWindows, ACampaignWithoutAMapGivesAToastButAnnouncesItsPursuers) {
    have(CampaignInfo{{102}});
    showCampaignMapWnd(true);
    EXPECT_EQ(toast, "战役地图异常");
    EXPECT_EQ(takeSent(), "");

    struct Case {
        int left, stars;
        std::string toast;
    };
    // The count falls by one with the fight: 3 leaves 2, and 1 leaves 0, which means arrival. A
    // result of 0 announces nothing.
    for (const Case& one :
         {Case{3, 1, "距离吕布追兵到达前方，还有2次战斗。"}, {1, 3, "吕布追兵已到达到达前方。"}, {3, 0, ""}}) {
        toast.clear();
        have(CampaignState{.Extra = {one.left}});
        answer(MSG_ID::GS_CampaignEvent_FightResult_Ack,
               str(R"({"CampaignMap":{},"CampaignState":{},"HeroState":{},"ResultInfo":{"Result":)", one.stars, "}}"));
        EXPECT_EQ(toast, one.toast);
    }
}

TEST_F(CampaignWindows, TheLineUpSavesEveryEdit) {
    setTeamState();
    showCampaignEmbattleWnd(event("diren1"));
    driver.run(1.5);
    auto& slots = kCampaignHandler.slots;
    const CampaignSlots before = slots;
    // Empty slots hold 0, so the first value that is not zero is the first hero in the line.
    auto first = static_cast<std::size_t>(std::ranges::find_if(slots, std::identity()) - slots.begin());
    // Reading the requests also clears them, so each call proves that the edit just made was saved
    // by itself.
    auto saved = [&] {
        return takeSent() == str(R"(gs.campaign.setlayout {"ZhanweiId":1,"Layout":)", toJson(slots), '}');
    };

    driver.tap("tb_herocard#6/touch");  // fallen
    EXPECT_EQ(toast + takeSent(), "");
    // The seventh hero is fit, but five already stand in the line.
    driver.tap("tb_herocard#7/touch");
    EXPECT_EQ(toast + takeSent(), "队伍人数已达上限！");

    // Slots count from 0 and their controls from 1. Removing one of five heroes leaves four, hence
    // five zeros in nine slots.
    driver.tapAt(driver.place(str("own", first + 1, "/btnStageTouch")));
    EXPECT_EQ(std::ranges::count(slots, 0), 5);
    EXPECT_TRUE(saved());
    driver.tap("tb_herocard#7/touch");
    EXPECT_TRUE(kCampaignHandler.isWorking(kCampaignHandler.getHeroList()[6].HeroId));
    EXPECT_TRUE(saved());

    driver.tap("btnAutoFormation");
    EXPECT_EQ(slots, before);
    EXPECT_TRUE(saved());
    // The first press restored the same line; pressing again moves on to formation 2.
    driver.tap("btnAutoFormation");
    EXPECT_TRUE(takeSent().starts_with(R"(gs.campaign.setlayout {"ZhanweiId":2)"));
    EXPECT_EQ(g_CombatLinks.campaign().at(kCampaignHandler.getHeroList()[1].HeroId), std::pair(80., 15.));
}

TEST_F(CampaignWindows, TheEditorKeepsOnlyWhatWasSaved) {
    auto paint = [&](Point at, const char* card) {
        driver.tapAt(at);
        driver.run(0.5);
        driver.tap(card);
        driver.run(0.5);
    };
    showMapDesignWnd();
    driver.run(0.5);
    paint({740, 360}, "tile#3");
    paint({670, 560}, "tile#5");
    driver.tap("btnSave");
    paint({810, 360}, "tile#4");
    showMapDesignWnd();
    // Saving straight after reopening writes what the editor has loaded, so tile 4, painted but
    // never saved, must be absent from the file.
    driver.tap("btnSave");
    EXPECT_EQ(readFile(writableFolder() + "/res/config/map.json"), R"({"-2_4":5,"0_0":3})");
    // The saved map lies in the writable folder, where later tests would find it.
    std::filesystem::remove_all(writableFolder() + "/res");
}

}  // namespace
}  // namespace kx
