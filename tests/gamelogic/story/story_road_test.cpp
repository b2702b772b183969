#include "../road.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamelogic/story/force_wnd.h"

#include <chrono>

namespace kx {
namespace {

struct StoryRoad : Road {
    // From the line-up to the awards, as a player does who leaves the fight to itself.
    void fight(const std::string& name = {}) {
        driver->waitFor("embattle/btnFight");
        driver->run(1);
        if (!name.empty()) picture(name + "_line_up");
        driver->tap("embattle/btnFight");
        driver->waitFor("the fight", [] { return g_CombatSystem->isFighting(); });
        auto over = [this] { return driver->find("balance_win") || driver->find("balance_lose"); };
        for (int seconds = 0; seconds < 400 && !over(); ++seconds) {
            if (driver->find("talk/btnSkip")) driver->tap("talk/btnSkip");
            for (int card = 1; card <= 5; ++card)
                if (driver->find(str("card", card, "/spriteMpFull"))) driver->tap(str("card", card, "/btnFrame"));
            driver->run(1);
        }
        driver->run(3);
        if (!name.empty()) picture(name + "_over");
        while (driver->find("show_celebrate/touch")) driver->tap("show_celebrate/touch"), driver->run(1);
        ASSERT_TRUE(driver->find("balance_win/btnReturn")) << "lost " << name;
        driver->tap("balance_win/btnReturn");
        driver->run(1);
    }
    void challenge(int level) {
        driver->waitFor("tb_force_level/challenge");
        driver->tap("tb_force_level/challenge");
        if (level % 1000 % 2 == 0) driver->waitFor("level/btnFight"), driver->run(0.5), driver->tap("level/btnFight");
    }
};

TEST_F(StoryRoad, NewcomerPassesTheFirstChapter) {
    start();
    registerAsVisitor();
    closeNotices();
    driver->tap("consent");
    enter();
    createRole();

    driver->tap("force");
    driver->waitFor("force/march");
    driver->run(2);
    picture("story_1_map");
    driver->tap("force/march");
    driver->run(0.5);
    picture("story_2_on_the_way");
    driver->waitFor("force_level");
    driver->run(1);
    picture("story_3_levels");
    for (int level = 1001; level <= 1004; ++level) {
        challenge(level);
        fight(level == 1004 ? "story_4_leader" : "");
        ASSERT_EQ(gameData<ForceInfo>()->LevelId, level);
    }
    EXPECT_EQ(kForceHandler.getCurForceId(), 2);
}

}  // namespace
}  // namespace kx
