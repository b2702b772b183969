/*
 * Makes a group of buttons act as one choice, with the first button selected at the start.
 */
#include "gamelogic/shared/filter_row.h"

namespace kx {

FilterRow::FilterRow(std::vector<Button*> buttons, std::function<void()> onChange, ButtonEvent switchesOn)
    : m_buttons(std::move(buttons)) {
    for (int index = 0; Button * button : m_buttons)
        button->on(switchesOn, [this, onChange, own = index++](Point) {
            // The selection changes first, so that `onChange` already reads the new index from
            // `selected`.
            select(own);
            onChange();
        });
    select(0);
}

void FilterRow::select(int index) {
    m_selected = index;
    for (int own = 0; Button * button : m_buttons) button->setSelected(own++ == index);
}

}  // namespace kx
