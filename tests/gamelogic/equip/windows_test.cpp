/*
 * Checks that the upgrade window keeps in step with the bag while server answers delete pieces.
 * Four pieces shrink to two, an upgrade must then name a survivor, and deleting those two as well
 * closes the window.
 */
#include "../in_game.h"
#include "equip_state.h"
#include "gamelogic/equip/openers.h"

namespace kx {

namespace {

using EquipWindows = InGame;

TEST_F(EquipWindows, TheBagsListFollowsWhatHasLeftTheBag) {
    equip::fillBag(4);
    showBagEquipUpWnd(kEquipHandler.find("b0"));
    driver.run(0.5);
    ASSERT_TRUE(driver.find("bagequipup/goods#4"));
    story::answer(MSG_ID::GS_Smelt_EquipMeltConfirm_Ack, R"({"DataChange":{"Equip":{"Del":["b0","b2"]}}})");
    EXPECT_TRUE(driver.find("bagequipup/goods#2"));
    EXPECT_FALSE(driver.find("bagequipup/goods#3"));

    story::haveMoney(EMoneyType::Gold, 1'000'000);
    driver.tap("tabUpgrade");
    driver.tap("upgrade");
    // The window was opened for b0, which is gone by now. Either survivor will do, so the test
    // does not depend on how the list is sorted.
    EXPECT_TRUE(sent.find(R"("EquipId":"b1")") != sent.npos || sent.find(R"("EquipId":"b3")") != sent.npos) << sent;

    story::answer(MSG_ID::GS_Smelt_EquipMeltConfirm_Ack, R"({"DataChange":{"Equip":{"Del":["b1","b3"]}}})");
    EXPECT_FALSE(driver.find("bagequipup")) << "nothing is left to upgrade";
}

}  // namespace

}  // namespace kx
