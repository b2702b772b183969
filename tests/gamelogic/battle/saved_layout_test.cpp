/*
 * Drives the client by taps, drags and requests, and compares the data that the game server sends
 * back with what the player is shown. Each test begins with beginAnew() and asks for the preview
 * of level 1001, where the team is laid out. Answers come some time after a request, so a test
 * waits for a control or a value before it checks what depends on it.
 */
#include "../story/story_end_to_end.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/formations.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

TEST_F(EndToEnd, TheServerKeepsThePositionAndAddsItsBonuses) {
    // Formation 3 is refused further down, so this error is expected here.
    allow(EErrorCode::NotPossible);
    beginAnew();
    EXPECT_EQ(kxFormationCsvTable.getRecord(gameData<BattleLayout>()->FormationId)->peerageId, 0) << "he has no rank";
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    driver->waitFor("the order of action", [this] { return driver->find("own5/spriteSpeed"); });
    driver->tap("btnCurrIcon");
    driver->tap("btnIcon2");
    driver->tap("nodeDetail/btnTouch");
    driver->waitFor("btnIcon2/nodeUse");

    using enum EAttrType;
    BattleHero unit = gameData<BattleTeam>()->HeroList.front();
    auto bare = kxHeroHelper::getHeroAttributeTable(kHeroHandler.find(unit.TemplateId)->AttrList);
    auto fighting = kxHeroHelper::getHeroAttributeTable(unit.AttrList);
    auto formation = kxHeroHelper::getHeroAttributeTable(gameData<FormationInfo>()->AttrList);
    // If the formation gave no HP, the sum below would hold even for a unit that got no bonus.
    ASSERT_GT(formation[HP], 0);
    EXPECT_EQ(fighting[HP], bare[HP] + formation[HP]);
    EXPECT_EQ(fighting[Hit], bare[Hit] + formation[Hit] + 60) << "the points that make the position's tenth";

    // With the old team cleared, only a newly sent one can end the wait below.
    setGameData<BattleTeam>(nullptr);
    send(GS_Formation_SetFormation_Req{.FormationId = 2});
    driver->waitFor("the team", [] { return gameData<BattleTeam>() != nullptr; });
    EXPECT_EQ(gameData<BattleTeam>()->Formation->FormationId, 2);
    send(GS_Formation_SetFormation_Req{.FormationId = 3});
    driver->waitFor("bubble");  // it is not activated
    comeBack();
    EXPECT_EQ(gameData<BattleLayout>()->FormationId, 2);
    EXPECT_EQ(gameData<BattleLayout>()->ZhanweiId, 2);
}

TEST_F(EndToEnd, TheFightValueFollowsWhoIsOnTheField) {
    beginAnew();
    std::int64_t all = g_Self.getFightValue();
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    driver->waitFor("own5/spriteSpeed");
    EXPECT_EQ(g_Self.getFightValue(), all);
    driver->tap("btnFormation");
    driver->waitFor("formation");
    EXPECT_FALSE(driver->find("benchLeft") || driver->find("benchRight")) << "three cards are less than a page";

    driver->run(0.5);
    driver->tap("tb_embattle_hero#1/touch");
    // The same card is tapped twice. The first tap must lower the value and the second restore it
    // exactly, so nothing of the unit may be lost or counted double on the way.
    driver->waitFor("a lower value", [all] { return g_Self.getFightValue() < all; });
    EXPECT_EQ(gameData<BattleTeam>()->RoleBaseInfo->FV, g_Self.getFightValue());
    driver->tap("tb_embattle_hero#1/touch");
    driver->waitFor("the value of before", [all] { return g_Self.getFightValue() == all; });
}

TEST_F(StoryEndToEnd, TheFightUsesTheShownLayoutThoughTheServerMissedAChange) {
    allow(EErrorCode::NotPossible);
    beginAnew();
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    driver->waitFor("own5/spriteSpeed");
    // The server refuses the swap of cells 5 and 9. The refusal is lifted again before the fight
    // is asked for, which must go through.
    servers->game.trouble.refusal = static_cast<int>(EErrorCode::NotPossible);
    driver->run(0.5);
    driver->drag("own5/btnStageTouch", driver->place("own9/btnStageTouch") - driver->place("own5/btnStageTouch"));
    driver->waitFor("bubble");
    servers->game.trouble = {};
    kxFormationHandler::Slots shown = kFormation.slots;
    tapFight();
    // Cells count from 1 and slots from 0, so the hero on cell 9 is compared with shown[8].
    for (const kxHero* hero : g_CombatSystem->battle()->left.heros)
        EXPECT_EQ(shown[static_cast<std::size_t>(hero->cell) - 1], hero->entry.TemplateId);
}

TEST_F(StoryEndToEnd, TheStaminaOfANewLevelIsNoAwardOfTheFight) {
    beginAnew();
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    ASSERT_TRUE(wins());
    // Without the new level there would be no stamina that could slip into the awards.
    ASSERT_EQ(g_Self.getLevel(), 2);
    EXPECT_EQ(toJson(g_CombatSystem->combatData.awardList), toJson(kxForceLevelTable.getRecord(1001)->awardList));
}

}  // namespace
}  // namespace kx
