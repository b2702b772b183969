#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

namespace kx {

// What the buttons of a question do. Each is called at most once, before the box hides; a callback that asks the next
// question leaves the box open with it.
class BoxAnswers {
public:
    void set(std::function<void()> yes, std::function<void()> no = {});
    // Forgets both and calls one. False when the callback has asked anew.
    bool answer(bool yes);
    void clear() { set({}); }

private:
    std::function<void()> m_yes, m_no;
    int m_question = 0;
};

// A text and one button: asks before paid or final steps.
class kxMessageBoxWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/shared/messagebox", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxMessageBoxWnd();
    void refresh(const std::string& text, std::function<void()> confirm = {}, const std::string& title = {});
    void onClose() override;

private:
    Label& m_text = get<Label>("text");
    Button& m_confirm = get<Button>("confirm");
    BoxAnswers m_answers;
};

// A text with a hint, and two buttons.
class kxMessageNewBoxWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/shared/messagenewbox", .kind = EWinType::Pop_OnlyDark_NoHide, .entrance = Entrance::PopIn};
    kxMessageNewBoxWnd();
    void refresh(const std::string& text, const std::string& hint = {}, std::function<void()> confirm = {},
                 const std::string& confirmTitle = {}, std::function<void()> cancel = {},
                 const std::string& cancelTitle = {});
    void refreshUnDiamond(std::function<void()> confirm, std::function<void()> cancel = {});
    void onClose() override;

private:
    Label &m_text = get<Label>("text"), &m_hint = get<Label>("hint");
    Button &m_confirm = get<Button>("btnRightYellow"), &m_cancel = get<Button>("btnLeftRed");
    BoxAnswers m_answers;
};

// Nothing to see: takes all touches while an animation runs.
struct kxModelWnd : kxBaseWnd {
    static constexpr WndDesc desc{};
};

// There until the store has taken an order.
class kxWaitMomentWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/waitMoment", .kind = EWinType::Pop_OnlyDark};
    void onFrameUpdate(double) override;
};

}  // namespace kx
