/*
 * Keeps a chosen count in step with its buttons and an optional edit box. Buttons go through
 * `change`, which also rewrites the text, while typing stores the number and leaves the text alone
 * unless it exceeds the maximum. Both report through `onChange`. A typed count may be below the
 * minimum for a while, so callers should take the result from `chosen`.
 */
#include "gamelogic/shared/stepper.h"

#include "gamelogic/shared/panel.h"
#include "platform/ui/edit_box.h"

#include <charconv>

namespace kx {

int jumped(int count, bool up, const StepperSpec& spec) {
    if (spec.jump == Jump::Ends) return up ? spec.max : spec.min;
    if (!up) {
        if (count <= spec.min) return count;
        int less = std::max(count - 10, spec.min);
        // With `Tens`, 25 goes to 15, rounded up to 20, and then to 10.
        return spec.jump == Jump::Tens && less > 10 ? (less + 9) / 10 * 10 : less;
    }
    if (count >= spec.max) return count;
    int more = std::min(count + 10, spec.max);
    // With `Tens` and a maximum of 50, 1 goes to 11, rounded down to 10, and then to 20. With a
    // maximum of 25, 12 goes to exactly 22, which lies in the maximum's own ten.
    bool exact = more <= 10 || (spec.jump == Jump::Tens && more / 10 == spec.max / 10);
    return exact ? more : more / 10 * 10;
}

Stepper::Stepper(Node& controls, std::function<void()> onChange)
    : m_typed(dynamic_cast<EditBox*>(controls.find("count"))), m_onChange(std::move(onChange)) {
    for (int by : {-1, 1}) {
        auto& button = get<Button>(controls, by < 0 ? "btnDec" : "btnAdd");
        auto step = [this, by] {
            // The limit is tested at each step, so holding the button stops there.
            if (by < 0 ? m_count > m_spec.min : m_count < m_spec.max) change(m_count + by);
        };
        button.onTap(step);
        button.setHold({.onHold = step});
    }
    for (bool up : {false, true})
        get<Button>(controls, up ? "btnMax" : "btnMin").onTap([this, up] { change(jumped(m_count, up, m_spec)); });
    if (!m_typed) return;
    m_typed->onChange = [this] {
        int typed = 0;
        std::string text = m_typed->text();
        auto read = std::from_chars(text.data(), text.data() + text.size(), typed);
        if (typed > m_spec.max || read.ec == std::errc::result_out_of_range) return change(m_spec.max);
        // A number below the minimum is kept, because the player may still be typing. Text without
        // a leading number counts as 0.
        m_count = typed;
        m_onChange();
    };
}

void Stepper::set(StepperSpec spec, int count) {
    m_spec = spec;
    change(count);
}

void Stepper::change(int count) {
    m_count = count;
    if (m_typed) m_typed->setText(str(count));
    m_onChange();
}

std::optional<int> Stepper::chosen() const {
    // `from_chars` stops at the first other character, so "12a" is stored as 12 and has to be
    // rejected here.
    bool whole = !m_typed || m_typed->text().find_first_not_of("0123456789") == std::string::npos;
    return whole && m_count >= m_spec.min ? std::optional(m_count) : std::nullopt;
}

}  // namespace kx
