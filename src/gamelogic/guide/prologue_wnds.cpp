/*
 * Runs the story's opening in two windows. The first is closed by a touch. The second starts
 * typing its line when constructed, and its refresh() plays a timed chain whose end starts the
 * mentor's talk; the end of that talk opens role creation. The second window must still be shown
 * when guideLevel() is called, because the farewell talk and the way into the city start from it.
 */
#include "gamelogic/guide/prologue_wnds.h"

#include "gamecore/ui_animation.h"
#include "gamelogic/battle/talks.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/login/loading_wnd.h"
#include "gamelogic/login/role_create_wnd.h"
#include "platform/ui/button.h"
#include "platform/ui/layout.h"

namespace kx {

static constexpr int kAwakeningTalk = 3001, kFarewellTalk = 3002;
static constexpr int kMentorAvatar = 2;

kxGuideFirstWnd::kxGuideFirstWnd() {
    get<Button>("btnTouch").onTap([this] { hide(); });
}

void kxGuideFirstWnd::refresh() {
    constexpr double kUntouchable = 0.5;  // seconds
    // The button is hidden right after this and shown again half a second later, so a touch before
    // that does not close the window.
    play(get("btnTouch"), steps().wait(kUntouchable).show());
    get("btnTouch").setVisible(false);
    playTimeline(panel(), "enter");
}

kxGuideLabelWnd::kxGuideLabelWnd() {
    auto& line = get<Label>("lbLabels");
    m_printer.start(line, line.text());
    m_printer.update(0);  // Otherwise the first frame would show the whole line.
}

void kxGuideLabelWnd::refresh() {
    // The floating-point 30. keeps the fraction: 50 / 30. is about 1.67, where integers would give
    // 1. The cover thus goes at about 2.37 seconds and the eyes at about 7.37.
    constexpr double kDark = 0.7, kEyesClose = 50 / 30., kEyesOpen = 5;  // seconds
    auto& mentor = get<kxHeroAvatar>("mentor");
    mentor.refresh(kMentorAvatar);
    mentor.setVisible(true);
    auto& eyes = get<kxUIAnimation>("nodeEye");
    Node& cover = get("layerBlack");
    cover.setVisible(true);
    eyes.setVisible(false);
    play(eyes, steps()
                   .wait(kDark)
                   .show()
                   .call([&eyes] { eyes.playAnimationOnce("animation_2", "animation_1"); })
                   .wait(kEyesClose)
                   .call([&cover] { cover.setVisible(false); })
                   .wait(kEyesOpen)
                   .hide()
                   .call([&mentor] {
                       mentor.setVisible(false);  // The talk window shows its own figure of him.
                       showGuideTalkWnd(kAwakeningTalk, [] { open<kxRoleCreateWnd>(); });
                   }));
}

void kxGuideLabelWnd::guideLevel() {
    showGuideTalkWnd(kFarewellTalk, [this] {
        hide();
        enterCity();
    });
}

bool guideLevel() {
    auto* prologue = shown<kxGuideLabelWnd>();
    if (!prologue) return false;
    prologue->guideLevel();
    return true;
}

}  // namespace kx
