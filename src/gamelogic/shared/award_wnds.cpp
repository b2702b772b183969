/*
 * Runs three windows about gains: a toast that fades away, a list of awards and a count of the
 * risen fight value. The count is split in two: refresh sets the goal and slides the panel in,
 * then onFrameUpdate adds a step per frame and slides it out at the end.
 */
#include "gamelogic/shared/award_wnds.h"

#include "gamecore/audio.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/shared/broadcast.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "platform/draw/pictures.h"

namespace kx {

// Hands the openers to g_PlayerWindows, so code that knows just that object can open these
// windows.
static const GamePart kAwards({.name = "award windows", .start = [] {
                                   g_PlayerWindows.showAwardWnd = showAwardWnd;
                                   g_PlayerWindows.showAwardMuchWnd = showAwardMuchWnd;
                                   g_PlayerWindows.showFightPowerUpWnd = [] { open<kxFightPowerUpWnd>(); };
                               }});

// ---- The award toast ----

void kxAwardWnd::refresh(const std::vector<Award>& awards, double delay) {
    // Puts the bar back to its place, because an earlier run leaves it moved up by 60.
    m_bar.setVisible(false);
    m_bar.setCascade(true);
    m_bar.setPosition(m_place);
    // The closure copies the awards, since it runs after the delay, when the caller's vector may
    // be gone. It also restores the opacity that an earlier fade has taken away.
    Steps sequence = steps().wait(delay).call([this, awards] {
        fillAwards(m_row, awards);
        m_bar.setOpacity(255);
        g_Audio.playSound(AudioDefine::UI_AWARD);
    });
    play(m_bar, sequence.show().wait(0.9).together({steps().fadeOut(1.5), steps().moveBy({0, 60}, 1.5)}).call([this] {
        hide();
    }));
}

// ---- The award list ----

void kxAwardMuchWnd::refresh(const std::vector<Award>& awards) {
    // The cast keeps the division from dropping a part-filled last line. With five to a line, 7
    // awards give 1.4 and so two lines.
    m_frame.fit(kStep.height * std::ceil(static_cast<double>(awards.size()) / kPerLine));
    m_grid.fill(awards, [](kxItem& cell, const Award& award) {
        cell.setItemTouch(ItemTouch::Tap);
        cell.refreshAward(award, {.name = false});
    });
    g_Audio.playSound(AudioDefine::UI_AWARD);
}

// ---- Fight value ----

static constexpr Point kPowerSlide{0, 150};  // The panel slides in from this offset, and out to it.
static constexpr int kPowerFrames = 40;      // The count takes at most this many frames.

kxFightPowerUpWnd::kxFightPowerUpWnd()
    : m_number(make<Digits>(picture("font/rank_num_yellow.png"))), m_shown(g_Self.initFightPower) {
    m_number->setScale(0.51);
    m_number->replace(&get("lbPowerAtl"));
    m_number->setAnchor({0, 0.5});
}

void kxFightPowerUpWnd::showPower() { m_number->setText(str(m_shown)); }

void kxFightPowerUpWnd::refresh() {
    // A step of zero holds the count while the panel slides in, also when a new rise arrives
    // during a running count.
    m_step = 0;
    m_goal = g_Self.getFightValue();
    // A value that has not risen is taken over without a display.
    if (m_shown >= m_goal) {
        m_shown = m_goal;
        return hide();
    }
    showPower();
    m_panel.setPosition(m_place + kPowerSlide);
    play(m_panel, steps().moveTo(m_place, 0.35, Ease::sineOut()).wait(0.2).call([this] {
        // Rounds up to stay within 40 frames: a rise of 100 gives 139 / 40 = 3 a frame and takes
        // 34 frames.
        m_step = std::max<std::int64_t>((m_goal - m_shown + kPowerFrames - 1) / kPowerFrames, 1);
    }));
}

// Dialogues and battles have the screen to themselves.
static bool hasRoomForPower() {
    if (DrawSecret::isKept()) return false;
    // Goes from the top window down and stops at the first full-screen one, so a dialogue or
    // battle hidden below it does not count.
    for (const kxBaseWnd* wnd : kxWndScene::current().shown() | std::views::reverse) {
        for (const char* name : {"wndTalk", "wndGuideTalk", "wndCombat"})
            if (wnd->desc().name == name) return false;
        if (wnd->desc().fullScreen) break;  // it hides those below
    }
    return true;
}

void kxFightPowerUpWnd::onFrameUpdate(double) {
    bool hasRoom = hasRoomForPower();
    m_panel.setVisible(hasRoom);
    // Without room the count pauses and goes on later from the number reached.
    if (!hasRoom || m_step == 0) return;
    if (m_shown < m_goal) {
        // The last step is cut to the goal: after 33 steps of 3 a rise of 100 stands at 99 and
        // then ends at 100, not 102.
        m_shown = std::min(m_shown + m_step, m_goal);
        return showPower();
    }
    // Cleared before the exit, or each following frame would start the slide again.
    m_step = 0;
    play(m_panel, steps().wait(1.25).moveBy(kPowerSlide, 0.3, Ease::in(0.8)).call([this] { hide(); }));
}

}  // namespace kx
