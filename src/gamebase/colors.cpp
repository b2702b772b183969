/*
 * Turns a quality into a colour, a word or the style of a label. The first two clamp it to the
 * range from 1 to 8, so 0 is white and 12 is platinum, and setColorName() likewise treats
 * everything from 8 on as the highest.
 */
#include "gamebase/colors.h"

#include "platform/ui/layout.h"

#include <algorithm>

namespace kx {

static constexpr int kHighest = 8;

Color getItemColor(int quality) {
    static constexpr std::string_view names[] = {"white", "green", "blue",   "purple",
                                                 "gold",  "red",   "orange", "platinum"};
    return layoutColor(names[std::clamp(quality, 1, kHighest) - 1]).value_or(Color{});
}

std::string_view getItemColorDesc(int quality) {
    static constexpr std::string_view names[] = {"白", "绿", "蓝", "紫", "金", "红", "橙", "白金"};
    return names[std::clamp(quality, 1, kHighest) - 1];
}

void kxUtil::setColorName(Label& label, int quality) {
    TextStyle style = label.style();
    // A label may be used again for another item, and a gradient left from the highest quality
    // must not stay on it.
    style.gradient.reset();
    if (quality < kHighest) {
        style.color = getItemColor(quality);
    } else {
        style.color = {255, 255, 255};
        style.gradient = {{255, 0, 222}, {255, 248, 142}};
        style.outline = {82, 7, 7};
        style.outlineWidth = 1.2;
    }
    label.setStyle(style);
}

}  // namespace kx
