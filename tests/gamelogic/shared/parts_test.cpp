/*
 * Tests small shared parts of the interface on their own. The stepper and the chest bar are plain
 * arithmetic and run from tables of cases. The marks, the countdown, the typewriter and the grid
 * run inside the game's fixture, where time moves on through the driver or through direct calls of
 * update. Several checks depend on what the earlier steps of the same test left behind, so their
 * order matters.
 */
#include "../in_game.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/stepper.h"
#include "gamelogic/shared/time_label.h"
#include "gamelogic/shared/ui_effect.h"
#include "samples.h"

namespace kx {
namespace {

// The cases pin down that Tens is not a plain step of ten: 15 goes up to 20, but 35 goes up to 45
// and 15 goes down to 5. WholeTens stays at 20 when the limit is 25, as 30 would not fit. Ends
// goes straight to 1 or to the limit. A limit of 0 still gives 1.
TEST(StepperTest, JumpsStopAtWholeTens) {
    struct Case {
        Jump jump;
        int count, max;
        bool up;
        int expected;
    };
    for (auto [jump, count, max, up, expected] : std::initializer_list<Case>{{Jump::Tens, 1, 47, true, 10},
                                                                             {Jump::Tens, 15, 47, true, 20},
                                                                             {Jump::Tens, 35, 47, true, 45},
                                                                             {Jump::Tens, 40, 47, true, 47},
                                                                             {Jump::Tens, 1, 8, true, 8},
                                                                             {Jump::Tens, 25, 47, false, 20},
                                                                             {Jump::Tens, 31, 47, false, 30},
                                                                             {Jump::Tens, 15, 47, false, 5},
                                                                             {Jump::Tens, 8, 47, false, 1},
                                                                             {Jump::WholeTens, 1, 25, true, 10},
                                                                             {Jump::WholeTens, 10, 25, true, 20},
                                                                             {Jump::WholeTens, 20, 25, true, 20},
                                                                             {Jump::WholeTens, 25, 40, false, 15},
                                                                             {Jump::Ends, 5, 30, true, 30},
                                                                             {Jump::Ends, 5, 30, false, 1},
                                                                             {Jump::Tens, 1, 0, true, 1}})
        EXPECT_EQ(jumped(count, up, {.max = max, .jump = jump}), expected)
            << count << " of " << max << (up ? " up" : " down");
}

// Even gives each of the three chests a third of the bar. A value of 5 is half way to 10, so it
// fills half a third, 100 / 6. A value of 40 is half way from 20 to 60, so it fills two and a half
// thirds, 250 / 3. Linear divides by the last threshold: 30 of 60 is 50. The cap then holds a full
// bar at 99.
TEST(ChestBarTest, FillsByShareOrByValue) {
    const std::vector<int> thresholds{10, 20, 60};
    struct Case {
        double value;
        Spread spread;
        double cap, percent;
    };
    for (auto [value, spread, cap, percent] : std::initializer_list<Case>{{0, Spread::Even, 100, 0},
                                                                          {5, Spread::Even, 100, 100 / 6.},
                                                                          {10, Spread::Even, 100, 100 / 3.},
                                                                          {40, Spread::Even, 100, 250 / 3.},
                                                                          {70, Spread::Even, 99, 99},
                                                                          {30, Spread::Linear, 99, 50},
                                                                          {60, Spread::Linear, 99, 99}})
        EXPECT_NEAR(ChestBar::percent(value, thresholds, spread, cap), percent, 1e-9) << value;
    // With nothing wanted the share counts as full, up to the cap, instead of dividing by zero.
    EXPECT_EQ(percentOf(3, 0, 99), 99);
}

class PartsTest : public InGame {};

TEST_F(PartsTest, AControlHasOneMark) {
    auto button = make<Button>(Size(76, 76));
    kxWndScene::current().add(button);
    // Hidden and nameless children are skipped, so the string holds the names of the marks in
    // view, each followed by a space.
    auto marks = [&] {
        std::string all;
        for (auto& child : button->children())
            if (child->visible() && !child->name().empty()) all += child->name() + ' ';
        return all;
    };
    setSign(*button, MarkSign::New);
    EXPECT_EQ(marks(), "new ");
    setDot(*button, true);
    EXPECT_EQ(marks(), "dot ");
    // Clearing the sign must leave the dot alone, since the dot has already taken the place of the
    // sign.
    setSign(*button, MarkSign::None);
    EXPECT_EQ(marks(), "dot ");
    setDot(*button, false);
    EXPECT_EQ(marks(), "");
}

// The clock rounds up, so 2.5 seconds start as 3. At the end onZero is called once and the zero
// stays for a second before the idle text returns.
TEST_F(PartsTest, ACountdownShowsZeroForASecondThenRests) {
    auto label = make<Label>();
    kxWndScene::current().add(label);
    int zeros = 0;
    kxTimeLabel time(*label, {.before = "(", .after = ")", .idle = "now", .onZero = [&] { ++zeros; }});
    struct Case {
        std::string (*text)(double);
        double seconds;
        std::string_view shown;
    };
    // 3725 seconds are 1 hour, 2 minutes and 5 seconds. 90000 seconds are 25 hours, and the whole
    // day is dropped. shortTime shows hours and minutes for 3725, but minutes and seconds below an
    // hour, where 59.6 rounds up to a full minute.
    for (auto [text, seconds, shown] : std::initializer_list<Case>{{kxUtil::SprintfHHMMSS, 3725, "01:02:05"},
                                                                   {kxUtil::SprintfHHMMSS, 90000, "01:00:00"},
                                                                   {kxUtil::SprintfMMSS, 3725, "02:05"},
                                                                   {shortTime, 3725, "01:02"},
                                                                   {shortTime, 59.6, "01:00"}})
        EXPECT_EQ(text(seconds), shown);
    EXPECT_EQ(label->text(), "now");
    time.start(2.5);
    EXPECT_EQ(label->text(), "(00:00:03)");
    driver.waitFor("the end", [&] { return zeros == 1; }, 4);
    EXPECT_EQ(label->text(), "(00:00:00)");
    // 0.9 seconds stay within the second of rest, and the next 0.2 pass its end.
    driver.run(0.9);
    EXPECT_EQ(label->text(), "(00:00:00)");
    driver.run(0.2);
    EXPECT_EQ(label->text(), "now");
    // Neither start calls onZero at once, and the two together add a single call later, so a
    // caller may start a finished clock again without setting off its own callback on the spot.
    time.start(0);
    time.start(0.0005);  // what is left when a clock is a moment behind
    EXPECT_EQ(zeros, 1);
    driver.run(1.1);
    EXPECT_EQ(zeros, 2);
    // A special string replaces the clock and must outlast the idle text.
    time.setSpecialString("closed");
    driver.run(2);
    EXPECT_EQ(label->text(), "closed");
}

// The Chinese characters take several bytes each in UTF-8, so a cut by bytes could leave a broken
// one. After 0.2 seconds in all, three characters are out.
TEST_F(PartsTest, TheTypewriterRevealsWholeCharacters) {
    auto label = make<Label>();
    kxPrinterLabel printer;
    printer.start(*label, "ab三国志");
    printer.update(0.01);
    EXPECT_EQ(label->text(), "a");
    printer.update(0.19);
    EXPECT_EQ(label->text(), "ab三");
    // After addSpeed even an update of no time brings out the rest.
    printer.addSpeed();
    printer.update(0);
    EXPECT_EQ(label->text(), "ab三国志");
    EXPECT_TRUE(printer.isEnd());
}

// 400 entries at four to a line make 100 lines of 100, far more than the 400 in sight. The limit
// of 24 cells allows six lines: the four that fit and some to spare.
TEST_F(PartsTest, AGridFillsOnlyWhatIsInSight) {
    auto area = make<Node>(Size{500, 400});
    kxWndScene::current().add(area);
    Grid<kxItem> grid(*area, {.perLine = 4, .step = {120, 100}});
    int drawn = 0;
    std::vector<int> entries(400);
    std::iota(entries.begin(), entries.end(), 0);
    auto draw = [&](kxItem& cell, int i) {
        ++drawn;
        cell.setItemNumber(str(i));
    };
    grid.fill(entries, draw);
    EXPECT_LE(drawn, 24);
    // Asking for a cell out of sight scrolls it into view and draws it, so the pointer is good
    // even for the last entry. An index past the end gives null.
    kxItem* last = grid.cell(399);
    ASSERT_TRUE(last);
    EXPECT_TRUE(area->toScreen().box({0, 0, 500, 400}).contains(last->screenPoint({55, 55})));
    EXPECT_EQ(grid.cell(400), nullptr);

    // The list stays at its end when an entry goes, and shows the start of another list.
    auto& list = dynamic_cast<kxTableViewHelper&>(*area->children().front());
    // 397 entries still need 100 lines while 396 need 99, so the content gets shorter only at the
    // last step. An offset of 0 is the end of the list.
    for (int count : {400, 397, 396}) {
        entries.resize(static_cast<std::size_t>(count));
        grid.fill(entries, draw);
        EXPECT_EQ(list.offset().y, 0) << count;
    }
    // The vector is the same, but a fall from 396 to 100 is taken for another list. Its start is a
    // negative offset: 25 lines of 100 in a height of 400 give 400 - 2500 = -2100.
    entries.resize(100);
    drawn = 0;
    grid.fill(entries, draw);
    EXPECT_EQ(list.offset().y, list.size().height - list.contentSize().height);
    EXPECT_LE(drawn, 24);
}

}  // namespace
}  // namespace kx
