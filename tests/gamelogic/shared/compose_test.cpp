/*
 * Plays one stretch of the game from end to end against the servers: a gift code brings hero
 * fragments, composing them gives the hero, and a stranger's tip leads to a friend. Each step
 * waits for the player's data to change, because the next one builds on it.
 */
#include "../end_to_end.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/heroes.h"
#include "gamelogic/shared/openers.h"

namespace kx {
namespace {

struct ComposeEndToEnd : EndToEnd {};

TEST_F(ComposeEndToEnd, AGiftMakesAHeroAndAStrangerAFriend) {
    constexpr int kHero = 2008;
    beginAnew();
    driver->tap("setting");
    driver->tap("giftCode");
    driver->type("code/input", "招贤纳士");
    driver->tap("code/sure");
    driver->waitFor("the fragments", [&] { return kHeroFragHandler.count(kHero) > 0; });
    driver->run(3);
    showFragComposeWnd(kHero, EEquipSlotType::Hero);
    driver->run(0.5);
    driver->tap("fragCompose/compose");
    driver->waitFor("the hero", [&] { return kHeroHandler.find(kHero) != nullptr; });
    driver->run(0.5);
    EXPECT_FALSE(driver->find("fragCompose"));
    picture("shared_1_hero");

    commands::setLevel(g_Self.getPlayerId(), 30);
    commands::setChapter(g_Self.getPlayerId(), 5);  // The servers refuse friends until they open.
    driver->run(1);
    askTipPlayer(900001, 10001, EFormationTip::Stranger);
    tapLater("tip_player/addFriend");
    driver->run(1);
    picture("shared_2_friend");
    comeBack();
    // The test ends once the handler holds role 900001, not once the button is tapped.
    driver->waitFor("his friend", [] { return kFriendHandler.isFriendByRoleId(900001); });
}

}  // namespace
}  // namespace kx
