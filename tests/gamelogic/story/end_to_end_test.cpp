/*
 * Plays the story and elite levels against the local server: defeat, retry, sweeping, buying
 * fights, and requests that must be refused. Some tests tap through the windows, while others send
 * messages directly to ask for things the windows would not offer. The checks compare the client's
 * records and currencies before and after. As a refusal may leave no trace, a later request whose
 * effect can be seen often marks the point where the earlier ones have been dealt with.
 */
#include "../full_player.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamecore/player/visit.h"
#include "gamecore/player/world_boss.h"
#include "localserver/game/making.h"
#include "localserver/game/story.h"
#include "network/msg_fight.h"
#include "network/msg_story.h"
#include "network/msg_visit.h"
#include "network/msg_world_boss.h"
#include "story_end_to_end.h"

#include <limits>
#include <numeric>

namespace kx {
namespace {

TEST_F(StoryEndToEnd, EliteLevelsAreLostTriedAgainSweptAndBought) {
    beginAnew();
    std::int64_t id = g_Self.getPlayerId();
    // The session ends before the role is edited, and comeBack() later loads the changed records.
    end();
    constexpr int kLiushan = 2016;  // He won none of 3000 such fights; some other recruits win most.
    commands::edit(id, [=](Role& role) {
        // Saved before assign() overwrites the role's records, then given back with a single hero
        // in its fifth place.
        BattleLayout layout = role.record<BattleLayout>();
        role.assign(fullPlayer().root());
        role.record<ForceInfo>().LevelId = 8003;
        role.record<RoleBaseInfo>().PeerageId = 0;  // rank, formations and head frame would make any hero strong
        role.record<RoleBaseInfo>().HeadFrameId = 0;
        role.record<FormationInfo>() = {};
        role.record<HeroList>() = {};
        // A fresh recruit takes the place of the full player's heroes, so the one fighter is weak
        // although the story progress is far.
        role.record<HeroList>().push_back(std::make_shared<const HeldHero>(recruit(*kxHeroTable.getRecord(kLiushan))));
        layout.Layout = {0, 0, 0, 0, kLiushan};
        role.record<BattleLayout>() = layout;
    });
    comeBack();

    driver->tap("force");
    driver->waitFor("force/menuElite");
    driver->run(3);
    driver->tap("force/menuElite");
    driver->run(1.5);
    driver->tap("level5/btnTouch");
    driver->waitFor("forceelite_detail/btnFight");
    driver->run(0.5);
    driver->tap("forceelite_detail/btnFight");
    EXPECT_FALSE(wins());
    // A defeat leaves the progress at 2004 and does not use up one of the fights for 2005.
    EXPECT_EQ(gameData<ForceEliteInfo>()->LevelId, 2004);
    EXPECT_EQ(kForceEliteHandler.getForceEliteLevelInfo(2005).CombatCount, 0);
    driver->tap("balance_lose/btnRetry");
    driver->waitFor("embattle/btnFight");
    driver->run(1);
    driver->tap("embattle/close");

    driver->run(1);
    driver->tap("level4/btnTouch");
    driver->waitFor("forceelite_detail/sweepAll");
    driver->run(0.5);
    driver->tap("forceelite_detail/sweepAll");
    // The sweep spends the five fights of the day, and for that reason the next tap on btnFight
    // offers to buy more instead of starting one.
    driver->waitFor("the sweeps", [] { return kForceEliteHandler.getForceEliteLevelInfo(2004).CombatCount == 5; });
    driver->run(4);
    // The sweeps may have raised the player's level, and the window announcing it would cover the
    // button tapped next.
    closeLevelUp();
    driver->tap("forceelite_detail/btnFight");
    driver->waitFor("buycombat/btnSure");
    driver->run(0.5);
    driver->tap("buycombat/btnSure");
    // Buying raises the day's allowance above 5; the five fights already made stay counted.
    driver->waitFor("another fight", [] { return kForceEliteHandler.getForceEliteLevelInfo(2004).DailyCount > 5; });
}

TEST_F(StoryEndToEnd, NothingIsGivenThatWasNotEarned) {
    // The refusals below are meant to happen, so these two error codes are declared as expected
    // beforehand.
    allow(EErrorCode::NotPossible);
    allow(EErrorCode::BattleResultRepeat);
    beginAnew();
    // The whole record is kept as text, so a change in any of its written fields shows up in the
    // comparison at the end.
    std::string before = toJson(*gameData<ForceInfo>());
    std::int64_t stamina = kMoneyHandler.count(EMoneyType::Tili), diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    send(GS_Force_SaoDang_Req{.LevelId = 1002, .Count = 1});
    send(GS_Force_LevelAward_Req{.ForceId = 1, .Index = 1});
    send(GS_Force_TargetAward_Req{});
    send(GS_Visit_Data_Req{.VisitId = 2});
    send(GS_Force_FightPreview_Req{.LevelId = 2001});
    send(GS_ForceElite_FightPreview_Req{.LevelId = 1001});
    // The largest int would overflow in a plain int product with a cost above 1, so it must not
    // turn into a price the player can pay.
    send(GS_ForceElite_SaoDang_Req{.LevelId = 1001, .Count = std::numeric_limits<int>::max()});
    std::vector<int> all(15);
    std::iota(all.begin(), all.end(), 1);
    // Claims that entries 1 to 15 of the map are open. The record is later compared whole, so the
    // server must not take over this list.
    send(GS_Force_MapMove_Req{.MapId = 8001, .OpenList = all});
    driver->run(1);
    driver->waitFor("the last answer", [] { return gameData<ForceInfo>()->ForceMap.MapId == 8001; });
    driver->run(1);
    EXPECT_EQ(toJson(*gameData<ForceInfo>()), before);
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Tili), stamina);
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds);
    EXPECT_FALSE(driver->find("embattle"));
    EXPECT_FALSE(gameData<VisitDetail>());
}

TEST_F(StoryEndToEnd, AVictoryPaysOnce) {
    beginAnew();
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    ASSERT_TRUE(wins());
    // Taken while the battle still exists, since the return button closes the combat window.
    BattleResult result = g_CombatSystem->battle()->result();
    driver->tap("balance_win/btnReturn");
    EXPECT_FALSE(driver->find("balance_win"));
    EXPECT_FALSE(driver->find("combat"));

    // Read after the first reward has been paid, so that sending the same result again must leave
    // it unchanged.
    std::int64_t gold = kMoneyHandler.count(EMoneyType::Gold);
    send(GS_Force_FightResult_Req{.LevelId = 1001, .BattleResult = result});
    // Sent after the repeated result: once its window opens, an extra payment would have had time
    // to arrive.
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    driver->waitFor("embattle/btnFight");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Gold), gold);
}

TEST_F(StoryEndToEnd, TheServerSendsTheVisitAndBossRecords) {
    beginAnew();
    send(GS_WorldBoss_Data_Req{});
    send(GS_Visit_Data_Req{.VisitId = 1});
    driver->waitFor("the visit", [] { return gameData<VisitDetail>() && gameData<WorldBossDetail>(); });
    EXPECT_EQ(gameData<VisitDetail>()->VisitId, 1);
    // The lookup may give null for an unknown map id, so the pointer is tested before its type.
    const WorldMapPoint* lair = kxWorldMapTable.getRecord(gameData<WorldBossDetail>()->MapId);
    EXPECT_TRUE(lair && lair->type == WorldMapPoint::Boss);
}

}  // namespace
}  // namespace kx
