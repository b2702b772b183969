#include "platform/draw/label.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

TEST(Label, BreaksLines) {
    // Sizes in letters: a Chinese one is as wide as the text's size, a Latin one about half of that.
    struct Case {
        const char* text;
        double room;
        int lines;
        double widest;
    };
    const Case cases[] = {
        {"一二三四五", 0, 1, 5},
        {"一二三四五", 3, 2, 3},
        {"一\n\n二三", 0, 3, 2},
        {"一二三四，五", 4, 2, 3},  // a comma takes the letter before it along
        {"一二三(四)", 4, 2, 3},    // an opening mark goes with what it opens
        {"一二 三四", 2.2, 2, 2},   // the space at the break has no width
        {"一二abc", 3, 2, 2},       // words stay whole
        {"", 3, 1, 0},
    };
    for (const Case& c : cases) {
        TextStyle style{.size = 20};
        Size size = measureText(c.text, style, c.room * 20);
        auto [above, below] = lineHeight(style);
        EXPECT_NEAR(size.height, c.lines * (above + below), 0.01) << c.text;
        EXPECT_NEAR(size.width, c.widest * 20, 0.01) << c.text;
    }
}

TEST(Label, ShrinksOnlyAsFarAsAllowed) {
    Label& label = *make<Label>("一二三四五六七八九十", TextStyle{.size = 20});
    Ref<Label> held(&label);
    label.setBox({160, 24});
    label.setShrink(0.5);
    EXPECT_LE(label.textSize().width, 160.5);
    EXPECT_LE(label.textSize().height, 24);
    EXPECT_GT(label.textSize().width, 145);
    label.setShrink(0.9);  // not enough for one line
    EXPECT_GT(label.textSize().height, 24);
    EXPECT_EQ(label.size(), (Size{160, 24}));
}

}  // namespace
}  // namespace kx
