#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

namespace kx {

// The callbacks of a message box. Each runs at most once, before the box hides. If a callback asks another question,
// the box stays open.
class BoxAnswers {
public:
    void set(std::function<void()> yes, std::function<void()> no = {});
    // Clears both callbacks and runs one. Returns false if it asked another question.
    bool answer(bool yes);
    void clear() { set({}); }

private:
    std::function<void()> m_yes, m_no;
    int m_question = 0;
};

// A message box with one button, which confirms a paid or irreversible action.
class kxMessageBoxWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/messagebox",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};
    kxMessageBoxWnd();
    void refresh(const std::string& text, std::function<void()> confirm = {}, const std::string& title = {});
    void onClose() override;

private:
    Label& m_text = get<Label>("text");
    Button& m_confirm = get<Button>("confirm");
    BoxAnswers m_answers;
};

// A message box with a hint line and two buttons.
class kxMessageNewBoxWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/messagenewbox",
                                  .kind = EWinType::Pop_OnlyDark_NoHide,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};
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

// Stays open while a store order is in progress.
class kxWaitMomentWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/shared/waitMoment", .kind = EWinType::Pop_OnlyDark, .onNewData = OnNewData::Keep};
    void onFrameUpdate(double) override;
};

}  // namespace kx
