#pragma once
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/stepper.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// A pop-up that asks how many of a stack to use. What is typed counts only if it is a whole number of at least 1.
class CountWnd : public kxBaseWnd {
protected:
    static constexpr WndDesc named(std::string_view name, std::string_view layout = "layout/bag/count") {
        return {.layout = layout,
                .kind = EWinType::Pop_OnlyDark,
                .entrance = Entrance::PopIn,
                .fillFirst = true,
                .onNewData = OnNewData::Close,
                .name = name};
    }

    CountWnd(const std::string& title, const std::string& confirm);
    void showStack(const Award& stack, std::int64_t most, int count = 1);
    void confirm();  // hides the window, then calls `onCount` if the count is valid
    virtual void onCount(int count) = 0;
    virtual void refreshNum() {}

    Award m_stack;
    Stepper m_stepper{*this, [this] { refreshNum(); }};
};

// The general count selector, which passes the count to the caller. Its close button does so too; the one of the
// currency bar does not.
class kxBagItemCountSelWnd : public CountWnd {
public:
    static constexpr std::string_view kLayout = "layout/bag/itemcount_sel";
    static constexpr WndDesc desc = named("wndbagItemCountSel", kLayout);
    kxBagItemCountSelWnd();
    void refresh(const Award& stack, const std::function<void(int)>& chosen, int count = 1);

private:
    void onClose() override { confirm(); }
    void onCount(int count) override { m_chosen(count); }
    std::function<void(int)> m_chosen;
};

}  // namespace kx
