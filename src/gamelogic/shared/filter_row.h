#pragma once
#include "platform/ui/button.h"

#include <functional>
#include <vector>

namespace kx {

// A row of filter buttons above a list, of which one is selected. Indices start at 0.
class FilterRow {
public:
    // `onChange` is called after a touch, but not after `select`.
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
