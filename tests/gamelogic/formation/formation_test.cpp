/*
 * Tests the formation editor, the rules for upgrading and activating formations, and the whole
 * path against a local server. The LayoutEditor tests work on kFormation.slots: touches change the
 * slots in the client, and confirmLayout then plays the server's answer with those same slots. The
 * rule tests place records directly and ask kTechHandler or look for a bubble. The last test
 * prepares a role on the server, plays through the windows and waits for the fight value to rise.
 */
#include "../end_to_end.h"
#include "../in_game.h"
#include "gamecore/player/tech.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/formation/openers.h"
#include "localserver/world/holdings.h"
#include "network/msg_formation.h"
#include "samples.h"

namespace kx {
namespace {
using namespace formation;
using Slots = kxFormationHandler::Slots;

// Places count from 1 here, as in the names of the slot nodes: 1 to 9 are cells of the field and
// 10 to 12 are the partners' places. The slots array counts from 0, so place 10 is slots[9].
struct LayoutEditor : InGame {
    // Heroes are given as their ranks by strength, from 1. Position 1 opens the cells 1, 3, 5, 7 and 9.
    Slots heroes(Slots ranks) {
        auto sorted = kHeroHandler.getSortedHeros();
        // Rank 1 is the first of the sorted heroes. Zero stays zero and means an empty place; a
        // rank beyond the number of heroes makes at() throw.
        for (int& rank : ranks)
            if (rank) rank = sorted.at(static_cast<std::size_t>(rank) - 1)->HeroBaseInfo.TemplateId;
        return ranks;
    }

    // The slots must be set before confirmLayout, which builds its answer from kFormation.slots.
    void edit(Slots ranks) {
        story::setPlayerLevel(45);  // the third partner's place is still locked
        haveWind(1, 1);
        kFormation.slots = heroes(ranks);
        showFormationWnd();
        confirmLayout();
        driver.run(0.5);
    }

