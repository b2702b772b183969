#pragma once
#include "gamebase/text_util.h"
#include "platform/draw/label.h"

namespace kx {

struct Countdown {
    std::string (*text)(double seconds) = kxUtil::SprintfHHMMSS;
    std::string before = {}, after = {};  // around the time
    std::string idle = {};                // shown while nothing is counted
    std::function<void()> onZero = {};    // may start the next countdown
};
std::string shortTime(double seconds);  // hours and minutes, in the last minute minutes and seconds

// A label that counts down, once a second. It shows zero for a second before it is idle again.
class kxTimeLabel {
public:
    kxTimeLabel(Label& label, Countdown look);
    ~kxTimeLabel() { m_clock->remove(); }
    kxTimeLabel(const kxTimeLabel&) = delete;
    void start(double seconds);  // With no time left it shows the idle text and does not call onZero.
    void clear() { start(0); }
    void setSpecialString(std::string text);  // in place of the time, until the next start

private:
    bool show();
    void update();

    Label& m_label;
    Ref<Node> m_clock = make<Node>();  // a child of the label, which carries the timer
    Countdown m_look;
    double m_end = 0;  // the end on the local clock, or 0 while idle
    bool m_special = false;
};

// Writes a text onto a label letter by letter.
class kxPrinterLabel {
public:
    void start(Label& label, std::string_view content);
    void update(double frameTime);  // The owner calls it each frame.
    void addSpeed() { m_perLetter = 0.015; }
    bool isEnd() const { return m_shown >= m_content.size(); }

private:
    Weak<Label> m_label;
    std::u32string m_content;
    std::size_t m_shown = 0;
    double m_time = 0, m_perLetter = 0.065;
};

}  // namespace kx
