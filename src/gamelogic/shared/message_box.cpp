/*
 * Implements the question boxes and the window that waits for a store order. A refresh shows the
 * text and stores the callbacks in BoxAnswers, and a button takes one out and runs it. The box
 * hides only if the callback has not stored a new question meanwhile. Closing a box drops its
 * callbacks without running them.
 */
#include "gamelogic/shared/message_box.h"

#include "gamecore/player/self_role.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/global_util.h"

namespace kx {

// ---- The answers ----

void BoxAnswers::set(std::function<void()> yes, std::function<void()> no) {
    m_yes = std::move(yes);
    m_no = std::move(no);
    ++m_question;
}

bool BoxAnswers::answer(bool yes) {
    // The callback is moved out before it runs, so a new question it asks can fill the emptied
    // members without destroying the function that is still running.
    auto chosen = std::exchange(yes ? m_yes : m_no, {});
    clear();
    // Read only after clear(), which advances the number itself. From here on, a change can only
    // come from the callback.
    int question = m_question;
    if (chosen) chosen();
    return question == m_question;
}

// Breaks the text into lines of similar length, so that no single word is left over.
static void showEvenly(Label& label, const std::string& text) {
    // A text that keeps its height down to a width of 400 but needs another line at 380 gets 400.
    // A text taller than the label's room isn't narrowed and keeps 560.
    constexpr double kWidest = 560, kNarrowest = 200, kStep = 20;
    double width = kWidest, room = label.box().height;
    double height = measureText(text, label.style(), width).height;
    auto fits = [&](double narrower) { return measureText(text, label.style(), narrower).height <= height; };
    while (height <= room && width > kNarrowest && fits(width - kStep)) width -= kStep;
    label.setText(text);
    label.setBox({width, room}, Align::Middle, Align::Middle);
}

// ---- One button ----

kxMessageBoxWnd::kxMessageBoxWnd() {
    m_confirm.onTap([this] {
        if (m_answers.answer(true)) hide();
    });
}

void kxMessageBoxWnd::refresh(const std::string& text, std::function<void()> confirm, const std::string& title) {
    showEvenly(m_text, text);
    m_confirm.setTitle(title.empty() ? "确定" : title);
    m_confirm.setDear(static_cast<bool>(confirm));
    m_answers.set(std::move(confirm));
}

void kxMessageBoxWnd::onClose() {
    m_answers.clear();
    hide();
}

// ---- Two buttons ----

kxMessageNewBoxWnd::kxMessageNewBoxWnd() {
    m_confirm.onTap([this] {
        if (m_answers.answer(true)) hide();
    });
    m_cancel.onTap([this] {
        if (m_answers.answer(false)) hide();
    });
}

void kxMessageNewBoxWnd::refresh(const std::string& text, const std::string& hint, std::function<void()> confirm,
                                 const std::string& confirmTitle, std::function<void()> cancel,
                                 const std::string& cancelTitle) {
    showEvenly(m_text, text);
    m_hint.setText(hint);
    m_confirm.setTitle(confirmTitle.empty() ? "确定" : confirmTitle);
    m_cancel.setTitle(cancelTitle.empty() ? "取消" : cancelTitle);
    m_confirm.setDear(static_cast<bool>(confirm));
    m_cancel.setDear(static_cast<bool>(cancel));
    m_answers.set(std::move(confirm), std::move(cancel));
}

void kxMessageNewBoxWnd::refreshUnDiamond(std::function<void()> confirm, std::function<void()> cancel) {
    // Without a next level, or before the VIP data is there, a fixed question takes the place of
    // the hint.
    bool hasNextLevel = g_Self.getVipLevel() < kxViptequandescTable.MaxVipLevel && gameData<VipExpInfo>();
    std::string hint = hasNextLevel ? kVipHandler.getNextLevelHint() : "是否前往获取？";
    // Only the titles speak of recharging. Going there is up to the caller's `confirm`.
    refresh("您的钻石不足", hint, std::move(confirm), "前往充值", std::move(cancel), "关闭");
}

// Closing doesn't count as a refusal: `cancel` is dropped, not run.
void kxMessageNewBoxWnd::onClose() {
    m_answers.clear();
    hide();
}

// ---- Waiting for the store ----

bool kxModelWnd::isBlocking() { return shown<kxModelWnd>(); }

// Checks the order's state on every frame, so whatever sets it to 0 need not know this window.
void kxWaitMomentWnd::onFrameUpdate(double) {
    if (g_GlobalUtil.payOrderState == 0) hide();
}

}  // namespace kx
