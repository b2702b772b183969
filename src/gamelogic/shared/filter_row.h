#pragma once
#include "platform/ui/button.h"

#include <functional>
#include <vector>

namespace kx {

// Buttons above a list, one of which is selected and says what the list shows. They count from 0.
class FilterRow {
public:
    // `onChange` follows a touch, but not `select`.
    FilterRow(std::vector<Button*> buttons, std::function<void()> onChange,
              ButtonEvent switchesOn = ButtonEvent::ReleaseInside);
    FilterRow(const FilterRow&) = delete;

    void select(int index);
    int selected() const { return m_selected; }

private:
    std::vector<Button*> m_buttons;
    int m_selected = 0;
};

}  // namespace kx
