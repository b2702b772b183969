#pragma once
#include "platform/ui/button.h"

#include <functional>
#include <optional>

namespace kx {

class EditBox;

// What the outer buttons of a Stepper do.
enum class Jump : std::uint8_t {
    Ends,       // jump to the minimum and the maximum
    Tens,       // ten further, stopping at whole tens, except in the maximum's own ten
    WholeTens,  // the same, but upwards always to whole tens
};

struct StepperSpec {
    int min = 1, max = 1;
    Jump jump = Jump::Ends;
};
int jumped(int count, bool up, const StepperSpec&);

// Lets the player choose a count. "btnDec" and "btnAdd" step by one and repeat while held; "btnMin" and "btnMax" jump.
// If the layout has an edit box "count", the number can also be typed.
class Stepper {
public:
    Stepper(Node& controls, std::function<void()> onChange);
    Stepper(const Stepper&) = delete;
    void set(StepperSpec spec, int count = 1);
    int count() const { return m_count; }
    const StepperSpec& spec() const { return m_spec; }
    // Empty if the count is below the minimum or the typed text is not a number.
    std::optional<int> chosen() const;

private:
    void change(int count);

    EditBox* m_typed;
    std::function<void()> m_onChange;
    StepperSpec m_spec;
    int m_count = 1;
};

}  // namespace kx
