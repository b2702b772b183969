/*
 * Steps one window through time and compares its label's text at four moments of the driver's
 * clock: 0.5, 1.3, 2.3 and 2.4.
 */
#include "../in_game.h"
#include "gamelogic/guide/prologue_wnds.h"

namespace kx {
namespace {

using Prologue = InGame;

TEST_F(Prologue, TypesItsLineAndShowsItWholeForASecond) {
    open<kxGuideLabelWnd>();
    // A label that is gone reads as empty text, which the last check expects.
    auto line = [this] {
        Node* label = driver.find("lbLabels");
        return label ? static_cast<Label*>(label)->text() : "";
    };
    driver.run(0.5);
    std::string typed = line();
    driver.run(0.8);
    std::string whole = line();
    EXPECT_LT(typed.size(), whole.size());
    EXPECT_TRUE(whole.starts_with(typed));
    driver.run(1);
    EXPECT_EQ(line(), whole);
    driver.run(0.1);
    EXPECT_EQ(line(), "");
}

}  // namespace
}  // namespace kx
