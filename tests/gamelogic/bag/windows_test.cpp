/*
 * Checks the bag's windows by what they send and show. A test opens a window directly, taps or
 * types through the driver and compares the text collected in sent with the expected request.
 * Since that text accumulates, it is emptied between steps where a later check needs a fresh
 * start.
 */
#include "../equip/equip_state.h"
#include "../in_game.h"
#include "gamelogic/bag/bag_lists.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

namespace {

using BagWindows = InGame;

TEST_F(BagWindows, OnlyAWholeCountWithinTheStackIsSold) {
    // An empty second value means that nothing may be sent. Counts above the stack of 30 are cut
    // to 30, even one with too many digits for a 64-bit integer.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},    {"0", ""},  {"-3", ""},     {"2.5", ""},
        {"abc", ""}, {"7", "7"}, {"5000", "30"}, {"99999999999999999999", "30"}};
    for (auto [typed, sold] : cases) {
        sent.clear();
        // No server answers the sale of the case before, so the connection state is started afresh
        // before the window opens again.
        g_WsMsgHandler.start();
        showBagItemSellWnd({EResourceType::Item, 4012401, 30});
        driver.run(0.3);
        driver.type("count/count", typed);
        driver.tap("count/btnSure");
        // Compares from the first brace on, without the command's name. If nothing was sent, find
        // returns npos and min turns it into the size, which gives an empty string.
        EXPECT_EQ(sent.substr(std::min(sent.find('{'), sent.size())),
                  *sold ? str(R"({"SaleList":[[3,4012401,)", sold, "]]}") : "")
            << typed;
    }
}

TEST_F(BagWindows, AChoiceBoxSendsWhatIsChosenOnce) {
    showBagBoxPreViewWnd(*kxItemTable.getRecord(2000403), 3);
    driver.run(0.3);
    // One choice is added and taken back, and another is lowered from zero, so nothing is left to
    // open.
    for (const char* button : {"btnAdd#2", "btnDec#2", "btnDec#4", "btnOpen"}) driver.tap(button);
    EXPECT_EQ(sent, "");
    // There are three boxes but four additions, so the last one has no effect. The choices are
    // sent in the order they were made: twice 3, then once 1.
    for (const char* button : {"btnAdd#3", "btnAdd#3", "btnAdd#1", "btnAdd#2", "btnOpen"}) driver.tap(button);
    // Emptying sent here lets the next check prove that a second tap on btnOpen sends nothing.
    EXPECT_TRUE(std::exchange(sent, "").ends_with(R"("OpenList":[[3,2],[1,1]]})"));
    driver.tap("btnOpen");
    EXPECT_EQ(sent, "");
}

TEST_F(BagWindows, WhatWasChosenFromABoxIsSentAtOnce) {
    showBagBoxPreViewWnd(*kxItemTable.getRecord(2000401), 3);
    driver.run(0.3);
    for (const char* button : {"btnAdd#1", "btnAdd#1", "btnOpen"}) driver.tap(button);
    EXPECT_TRUE(sent.ends_with(R"("OpenList":[[1,2]]})"));
}

TEST_F(BagWindows, ListsCurrenciesFirstAndNothingThatIsUsedUp) {
    auto stack = [](int id, int count) { return std::make_shared<const HeldCount>(HeldCount{id, count}); };
    story::have(ItemList{{{stack(4060401, 1), stack(4012501, 0), stack(4010401, 2), stack(4020501, 1)}}});
    story::have(MoneyList{{{std::make_shared<const HeldMoney>(HeldMoney{EMoneyType::Diamond, 5})}}});
    std::vector<int> ids;
    for (const BagEntry& entry : bagItemList(ItemFilter::All)) ids.push_back(entry.goods.Id);
    // The currency comes first, the stack with a count of 0 is gone, and the others do not keep
    // the order in which they were stored.
    EXPECT_EQ(ids, (std::vector{2, 4020501, 4010401, 4060401}));
}

TEST_F(BagWindows, TheRecipeChainEndsAtTheStepThatIsTapped) {
    // The three calls build one chain. Tapping its first step removes the later ones, so the
    // button then composes 4030501.
    for (int item : {4030501, 4030401, 4030301}) showComposeWnd(item, 1);
    driver.run(0.3);
    ASSERT_TRUE(driver.find("step#3"));
    driver.tap("step#1");
    EXPECT_FALSE(driver.find("step#2"));
    driver.tap("btnCompose");
    EXPECT_TRUE(sent.ends_with(R"({"TemplateId":4030501,"Count":1})")) << sent;
}

}  // namespace

}  // namespace kx
