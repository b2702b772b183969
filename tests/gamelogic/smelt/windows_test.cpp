#include "../in_game.h"
#include "../story/story_state.h"
#include "gamelogic/smelt/openers.h"

namespace kx {

namespace {

using SmeltWindows = InGame;

TEST_F(SmeltWindows, GemsChosenDuringTheEffectOfTheLastOnesStay) {
    constexpr int kGem = 3012101;
    story::have(ItemList{{{std::make_shared<const HeldCount>(HeldCount{kGem, 15})}}});
    showDecomposeGemWnd();
    driver.run(0.5);
    driver.tap("btnAutoAdd");
    driver.tap("btnConfirm");
    story::answer(MSG_ID::GS_Smelt_GemCompose_Ack,
                  R"({"DataChange":{"Item":{"Update":[{"Id":3012101,"Count":10}]}},"AwardList":[[3,3012201,1]]})");
    driver.run(0.4);
    driver.tap("btnAutoAdd");
    driver.run(1.5);
    sent.clear();
    driver.tap("btnConfirm");
    EXPECT_EQ(sent, R"(gs.smelt.gemcompose {"GemList":[3012101,3012101,3012101,3012101,3012101]})");
}

}  // namespace

}  // namespace kx