    std::string ring(int place) { return str("formation/slot", place, "/btnStageTouch"); }
};

TEST_F(LayoutEditor, TapsAndDragsMoveHeroesWithinTheRules) {
    // In full, five fighters hold the open cells 1, 3, 5, 7 and 9, and the sixth hero is a partner
    // at place 10. In alone, the only fighter stands at place 3 beside one partner, so taking him
    // away would leave the field empty.
    const Slots full{1, 0, 2, 0, 3, 0, 4, 0, 5, 6, 0, 0}, alone{0, 0, 1, 0, 0, 0, 0, 0, 0, 2, 0, 0};
    const struct {
        const char* what;
        Slots before;
        int from, to;  // equal for a tap
        Slots after;
        bool toast = false;
    } cases[] = {
        {"a tap takes him off", full, 3, 3, {1, 0, 0, 0, 3, 0, 4, 0, 5, 6, 0, 0}},
        {"a partner swaps with a fighter", full, 10, 9, {1, 0, 2, 0, 3, 0, 4, 0, 6, 5, 0, 0}},
        {"a fighter becomes a partner", full, 3, 11, {1, 0, 0, 0, 3, 0, 4, 0, 5, 6, 2, 0}},
        {"a closed cell", full, 3, 6, full},
        {"a locked place", full, 3, 12, full},
        {"a sixth fighter", full, 10, 6, full, true},
        {"the last fighter is tapped", alone, 3, 3, alone, true},
        {"the last fighter is dragged away", alone, 3, 10, alone, true},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        edit(one.before);
        // A drag is given as an offset, hence the difference between the two places.
        if (one.from == one.to) driver.tapAt(driver.place(ring(one.from)));
        else driver.drag(ring(one.from), driver.place(ring(one.to)) - driver.place(ring(one.from)));
        driver.run(0.2);
        EXPECT_EQ(kFormation.slots, heroes(one.after));
        EXPECT_EQ(driver.find("bubble") != nullptr, one.toast);
        // The next case checks only whether a bubble exists, so the one from this case gets time
        // to vanish.
        confirmLayout();
        driver.run(3);
    }
}

// The strongest hero is the one left out: ranks 2 to 6 fill the field and 7 is a partner. The long
// press must leave the slots as they are, even after the tip is closed by a tap in the corner. The
// short tap then puts him at place 11, the next free partner's place.
TEST_F(LayoutEditor, ACardGoesToThePartnersWhenTheFieldIsFullAndALongPressOpensTheTip) {
    edit({2, 0, 3, 0, 4, 0, 5, 0, 6, 7, 0, 0});
    driver.press("tb_embattle_hero#1/touch", 0.8);
    driver.run(0.3);
    ASSERT_TRUE(driver.find("tip_hero"));
    driver.tapAt({5, 5});
    EXPECT_EQ(kFormation.slots, heroes({2, 0, 3, 0, 4, 0, 5, 0, 6, 7, 0, 0}));
    driver.tap("tb_embattle_hero#1/touch");
    EXPECT_EQ(kFormation.slots, heroes({2, 0, 3, 0, 4, 0, 5, 0, 6, 7, 1, 0}));
}

// The layout starts at position 1, so eight taps pass through 2 to 8 and come back to 1.
TEST_F(LayoutEditor, AutomaticLayoutsGoRoundThePositionsWithTheSturdiestInFront) {
    edit({1});
    const EHeroType order[] = {EHeroType::VIT, EHeroType::STR, EHeroType::INT};
    for (int position : {2, 3, 4, 5, 6, 7, 8, 1}) {
        driver.tap("btnAutoFormation");
        EXPECT_NE(sent.find(str("\"ZhanweiId\":", position)), sent.npos);
        confirmLayout(position);
        driver.run(0.2);
        std::vector<int> fighters = kFormation.getWorkingHeroId();
        // The projection turns each hero into the place of his type in order, and such places
        // compare by position. The list is therefore sorted when VIT heroes come before STR and
        // STR before INT.
        EXPECT_TRUE(std::ranges::is_sorted(
            fighters, {}, [&](int hero) { return std::ranges::find(order, kxHeroTable.getRecord(hero)->heroType); }));
        // The five strongest must be the fighters in whatever order their types demand, so they
        // are compared as a set. The sixth and seventh are the partners, and their order does
        // count.
        Slots best = heroes({1, 2, 3, 4, 5, 6, 7});
        EXPECT_TRUE(std::ranges::is_permutation(fighters, std::span(best).first(5)));
        EXPECT_EQ(kFormation.getPartnerHeroId(), (std::vector{best[5], best[6]}));
    }
}

// The line-up gives way to the editor it opened and must return when that closes, or the tap on
// embattle/close would find nothing. The second editor is opened directly, so closing it must not
// bring the line-up back.
TEST_F(LayoutEditor, OnlyTheLineUpThatOpenedItComesBack) {
    haveFullLayout(35);
    showEmbattleAndRefreshItems();
    driver.tap("embattle/btnFormation");
    confirmLayout();
    driver.run(0.3);
    EXPECT_FALSE(driver.find("embattle"));
    driver.tap("formation/close");
    driver.tap("embattle/close");
    edit({1});
    driver.tap("formation/close");
    EXPECT_FALSE(driver.find("embattle"));
}

using FormationRules = InGame;

// At level 5 the step costs 10 experience, so 9 is refused however many flags are held. Level 25
// may not pass player level 25. Level 20 at grade 2 also equals the player's level, yet is allowed
// with 20 flags and no experience, as the grade rises there; 19 flags are too few. At level 100
// and grade 9 nothing helps.
TEST_F(FormationRules, AnUpgradeDependsOnGradeCapPlayerLevelAndCosts) {
    constexpr int kFlag = 4017401;
    const struct {
        int level, grade, roleLevel, exp, flags;
        bool can;
    } cases[] = {{5, 1, 30, 10, 0, true},  {5, 1, 30, 9, 99, false},      {25, 3, 25, 99999, 99, false},
                 {20, 2, 20, 0, 20, true}, {20, 2, 30, 99999, 19, false}, {100, 9, 100, 99999999, 9999, false}};
    for (auto one : cases) {
        haveWind(one.level, one.grade);
        story::setPlayerLevel(one.roleLevel);
        story::haveMoney(EMoneyType::FormationExp, one.exp);
        story::have(ItemList{{{std::make_shared<const HeldCount>(HeldCount{kFlag, one.flags})}}});
        EXPECT_EQ(kTechHandler.getTechCanUpgrade(kWind), one.can) << one.level << ' ' << one.exp << ' ' << one.flags;
    }
}

// The answer carries only the new record, so a failure shows as Bless rising while Level stays.
// Success is tried first, because a bubble left by the failure would still be found in the next
// round.
TEST_F(FormationRules, AFailedStarOfTheActiveSkillSaysSo) {
    for (bool failed : {false, true}) {
        haveWind(10, 1, 0);
        // Changing a copy leaves the stored record as it was before the request, so the answer
        // brings a real difference.
        FormationInfo after = *gameData<FormationInfo>();
        (failed ? after.FormationList[0].ActSkill.Bless : after.FormationList[0].ActSkill.Level) += 1;
        g_PendingRequests.clear();
        send(GS_Formation_ActSkillLevel_Req{.FormationId = kWind});
        receiveFrame(packFrame(MSG_ID::GS_Formation_ActSkillLevel_Ack, str(R"({"FormationInfo":)", toJson(after), '}'),
                               3, g_Login.appsecret));
        driver.frame();
        EXPECT_EQ(driver.find("bubble") != nullptr, failed);
    }
}

// haveRank writes the peerage record alone, so the result can change between the two checks only
// through that record.
TEST_F(FormationRules, ActivationFollowsTheRankInThePeerageRecord) {
    constexpr int kFire = 4;  // needs rank 4
    haveWind(1, 1);
    haveRank(3);
    EXPECT_FALSE(kTechHandler.getTechCanActive(kFire));
    haveRank(4);
    EXPECT_TRUE(kTechHandler.getTechCanActive(kFire));
}

TEST_F(EndToEnd, TheLayoutTheFormationsAndTheWarSoulsMakeThePlayerStronger) {
    auto tap = [this](std::string_view control) {
        driver->waitFor(control);
        driver->run(1.2);
        driver->tap(control);
    };
    // The fight value is noted before the tap, since the server's answer brings the rise later;
    // waiting for any increase avoids fixing a number that depends on the design tables.
    auto tapToGrow = [&](std::string_view control) {
        std::int64_t before = g_Self.getFightValue();
        tap(control);
        driver->waitFor(control, [&] { return g_Self.getFightValue() > before; });
    };
    beginAnew();
    // The id is read while the player is still in the game, as the commands after end() need it to
    // change the role before comeBack.
    std::int64_t id = g_Self.getPlayerId();
    end();
    commands::setLevel(id, 45);
    commands::edit(id, [](Role& role) { role.record<RoleBaseInfo>().PeerageId = 2; });
    // A single Zhanhun point is given: btnActive spends it, and the reset at the end must bring
    // the count back to exactly 1.
    commands::give(
        id, {money(EMoneyType::FormationExp, 10), money(EMoneyType::Zhanhun, 1), {EResourceType::Item, 4018401, 1}});
    for (int hero : {1001, 1002, 1003}) commands::give(id, {{EResourceType::Hero, hero, 1}});
    comeBack();

    tap("main/formation");
    tapToGrow("btnAutoFormation");
    EXPECT_EQ(kFormation.getPartnerHeroId().size(), 1u);
    tap("formation/close");

    showTechWnd();  // its building may lie outside the screen
    tap("tabUpgrade");
    tapToGrow("btnUpgrade");
    tap("tabActSkill");
    tap("btnLevel");
    driver->waitFor("a star", [] { return kFormation.getFormationDetail(kWind)->ActSkill.Level == 1; });
    // tech1 is the forest formation. The first touch leads to a confirmation that activates it and
    // raises the fight value. The second touch selects it, so that btnSure can put it in use.
    tap("tech1/btnTouch");
    tapToGrow("messagebox/confirm");
    driver->run(2);
    tap("show_newtech/touch");
    tap("tech1/btnTouch");
    tap("tabDetail");
    tap("pointLayer/btnSure");
    driver->waitFor("the change", [] { return gameData<BattleLayout>()->FormationId == kForest; });

    tap("btnZhanhun");
    tapToGrow("btnActive");
    tap("btnReset");
    tap("messagebox/confirm");
    driver->waitFor("the point back", [] { return kMoneyHandler.count(EMoneyType::Zhanhun) == 1; });
}

}  // namespace
}  // namespace kx
