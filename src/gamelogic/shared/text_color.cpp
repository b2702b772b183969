/*
 * Replaces a label's style with one flat colour; an unknown name keeps the old colour but still
 * loses the gradient.
 */
#include "gamelogic/shared/text_color.h"

#include "platform/draw/label.h"
#include "platform/ui/layout.h"

namespace kx {

void setTextColor(Label& label, std::string_view color) {
    TextStyle style = label.style();
    style.color = layoutColor(color).value_or(style.color);
    style.gradient.reset();
    label.setStyle(style);
}

}  // namespace kx
