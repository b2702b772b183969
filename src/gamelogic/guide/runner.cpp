#include "gamelogic/guide/runner.h"

#include "gamelogic/battle/talks.h"
#include "gamelogic/guide/guide_wnd.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/shared/input_block.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/ui/button.h"

namespace kx {

// The finger waits this many seconds, so that the player sees the effect of his last touch.
static constexpr double kBeforeFinger = 0.2;

static constexpr double kPatienceWithoutAnswer = 1.5;  // seconds; the line-up takes no earlier second tap

static kxGuideWnd& fingerWnd() { return isWndShown(kxGuideWnd::desc.name) ? *found<kxGuideWnd>() : open<kxGuideWnd>(); }

// Until the runner's next update. Otherwise a second tap within the same frame would reach the window below.
static void blockTouches(const Weak<GuideRunner>& runner) {
    if (runner) fingerWnd().park();
}

GuideRunner::GuideRunner(const Script::Part& write) : m_beats{{{}, write}}, m_lastReached(frontWnd()) {}

GuideRunner::State GuideRunner::update(double frameTime) {
    m_frameTime = frameTime;
    while (!m_beats.empty()) {
        Script::Beat beat = m_beats.front();  // A copy, because the beat may stop the script.
        m_window = beat.window;
        if (!std::visit([this](const auto& kind) { return play(kind); }, beat.kind))
            return m_lost ? State::BrokenOff : State::Playing;
        if (m_beats.empty()) break;
        m_beats.pop_front();
        m_beats.insert(m_beats.begin(), m_written.begin(), m_written.end());
        m_written.clear();
        m_held = 0;
        m_talking = m_touched = false;
    }
    return State::Finished;
}

// ---- Blocking and allowing touches ----

void GuideRunner::holdPlayer() {
    fingerWnd().park();
    if (!isTapLeadingOn()) m_held += m_frameTime;
}

void GuideRunner::freePlayer() {
    if (isWndShown(kxGuideWnd::desc.name)) hide<kxGuideWnd>();
    m_held = 0;
}

double GuideRunner::patience() const {
    return mayHaveLostAnswer() || isRefused() ? kPatienceWithoutAnswer : Script::kPatience;
}

kxBaseWnd* GuideRunner::reachWindow() {
    kxBaseWnd* front = frontWnd();
    bool there = front && front->desc().name == m_window;
    if (there) m_lastReached = front;
    if (there && !front->isFading() && stage().touches().enabled()) return front;
    bool isSurprise = front && front != m_lastReached.get() && !isHome(*front);
    if (isSurprise && (front->desc().onNewData == OnNewData::Keep || !mayHaveLostAnswer())) freePlayer();
    else holdPlayer();
    m_lost = m_held > patience();
    if (m_lost) echo("guide: ", m_window, " has not come");
    return nullptr;
}

// ---- Beats ----

bool GuideRunner::play(const Script::Arrival&) { return reachWindow(); }

bool GuideRunner::play(const Script::Talk& talk) {
    if (!m_talking) {
        if (!reachWindow()) return false;
        m_talking = true;
        freePlayer();
        showGuideTalkWnd(talk.id, [self = Weak<GuideRunner>(this)] { blockTouches(self); });
    }
    if (talk.over && talk.over()) kxWndScene::current().found("wndGuideTalk")->hide();
    return !isWndShown("wndGuideTalk");
}

bool GuideRunner::play(const Script::Pointer& pointer) {
    if (m_touched) return true;
    kxBaseWnd* wnd = reachWindow();
    if (!wnd) return false;
    Node* control = pointer.target.find(*wnd);
    auto* button = dynamic_cast<Button*>(control);
    bool rests = button && !button->enabled() && !pointer.instead;  // as after a draw
    if (!control || rests || m_held < kBeforeFinger) {
        holdPlayer();
        m_lost = m_held > patience();
        if (m_lost) echo("guide: ", m_window, " shows no ", pointer.target.path());
        return false;
    }
    kxGuideWnd& finger = fingerWnd();
    finger.setFingerPosition(*control);
    finger.setTouchFunction([self = Weak<GuideRunner>(this), at = getGuidePos(*control), instead = pointer.instead] {
        // If a pop-up has come up under the finger, the touch is not for the lesson.
        if (!self || self->m_touched || !isInFront(self->m_window)) return;
        self->m_touched = true;
        self->m_heard.clear();
        hide<kxGuideWnd>();
        instead ? instead() : tapScreen(at);
        blockTouches(self);
    });
    return false;
}

bool GuideRunner::play(const Script::Wait& wait) {
    if (wait.over() || m_held >= wait.longest) return true;
    holdPlayer();
    return false;
}

bool GuideRunner::play(GameEvent event) {
    if (!mayHaveLostAnswer())
        return play(Script::Wait{[&] { return m_heard.contains(event) || isRefused(); }, Script::kPatience});
    // The player first sees what the answer would have brought, such as a hero. Then the lesson begins anew.
    if (reachWindow()) m_lost = true;
    return false;
}

bool GuideRunner::play(const Script::FreePlay& play) {
    if (play.over()) return true;
    freePlayer();
    return false;
}

bool GuideRunner::play(const Script::Part& part) {
    Script script;
    script.m_window = m_window;
    part(script);
    m_written = std::move(script.m_beats);
    return true;
}

}  // namespace kx
