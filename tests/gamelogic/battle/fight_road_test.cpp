/*
 * Plays a new visitor's whole way through level 1001 against a server: registration, line-up,
 * talk, fight, awards and the return. The steps depend on one another, so their order is fixed,
 * and waitFor marks the points where the test needs an answer or a window. Counts read before the
 * fight are compared with the player's data afterwards, and the same victory is then sent again.
 */
#include "../road.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/player.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

// From the line-up to the awards: the client fights, the server keeps what came of it.
TEST_F(Road, NewcomerWinsTheFirstLevel) {
    start();
    driver->waitFor("register/register");
    registerAsVisitor();
    closeNotices();
    driver->tap("consent");
    enter();
    createRole();
    std::int64_t stamina = kMoneyHandler.count(EMoneyType::Tili);

    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    driver->waitFor("embattle/btnFight");
    driver->run(1);
    picture("fight_1_line_up");
    // Keeps a copy, because the drag changes the slots themselves.
    auto before = kFormation.slots;
    // Both places are read before the drag; their difference is the way from cell 5 to cell 9.
    Point from = driver->place("own5/btnStageTouch"), to = driver->place("own9/btnStageTouch");
    driver->drag("own5/btnStageTouch", to - from);
    driver->run(1);
    EXPECT_NE(kFormation.slots, before);
    EXPECT_EQ(gameData<BattleLayout>()->Layout, kFormation.slots) << "the server keeps it";

    driver->tap("embattle/btnFight");
    driver->waitFor("talk/btnTouch");
    driver->run(1);
    picture("fight_2_talk");
    while (driver->find("talk/btnTouch")) driver->tap("talk/btnTouch");
    driver->waitFor("combat/btnPause");
    EXPECT_FALSE(driver->find("embattle"));
    driver->run(4);
    picture("fight_3_fight");
    driver->tap("btnPause");
    double now = g_CombatSystem->battle()->real;
    driver->run(2);
    // Two seconds pass on the stage, but the battle's own clock may move by 0.2 at most while
    // paused.
    EXPECT_NEAR(g_CombatSystem->battle()->real, now, 0.2);
    driver->tap("btnResume");
    int skills = 0;  // great ones, set off by hand
    // Plays for up to 240 seconds, one at a time, skipping talks and tapping a card once its MP is
    // full. If the time runs out, the wait after the loop reports it.
    for (int seconds = 0; seconds < 240 && !driver->find("balance_win"); ++seconds) {
        if (driver->find("talk/btnSkip")) driver->tap("talk/btnSkip");
        for (int card = 1; card <= 3; ++card)
            if (driver->find(str("card", card, "/spriteMpFull"))) driver->tap(str("card", card, "/btnFrame")), ++skills;
        driver->run(1);
    }
    driver->waitFor("balance_win/btnNext");
    driver->run(3);
    picture("fight_4_won");
    EXPECT_GT(skills, 0);
    EXPECT_EQ(gameData<ForceInfo>()->LevelId, 1001);
    EXPECT_EQ(kForceHandler.getCurForceLevelId(), 1002);
    EXPECT_EQ(g_Self.getLevel(), 2);
    // The level costs stamina, but reaching level 2 gives some as well, so the award is added
    // back.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Tili), stamina - kStoryStamina + kxPlayerUpgradeTable.getLevelAward(2));

    driver->tap("show_celebrate/touch");
    driver->run(1);
    // Copied now, because leaving closes the fight and the result is needed again below.
    BattleResult result = g_CombatSystem->battle()->result();
    driver->tap("balance_win/btnReturn");
    EXPECT_FALSE(driver->find("balance_win"));
    EXPECT_FALSE(driver->find("combat"));

    std::int64_t gold = kMoneyHandler.count(EMoneyType::Gold);
    send(GS_Force_FightResult_Req{.LevelId = 1001, .BattleResult = result});  // a victory pays once
    // The preview follows the repeated result and opens a window to wait for, so the gold is not
    // compared before the server has had its turn.
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    driver->waitFor("embattle/btnFight");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Gold), gold);
}

}  // namespace
}  // namespace kx
