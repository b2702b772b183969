/*
 * Changes position and formation against a server and checks what comes back. The first half picks
 * position 2 and compares a hero's fighting attributes with his own plus the formation's; the
 * second half sets an activated formation, then one that is refused. After comeBack the stored
 * layout must still hold position 2 and formation 1.
 */
#include "../road.h"
#include "gamecore/player/formation.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

TEST_F(Road, TheServerKeepsThePositionAndAddsItsBonuses) {
    beginAnew();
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
    ASSERT_GT(formation[HP], 0);
    EXPECT_EQ(fighting[HP], bare[HP] + formation[HP]);
    // The position's tenth applies to the sum: 100 and 20 would make 132. The tolerance allows for
    // rounding.
    EXPECT_NEAR(fighting[Hit], (bare[Hit] + formation[Hit]) * 1.1, 0.5) << "the position's share";

    // Clears the old team, so that the wait below can end only with a new one.
    setGameData<BattleTeam>(nullptr);
    send(GS_Formation_SetFormation_Req{.FormationId = 1});
    driver->waitFor("the team", [] { return gameData<BattleTeam>() != nullptr; });
    EXPECT_EQ(gameData<BattleTeam>()->Formation->FormationId, 1);
    send(GS_Formation_SetFormation_Req{.FormationId = 3});
    driver->waitFor("bubble");  // it is not activated
    comeBack();
    EXPECT_EQ(gameData<BattleLayout>()->FormationId, 1);
    EXPECT_EQ(gameData<BattleLayout>()->ZhanweiId, 2);
}

}  // namespace
}  // namespace kx
