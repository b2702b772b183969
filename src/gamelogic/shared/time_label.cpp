#include "gamelogic/shared/time_label.h"

#include "gamelogic/shared/each_second.h"
#include "platform/stage.h"
#include "platform/text.h"

#include <cmath>

namespace kx {

std::string shortTime(double seconds) {
    return seconds > 60 ? kxUtil::SprintfHHMM(seconds) : kxUtil::SprintfMMSS(seconds);
}

kxTimeLabel::kxTimeLabel(Label& label, Countdown look) : m_label(label), m_look(std::move(look)) {
    label.add(m_clock);
    eachSecond(*m_clock, [this] { update(); });
}

void kxTimeLabel::start(double seconds) {
    m_special = false;
    m_end = seconds > 0 ? stage().now() + seconds : 0;
    show();
}

void kxTimeLabel::setSpecialString(std::string text) {
    m_special = true;
    m_label.setText(std::move(text));
}

// Returns whether the countdown has just reached zero.
bool kxTimeLabel::show() {
    double left = std::ceil(std::max(0.0, m_end - stage().now() - 1e-3));  // shows zero only at the end
    m_label.setText(m_end == 0 ? m_look.idle : m_look.before + m_look.text(left) + m_look.after);
    return m_end != 0 && left == 0;
}

// Only here the countdown ends, not in `start`: `onZero` may start what is left of the last millisecond.
void kxTimeLabel::update() {
    if (m_special || !show()) return;
    m_end = 0;
    if (m_look.onZero) std::function(m_look.onZero)();
}

void kxPrinterLabel::start(Label& label, std::string_view content) {
    *this = {};
    m_label = &label;
    m_content = characters(content);
}

void kxPrinterLabel::update(double frameTime) {
    if (isEnd() || !m_label) return;
    m_time += frameTime;
    m_shown = std::min(m_content.size(), static_cast<std::size_t>(m_time / m_perLetter + 1e-6));
    m_label->setText(utf8(std::u32string_view(m_content).substr(0, std::max<std::size_t>(m_shown, 1))));
}

}  // namespace kx
