// What players press again and again takes each of their taps: six on the same spot, 0.15 s apart.
#include "controls.h"
#include "gamelogic/battle/talks.h"
#include "open_windows.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

class BriskTaps : public OpenWindows {
protected:
    static constexpr int kTaps = 6;

    // How many of the taps the button took.
    int tapsTaken(const std::string& button) {
        constexpr int kFinger = 1, kFramesApart = 5;
        // The place is looked up once, so all taps land on the same spot even if the button moves
        // or disappears in between.
        Point at = driver->place(button);
        int taken = 0;
        // Taps are matched by name and not by object, so a button that its window builds anew
        // between two taps still counts.
        std::string name = driver->find(button)->name();
        Button::setHook([&](ButtonEvent event, const Button& tapped) {
            taken += event == ButtonEvent::ReleaseInside && tapped.name() == name;
        });
        for (int tap = 0; tap < kTaps; ++tap) {
            stage().touches().began(kFinger, at);
            driver->frame(2);
            stage().touches().ended(kFinger, at);
            // Two frames down and three up make five from one touch to the next.
            driver->frame(kFramesApart - 2);
        }
        // The hook refers to local variables, so it must be gone before this method returns.
        Button::setHook({});
        settle();
        return taken;
    }
};

TEST_F(BriskTaps, AllCount) {
    arriveAs({.level = 95, .chapter = 15, .wealth = 20'000'000});
    struct Case {
        const char* window;
        // Controls to tap in this order before the button is in view.
        std::vector<const char*> way;
        const char* button;
    };
    const Case cases[] = {
        {"hero_levelup", {}, "btnOne"},
        {"hero_levelup", {"Skill"}, "btnAddUp"},
        {"hero_levelup", {"btnTakeOn", "equipSlot1", "tabUpgrade"}, "upgrade"},
        {"tech", {"tabUpgrade"}, "btnUpgrade"},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(str(one.window, ": ", one.button));
        ASSERT_TRUE(open(one.window));
        for (const char* control : one.way) {
            driver->tap(control);
            settle();
        }
        EXPECT_EQ(tapsTaken(one.button), kTaps);
    }
    closeAllBut("wndMain");
    // Each tap should lead on by one line. With one line more than taps, the sixth still finds the
    // talk open.
    const std::vector lines(kTaps + 1, TalkLine{.camp = 3, .npcName = "关羽", .desc = "走！"});
    playTalk(lines);
    settle();
    EXPECT_EQ(tapsTaken("talk/btnTouch"), kTaps);
}

}  // namespace
}  // namespace kx
