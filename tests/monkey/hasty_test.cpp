// On each button of the city, and of every window that a link leads to, a hasty second tap changes nothing that the
// first did not. KX_HASTY names one link key to try alone.
#include "controls.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/holdings.h"
#include "open_windows.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

class HastyTaps : public OpenWindows {
protected:
    void tryAll(const Career& career) {
        arriveAs(career);
        allow("error ");  // The server may refuse what is asked for a second time.
        const char* only = std::getenv("KX_HASTY");
        std::vector<std::string_view> keys = kxLinkHelper::allKeys();
        keys.insert(keys.begin(), kCity);
        for (std::string_view key : keys)
            if (!only || key == only) tryAll(key);
    }

private:
    static constexpr std::string_view kCity = "city";
    static constexpr int kFinger = 1;

    bool arrive(std::string_view key) {
        if (key != kCity) return open(key);
        closeAllBut("wndMain");
        settle();
        return true;
    }

    void tryAll(std::string_view key) {
        std::set<std::string> done;
        while (arrive(key)) {
            std::vector<Control> all = controls();
            auto next = std::ranges::find_if(all, [&](const Control& control) {
                return dynamic_cast<Button*>(control.node) && isOnScreen(*control.node) &&
                       done.insert(control.path).second;
            });
            if (next == all.end()) return;
            constexpr int kFrames[] = {3, 6, 9};  // 0.1 to 0.3 s
            SCOPED_TRACE(str(key, ": ", next->path));
            tapTwice(middleOf(*next->node), kFrames[++m_buttons % 3]);
        }
    }

    // The second tap may only do once more what the first has done: with the same control, and not for diamonds if the
    // first was free.
    void tapTwice(Point at, int frames) {
        auto diamonds = [] { return kMoneyHandler.count(EMoneyType::Diamond); };
        std::int64_t before = diamonds();
        const Node* first = tap(at);
        driver->frame(frames - 1);
        bool wasFree = diamonds() == before;
        const Node* second = tap(at);
        EXPECT_TRUE(!second || second == first) << "the second tap also meets " << pathOf(*second);
        settle();
        EXPECT_TRUE(!wasFree || diamonds() >= before) << "the second tap costs " << before - diamonds() << " diamonds";
    }

    // Returns the button that was tapped.
    const Node* tap(Point at) {
        const Node* tapped = nullptr;
        Button::setHook([&](ButtonEvent event, const Button& button) {
            if (event == ButtonEvent::ReleaseInside) tapped = &button;
        });
        stage().touches().began(kFinger, at);
        driver->frame();
        stage().touches().ended(kFinger, at);
        Button::setHook({});
        return tapped;
    }

    static bool isOnScreen(const Node& control) {
        return Rect(0, 0, stage().size().width, stage().size().height).contains(middleOf(control));
    }

    int m_buttons = 0;
};

TEST_F(HastyTaps, ChangeNothing) {
    tryAll({.level = 60, .chapter = 8, .wealth = 300'000, .guild = Career::Guild::Member});
}

}  // namespace
}  // namespace kx
