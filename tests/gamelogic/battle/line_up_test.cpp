/*
 * Checks what the player sees and sends before a fight, with the reports of finished fights, the
 * battle positions and formations, the list of buffs and the purchase of attempts beside it.
 * Windows are opened by their ordinary openers, taps and drags go through the driver, and
 * takeSent() then hands over the requests as text to compare. Simulated time moves on with
 * driver.run(), and several checks depend on how much of it has passed since the last tap or since
 * the window opened.
 */
#include "around_test.h"
#include "gamecore/player/campaign.h"
#include "gamecore/player/data_change.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/buff_rows.h"
#include "gamelogic/battle/fight_modes.h"
#include "gamelogic/battle/line_up/embattle_wnd.h"

namespace kx {
namespace {

class BeforeFight : public AroundFight {
protected:
    // The 7 comes back as the Rank of the arena request and as the NpcId of the visit request. The
    // half second matters: a tap at the very moment of opening is ignored, as the test of the
    // hasty second tap shows, while one after this wait counts.
    void open(std::vector<int> heroes, int mode = EMBATTLE_TYPE_FORCE, int param1 = 1001) {
        giveLayout(std::move(heroes));
        showEmbattleNormal(mode, param1, 7);
        driver.run(0.5);
    }
    // Cells count from 1 and slots from 0, so own1 shows slots[0], and a hero dragged to ring(9)
    // ends up in slots[8].
    Point ring(int cell) { return driver.place(str("own", cell, "/btnStageTouch")); }
    static std::string layoutRequest(int position, kxFormationHandler::Slots slots) {
        return str("gs.formation.setlayout ", toJson(GS_Formation_SetLayout_Req{position, slots}));
    }
    const int a = heldHero(0), b = heldHero(1), c = heldHero(2), d = heldHero(3);
};

// Two things are checked for a mode: the request its button sends and the scene its venue names.
// The scene can depend on param1 as well, as the two trials show: type 5 is fought in scene 15,
// type 6 in scene 1. The legion boss has a scene but sends nothing from this button.
TEST_F(BeforeFight, EachModeHasItsSceneAndItsRequest) {
    struct {
        int mode, param1, scene;
        const char* request;
    } cases[] = {
        {EMBATTLE_TYPE_IDLE, -5, 1, "gs.idle.fightstart {}"},
        {EMBATTLE_TYPE_ARENA, 42, 6, R"(gs.arena.fightstart {"PlayerId":42,"Rank":7})"},
        {EMBATTLE_TYPE_FRIEND, 42, 6, R"(gs.friends.fightstart {"PlayerId":42})"},
        {EMBATTLE_TYPE_TRIAL, 5, 15, R"(gs.trial.fightstart {"TrialType":5})"},
        {EMBATTLE_TYPE_TRIAL, 6, 1, R"(gs.trial.fightstart {"TrialType":6})"},
        {EMBATTLE_TYPE_PATA, 3, 9, "gs.pata.fightstart {}"},
        {EMBATTLE_TYPE_BGZ, 2, 3, R"(gs.bgz.fightstart {"Road":2})"},
        {EMBATTLE_TYPE_FRIENDBOSS, 8, 6, R"(gs.friendsboss.fightstart {"Bid":8})"},
        {EMBATTLE_TYPE_WORLDBOSS, 8, 24, R"(gs.worldboss.fightstart {"Bid":8})"},
        {EMBATTLE_TYPE_VISIT, 4, 1, R"(gs.visit.fightstart {"VisitId":4,"NpcId":7})"},
        {EMBATTLE_TYPE_LEGIONBOSS, 8, 1, ""},
    };
    for (auto& one : cases) {
        open({a}, one.mode, one.param1);
        // A second request to fight is held back for a while after the first. That pause would
        // swallow the tap of the next case if this wait were shorter than it.
        driver.run(1.6);
        driver.tap("btnFight");
        EXPECT_EQ(takeSent(), one.request);
        const FightMode& mode = *fightMode(&FightMode::lineUp, one.mode);
        EXPECT_EQ(mode.venue(one.param1).combatSceneId, one.scene) << one.mode;
        EXPECT_EQ(driver.find("nodeLevel") != nullptr, one.mode == EMBATTLE_TYPE_IDLE);
    }
}

// The fields come from the answer that started the fight, so a report names the same level, player
// or boss. The boss modes add the damage (90), and the world boss also turns revived into
// "Reborn":1. For the random and the upgrade grade race the player's id is dug out of EnemyInfo,
// while the select one has it at the top. The arena's id of 5000000000 does not fit into 32 bits
// and must survive unchanged.
TEST_F(BeforeFight, EachModeReportsItsFight) {
    struct {
        int combatType;
        const char *start, *request;
    } cases[] = {
        {COMBAT_TYPE_IDLE, R"("LevelId":4)", R"(gs.idle.fightresult {"LevelId":4)"},
        {COMBAT_TYPE_ARENA, R"("PlayerId":5000000000,"Rank":7)",
         R"(gs.arena.fightresult {"PlayerId":5000000000,"Rank":7)"},
        {COMBAT_TYPE_BGZ, R"("Level":7,"Step":2,"Road":1)", R"(gs.bgz.fightresult {"Level":7,"Step":2,"Road":1)"},
        {COMBAT_TYPE_CAMPAIGN, R"("EventName":"gate")", R"(gs.campaignevent.fightresult {"EventName":"gate")"},
        {COMBAT_TYPE_PATA, R"("Level":3)", R"(gs.pata.fightresult {"Level":3)"},
        {COMBAT_TYPE_TRIAL, R"("TrialType":5,"Level":2)", R"(gs.trial.fightresult {"TrialType":5,"Level":2)"},
        {COMBAT_TYPE_FRIEND, R"("PlayerId":8)", R"(gs.friends.fightresult {"PlayerId":8)"},
        {COMBAT_TYPE_LEGIONBOSS, R"("BossId":3,"BuffList":[1,2])",
         R"(gs.legionboss.fightresult {"BossId":3,"BuffList":[1,2],"Hurt":90)"},
        {COMBAT_TYPE_WORLDBOSS, R"("Bid":6)", R"(gs.worldboss.fightresult {"Bid":6,"Hurt":90,"Reborn":1)"},
        {COMBAT_TYPE_FRIENDBOSS, R"("Bid":6)", R"(gs.friendsboss.fightresult {"Bid":6,"Hurt":90)"},
        {COMBAT_TYPE_FORCE, R"("LevelId":1001)", R"(gs.force.fightresult {"LevelId":1001)"},
        {COMBAT_TYPE_FORCEELITE, R"("LevelId":1003)", R"(gs.forceelite.fightresult {"LevelId":1003)"},
        {COMBAT_TYPE_VISIT, R"("VisitId":4,"NpcId":9)", R"(gs.visit.fightresult {"VisitId":4,"NpcId":9)"},
        {COMBAT_TYPE_GRADERACERANDOM, R"("EnemyInfo":{"RoleBaseInfo":{"RoleId":55}})",
         R"(gs.graderace.randomfightresult {"PlayerId":55)"},
        {COMBAT_TYPE_GRADERACESELECT, R"("PlayerId":56)", R"(gs.graderace.selectfightresult {"PlayerId":56)"},
        {COMBAT_TYPE_GRADERACEUPGRADE, R"("EnemyInfo":{"RoleBaseInfo":{"RoleId":57}})",
         R"(gs.graderace.upgradefightresult {"PlayerId":57)"},
    };
    for (auto& one : cases) {
        JsonDoc start = json(str('{', one.start, '}'));
        FightReport report{.start = start.root(), .result = {.UUID = "u"}, .hurt = 90, .revived = true};
        g_CombatLinks.report(one.combatType, report);
        // The entries of the table stop before BattleResult, because it comes last in the request
        // in every mode. It is added here together with the closing brace.
        EXPECT_EQ(takeSent(), str(one.request, ",\"BattleResult\":", toJson(report.result), '}'));
    }
}

TEST_F(BeforeFight, TheFightIsAskedForOnceAndNeverWithoutHeroes) {
    // Slots 0 to 8 are the cells of the field, and partners begin at slots[9]. Here the only hero
    // sits there, so the field is empty.
    open({0, 0, 0, 0, 0, 0, 0, 0, 0, a});
    driver.tap("btnFight");
    EXPECT_EQ(takeSent(), "") << "partners do not fight";
    open({a});
    // The waits add up. The first tap sends, the one 1.0 s later falls into the pause, and the
    // third comes 1.6 s after the first and sends again. The ignored tap in between must not
    // prolong the pause, or the third would be lost too. Nor does the refused tap without heroes
    // start one, since the first tap here follows it by only half a second.
    for (auto [wait, sends] : {std::pair{0.0, true}, {1.0, false}, {0.6, true}}) {
        driver.run(wait);
        driver.tap("btnFight");
        EXPECT_EQ(!takeSent().empty(), sends) << wait;
    }
}

TEST_F(BeforeFight, TheTeamIsAskedForOnceAnOpening) {
    giveLayout({a});
    // Without a team in memory the opening window has to ask for it, which it does by sending the
    // present layout once more.
    setGameData<BattleTeam>(nullptr);
    showEmbattleNormal(EMBATTLE_TYPE_FORCE, 1001, 0);
    EXPECT_EQ(takeSent(), layoutRequest(1, {a}));
    // The answer refreshes the window while the team is still absent. If that led to another
    // request, window and server would keep each other busy without end.
    give(*gameData<BattleLayout>());  // an answer without the team
    EXPECT_EQ(takeSent(), "");
}

// Dropping on a free open cell moves the hero, and dropping on an occupied one swaps the two: 1 to
// 3 turns {a, 0, b} into {b, 0, a}. Cell 8 is not open in position 1, so that drop sends nothing.
TEST_F(BeforeFight, HeroesAreDraggedToOpenPlacesOnly) {
    struct {
        int from, to;
        std::string request;
    } cases[] = {
        {1, 9, layoutRequest(1, {0, 0, b, 0, 0, 0, 0, 0, a})},
        {1, 3, layoutRequest(1, {b, 0, a})},
        {1, 8, ""},
    };
    for (auto& one : cases) {
        // Opening anew restores the same line-up, so no case builds on the drop before it.
        open({a, 0, b});
        driver.drag(str("own", one.from, "/btnStageTouch"), ring(one.to) - ring(one.from));
        EXPECT_EQ(takeSent(), one.request) << one.from << " to " << one.to;
        EXPECT_FALSE(driver.find("editingAnimation"));
    }
    driver.drag("own1/btnStageTouch", {700, 0});
    EXPECT_EQ(takeSent(), "") << "beside the grid";

    open({0, 0, 0, 0, a});
    driver.tap("own5/btnHeroTouch");
    EXPECT_EQ(takeSent(), "") << "he stands before place 7";
}

// Only the finger that began the drag may move or drop the hero, and hiding the window gives the
// drag up. The first finger is lifted after that, over an open cell, and still nothing may be
// sent.
TEST_F(BeforeFight, ASecondFingerOrAClosingWindowDoesNotDisturbADrag) {
    open({a, 0, b});
    Touches& fingers = stage().touches();
    Point from = ring(1), to = ring(9);
    fingers.began(1, from);
    // A small slip of 19 units still counts as a tap; the drag begins only with the longer way to
    // cell 9.
    fingers.moved(1, from + Point{19, 0});
    EXPECT_FALSE(driver.find("editingAnimation"));
    fingers.moved(1, to);
    EXPECT_TRUE(driver.find("editingAnimation"));
    EXPECT_TRUE(driver.find("own9/spriteFormatinTip"));
    fingers.began(2, ring(3));
    fingers.ended(2, ring(5));
    hide<kxEmbattleWnd>();
    fingers.ended(1, to);
    EXPECT_EQ(takeSent(), "");
    showEmbattleAndRefreshItems();
    EXPECT_FALSE(driver.find("editingAnimation"));
}

// Finger 7 is never lifted here, so the drag has to end without a drop. The hero must then be back
// in slots[0], and the marks of the drag must be gone.
TEST_F(BeforeFight, StartingTheFightDuringADragLeavesTheHeroInPlace) {
    open({a, 0, b});
    Touches& fingers = stage().touches();
    fingers.began(7, ring(1));
    fingers.moved(7, ring(9));
    driver.tap("btnFight");
    EXPECT_EQ(takeSent(), R"(gs.force.fightstart {"LevelId":1001})");
    {
        TouchLock waiting;
    }  // as the waiting circle holds it
    EXPECT_EQ(kFormation.slots[0], a);
    EXPECT_FALSE(driver.find("editingAnimation"));
}

// The place of the card is taken once, before the first tap. The first tap takes the hero off (3
// to 2) and the second, at the same point, puts him back (2 to 3). If the bench were sorted anew
// after a tap, the second would hit somebody else's card.
TEST_F(BeforeFight, TheCardsOfTheBenchStayUnderTheFinger) {
    open({a, 0, b, 0, c});
    Point card = driver.place("tb_embattle_hero#1/touch");
    for (int onTheField : {2, 3}) {
        driver.run(1);
        driver.tapAt(card);
        takeSent();
        EXPECT_EQ(kFormation.getWorkingHeroCount(), onTheField);
        EXPECT_EQ(driver.find("tb_embattle_hero#1/used") != nullptr, onTheField == 3);
    }
}

TEST_F(BeforeFight, AHastySecondTapOnWhatOpenedTheWindowChangesNothing) {
    open({a, 0, b});
    Point card = driver.place("tb_embattle_hero#1/touch"), fight = driver.place("btnFight");
    // The tap on the hidden window stands for the one that opens it, and whatever it causes is
    // thrown away. No time passes between showing the window and the second tap, so that tap must
    // neither take a hero off nor start the fight.
    for (Point at : {card, fight}) {
        hide<kxEmbattleWnd>();
        driver.run(1);
        driver.tapAt(at);
        takeSent();
        showEmbattleNormal(EMBATTLE_TYPE_TRIAL, 1, 0);
        driver.tapAt(at);
        EXPECT_EQ(kFormation.getWorkingHeroCount(), 2);
        // Opening may send requests of its own, so only the start of a fight is ruled out.
        EXPECT_EQ(takeSent().find("fightstart"), std::string::npos);
    }
}

TEST_F(BeforeFight, APartnerWhoWasTakenOffCanBePutBack) {
    const int partner = heldHero(5);
    // Five heroes on the field fill the first five cards, which makes the partner in slots[9]
    // number 6. With the field occupied like this he must return to the partner's place.
    open({a, 0, b, 0, c, 0, d, 0, heldHero(4), partner});
    Point card = driver.place("tb_embattle_hero#6/touch");
    for (int seated : {0, partner}) {
        driver.run(1);
        driver.tapAt(card);
        takeSent();
        EXPECT_EQ(kFormation.slots[9], seated);
    }
}

TEST_F(BeforeFight, TheBenchShowsArrowsWhereItCanScroll) {
    auto arrows = [this] { return str(driver.find("benchLeft") ? "<" : "", driver.find("benchRight") ? ">" : ""); };
    open({a});
    EXPECT_EQ(arrows(), ">");
    driver.tap("benchRight");
    EXPECT_EQ(arrows(), "<>");
    // The limit of 20 pages keeps a right arrow that never goes out from hanging the test.
    for (int page = 0; page < 20 && driver.find("benchRight"); ++page) driver.tap("benchRight");
    EXPECT_EQ(arrows(), "<");
    hide<kxEmbattleWnd>();
    open({a});
    EXPECT_EQ(arrows(), ">") << "those who fight come first";
}

// The lists are paired in the order given, not sorted by speed. In the first pair 100 meets 100
// and the own side goes first; in the second 91 beats 90, so the enemy does; in the third 10 beats
// 1. The enemy in cell 8 has no counterpart and acts alone at the end. Cells 10 and 11 belong to
// partners, who drop out before the pairing, or their speed of 999 would show in the result.
TEST(ActionOrder, PairsTheListsAndLetsTheFasterOneGoFirst) {
    auto unit = [](int cell, double speed) {
        return BattleHero{.Index = cell, .AttrList = {{EAttrType::Speed, EAttrAdditionType::Fixed, speed}}};
    };
    std::vector own{unit(5, 100), unit(1, 90), unit(3, 10), unit(10, 999)};
    std::vector enemy{unit(2, 100), unit(4, 91), unit(11, 999), unit(6, 1), unit(8, 1)};
    std::string told;
    for (const ActionTurn& turn : actionOrder(own, enemy))
        told += str(turn.number, turn.side == ForceType::Left ? ":own" : ":enemy", turn.cell, ' ');
    EXPECT_EQ(told, "1:own5 2:enemy2 3:enemy4 4:own1 5:own3 6:enemy6 7:enemy8 ");
}

// ---- Battle positions and formations ----

TEST_F(BeforeFight, APositionPlacesTheHeroesAnew) {
    // The heroes keep their order and move to the cells open in position 2: a from 1 to 2, b from
    // 3 to 5, c from 5 to 7. The partner closes up from slots[11] to slots[9].
    open({a, 0, b, 0, c, 0, 0, 0, 0, 0, 0, d});
    driver.tap("btnCurrIcon");
    driver.tap("btnIcon2");
    driver.tapAt(driver.place("lbAttr1"));
    EXPECT_EQ(text("lbAttr1"), "命中+10%") << "the detail belongs to the list";
    driver.tap("nodeDetail/btnTouch");
    EXPECT_EQ(takeSent(), layoutRequest(2, {0, a, 0, 0, b, 0, c, 0, 0, d}));
    EXPECT_EQ(kFormation.slots[0], a) << "until the server agrees";

    // Cell 1 is open in position 4 too, so the slots stay the same and only the position differs.
    // The request must not be dropped as unchanged.
    open({a});
    driver.tap("btnIcon4");
    driver.tap("nodeDetail/btnTouch");
    EXPECT_EQ(takeSent(), layoutRequest(4, {a})) << "though he stays where he is";
    stage().touches().began(1, ring(9));
    stage().touches().ended(1, ring(9));
    EXPECT_FALSE(driver.find("layerList"));
}

// FV falls as the id rises, so a lower id is stronger. Hero 2 is dead and is passed over, 3 still
// has 5 HP, and those without a state count as alive. The five strongest are then 1, 3, 4, 5 and
// 6, and 7 is left out. They fill the open cells 2, 5, 7, 8 and 9 by type, VIT before STR before
// INT, and by strength within a type: 4, 3, 6, 1, 5.
TEST_F(BeforeFight, InTheCampaignTheStrongestLivingHeroesArePlacedByType) {
    auto lent = [](std::int64_t id, EHeroType type) {
        int hero = std::ranges::find(kxHeroTable, type, &Hero::heroType)->id;
        return HeroBaseInfo{.HeroId = id, .TemplateId = hero, .FV = 1'000'000 - id};
    };
    using enum EHeroType;
    give(CampaignBag{
        {lent(1, INT), lent(2, VIT), lent(3, STR), lent(4, VIT), lent(5, INT), lent(6, STR), lent(7, VIT)}});
    give(HeroState{{{.HeroId = 2, .HP = 0}, {.HeroId = 3, .HP = 5}}});
    open({a});
    auto& panel = found<kxEmbattleWnd>()->panelFormationListTip;
    panel.refreshCampaign();
    panel.onIcon(*kxZhanweiCsvTable.getRecord(2));
    panel.onTouch();
    EXPECT_EQ(takeSent(), R"(gs.campaign.setlayout {"ZhanweiId":2,"Layout":[0,4,0,0,3,0,6,1,5]})");
}

// The carousel opens on the formation in use, which offers no button to choose it. A locked one
// shows how to obtain it instead.
TEST_F(BeforeFight, TheCarouselOffersWhatIsActivated) {
    open({a});
    driver.tap("btnTech");
    EXPECT_TRUE(driver.find("inUse") && !driver.find("btnSure"));
    auto turn = [this](std::string_view arrow) {
        driver.tap(arrow);
        driver.run(1);
    };
    turn("techChange/btnLeft");  // from the first card to the last
    EXPECT_EQ(text("techChange/name"), "千山之约");
    EXPECT_TRUE(driver.find("obtain") && !driver.find("btnSure"));
    // The first turn returns from the last card to the first, and the second reaches the
    // neighbour, which is activated and can be chosen.
    turn("techChange/btnRight");
    turn("techChange/btnRight");
    driver.tap("btnSure");
    EXPECT_EQ(takeSent(), R"(gs.formation.setformation {"FormationId":1})");

    driver.tap("carousel");
    EXPECT_EQ(text("techdetail/lbLevel"), "LV.7") << "its own, not that of the formation in use";
    EXPECT_TRUE(shows("治疗全体友军，并使其各获得30点士气。", "techdetail"));
}

// ---- The buff list ----

TEST_F(BeforeFight, BonusesStandInPairsUnderTheirHeadings) {
    using enum EAttrType;
    using enum EAttrAdditionType;
    // The tab of all bonuses adds up equal attributes across the sources: 1 + 2 + 4 gives +7, and
    // 10% + 7% gives +17%. The tab of a single source leaves its entries apart, two to a row.
    // Fixed values come before percentages whatever the order of the input, and a heading without
    // entries is left out.
    TeamBonuses team;
    team.Formation.AttrList = {{HP, Percent, 0.1}, {HP, Fixed, 1}, {HP, Fixed, 2}, {Hit, Fixed, 3}};
    team.Support.AttrList = {{HP, Fixed, 4}};
    team.HeadFrame.AttrList = {{HP, Percent, 0.07}};
    // Only the middle entry has a row to show; its 0.2 is written as 20%.
    team.BuffList = {{-1, 0, 0}, {2011, 0.2, 3}, {}};
    std::pair<EBuffListTab, const char*> cases[] = {
        {EBuffListTab::All, "固定值加成|血量 +7命中 +3|百分比加成|血量 +17%|"},
        {EBuffListTab::Tech, "固定值加成|血量 +1血量 +2|命中 +3|百分比加成|血量 +10%|"},
        {EBuffListTab::HeadFrame, "百分比加成|血量 +7%|"},
        {EBuffListTab::Peerage, ""},
        {EBuffListTab::Buff, "物理攻击提高20%|"},
    };
    for (auto [tab, expected] : cases) {
        std::string told;
        for (const BuffListRow& row : buffListRows(tab, team)) told += str(row.first, row.second, '|');
        EXPECT_EQ(told, expected);
    }
    for (bool isVs : {true, false}) {
        showBuffListWnd(isVs);
        EXPECT_EQ(driver.find("bufflist/enemy") != nullptr, isVs);
    }
}

// ---- More attempts ----

class Attempts : public AroundFight {
protected:
    // The count arrives the way a change from the server does. A failed ASSERT leaves only this
    // helper, and the test that called it goes on.
    void holdDiamonds(int count) {
        kDataChange.update(json(str(R"({"DataChange":{"Money":{"Update":[{"Id":2,"Count":)", count, "}]}}}")).root());
        ASSERT_EQ(kMoneyHandler.count(EMoneyType::Diamond), count);
    }
};

// {1, 3} means one of three attempts is already bought, so two remain and btnMax chooses 2. The 4
// appears as TrialType, Bid or LevelId where the mode needs one, and is left out of the other
// requests.
TEST_F(Attempts, EachModeHasItsRequest) {
    std::pair<EBuyType, const char*> cases[] = {
        {EBuyType::E_Pata, R"(gs.pata.buycombat {"Count":2})"},
        {EBuyType::E_Trial, R"(gs.trial.buycombat {"TrialType":4,"Count":2})"},
        {EBuyType::E_Bgz, R"(gs.bgz.buycombat {"Count":2})"},
        {EBuyType::E_LegionBoss, R"(gs.legionboss.buycombat {"Count":2})"},
        {EBuyType::E_FriendsBoss, R"(gs.friendsboss.buycombat {"Bid":4,"Count":2})"},
        {EBuyType::E_WorldBoss, R"(gs.worldboss.buycombat {"Count":2})"},
        {EBuyType::E_ForceElite, R"(gs.forceelite.buycombat {"LevelId":4,"Count":2})"},
    };
    for (auto [kind, request] : cases) {
        showBuyCombatWnd(kind, {1, 3}, 4);
        driver.run(0.2);
        EXPECT_EQ(text("lbLessBuyNum"), "（今日还可以购买2次）");
        driver.tap("btnMax");
        driver.tap("btnSure");
        EXPECT_EQ(takeSent(), request);
    }
    showBuyCombatWnd(EBuyType::E_FriendsBoss, {0, 3}, 5'000'000'000);  // a boss's id has 64 bits
    driver.run(0.2);
    driver.tap("btnSure");
    EXPECT_EQ(takeSent(), R"(gs.friendsboss.buycombat {"Bid":5000000000,"Count":1})");

    // Attempts at a visit story cannot be bought here, so no window may open.
    showBuyCombatWnd(EBuyType::E_VisitStory, {0, 3}, 0);
    EXPECT_FALSE(driver.find("buycombat"));
}

// Ten purchases would be allowed, so it is the diamonds that cut the typed 7 down to 5. A leading
// zero is harmless: "03" buys 3.
TEST_F(Attempts, NoMoreAreBoughtThanCanBePaid) {
    holdDiamonds(270);
    showBuyCombatWnd(EBuyType::E_Pata, {0, 10}, 0);
    driver.type("count", "7");
    driver.tap("btnSure");
    EXPECT_EQ(takeSent(), R"(gs.pata.buycombat {"Count":5})");

    showBuyCombatWnd(EBuyType::E_Pata, {0, 10}, 0);
    driver.type("count", "03");
    driver.tap("btnSure");
    EXPECT_EQ(takeSent(), R"(gs.pata.buycombat {"Count":3})");

    // Now not even one can be paid. The tap must end in a message and not in a request for 0.
    holdDiamonds(30);
    showBuyCombatWnd(EBuyType::E_Pata, {0, 10}, 0);
    driver.tap("btnSure");
    EXPECT_EQ(takeSent(), "");
    EXPECT_TRUE(shows("输入的购买次数不合法", "bubble"));
}

}  // namespace
}  // namespace kx
