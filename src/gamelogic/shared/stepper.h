#pragma once
#include "platform/ui/button.h"

#include <functional>
#include <optional>

namespace kx {

class EditBox;

// Where the far buttons lead.
enum class Jump : std::uint8_t {
    Ends,       // to the least and the most
    Tens,       // ten further, stopping at whole tens, except in the maximum's own ten
    WholeTens,  // the same, but upwards always to whole tens
};

struct StepperSpec {
    int min = 1, max = 1;
    Jump jump = Jump::Ends;
};
int jumped(int count, bool up, const StepperSpec&);

// How many of something. "btnDec" and "btnAdd" take one step and repeat it while they are held, "btnMin" and "btnMax"
// jump; where the layout has an edit box "count", the number can be typed.
class Stepper {
public:
    Stepper(Node& controls, std::function<void()> onChange);
    Stepper(const Stepper&) = delete;
    void set(StepperSpec spec, int count = 1);
    int count() const { return m_count; }
    const StepperSpec& spec() const { return m_spec; }
    // None when too few are chosen, or what was typed is no number.
    std::optional<int> chosen() const;

private:
    void change(int count);

    EditBox* m_typed;
    std::function<void()> m_onChange;
    StepperSpec m_spec;
    int m_count = 1;
};

}  // namespace kx
